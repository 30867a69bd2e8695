/*
 * Collects the registered classes, makes one part of each and hands the parts to the injector.
 * Create must run first, and once: Bind and Inject work on the parts it made, and a second call
 * would add them all again.
 */
#include "contracts/game/module_table.h"

#include "foundation/sheets/design_sheets.h"

namespace gridlane {

// A static inside the function is ready for the first registration, whichever source file
// registers first. Entries of a multimap never move, so each Live can keep a pointer to its Kind.
std::multimap<std::string, ModuleTable::Kind>& ModuleTable::Kinds() {
    static std::multimap<std::string, Kind> kinds;
    return kinds;
}

bool ModuleTable::Add(const std::type_info& type, Kind kind) {
    Kinds().emplace(NameOf(type), kind);
    return true;
}

std::string ModuleTable::NameOf(const std::type_info& type) {
    std::string name = TypeName(type);
    // "a::B" becomes "B". Without a colon rfind returns npos, and npos + 1 is 0, so the whole name
    // stays.
    return name.substr(name.rfind(':') + 1);
}

void ModuleTable::Create(SceneObject& gameObjects) {
    for (const auto& [name, kind] : Kinds()) {
        Live part{&kind, {}, {}};
        part.keep = kind.make(gameObjects, part.object);
        m_parts.push_back(std::move(part));
    }
}

void ModuleTable::Bind(LightDependencyInjector& injector) const {
    std::vector<Ref<Object>> services;
    for (const DesignSheet* sheet : DesignSheets()) {
        services.emplace_back(sheet->table());
    }
    for (const Live& part : m_parts) {
        // Asked once per Bind, whereas Find asks again on each call.
        if (IsWanted(part)) {
            services.push_back(part.object);
        }
    }
    injector.Offer(std::move(services));
}

void ModuleTable::Inject(LightDependencyInjector& injector) const {
    for (const Live& part : m_parts) {
        // Null for components. A part that throws is logged, and the remaining ones still get
        // their services.
        if (part.keep) {
            try {
                injector.Inject(*part.keep);
            } catch (...) {
                Log::Exception(part.keep->Class().name);
            }
        }
    }
}

}  // namespace gridlane

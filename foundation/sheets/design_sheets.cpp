#include "foundation/sheets/design_sheets.h"

#include <map>

#include "foundation/sheets/sheet.h"

namespace gridlane {

namespace {

/// All sheets, registered before main() runs. They are sorted by name, because the order in which source files register
/// depends on the linker.
std::multimap<std::string_view, DesignSheet>& RegisteredSheets() {
    static std::multimap<std::string_view, DesignSheet> sheets;
    return sheets;
}

/// Adds a sheet to the order, behind those that it needs. `depth` is how many sheets are waiting for it: too many mean
/// a circle.
void PutInOrder(std::string_view name, std::vector<const DesignSheet*>& order, size_t depth = 0) {
    if (size_t count = RegisteredSheets().count(name); count != 1) {
        throw std::logic_error(fmt::format("The sheet {} is registered {} times", name, count));
    }
    if (depth > RegisteredSheets().size()) {
        throw std::logic_error(fmt::format("The sheet {} is among some that wait for each other", name));
    }
    const DesignSheet& sheet = RegisteredSheets().find(name)->second;
    if (std::ranges::find(order, &sheet) == order.end()) {
        for (std::string_view earlier : sheet.after) {
            PutInOrder(earlier, order, depth + 1);
        }
        order.push_back(&sheet);
    }
}

}  // namespace

bool RegisterSheet(DesignSheet sheet) {
    std::string_view name = sheet.name;
    RegisteredSheets().emplace(name, std::move(sheet));
    return true;
}

std::vector<const DesignSheet*> DesignSheets() {
    std::vector<const DesignSheet*> order;
    for (const auto& [name, sheet] : RegisteredSheets()) {
        PutInOrder(name, order);
    }
    return order;
}

void LoadDesignSheets(const std::filesystem::path& folder) {
    for (const DesignSheet* sheet : DesignSheets()) {
        sheet->load(Sheet::FromFile(folder / (std::string(sheet->name) + ".csv")));
    }
}

}  // namespace gridlane

/*
 * Builds the object behind a platform service and keeps it alive. CorvexSingleton's Get calls
 * MakeService when the scene holds no such component and lazy creation is on, then KeepService on
 * whatever it found or made. MakeService prefers a template that suits the device and build, and
 * falls back to a bare object.
 */
#include "platform/corvex_singleton.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "platform/corvex_core.h"
#include "platform/phone.h"

namespace gridlane {

namespace {

std::shared_ptr<ObjectTemplate> FindTemplate(const std::string& name) {
    const bool television = Phone::Current().isTelevision;
    const bool development = CorvexCore::IsDevelopmentBuild();
    // From the most specific to the plainest, because the first template found wins. A release
    // build on a television tries "AndroidTV", "Android" and then the bare name.
    const std::pair<const char*, bool> kSuffixes[] = {{"DebugAndroidTV", television && development},
                                                      {"AndroidTV", television},
                                                      {"DebugAndroid", development},
                                                      {"Android", true},
                                                      {"Debug", development},
                                                      {"", true}};
    for (const auto& [suffix, isMeant] : kSuffixes) {
        if (std::shared_ptr<ObjectTemplate> found = isMeant ? Assets::Get<ObjectTemplate>(name + suffix) : nullptr) {
            return found;
        }
    }
    return nullptr;
}

}  // namespace

Component& detail::MakeService(const ClassInfo& type) {
    const std::string name(type.name);
    if (std::shared_ptr<ObjectTemplate> found = FindTemplate(name)) {
        for (const auto& component : found->Instantiate().Components()) {
            if (component->Class().IsA(type)) {
                return *component;
            }
        }
    }
    return SceneObject::Create(name).AddComponent(type);
}

void detail::KeepService(Component& service) {
    service.Owner().SetName(std::string(service.Class().name));
    service.Owner().KeepAcrossLoads();
}

}  // namespace gridlane

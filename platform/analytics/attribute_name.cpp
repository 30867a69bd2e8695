/*
 * Splits a dotted key into the names of an object, a component and a member, and finds the first
 * component whose class has that name.
 */
#include "platform/analytics/attribute_name.h"

#include "foundation/text/split.h"

namespace gridlane {

AttributeName AttributeName::Split(const std::string& key) {
    std::vector<std::string> parts = gridlane::Split(key, '.');
    if (parts.size() >= 3) {
        return {parts[0], parts[1], parts[2]};
    }
    // "A.B" gives A, A, B, and "A" gives A three times.
    return parts.empty() ? AttributeName() : AttributeName{parts.front(), parts.front(), parts.back()};
}

Component* AttributeName::FindComponent() const {
    if (Ref<SceneObject> owner = Scene::FindObject(object, Inactive::Skip)) {
        for (const auto& candidate : owner->Components()) {
            if (candidate->Class().name == component) {
                return candidate.get();
            }
        }
    }
    return nullptr;
}

}  // namespace gridlane

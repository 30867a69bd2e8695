/*
 * Finds the components of a hierarchy in one search and passes them to the injector one at a time.
 */
#include "spare/foundation/dependency_injection_utils.h"

namespace gridlane {

void DependencyInjectionUtils::InjectDependencies(IDependencyInjector& injector, SceneObject& object) {
    for (const Ref<Component>& component : object.FindAllBelow<Component>(Inactive::Include)) {
        injector.Inject(*component);
    }
}

}  // namespace gridlane

// Injection of whole scene objects.
#pragma once

#include "engine/scene/scene_object.h"
#include "foundation/dependency_injector.h"

namespace gridlane {

class DependencyInjectionUtils {
public:
    /// Injects every component of the object and of all below it, inactive ones too, in the order of the hierarchy.
    static void InjectDependencies(IDependencyInjector& injector, SceneObject& object);
};

}  // namespace gridlane

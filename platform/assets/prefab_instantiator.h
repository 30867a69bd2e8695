// Brings a part of the scene to life at the right moment of the start.
#pragma once

#include <functional>
#include <vector>

#include "engine/scene/scene_object.h"
#include "platform/assets/enumerated_behaviour.h"

namespace gridlane {

class PrefabInstantiator : public EnumeratedBehaviour<PrefabInstantiator> {
    DESCRIBE(PrefabInstantiator, Component, m_prefabObjects)
public:
    /// Switches its objects on; works only once. `onInstantiated` is called just before, `onStarted` right after.
    /// Without any objects neither is called.
    void Instantiate(const std::function<void()>& onInstantiated, const std::function<void()>& onStarted);
    bool IsInstantiated() const { return m_instantiateCompleted; }

private:
    std::vector<Ref<SceneObject>> m_prefabObjects;
    bool m_instantiateStarted = false;
    bool m_instantiateCompleted = false;
};

}  // namespace gridlane

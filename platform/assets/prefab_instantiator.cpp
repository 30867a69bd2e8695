/*
 * Switches on a prepared list of scene objects, once, between two callbacks.
 */
#include "platform/assets/prefab_instantiator.h"

#include "engine/assets/assets.h"

namespace gridlane {

DESCRIBED(PrefabInstantiator)

void PrefabInstantiator::Instantiate(const std::function<void()>& onInstantiated,
                                     const std::function<void()>& onStarted) {
    // The flag is set before the list is checked, so a call with an empty list also uses up the
    // single run.
    if (std::exchange(m_instantiateStarted, true) || m_prefabObjects.empty()) {
        return;
    }
    if (onInstantiated) {
        onInstantiated();
    }
    for (const Ref<SceneObject>& object : m_prefabObjects) {
        if (object) {
            object->SetActive(true);
        }
    }
    Assets::ReleaseUnused();
    if (onStarted) {
        onStarted();
    }
    // IsInstantiated still answers false inside both callbacks.
    m_instantiateCompleted = true;
}

}  // namespace gridlane

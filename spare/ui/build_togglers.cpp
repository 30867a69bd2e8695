/*
 * Destroys objects that this build doesn't want. Each component decides once, when it is created.
 */
#include "spare/ui/build_togglers.h"

#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(PlatformGameObjectToggler)
DESCRIBED(UIProdObjectRemover)
DESCRIBED(KtPlayDefineGameObjectRemove)

void PlatformGameObjectToggler::OnCreated() {
    if (!m_enableForAndroid) {
        Owner().Destroy();
    }
}

// No setting is consulted, so this component always removes its object.
void UIProdObjectRemover::OnCreated() {
    Owner().Destroy();
}

void KtPlayDefineGameObjectRemove::OnCreated() {
    if (m_doRemoveOnUnsetDefine) {
        Owner().Destroy();
    }
}

}  // namespace gridlane

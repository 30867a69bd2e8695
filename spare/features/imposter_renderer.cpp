/*
 * Shows the stored card under its object, on creation and on request. Without a laid-out card,
 * creation does nothing and CreateMesh only destroys the children.
 */
#include "spare/features/imposter_renderer.h"

namespace gridlane {

DESCRIBED(ImposterRenderer)
DESCRIBED(ImposterGenerator)

void ImposterRenderer::OnCreated() {
    if (m_serialised) {
        CreateMesh();
    }
}

void ImposterRenderer::CreateMesh() {
    for (SceneObject* child : Owner().Children()) {
        child->Destroy();
    }
    if (m_serialised) {
        ImposterCard::Show({&m_imposterMesh, 1}, m_imposterMaterial,
                           fmt::format("ImposterMesh_{}", m_imposterMesh.imposterID), Owner());
    }
}

}  // namespace gridlane

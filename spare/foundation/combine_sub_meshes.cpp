/*
 * Bakes the listed meshes, each with its world transform, into one new mesh for the renderer on
 * this object.
 */
#include "spare/foundation/combine_sub_meshes.h"

namespace gridlane {

DESCRIBED(CombineSubMeshes)

void CombineSubMeshes::OnFirstFrame() {
    Transform& place = GetTransform();
    glm::vec3 position = place.Position();
    glm::quat rotation = place.Rotation();
    // Sources below this object would otherwise have its place built in and then applied again
    // when drawn. With the object at x = 5 and a child 2 further on, the child is baked at 2 and
    // drawn at 7.
    place.SetPosition(glm::vec3(0));
    place.SetRotation(glm::quat(1, 0, 0, 0));

    Ref<MeshRenderer> own = Owner().Find<MeshRenderer>();
    auto combined = std::make_shared<Mesh>();
    for (const Ref<MeshRenderer>& source : m_meshFiltersToCombine) {
        if (!source->mesh) {
            Log::Error("Can't merge mesh because it isn't marked as Read/Write Enabled in the import settings: " +
                       source->Owner().Name());
            continue;
        }
        combined->Add(*source->mesh, source->GetTransform().ToWorld());
        if (source != own) {
            source->SetEnabled(false);
        }
    }
    own->mesh = combined;

    place.SetPosition(position);
    place.SetRotation(rotation);
    if (!own->material && !m_meshFiltersToCombine.empty()) {
        own->material = m_meshFiltersToCombine[0]->material;
    }
}

}  // namespace gridlane

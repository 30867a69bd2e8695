#pragma once

#include <vector>

#include "engine/view/renderer.h"

namespace gridlane {

/// In its first frame, merges the meshes of other renderers into that of the renderer beside it, which draws them from
/// then on. Their places in the world are built into the mesh, so they should be authored around the origin.
class CombineSubMeshes : public Component {
    DESCRIBE(CombineSubMeshes, Component, m_meshFiltersToCombine)
public:
    std::vector<Ref<MeshRenderer>> m_meshFiltersToCombine;

protected:
    void OnFirstFrame() override;
};

}  // namespace gridlane

// A crowd of spectators that is drawn all at once.
#pragma once

#include <vector>

#include "engine/view/camera.h"
#include "features/race_view/crowds/imposters.h"

namespace gridlane {

/// It has four meshes with the same people, each sorted from near to far for another direction of view: forward,
/// backward, right and left. Each camera gets the one that fits best, so that few hidden people are drawn.
class CrowdGenerator : public Component {
    DESCRIBE(CrowdGenerator, Component, m_crowdMeshes, m_serialised, m_imposterMaterial, m_visible,
             m_lightmappingRenderer)
public:
    using CrowdMesh = std::vector<ImposterCard>;
    static constexpr size_t kDirections = 4;

    std::vector<CrowdMesh> m_crowdMeshes;
    bool m_serialised = false;  // whether the people have been laid out
    std::shared_ptr<Material> m_imposterMaterial;
    bool m_visible = true;
    OptionalRef<MeshRenderer> m_lightmappingRenderer;  // replaces the people when light is baked; no camera shows it

    /// Shows these people. Their positions are relative to this object.
    void SetPeople(CrowdMesh people);
    /// Replaces all children. Nothing is shown unless there is one layout for each direction.
    void CreateMeshes();

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void BeforeCamera(Ref<Camera> camera);
    void AfterCamera(Ref<Camera> camera);
    bool TurnsFor(const Camera& camera) const;
    size_t DirectionFor(const Camera& camera) const;

    std::vector<Ref<MeshRenderer>> m_meshRenderers;
};

}  // namespace gridlane

// A crowd of spectators, drawn in one go.
#pragma once

#include <vector>

#include "engine/view/camera.h"
#include "features/race_view/crowds/imposters.h"

namespace gridlane {

/// It has the same people four times, in the order from near to far for a camera that looks along its forward
/// direction, against it, along its right and against that. Each camera gets the one that suits it, so that few of the
/// hidden people are drawn.
class CrowdGenerator : public Component {
    DESCRIBE(CrowdGenerator, Component, m_crowdMeshes, m_serialised, m_imposterMaterial, m_visible,
             m_lightmappingRenderer)
public:
    using CrowdMesh = std::vector<ImposterCard>;
    static constexpr size_t kDirections = 4;

    std::vector<CrowdMesh> m_crowdMeshes;
    bool m_serialised = false;  // whether the people were laid out
    std::shared_ptr<Material> m_imposterMaterial;
    bool m_visible = true;
    OptionalRef<MeshRenderer> m_lightmappingRenderer;  // stands in for them when light is baked; no camera sees it

    /// Lays out these people, who are placed as its object sees them, and shows them.
    void SetPeople(CrowdMesh people);
    /// In place of all its children. Nothing is shown unless there is one layout for each direction.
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

/*
 * Lets each camera see the crowd in the order that suits its direction of view. SetPeople makes
 * the layouts, CreateMeshes turns them into renderers, and the two camera callbacks switch these
 * on and off around the drawing. The index links the steps: the order of the directions in
 * SetPeople has to match the numbers that DirectionFor returns.
 */
#include "features/race_view/crowds/crowd_generator.h"

#include "features/race_view/rendering/realtime_reflection.h"

namespace gridlane {

DESCRIBED(CrowdGenerator)

void CrowdGenerator::OnCreated() {
    if (m_serialised) {
        CreateMeshes();
    }
}

void CrowdGenerator::OnEnabled() {
    Camera::BeforeSearch().Add(this, &CrowdGenerator::BeforeCamera);
    Camera::AfterDrawing().Add(this, &CrowdGenerator::AfterCamera);
}

void CrowdGenerator::OnDisabled() {
    Camera::BeforeSearch().Remove(this);
    Camera::AfterDrawing().Remove(this);
}

void CrowdGenerator::SetPeople(CrowdMesh people) {
    people.resize(std::min(people.size(), ImposterCard::k_maxImposters));
    m_crowdMeshes.clear();
    for (glm::vec3 looking : {glm::vec3(0, 0, 1), glm::vec3(0, 0, -1), glm::vec3(1, 0, 0), glm::vec3(-1, 0, 0)}) {
        // Smaller products come first, which puts the nearest first. Looking along z, people at 2
        // and 5 stay in this order. Looking the other way their products are -2 and -5, so the one
        // at 5 leads.
        std::ranges::stable_sort(people, {}, [&](const ImposterCard& card) { return glm::dot(card.centre, looking); });
        m_crowdMeshes.push_back(people);
    }
    m_serialised = true;
    CreateMeshes();
}

void CrowdGenerator::CreateMeshes() {
    m_meshRenderers.clear();
    if (m_lightmappingRenderer) {
        m_lightmappingRenderer->Owner().Destroy();
    }
    for (SceneObject* child : Owner().Children()) {
        child->Destroy();
    }
    if (m_crowdMeshes.size() != kDirections || !m_serialised) {
        return;
    }
    for (size_t i = 0; i < kDirections; ++i) {
        m_meshRenderers.emplace_back(
            ImposterCard::Show(m_crowdMeshes[i], m_imposterMaterial, fmt::format("CrowdMesh{}", i), Owner()));
    }
}

/// Cameras that draw as a part of another camera's picture don't count.
bool CrowdGenerator::TurnsFor(const Camera& camera) const {
    return (camera.layers >> Owner().Layer() & 1) && !RealtimeReflection::IsReflectionCamera(camera);
}

// Measures along the crowd's own axes, as the layouts do. A camera turned 30 degrees to the right
// has 0.87 along and 0.5 across, and gets mesh 0; at 60 degrees it gets mesh 2. One that looks
// straight down on an upright crowd has 0 for both, and ends at mesh 3.
size_t CrowdGenerator::DirectionFor(const Camera& camera) const {
    glm::vec3 looking = camera.GetTransform().Forward();
    float along = glm::dot(GetTransform().Forward(), looking);
    float across = glm::dot(GetTransform().Right(), looking);
    if (std::abs(along) > std::abs(across)) {
        return along > 0 ? 0 : 1;
    }
    return across > 0 ? 2 : 3;
}

void CrowdGenerator::BeforeCamera(Ref<Camera> camera) {
    if (m_lightmappingRenderer) {
        m_lightmappingRenderer->SetEnabled(false);
    }
    if (TurnsFor(*camera)) {
        size_t direction = DirectionFor(*camera);
        for (size_t i = 0; i < m_meshRenderers.size(); ++i) {
            m_meshRenderers[i]->SetEnabled(m_visible && i == direction);
        }
    }
}

// Undoes the choice of BeforeCamera, so that all directions are enabled again between cameras.
// m_visible has no say here; it counts only while a camera draws.
void CrowdGenerator::AfterCamera(Ref<Camera> camera) {
    if (m_lightmappingRenderer) {
        m_lightmappingRenderer->SetEnabled(true);
    }
    if (TurnsFor(*camera)) {
        for (const Ref<MeshRenderer>& renderer : m_meshRenderers) {
            renderer->SetEnabled(true);
        }
    }
}

}  // namespace gridlane

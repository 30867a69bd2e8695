/*
 * Completes the data of a track when it is created, and changes the track's look on request.
 * OnCreated loads missing curves, picks a camera path and flattens the road if asked to. Snow
 * changes just the listed pieces of road, while rain changes whatever shares a material with an
 * example.
 */
#include "features/race_view/tracks/track_data.h"

#include "engine/program/random.h"
#include "engine/view/light.h"
#include "platform/assets/resource_manager.h"

namespace gridlane {

DESCRIBED(TrackData)

namespace {

bool HasPoints(const std::shared_ptr<ChallengeDataSpline>& spline) {
    return spline && spline->Length() > 0;
}

// A curve without points counts as missing. With an empty name, it stays as it is.
void LoadUnlessThere(std::shared_ptr<ChallengeDataSpline>& spline, const std::string& name) {
    if (!HasPoints(spline) && !name.empty()) {
        spline = ResourceManager::LoadResource<ChallengeDataSpline>(name, false);
    }
}

// Works on a copy of the points. The angle, its sine and its cosine are stored separately, so all
// three must be set to agree: 0, 0 and 1.
std::shared_ptr<ChallengeDataSpline> Flattened(const ChallengeDataSpline& spline) {
    std::vector<SplinePoint> points = spline.SplinePoints();
    for (SplinePoint& point : points) {
        point.m_slopeTheta = point.m_slopeSinTheta = 0;
        point.m_slopeCosTheta = 1;
    }
    return std::make_shared<ChallengeDataSpline>(std::move(points));
}

}  // namespace

void TrackData::OnCreated() {
    LoadUnlessThere(m_trackSpline, m_trackSplineAssetName);
    // Saved before a variant can replace it. A curve that is only loaded by name further down is
    // not saved, so -1 has nothing to restore then.
    if (HasPoints(m_cameraSpline)) {
        m_originalCamera = {m_cameraSpline, m_splineMappingCurve};
    }
    if (!m_cameraVariants.empty()) {
        // The range begins at -1 so that the original can be picked as well. If there is none, -1
        // changes nothing, and the curve is loaded by its name below.
        SetCameraVariant(Random::Range(-1, static_cast<int>(m_cameraVariants.size())));
    }
    LoadUnlessThere(m_cameraSpline, m_cameraSplineAssetName);
    if (m_forceFlat && m_trackSpline) {
        m_trackSpline = Flattened(*m_trackSpline);
    }
}

void TrackData::SetCameraVariant(int index) {
    bool isVariant = index >= 0 && index < std::ssize(m_cameraVariants);
    if (isVariant || (index == -1 && m_originalCamera.m_spline)) {
        const TrackCameraVariant& chosen = isVariant ? m_cameraVariants[index] : m_originalCamera;
        // The curve and its mapping change together, since a mapping describes progress along its
        // own path.
        m_cameraSpline = chosen.m_spline;
        m_splineMappingCurve = chosen.m_mapping;
    }
}

void TrackData::ApplyWetMaterials() {
    if (std::exchange(m_isWet, true)) {
        return;
    }
    SwapMaterial(m_swapMaterialInSnow.empty() ? nullptr : m_swapMaterialInSnow[0], m_wetMaterial);
    SwapMaterial(m_trackMarkings.empty() ? nullptr : m_trackMarkings[0], m_wetDecalMaterial);
    SwapMaterial(m_startLineMesh, m_startLineWetMaterial);
    Surroundings::SetAmbient(m_wetCarTint);
}

void TrackData::SwapMaterial(const Ref<MeshRenderer>& example, const std::shared_ptr<Material>& material) const {
    if (!example || !material) {
        return;
    }
    const std::shared_ptr<Material> dry = example->material;  // kept here, because the loop changes the example too
    for (const Ref<MeshRenderer>& renderer : Owner().FindAllBelow<MeshRenderer>(Inactive::Include)) {
        // Compares pointers, so a separate copy of the same material is not replaced.
        if (renderer->material == dry) {
            renderer->material = material;
        }
    }
}

void TrackData::ApplySnowMaterials() {
    for (const Ref<MeshRenderer>& road : m_swapMaterialInSnow) {
        if (road) {
            road->material = m_snowMaterial;
        }
    }
}

void TrackData::HideRoadMarkings() {
    for (const Ref<MeshRenderer>& marking : m_trackMarkings) {
        if (marking) {
            marking->SetEnabled(false);
        }
    }
}

}  // namespace gridlane

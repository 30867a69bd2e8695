// All that the race view must know about a track and the simulation doesn't: where cars and cameras go, and how the
// track dresses for rain and snow.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "contracts/race_view/track_model_variant.h"
#include "engine/animation/curve.h"
#include "engine/cameras/smooth_path.h"
#include "engine/view/renderer.h"
#include "features/race_view/cameras/dolly_rig_camera_controller.h"
#include "match/tracks/challenge_data_spline.h"

namespace gridlane {

/// One scenery of a track, and the template that has it.
struct TrackVariant {
    TrackModelVariant m_variantType = TrackModelVariant::None;
    std::string m_resourceName{};
    MEMBERS(TrackVariant, m_variantType, m_resourceName)
};

/// Another way for the camera, with the curve that tells how far along it the camera is.
struct TrackCameraVariant {
    std::shared_ptr<ChallengeDataSpline> m_spline{};
    Curve m_mapping = Curve::Line(0, 1);
    MEMBERS(TrackCameraVariant, m_spline, m_mapping)
};

/// On the root of each track's template. Metres, seconds and degrees; an index of a curve's point counts metres.
class TrackData : public Component {
    DESCRIBE(TrackData, Component, m_player, m_opponent, m_trackSplineAssetName, m_trackSpline, m_cameraSplineAssetName,
             m_cameraSpline, m_markerMergeDistance, m_markerSeparation, m_markerOffset, m_dollyRigDollyPath,
             m_noBrakingZones, m_speedLimitZones, m_cameraEstablishingTransform, m_cameraEstablishingFieldOfView,
             m_cameraRaceStartTransform, m_cameraRaceStartFieldOfView, m_cameraEstablishingToRaceStartTransitionTime,
             m_cameraMaxDollyDistance, m_cameraDollyOutSpeed, m_cameraDollyInSpeed, m_cameraDollyInAtRaceDistance,
             m_cameraFastForwardDollyDistance, m_minCarSeparationDistance, m_maxCarSeparationDistance, m_carMeshScale,
             m_headlightsOn, m_useSplineMappings, m_splineMappings, m_useSplineMappingCurve, m_splineMappingCurve,
             m_cameraPitchCurve, m_cameraYawCurve, m_useTrackSurfaceSections, m_trackSurfaceSections, m_forceFlat,
             m_lookAheadDist, m_lookAheadTime, m_globalTrackLean, m_trackMarkings, m_swapMaterialInSnow, m_snowMaterial,
             m_wetMaterial, m_wetDecalMaterial, m_startLineMesh, m_startLineWetMaterial, m_wetCarTint, m_rampLimits,
             m_trackVariants, m_cameraVariants, m_stopAtFinishLine, m_stoppingRate, m_slideAngleRate, m_lightProbes,
             m_dollyRigCameraController)
public:
    /// A stretch of the track's curve, and the stretch of the camera's that goes with it. Both ends count.
    struct SplineMapping {
        int m_trackSplineIndexMin = 0;
        int m_trackSplineIndexMax = 0;
        int m_cameraSplineIndexMin = 0;
        int m_cameraSplineIndexMax = 0;
        MEMBERS(SplineMapping, m_trackSplineIndexMin, m_trackSplineIndexMax, m_cameraSplineIndexMin,
                m_cameraSplineIndexMax)

        bool IsSplineIndexBefore(int index) const { return index < m_trackSplineIndexMin; }
        bool IsSplineIndexAfter(int index) const { return index > m_trackSplineIndexMax; }
        bool ContainsSplineIndex(int index) const { return !IsSplineIndexBefore(index) && !IsSplineIndexAfter(index); }
    };
    struct NoBrakingZone {
        int m_minIndex = 0;
        int m_maxIndex = 0;
        MEMBERS(NoBrakingZone, m_minIndex, m_maxIndex)

        bool IsInZone(int index) const { return m_minIndex <= index && index <= m_maxIndex; }
    };
    struct SpeedLimitZone {
        int m_minIndex = 0;
        int m_maxIndex = 0;
        float m_speedLimitMPH = 15;
        MEMBERS(SpeedLimitZone, m_minIndex, m_maxIndex, m_speedLimitMPH)

        bool IsInZone(int index) const { return m_minIndex <= index && index <= m_maxIndex; }
        float SpeedLimitMPS() const { return m_speedLimitMPH * 0.44704f; }
    };
    struct TrackSurfaceSection {
        int m_minIndex = 0;
        int m_maxIndex = 0;
        int m_surfaceIndex = 0;
        MEMBERS(TrackSurfaceSection, m_minIndex, m_maxIndex, m_surfaceIndex)

        bool ContainsSplineIndex(int index) const { return m_minIndex <= index && index <= m_maxIndex; }
    };
    /// Where the baked light is measured for the cars.
    struct LightProbesSettings {
        float m_upOffsetFromRoad = 1;
        float m_heightOffset = 1;
        float m_widthOffset = 3;
        int m_spawnEveryNSplinePoint = 4;
        MEMBERS(LightProbesSettings, m_upOffsetFromRoad, m_heightOffset, m_widthOffset, m_spawnEveryNSplinePoint)
    };
    NAMED_ENUM_IN_CLASS(RampLimits, int, None, LowRampsMax)

    // The cars: placeholders, until the models take their places.
    Ref<SceneObject> m_player;
    Ref<SceneObject> m_opponent;
    float m_markerMergeDistance = 0;  // over which they close onto the centre line; below 0 they never do
    float m_markerSeparation = 1.5f;  // of each from the centre line
    glm::vec3 m_markerOffset{0};      // x and z count the other way for the opponent
    float m_carMeshScale = 1;
    bool m_headlightsOn = false;
    float m_lookAheadDist = 5;  // from 0, they face the next metre, to 1 and more, they look ahead by their speed
    float m_lookAheadTime = 0.75f;
    float m_globalTrackLean = 0;      // lowers the player's side
    bool m_stopAtFinishLine = false;  // past the end they slide to a stop
    float m_stoppingRate = 85;
    float m_slideAngleRate = 200;

    // The curves. One that is missing or empty is loaded by its name. Others share them: nobody changes them.
    std::string m_trackSplineAssetName;
    std::shared_ptr<ChallengeDataSpline> m_trackSpline;
    std::string m_cameraSplineAssetName;
    std::shared_ptr<ChallengeDataSpline> m_cameraSpline;
    std::vector<TrackCameraVariant> m_cameraVariants;  // one of these or the authored curve is chosen by chance
    bool m_forceFlat = false;                          // the track gets a copy of its curve without slopes

    // The camera.
    Ref<Transform> m_cameraEstablishingTransform;  // before the race
    float m_cameraEstablishingFieldOfView = 40;
    Ref<Transform> m_cameraRaceStartTransform;
    float m_cameraRaceStartFieldOfView = 40;
    float m_cameraEstablishingToRaceStartTransitionTime = 1.5f;
    float m_cameraMaxDollyDistance = 25;  // by which it backs away as the cars part
    float m_cameraDollyOutSpeed = 15;
    float m_cameraDollyInSpeed = 25;
    float m_cameraDollyInAtRaceDistance = 0.85f;  // the share of the player's time after which it comes back in
    float m_cameraFastForwardDollyDistance = 10;
    float m_minCarSeparationDistance = 5;
    float m_maxCarSeparationDistance = 25;
    bool m_useSplineMappings = false;
    std::vector<SplineMapping> m_splineMappings;  // in the order of the track
    bool m_useSplineMappingCurve = false;
    // These three go by the share of the track that is covered.
    Curve m_splineMappingCurve = Curve::Line(0, 1);
    Curve m_cameraPitchCurve = Curve::Constant(0);
    Curve m_cameraYawCurve = Curve::Constant(0);

    OptionalRef<DollyRigCameraController> m_dollyRigCameraController;  // shows the race in place of the camera

    // The looks.
    std::vector<TrackVariant> m_trackVariants;
    std::vector<Ref<MeshRenderer>> m_trackMarkings;
    std::vector<Ref<MeshRenderer>> m_swapMaterialInSnow;  // the road
    std::shared_ptr<Material> m_snowMaterial;
    std::shared_ptr<Material> m_wetMaterial;
    std::shared_ptr<Material> m_wetDecalMaterial;
    OptionalRef<MeshRenderer> m_startLineMesh;
    std::shared_ptr<Material> m_startLineWetMaterial;
    Color m_wetCarTint{0.75f, 0.75f, 0.75f};
    LightProbesSettings m_lightProbes;

    // For those who make tracks; the game doesn't read them.
    OptionalRef<SmoothPath> m_dollyRigDollyPath;
    std::vector<NoBrakingZone> m_noBrakingZones;
    std::vector<SpeedLimitZone> m_speedLimitZones;
    bool m_useTrackSurfaceSections = false;
    std::vector<TrackSurfaceSection> m_trackSurfaceSections;
    RampLimits m_rampLimits = RampLimits::None;

    /// -1 brings back the authored curve, if there was one. An index without a variant changes nothing.
    void SetCameraVariant(int index);
    /// Once. Whatever shares its material with the first piece of road, the first marking or the start line gets wet.
    void ApplyWetMaterials();
    void ApplySnowMaterials();
    void HideRoadMarkings();

protected:
    void OnCreated() override;

private:
    /// Everything on the track that is drawn like `example`.
    void SwapMaterial(const Ref<MeshRenderer>& example, const std::shared_ptr<Material>& material) const;

    bool m_isWet = false;
    TrackCameraVariant m_originalCamera;
};

}  // namespace gridlane

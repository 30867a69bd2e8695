// What the race view needs to know about a track, but the simulation doesn't: where the cars and cameras go, and how
// the track looks in rain and snow.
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

/// One scenery of a track, and the name of its template.
struct TrackVariant {
    TrackModelVariant m_variantType = TrackModelVariant::None;
    std::string m_resourceName{};
    MEMBERS(TrackVariant, m_variantType, m_resourceName)
};

/// An alternative path for the camera. The curve says how far along this path the camera is.
struct TrackCameraVariant {
    std::shared_ptr<ChallengeDataSpline> m_spline{};
    Curve m_mapping = Curve::Line(0, 1);
    MEMBERS(TrackCameraVariant, m_spline, m_mapping)
};

/// On the root of each track's template. In metres, seconds and degrees. The points of a curve are a metre apart.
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
    /// A stretch of the track's curve, and the matching stretch of the camera's curve. Both include their last point.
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
    /// Where the baked light for the cars is measured.
    struct LightProbesSettings {
        float m_upOffsetFromRoad = 1;
        float m_heightOffset = 1;
        float m_widthOffset = 3;
        int m_spawnEveryNSplinePoint = 4;
        MEMBERS(LightProbesSettings, m_upOffsetFromRoad, m_heightOffset, m_widthOffset, m_spawnEveryNSplinePoint)
    };
    NAMED_ENUM_IN_CLASS(RampLimits, int, None, LowRampsMax)

    // The cars. These are placeholders, until the models replace them.
    Ref<SceneObject> m_player;
    Ref<SceneObject> m_opponent;
    float m_markerMergeDistance = 0;  // over which they move to the centre line; if negative, they never do
    float m_markerSeparation = 1.5f;  // the distance of each car from the centre line
    glm::vec3 m_markerOffset{0};      // for the opponent, x and z are reversed
    float m_carMeshScale = 1;
    bool m_headlightsOn = false;
    float m_lookAheadDist = 5;  // from 0, facing the next metre, to 1, looking ahead as far as their speed demands
    float m_lookAheadTime = 0.75f;
    float m_globalTrackLean = 0;      // lowers the side of the player
    bool m_stopAtFinishLine = false;  // whether they slide to a stop at the end of the track
    float m_stoppingRate = 85;
    float m_slideAngleRate = 200;

    // The curves. If one is missing or empty, it is loaded by its name. They are shared, so they must not be changed.
    std::string m_trackSplineAssetName;
    std::shared_ptr<ChallengeDataSpline> m_trackSpline;
    std::string m_cameraSplineAssetName;
    std::shared_ptr<ChallengeDataSpline> m_cameraSpline;
    std::vector<TrackCameraVariant> m_cameraVariants;  // one of these or the original curve is picked at random
    bool m_forceFlat = false;                          // makes a copy of the track's curve without slopes

    // The camera.
    Ref<Transform> m_cameraEstablishingTransform;  // the view before the race
    float m_cameraEstablishingFieldOfView = 40;
    Ref<Transform> m_cameraRaceStartTransform;
    float m_cameraRaceStartFieldOfView = 40;
    float m_cameraEstablishingToRaceStartTransitionTime = 1.5f;
    float m_cameraMaxDollyDistance = 25;  // how far it moves back as the cars draw apart
    float m_cameraDollyOutSpeed = 15;
    float m_cameraDollyInSpeed = 25;
    float m_cameraDollyInAtRaceDistance = 0.85f;  // the share of the player's time after which it comes closer
    float m_cameraFastForwardDollyDistance = 10;
    float m_minCarSeparationDistance = 5;
    float m_maxCarSeparationDistance = 25;
    bool m_useSplineMappings = false;
    std::vector<SplineMapping> m_splineMappings;  // in their order along the track
    bool m_useSplineMappingCurve = false;
    // These three depend on how much of the track is done.
    Curve m_splineMappingCurve = Curve::Line(0, 1);
    Curve m_cameraPitchCurve = Curve::Constant(0);
    Curve m_cameraYawCurve = Curve::Constant(0);

    OptionalRef<DollyRigCameraController> m_dollyRigCameraController;  // shows the race instead of the camera

    // The appearance.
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

    // For people who make tracks. The game doesn't read these.
    OptionalRef<SmoothPath> m_dollyRigDollyPath;
    std::vector<NoBrakingZone> m_noBrakingZones;
    std::vector<SpeedLimitZone> m_speedLimitZones;
    bool m_useTrackSurfaceSections = false;
    std::vector<TrackSurfaceSection> m_trackSurfaceSections;
    RampLimits m_rampLimits = RampLimits::None;

    /// -1 restores the original curve, if there was one. Does nothing when there is no variant with that index.
    void SetCameraVariant(int index);
    /// Works only once. Everything becomes wet that has the same material as the first piece of road, the first marking
    /// or the start line.
    void ApplyWetMaterials();
    void ApplySnowMaterials();
    void HideRoadMarkings();

protected:
    void OnCreated() override;

private:
    /// Changes the material of everything on the track that has the same one as `example`.
    void SwapMaterial(const Ref<MeshRenderer>& example, const std::shared_ptr<Material>& material) const;

    bool m_isWet = false;
    TrackCameraVariant m_originalCamera;
};

}  // namespace gridlane

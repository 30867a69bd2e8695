// The track behind the screens, prepared for one race.
#pragma once

#include "features/race_view/cameras/special_track_cam.h"
#include "features/race_view/playback/track_line.h"

namespace gridlane {

inline bool IsTarmac(SurfaceType surface) {
    return surface <= SurfaceType::AsphaltWet;
}

/// The functions that load something are steps in a routine of the ChallengeRenderer. When that routine is stopped,
/// they stop as well.
class LoadedTrack {
public:
    /// Snow and ice take precedence over rain.
    static TrackModelVariant GetTrackVariantType(const ChallengeData& challenge);
    /// If the track doesn't have that scenery, its first one. Empty when it has none.
    std::string GetTrackVariantPrefabName(TrackModelVariant variant) const;

    /// If there is no template, or it has no TrackData, this logs an error and no track is loaded.
    Routine AsyncLoadTrackObject(std::shared_ptr<ChallengeData> challenge);
    Routine AsyncLoadTrackMaterials();
    Routine AsyncLoadTrackVariant(TrackModelVariant variant);
    /// Gives each piece of road the material of its surface, and hides what doesn't belong on it.
    void ApplySurfaceTags() const;
    /// For a track that is already in the scene.
    void Prepare(std::shared_ptr<ChallengeData> challenge, TrackData& data);
    /// Returns false when there was no track.
    bool Destroy();

    /// Without a track, all of these return none.
    const Ref<TrackData>& Data() const { return m_trackData; }
    void SetData(const Ref<TrackData>& data) { m_trackData = data; }
    const TrackLine* Line() const { return m_trackData && m_line ? &*m_line : nullptr; }
    const TrackLine* CameraLine() const { return m_trackData && m_cameraLine ? &*m_cameraLine : nullptr; }
    Ref<SceneObject> CarOf(Racer racer) const;

    void SetSpecialCameraScriptsEnabled(bool enabled) const;
    /// The crowd, the rain or the wind are heard during a race, while the music rests.
    void SetPlaceHeard(bool isHeard) const;

private:
    Routine LoadMaterial(size_t index);
    void DressForWeather() const;

    std::shared_ptr<ChallengeData> m_challenge;
    Ref<SceneObject> m_trackObject;
    Ref<TrackData> m_trackData;
    std::optional<TrackLine> m_line;
    std::optional<TrackLine> m_cameraLine;
    std::vector<std::shared_ptr<Material>> m_trackMaterials;  // one for each surface in the race
    std::vector<Ref<SpecialTrackCam>> m_specialTrackCams;
};

}  // namespace gridlane

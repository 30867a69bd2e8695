// The track that stands behind the screens, dressed for one race.
#pragma once

#include "features/race_view/cameras/special_track_cam.h"
#include "features/race_view/playback/track_line.h"

namespace gridlane {

inline bool IsTarmac(SurfaceType surface) {
    return surface <= SurfaceType::AsphaltWet;
}

/// Its loads are steps of a routine of the ChallengeRenderer: stopping that ends them wherever they are.
class LoadedTrack {
public:
    /// Snow and ice win over rain.
    static TrackModelVariant GetTrackVariantType(const ChallengeData& challenge);
    /// The track's first scenery for one that it lacks; empty without any.
    std::string GetTrackVariantPrefabName(TrackModelVariant variant) const;

    /// Without a template, or without its TrackData, it logs an error and stays empty.
    Routine AsyncLoadTrackObject(std::shared_ptr<ChallengeData> challenge);
    Routine AsyncLoadTrackMaterials();
    Routine AsyncLoadTrackVariant(TrackModelVariant variant);
    /// Gives each piece of road its surface, and takes away what doesn't belong on it.
    void ApplySurfaceTags() const;
    /// For a track that is in the scene already.
    void Prepare(std::shared_ptr<ChallengeData> challenge, TrackData& data);
    /// False when there was none.
    bool Destroy();

    /// All of these are none without a track.
    const Ref<TrackData>& Data() const { return m_trackData; }
    void SetData(const Ref<TrackData>& data) { m_trackData = data; }
    const TrackLine* Line() const { return m_trackData && m_line ? &*m_line : nullptr; }
    const TrackLine* CameraLine() const { return m_trackData && m_cameraLine ? &*m_cameraLine : nullptr; }
    Ref<SceneObject> CarOf(Racer racer) const;

    void SetSpecialCameraScriptsEnabled(bool enabled) const;

private:
    Routine LoadMaterial(size_t index);
    void DressForWeather() const;

    std::shared_ptr<ChallengeData> m_challenge;
    Ref<SceneObject> m_trackObject;
    Ref<TrackData> m_trackData;
    std::optional<TrackLine> m_line;
    std::optional<TrackLine> m_cameraLine;
    std::vector<std::shared_ptr<Material>> m_trackMaterials;  // one for each surface of the race
    std::vector<Ref<SpecialTrackCam>> m_specialTrackCams;
};

}  // namespace gridlane

// The race view. It loads the track of a race behind the screens, puts the two cars on it, and plays the race back.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "features/race_view/assets_ahead.h"
#include "features/race_view/cameras/race_camera.h"
#include "features/race_view/cameras/vfx_camera.h"
#include "features/race_view/playback/racing_car.h"
#include "features/race_view/sound/car_sound_cues.h"
#include "foundation/events/event_router.h"

namespace gridlane {

struct LoadTrackInfoData;

/// Screens load and unload tracks with the events Track_Load, Track_Load_Info and Track_Unload. Track_Loaded follows
/// when a load has ended, even if it has failed, but not when it was cancelled. The race screen keeps the clock, and
/// calls:
///
///   when it opens     RaceViewStarted and SetupPlayback, in any order; then it waits while IsCameraTransitioning
///   in each frame     SetPlaybackSpeed, UpdatePlayback, UpdateSFX; at the end of the frame LateUpdatePlayback
///   when it closes    RaceViewEnded
///
/// None of these does anything while there is no track.
class ChallengeRenderer : public Component {
    DESCRIBE(ChallengeRenderer, Component, m_trackCamera, m_vfxCamera, m_shaderVariants, m_trackSplineRenderer,
             m_cameraSplineRenderer)
public:
    static constexpr const char* kDefaultCar = "Car_Saloon";

    // ---- The track

    bool TrackLoading() const { return m_trackLoading; }
    /// For those who may have missed the event Track_Loaded.
    bool HasLoaded(const ChallengeData& challenge) const { return !m_trackLoading && m_challenge.get() == &challenge; }
    const LoadedTrack& Track() const { return m_track; }
    void SetTrackData(const Ref<TrackData>& trackData) { m_track.SetData(trackData); }
    /// Also cancels a load that is under way. Track_Loaded isn't sent then.
    void DestroyTrack();
    TrackCamera& GetTrackCamera() const { return *m_trackCamera; }
    bool UsingDollyRigTrackCam() const { return m_trackCamera->IsUsingDollyRig(); }

    // ---- The playback

    void RaceViewStarted();
    void SetupPlayback(std::shared_ptr<ChallengeData> challenge, std::shared_ptr<ChallengeResult> result,
                       float currentTime, float animDuration);
    /// True until the camera has reached the start and both cars have been loaded.
    bool IsCameraTransitioning() const { return m_transition.IsRunning(); }
    const Playback& GetPlayback() const { return m_playback; }
    float PlaybackSpeed() const { return m_playback.speed; }
    void SetPlaybackSpeed(float speed) { m_playback.speed = speed; }
    /// The race screen's clock is slowed down by the same factor.
    void SetSlowMotionMultiplier(float multiplier) { m_playback.slowMotionMultiplier = multiplier; }
    void UpdatePlayback(float currentTime);
    void UpdateSFX(float currentTime);
    void LateUpdatePlayback(float currentTime);
    void SkipPlayback(float skipTime);
    void RaceViewEnded();

    /// For the name tags. While a car isn't shown, its position is far outside the screen.
    glm::vec3 PlayerMarkerPosition() const { return MarkerPosition(m_player); }
    glm::vec3 OpponentMarkerPosition() const { return MarkerPosition(m_opponent); }
    float MaxCarDist() const { return std::max(m_player.Distance(), m_opponent.Distance()); }
    float CarSeparation() const { return std::abs(m_player.Distance() - m_opponent.Distance()); }
    const RacingCar& CarOf(Racer racer) const { return racer == Racer::Player ? m_player : m_opponent; }

    /// Shows the texture on the parts of the opponent's car with the name "CarImage". If there are none, the first raw
    /// image below this object gets it.
    void SetTextureOnPuck(const std::shared_ptr<Texture>& texture) const;

    // ---- For test screens

    /// Whether to write the camera's path, for a track with mappings, to Tmp/curveData.txt when the race view ends.
    bool RecordCamCurve = false;
    bool CameraFollowCarMode = false;

protected:
    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    void OnTrackLoad(const std::shared_ptr<ChallengeData>& challenge);
    void OnTrackLoadInfo(const LoadTrackInfoData& info);
    Routine AsyncLoadTrack(std::shared_ptr<ChallengeData> challenge);
    void HandOverRig() const;
    void StopWeatherEffects() const;

    void StopSettingUp();
    Routine LoadCar(Racer racer);
    Routine LoadCarModel(const CardData& card, std::shared_ptr<ObjectTemplate>& model);
    void PlaceCar(Racer racer, const std::shared_ptr<ObjectTemplate>& model);
    Routine GivePlayerVoice();
    Routine TransitionTrackCamera();
    bool HasCars() const { return m_playback.result && m_player.Marker() && m_opponent.Marker(); }
    void FadeOpponentCarOnOverlap() const;
    void ShowPlayerBehindOpponent() const;
    static glm::vec3 MarkerPosition(const RacingCar& car);

    Ref<TrackCamera> m_trackCamera;
    OptionalRef<VFXCamera> m_vfxCamera;
    std::vector<std::shared_ptr<Shader>> m_shaderVariants;  // prepared before the first race
    // For people who make tracks: these show the two curves.
    OptionalRef<MeshRenderer> m_trackSplineRenderer;
    OptionalRef<MeshRenderer> m_cameraSplineRenderer;

    Subscriptions m_subscriptions;
    std::shared_ptr<ChallengeData> m_challenge;  // the race whose track is loaded or being loaded
    bool m_trackLoading = false;
    bool m_shadersPrewarmed = false;
    Started m_load;
    std::array<Started, 2> m_carLoads;
    Started m_transition;
    AssetsAhead m_carSounds;  // kept after the first race, since decoding them takes time

    LoadedTrack m_track;
    Playback m_playback;
    RacingCar m_player{Racer::Player, m_track, m_playback};
    RacingCar m_opponent{Racer::Opponent, m_track, m_playback};
    RaceCamera m_camera{m_trackCamera, m_track, m_playback};
    CarSoundCues m_playerSound{m_player, m_track, m_playback};
};

}  // namespace gridlane

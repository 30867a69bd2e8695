// Shows races between any two cars, without a match.
#pragma once

#include "features/match_flow/rounds/race_clock.h"
#include "features/race_view/challenge_renderer.h"

namespace gridlane {

/// Everything is named as in the sheets.
struct RaceToWatch {
    std::string race{};
    TrackModelVariant scenery = TrackModelVariant::Temperate;
    std::string playerCar{};  // "Dabchick 1961"
    std::string opponentCar{};
    MEMBERS(RaceToWatch, race, scenery, playerCar, opponentCar)
};

/// It runs the clock of the playback, as the race screen does.
class RaceWatcher : public Component, public IRaceScreen {
    DESCRIBE(RaceWatcher, Component)
public:
    enum class State : uint8_t { Idle, Loading, Loaded, BeforeTheStart, Racing, Over };

    /// Simulates the race and begins to load its track. Throws if a name isn't in the sheets.
    void Load(const RaceToWatch& wanted);
    /// Call it once the race is loaded. It can be called again to repeat the race.
    void Start();
    void SkipTo(float time);
    /// Ends the race; the track stays.
    void Stop();
    void Unload();

    State GetState() const { return m_state; }
    float Time() const { return m_clock.Time(); }
    const RaceClock& PlaybackClock() const { return m_clock; }
    ChallengeResult& Result() const { return *m_result; }
    ChallengeRenderer& RaceView() const { return *m_raceView; }
    /// The camera that shows the race at the moment.
    Camera& ShownCamera() const;
    /// Whether the view has changed to another place since the last call. Call it in every frame.
    bool HasCut();

    void SetActiveCamera(const Ref<Camera>& camera) override { m_activeCamera = camera; }
    void SetSlowMotionMultiplier(float multiplier) override { m_slowMotionMultiplier = multiplier; }
    float SlowMotionMultiplier() const { return m_slowMotionMultiplier; }

protected:
    void OnFrame() override;
    void OnLateFrame() override;

private:
    Ref<ChallengeRenderer> m_raceView;
    std::shared_ptr<ChallengeResult> m_result;
    State m_state = State::Idle;
    RaceClock m_clock;
    float m_slowMotionMultiplier = 1;
    Ref<Camera> m_activeCamera;
    glm::vec3 m_lastView{0};
};

}  // namespace gridlane

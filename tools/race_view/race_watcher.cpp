/*
 * Simulates a race in full before anything is shown, and then plays the result back on the track.
 * Load resolves the race and requests the track by an event; OnFrame moves m_state on once the
 * track is there and, after Start, once the camera has settled. From then on m_clock is the one
 * source of time for the renderer. Start and Stop use what Load has stored, so a load must come
 * first.
 */
#include "tools/race_view/race_watcher.h"

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "match/races/challenge_list.h"
#include "match/results/challenge_resolver.h"

namespace gridlane {

DESCRIBED(RaceWatcher)

static std::shared_ptr<CardRecord> CardCalled(const std::string& name) {
    for (const auto& car : Game::CardList()->AllCards()) {
        // The year is part of the name: model "Dabchick S" of 1989 is found as "Dabchick S 1989".
        // The first match wins.
        if (fmt::format("{} {}", car->Model(), car->Year()) == name) {
            return std::make_shared<CardRecord>(*car, true);
        }
    }
    throw std::invalid_argument("There is no car " + name);
}

static std::shared_ptr<ChallengeData> CopyOfRace(const std::string& name) {
    for (const std::shared_ptr<ChallengeData>& race : Game::ChallengeList()->Challenges()) {
        if (race->Name() == name) {
            return std::make_shared<ChallengeData>(*race);
        }
    }
    throw std::invalid_argument("There is no race " + name);
}

void RaceWatcher::Load(const RaceToWatch& wanted) {
    std::shared_ptr<ChallengeData> race = CopyOfRace(wanted.race);
    // The race is a copy, so the chosen scenery doesn't change the one in the game's list.
    race->m_variant = wanted.scenery;
    race->LoadTrackSplineNow();
    // An unknown race has thrown by now and leaves the current one running. An unknown car throws
    // further down, when the old track is already unloaded and the state is Idle.
    Unload();
    m_raceView = Scene::Find<ChallengeRenderer>(Inactive::Skip);
    m_result = ChallengeResolver().ResolveChallenge(race, CardCalled(wanted.playerCar), CardCalled(wanted.opponentCar),
                                                    nullptr);
    m_state = State::Loading;
    Route(UIEventCode::Track_Load, race);
}

void RaceWatcher::Start() {
    const std::shared_ptr<ChallengeData>& race = m_result->ChallengeData();
    // A new clock for each start is what lets a race be repeated. SetupPlayback reads it below.
    m_clock = RaceClock(*race, *m_result);
    m_state = State::BeforeTheStart;
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::RaceView);
    m_raceView->SetupPlayback(race, m_result, m_clock.Time(), m_clock.Duration());
    m_raceView->RaceViewStarted();
}

void RaceWatcher::SkipTo(float time) {
    // The clock takes a difference: from second 12 to second 5 it is advanced by -7.
    m_clock.Advance(time - m_clock.Time());
    m_raceView->SkipPlayback(m_clock.Time());
}

void RaceWatcher::Stop() {
    m_state = State::Loaded;
    m_raceView->RaceViewEnded();
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::MapView);
}

void RaceWatcher::Unload() {
    // The state is Idle before the first load and after an unload, so a repeated call does nothing
    // and m_raceView isn't used before it is set.
    if (std::exchange(m_state, State::Idle) != State::Idle) {
        m_raceView->RaceViewEnded();
        Route(UIEventCode::Track_Unload);
        Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::UIBackground);
    }
}

Camera& RaceWatcher::ShownCamera() const {
    const TrackCamera& trackCamera = m_raceView->GetTrackCamera();
    if (m_activeCamera) {
        return *m_activeCamera;
    }
    return trackCamera.IsUsingDollyRig() ? *trackCamera.Brain()->OutputCamera() : *trackCamera.GetCamera();
}

bool RaceWatcher::HasCut() {
    constexpr float kJump = 2.5f;  // metres that no camera moves within a frame
    glm::vec3 view = ShownCamera().GetTransform().Position();
    // The first call compares with the origin, later ones with the view of the call before. A move
    // of 3 metres is a cut, one of 2 isn't.
    return glm::distance(std::exchange(m_lastView, view), view) > kJump;
}

void RaceWatcher::OnFrame() {
    if (m_state == State::Loading && !m_raceView->TrackLoading()) {
        m_state = State::Loaded;
        Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::MapView);
    } else if (m_state == State::BeforeTheStart && !m_raceView->IsCameraTransitioning()) {
        m_state = State::Racing;
    } else if (m_state >= State::Racing) {
        m_clock.Advance(Clock::FrameTime() * m_slowMotionMultiplier);
        // Over is decided anew in each frame, so the race goes on if the clock has been set back.
        m_state = m_clock.IsOver() ? State::Over : State::Racing;
        m_raceView->UpdatePlayback(m_clock.Time());
        m_raceView->UpdateSFX(m_clock.Time());
    }
}

void RaceWatcher::OnLateFrame() {
    if (m_state == State::Racing) {
        m_raceView->LateUpdatePlayback(m_clock.Time());
    }
}

}  // namespace gridlane

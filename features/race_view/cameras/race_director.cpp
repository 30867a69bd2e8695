#include "features/race_view/cameras/race_director.h"

#include "features/race_view/challenge_renderer.h"

namespace gridlane {

DESCRIBED(RaceDirector)

namespace {

/// In metres: to the outer side of the car's lane, above the road, and ahead of the car.
glm::vec3 OffsetOfRide(Shot::From from) {
    switch (from) {
        case Shot::From::Wheel:
            return {4.2f, 0.85f, -5.3f};
        case Shot::From::Ahead:
            return {-0.4f, 1.1f, 6.6f};
        case Shot::From::Bumper:
            return {4.2f, 0.85f, 6.2f};
        case Shot::From::Above:
            return {0, 5.2f, -12.5f};
        case Shot::From::Facing:
            return {0, 3.2f, 16};
        default:
            return {-1.3f, 1.55f, -6.3f};
    }
}

bool Rides(const Shot& shot) {
    return shot.from >= Shot::From::Behind && shot.from <= Shot::From::Facing;
}

}  // namespace

void RaceDirector::OnFirstFrame() {
    m_raceView = Scene::Find<ChallengeRenderer>(Inactive::Skip);
    m_crew = Owner().FindAbove<CameraCrew>(Inactive::Include);
}

void RaceDirector::OnLateFrame() {
    if (!m_raceView || !m_raceView->Track().Line() || !m_raceView->GetPlayback().result) {
        return;
    }
    const Playback& race = m_raceView->GetPlayback();
    bool isNew = m_race != race.result || race.time < m_time;
    if (isNew) {
        m_race = race.result;
        m_shots = Plan();
    }
    m_time = race.time;
    auto next = std::ranges::upper_bound(m_shots, m_time, {}, &Shot::start);
    size_t shown = std::max<ptrdiff_t>(next - m_shots.begin(), 1) - 1;
    bool isCut = std::exchange(m_shot, shown) != shown || isNew;

    const Shot& shot = m_shots[m_shot];
    m_camera->GetTransform().SetPosition(PlaceOf(shot));
    LookAt(m_raceView->CarOf(shot.whom).Marker()->Position(), m_raceView->CarOf(Other(shot.whom)).Marker()->Position(),
           Rides(shot), isCut);
}

std::vector<Shot> RaceDirector::Plan() const {
    Ref<Scenery> scenery = m_crew->Owner().FindBelow<Scenery>(Inactive::Skip);
    const TrackLine& line = *m_raceView->Track().Line();
    auto placeAt = [&](float along, glm::vec3 eye) {
        return Stage::Place{along, [&, scenery, eye](Racer racer, float distance) {
                                glm::vec3 car =
                                    line.CalculateLerpedSplinePosition(distance, racer) + glm::vec3(0, 0.5f, 0);
                                bool isHidden = scenery && scenery->Hides(eye, car);
                                return isHidden ? std::nullopt : std::optional(car - eye);
                            }};
    };
    Stage stage{.finish = line.LastPoint(),
                .beyondFinish = {placeAt(line.LastPoint(), BeyondFinish(Racer::Player)),
                                 placeAt(line.LastPoint(), BeyondFinish(Racer::Opponent))}};
    for (Stage::Place& place : stage.beyondFinish) {
        place.farthest = 230;  // this camera has a longer lens than the others
    }
    for (const CameraPlan::Place& place : m_crew->Places()) {
        stage.places.push_back(placeAt(place.along, m_crew->AtRoadside(place)));
    }
    if (Ref<SpecialTrackCam> camera = m_crew->FinishCamera()) {
        stage.slowMotionFrom = camera->m_triggerOnDist;
        stage.slowMotionWithin = camera->m_maxCarSeparation;
    }
    return PlanShots(m_raceView->GetPlayback(), stage);
}

glm::vec3 RaceDirector::PlaceOf(const Shot& shot) const {
    const float side = shot.whom == Racer::Player ? -1.f : 1.f;
    switch (shot.from) {
        case Shot::From::Grid:
            return m_crew->InWorld(glm::vec3(-0.5f, 0.9f, 18));
        case Shot::From::Roadside:
            return m_crew->AtRoadside(m_crew->Places()[shot.place]);
        case Shot::From::Finish:
            return BeyondFinish(shot.whom);
        default: {
            const RacingCar& car = m_raceView->CarOf(shot.whom);
            float along = car.HasFinished() ? m_crew->AlongOf(car.Marker()->Position()) : car.Distance();
            glm::vec3 offset = OffsetOfRide(shot.from) * glm::vec3(side, 1, 1);
            if (shot.from == Shot::From::Behind || shot.from == Shot::From::Above) {
                float lead = car.Distance() - m_raceView->CarOf(Other(shot.whom)).Distance();
                offset.z -= 5 * glm::smoothstep(-1.f, 7.f, lead);  // the other one stays in the picture as well
            }
            // The camera withdraws from a car that has finished or is stuck, or the picture would be a still.
            constexpr float kSpeed = 0.4f;  // metres a second
            constexpr float kFarthest = 5;  // metres
            float sinceFinish = m_time - m_raceView->GetPlayback().GraphsOf(shot.whom).FinishTime();
            offset.z += std::copysign(std::clamp(kSpeed * sinceFinish, 0.f, kFarthest), offset.z);
            return m_crew->InWorld(offset, along);
        }
    }
}

glm::vec3 RaceDirector::BeyondFinish(Racer winner) const {
    const Playback& race = m_raceView->GetPlayback();
    float speed = (winner == Racer::Player ? m_race->m_car1Stats : m_race->m_car2Stats).m_finalSpeed *
                  race.challenge->m_playbackSpeedMultiplier;
    bool isClose = std::abs(race.GraphsOf(Racer::Player).FinishTime() - race.GraphsOf(Racer::Opponent).FinishTime()) <
                   kCloseFinish;
    // A lonely winner rolls out towards the camera, and stops before it, with the line and its spectators behind them.
    // After a close race there is no time for that. The camera stands higher, to show who is first over the line.
    float beyond = isClose ? std::clamp(speed + 6, 18.f, 60.f)
                           : std::clamp(m_raceView->CarOf(winner).RollOutLength() + 7, 14.f, 190.f);
    float above = isClose ? 3.2f : 1.5f;
    float side = winner == Racer::Player ? 0.3f : -0.3f;
    return m_crew->AtRoadside({m_raceView->Track().Line()->LastPoint() + beyond, side, above});
}

float RaceDirector::SpeedShare(Racer racer) const {
    constexpr float kFullSpeed = 70;
    return std::clamp(m_raceView->CarOf(racer).Speed() / kFullSpeed, 0.f, 1.f);
}

void RaceDirector::LookAt(glm::vec3 subject, glm::vec3 other, bool rides, bool isCut) {
    constexpr float kSeconds = 0.8f;
    const auto [close, far] = rides ? std::pair(4.f, 14.f) : std::pair(8.f, 30.f);

    // While the cars are near each other, the middle of the picture moves towards the one that isn't followed. From
    // the roadside and above, that one may be much nearer to the camera, so there the middle is lower too.
    glm::vec3 eye = m_camera->GetTransform().Position();
    glm::vec3 way = other - subject;
    float near = 1 - glm::smoothstep(close, far, glm::length(way));
    float fromAbove = rides ? 0 : std::clamp(2 * (eye.y - subject.y) / glm::distance(eye, subject), 0.f, 1.f);
    glm::vec3 aside = (way * glm::mix(0.4f, 0.55f, fromAbove) - m_aim * fromAbove) * near;
    m_aside = glm::mix(m_aside, aside, isCut ? 1 : 1 - std::exp(-Clock::FrameTime() / kSeconds));

    float speed = SpeedShare(m_shots[m_shot].whom);
    auto time = static_cast<float>(std::fmod(Clock::GameTime(), 1000));
    glm::vec3 tremble(std::sin(43 * time), std::sin(59 * time), std::sin(51 * time));
    glm::vec3 aim = subject + m_aim + m_aside + tremble * m_shake * speed * speed;
    m_camera->GetTransform().LookAt(aim);

    // What must be seen is the car, and as much beside it as the view has moved aside.
    float radius = 2.2f + 1.2f * glm::length(glm::cross(m_aside, glm::normalize(aim - eye)));
    float view = glm::degrees(2 * std::atan(radius / glm::distance(eye, subject)));
    float narrowest = rides                                        ? glm::mix(m_calmView, m_fastView, speed)
                      : m_shots[m_shot].from == Shot::From::Finish ? 1.6f
                                                                   : 3;
    m_camera->fieldOfView = std::clamp(view, narrowest, rides ? 75.f : 64.f);
}

}  // namespace gridlane

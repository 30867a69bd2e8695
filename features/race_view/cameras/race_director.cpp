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

/// Beside the road, at the side that is farther from the car.
float AcrossFrom(Racer racer) {
    return racer == Racer::Player ? 0.3f : -0.3f;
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
    // The winner may stand beside the camera when the loser comes.
    bool isAlone = shot.from >= Shot::From::Finish && !IsFinishClose();
    Racer other = isAlone ? shot.whom : Other(shot.whom);
    LookAt(m_raceView->CarOf(shot.whom).Marker()->Position(), m_raceView->CarOf(other).Marker()->Position(),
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
    switch (shot.from) {
        case Shot::From::Grid:
            return m_crew->InWorld(glm::vec3(-0.5f, 0.9f, 18));
        case Shot::From::Roadside:
            return m_crew->AtRoadside(m_crew->Places()[shot.place]);
        case Shot::From::Finish:
            return BeyondFinish(shot.whom);
        case Shot::From::RollOut:
            return BeyondStop(shot.whom);
        default:
            return RidingWith(shot.whom, shot.from);
    }
}

glm::vec3 RaceDirector::RidingWith(Racer racer, Shot::From from) const {
    const RacingCar& car = m_raceView->CarOf(racer);
    float along = car.HasFinished() ? m_crew->AlongOf(car.Marker()->Position()) : car.Distance();
    glm::vec3 offset = OffsetOfRide(from) * glm::vec3(racer == Racer::Player ? -1 : 1, 1, 1);
    if (from == Shot::From::Behind || from == Shot::From::Above) {
        float lead = car.Distance() - m_raceView->CarOf(Other(racer)).Distance();
        offset.z -= 5 * glm::smoothstep(-1.f, 7.f, lead);  // the other one stays in the picture as well
    }
    // The camera withdraws from a car that has finished or is stuck, or the picture would be a still.
    constexpr float kSpeed = 0.4f;  // metres a second
    constexpr float kFarthest = 5;  // metres
    float sinceFinish = m_time - m_raceView->GetPlayback().GraphsOf(racer).FinishTime();
    offset.z += std::copysign(std::clamp(kSpeed * sinceFinish, 0.f, kFarthest), offset.z);
    return m_crew->InWorld(offset, along);
}

bool RaceDirector::IsFinishClose() const {
    const Playback& race = m_raceView->GetPlayback();
    return std::abs(race.GraphsOf(Racer::Player).FinishTime() - race.GraphsOf(Racer::Opponent).FinishTime()) <
           kCloseFinish;
}

glm::vec3 RaceDirector::BeyondFinish(Racer racer) const {
    float speed = (racer == Racer::Player ? m_race->m_car1Stats : m_race->m_car2Stats).m_finalSpeed *
                  m_raceView->GetPlayback().challenge->m_playbackSpeedMultiplier;
    const float line = m_raceView->Track().Line()->LastPoint();
    if (IsFinishClose()) {
        // Both cars stay before the camera, or the nearer one would hide the other. It stands high, to show who is
        // first over the line.
        return m_crew->AtRoadside({line + std::clamp(speed + 6, 18.f, 60.f), AcrossFrom(racer), 3.2f});
    }
    // A lonely car passes the camera, so near the line that all of it is seen under the wheels.
    float beyond = std::clamp(speed * speed / 130, 8.f, 22.f);
    const RaceGraphs other = m_raceView->GetPlayback().GraphsOf(Other(racer));
    if (!other.stats.m_DNF && other.FinishTime() < m_raceView->GetPlayback().GraphsOf(racer).FinishTime()) {
        // The other one already stands there, and would hide it from a camera that is nearer.
        constexpr float kRoom = 8;
        beyond = std::min(beyond, std::max(m_raceView->CarOf(Other(racer)).RollOutLength() - kRoom, 3.f));
    }
    return m_crew->AtRoadside({line + beyond, AcrossFrom(racer), 1.7f});
}

/// The car comes towards the camera and stops before it, with the line and its spectators behind it.
glm::vec3 RaceDirector::BeyondStop(Racer racer) const {
    float beyond = std::max(m_raceView->CarOf(racer).RollOutLength() + 7, 14.f);
    return m_crew->AtRoadside({m_raceView->Track().Line()->LastPoint() + beyond, AcrossFrom(racer), 1.5f});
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
    float shareOfWay = glm::mix(0.4f, 0.55f, fromAbove);
    glm::vec3 lower = m_aim * fromAbove;  // at most from the car's middle down to the road
    glm::vec3 aside = (way * shareOfWay - lower) * near;
    m_aside = glm::mix(m_aside, aside, isCut ? 1 : 1 - std::exp(-Clock::FrameTime() / kSeconds));

    float speed = SpeedShare(m_shots[m_shot].whom);
    auto time = static_cast<float>(std::fmod(Clock::GameTime(), 1000));
    glm::vec3 tremble(std::sin(43 * time), std::sin(59 * time), std::sin(51 * time));
    glm::vec3 aim = subject + m_aim + m_aside + tremble * m_shake * speed * speed;
    m_camera->GetTransform().LookAt(aim);

    // What must be seen is the car, and as much beside it as the view has moved aside.
    float radius = 2.2f + 1.2f * glm::length(glm::cross(m_aside, glm::normalize(aim - eye)));
    float view = glm::degrees(2 * std::atan(radius / glm::distance(eye, subject)));
    m_camera->fieldOfView =
        rides ? std::clamp(view, glm::mix(m_calmView, m_fastView, speed), 75.f) : std::clamp(view, 3.f, 64.f);
}

}  // namespace gridlane

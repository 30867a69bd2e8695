/*
 * Places one car for each moment of the playback, then poses it and sets its marks, smoke and
 * brake lights. Up to the finish the graphs decide: Update looks up a Moment, moves the marker,
 * turns it, poses the body and sets the effects. After the finish, RollOn moves the car from
 * stored state instead, the distance and the two speeds that MoveTo left behind. The car must
 * therefore have been moved by a frame or by SkipTo before it finishes, or it has no speed to roll
 * on with.
 */
#include "features/race_view/playback/racing_car.h"

#include "cards/card_record.h"
#include "cards/tables/card_grip_tables.h"
#include "contracts/game/game.h"
#include "engine/view/window.h"
#include "features/race_view/scenery/land.h"
#include "foundation/maths/directions.h"

namespace gridlane {

namespace {

constexpr float k_rollingFinishDeceleration = 5;
constexpr float kSmokelessSpeed = 20;  // metres a second; a slower car only leaves marks while it brakes
// Radians a metre, as GetLean returns them: a curve with a radius of about 29 m.
constexpr float k_skidLeanAngle = 0.035f;
constexpr float kRotationLerpSpeed = 10;
constexpr float kHalfWheelbase = 1.35f;

// Accepts null and passes it on, so that calls can be chained down the hierarchy.
Ref<Transform> FirstChildOf(const Ref<Transform>& parent) {
    bool hasOne = parent && !parent->Owner().Children().empty();
    return hasOne ? &parent->Owner().Children()[0]->GetTransform() : nullptr;
}

}  // namespace

Ref<Transform> RacingCar::Marker() const {
    Ref<SceneObject> car = m_track.CarOf(m_racer);
    return car ? &car->GetTransform() : nullptr;
}

Ref<CarMarker> RacingCar::MarkerScript() const {
    Ref<SceneObject> car = m_track.CarOf(m_racer);
    return car ? car->Find<CarMarker>() : nullptr;
}

void RacingCar::SkipTo(float time) {
    // Ended before the jump, so that no mark or dust runs from the old place to the new one.
    if (Ref<CarMarker> script = MarkerScript()) {
        script->StopSkid();
        script->StopWheelParticles();
    }
    Update(time, Step::Skip);
}

float RacingCar::RollOutLength() const {
    const TrackData& track = *m_track.Data();
    float speed = Graphs().GetSpeedAtTime(Graphs().FinishTime()) * m_playback.challenge->m_playbackSpeedMultiplier;
    // The same deceleration as in RollOn and SlideToAStop together. From 60 m/s the car needs 3600
    // / 10 = 360 m, and with a stopping rate of 2 only 3600 / 30 = 120 m.
    float braking = k_rollingFinishDeceleration * (track.m_stopAtFinishLine ? 1 + track.m_stoppingRate : 1);
    return speed * speed / (2 * braking);
}

void RacingCar::Update(float time, Step step) {
    if (!m_track.Line()) {
        return;
    }
    RaceGraphs graphs = Graphs();
    Moment now = MomentAt(time);
    m_hasFinished = time >= 0 && now.distance >= graphs.FinalDistance();
    if (time < 0) {
        UpdateRollingStart(now);
    } else if (graphs.FinalDistance() < 1) {
        Marker()->SetPosition(LaneAt(0));
        m_carDist = 0;
        m_carSpeed = now.speed;
    } else {
        if (step == Step::Skip && m_hasFinished) {
            // The jump goes to just before the finish, where the car still has a speed and a
            // direction. CatchUpWithFinish then rolls it on from there.
            now = LastMovingMoment();
        }
        if (now.distance >= graphs.FinalDistance()) {
            // The playback speed is left out here because RollOn applies it to the distance along
            // the track itself. The pose of the last moment before the finish stays as it is.
            RollOn(Clock::FrameTime() * m_playback.slowMotionMultiplier);
            Window::KeepDisplayAwake(false);
            return;
        }
        MoveTo(now, step);
    }
    FaceTheRoad(now, step);
    PoseBody(now.distance);
    ShowEffects(now);
    if (step == Step::Skip && m_hasFinished) {
        CatchUpWithFinish(time - graphs.FinishTime());
    }
}

/// Skipped seconds after the finish are rolled on, too, or a car that had long finished would only cross the line now.
void RacingCar::CatchUpWithFinish(float seconds) {
    constexpr float kStep = 1 / 30.f;
    // Small steps let the speed fall gradually and let the car leave the end of the track at the
    // right place. One long step would use the first speed for the whole time.
    for (float left = seconds; left > 0 && m_finalSpeed > 0; left -= kStep) {
        RollOn(kStep);
    }
    // RollOn may have started a skid on the way.
    if (Ref<CarMarker> script = MarkerScript()) {
        script->StopSkid();
        script->StopWheelParticles();
    }
}

RacingCar::Moment RacingCar::MomentAt(float time) const {
    // Below 0 the graphs return their first samples, so a car that rolls up already has its
    // starting speed.
    return {time, Graphs().GetDistanceAlongTrack(time), Graphs().GetSpeedAtTime(time)};
}

RacingCar::Moment RacingCar::LastMovingMoment() const {
    const ChallengeStats& stats = Graphs().stats;
    // The graph must not be empty. Update makes sure of that by coming here only if the final
    // distance is at least 1.
    size_t sample = stats.m_distanceGraph.size() - 1;
    // Skips the samples at the end that share the final distance: 0, 5, 9, 9 leads to the 5.
    while (sample > 0 && stats.m_distanceGraph[sample] >= stats.m_distanceGraph.back()) {
        --sample;
    }
    float share = static_cast<float>(sample) / static_cast<float>(stats.m_distanceGraph.size());
    Moment last = MomentAt(m_playback.LongestTime() * share / m_playback.challenge->m_playbackSpeedMultiplier);
    // Taken from the sample itself. A distance looked up by time could round up to the final one,
    // and Update would then roll on without placing the car.
    last.distance = stats.m_distanceGraph[sample];
    return last;
}

void RacingCar::MoveTo(const Moment& now, Step step) {
    const ChallengeStats& stats = Graphs().stats;
    glm::vec3 place = LaneAt(now.distance);
    float lastSpeed = stats.m_speedGraph.empty() ? 0 : stats.m_speedGraph.back();
    m_carDist = now.distance;
    m_carSpeed = now.speed;
    // A car that ends its race standing, or breaks off slowly or dead, must not roll on.
    if (lastSpeed <= 0 || (stats.m_DNF && lastSpeed < 10) || stats.m_DNFDeadStop) {
        m_finalSpeed = 0;
    } else if (step == Step::Frame && m_playback.FrameTime() > 0) {
        // Measured before the marker moves, from its old place to the new one: half a metre in a
        // sixtieth of a second is 30 m/s.
        m_finalSpeed = glm::distance(place, Marker()->Position()) / m_playback.FrameTime();
    } else {
        m_finalSpeed = m_carSpeed * m_playback.challenge->m_playbackSpeedMultiplier;
    }
    Marker()->SetPosition(place);
}

void RacingCar::UpdateRollingStart(const Moment& now) {
    float speed = m_playback.challenge->m_playbackSpeedMultiplier * now.speed;
    // The time is negative, so this lies before the line: at 20 m/s and -0.5 s it is 10 m back.
    Marker()->SetPosition(LaneAt(0) + Line().DirectionAt(0) * speed * now.time);
    m_carDist = 0;
}

void RacingCar::RollOn(float seconds) {
    Ref<CarMarker> script = MarkerScript();
    bool isBeyondTheTrack = !Line().IsLooping() && m_carDist >= Line().LastPoint();
    // On the run-out of a track that stops the cars, SlideToAStop decides about the skid instead.
    if (script && (m_finalSpeed == 0 || !isBeyondTheTrack || !m_track.Data()->m_stopAtFinishLine)) {
        script->StopSkid();
    }
    if (m_finalSpeed == 0) {
        return;
    }
    m_carDist += m_carSpeed * seconds * m_playback.speed * m_playback.challenge->m_playbackSpeedMultiplier;
    Ref<Transform> marker = Marker();
    if (Line().IsLooping() || m_carDist < Line().LastPoint()) {
        marker->SetPosition(LaneAt(m_carDist));
    } else {
        if (m_track.Data()->m_stopAtFinishLine) {
            SlideToAStop(seconds);
        }
        // There is no lane to follow beyond the last point, so the marker continues from its own
        // position in the last direction.
        glm::vec3 onward = Line().DirectionAt(Line().LastPoint());
        marker->SetPosition(marker->Position() + onward * m_finalSpeed * seconds);
    }
    m_finalSpeed = std::max(m_finalSpeed - k_rollingFinishDeceleration * seconds, 0.f);
    // The multiplier converts between speed on the screen and in the race. The cap makes the
    // distance along the track slow down together with the marker: 20 on the screen at a
    // multiplier of 2 allows 10.
    m_carSpeed = std::min(m_carSpeed, m_finalSpeed / m_playback.challenge->m_playbackSpeedMultiplier);
    if (script) {
        script->UpdateWheelSpin(m_carDist);
    }
}

void RacingCar::SlideToAStop(float seconds) {
    const TrackData& track = *m_track.Data();
    // This comes on top of the deceleration that RollOn subtracts in the same step.
    m_finalSpeed = std::max(m_finalSpeed - track.m_stoppingRate * k_rollingFinishDeceleration * seconds, 0.f);
    if (m_finalSpeed > 0) {
        glm::quat turn = RotationFromAngles({0, track.m_slideAngleRate * seconds, 0});
        Marker()->SetRotation(turn * Marker()->Rotation());
    }
    if (Ref<CarMarker> script = MarkerScript()) {
        script->EnableBrakeLights(true);  // they stay on while it stands
        bool leavesMarks = IsTarmac(Line().GetSurfaceType(*m_playback.challenge, m_carDist));
        m_finalSpeed > 0 && leavesMarks ? script->StartSkid() : script->StopSkid();
        if (m_finalSpeed < kSmokelessSpeed) {
            script->EndTyreSmoke();
        }
    }
}

/// Faces the car between the road behind it and the road ahead. In tight corners the road ahead counts more.
void RacingCar::FaceTheRoad(const Moment& now, Step step) {
    const TrackData& track = *m_track.Data();
    Transform& marker = *Marker();
    bool isRollingUp = now.time < 0;
    // A car that rolls up is still before the line, so fixed points at the start of the lane
    // replace its own position.
    float near = isRollingUp ? 3 : now.distance + 1;
    // The point ahead must differ from the position of a car that stands still.
    float far = std::max(now.distance + now.speed * track.m_lookAheadTime, near);
    // At 100 m with 40 m/s and a look-ahead time of 0.5 s, near is 101 and far 120. A look-ahead
    // distance of 0.5 then picks 110.5 m.
    glm::vec3 ahead = LaneAt(glm::mix(near, far, std::clamp(track.m_lookAheadDist, 0.f, 1.f)));
    glm::vec3 here = isRollingUp ? LaneAt(0.1f) : marker.Position();
    glm::vec3 behind = LaneAt(isRollingUp ? 0 : now.distance - 3);

    const SplinePoint& point = Line().PointAt(far);
    // The weight of the road ahead is 0.5 on a straight, 0.5625 at a radius of 16 m, and 0.625
    // from 8 m down.
    glm::quat target = Blend(RotationTowards(DirectionOf(here - behind), point.m_normal),
                             RotationTowards(DirectionOf(ahead - here), point.m_normal),
                             0.5f + 0.125f * std::min(8 / std::abs(point.m_turnCircleRadius), 1.f));
    bool atOnce = now.time <= 0 || step == Step::Skip;
    // At 60 frames a second the car turns by a sixth of the remaining way in each frame. At the
    // start and after a jump there is no earlier rotation worth easing from.
    marker.SetRotation(atOnce ? target : Blend(marker.Rotation(), target, kRotationLerpSpeed * m_playback.FrameTime()));
}

/// The first child of the marker drifts, and moves up and down on bumps. Its own first child moves on its springs. The
/// front wheels point along the road.
void RacingCar::PoseBody(float distance) {
    Ref<Transform> chassis = FirstChildOf(Marker());
    if (!chassis) {
        return;
    }
    // In degrees. With both multipliers at 1, a lean of 0.035 drifts by 10.5 degrees and rolls the
    // body by 3.
    float yaw =
        Graphs().GetLean(distance, Line().PointCount()) * 300 *
        Game::CardSurfaceTractionList()->GetSurfaceDriftMulitplier(m_playback.challenge->GetSurface(0)) *
        Game::CardDriveTractionList()->GetSurfaceDriftMulitplier(m_playback.CardOf(m_racer).DriveTractionType());
    float front = Line().BumpHeightAt(distance + kHalfWheelbase);
    float rear = Line().BumpHeightAt(distance - kHalfWheelbase);
    chassis->SetLocalPosition({0, (front + rear) / 2, 0});
    float drift = std::clamp(yaw, -40.f, 40.f);
    // The pitch follows from the heights under the two axles. It is negative when the front one is
    // higher: 0.2 m over the wheelbase of 2.7 m gives about -4.2 degrees.
    chassis->SetLocalAngles({glm::degrees(std::atan2(rear - front, 2 * kHalfWheelbase)), drift, 0});
    if (Ref<Transform> body = FirstChildOf(chassis)) {
        body->SetLocalAngles({0, 0, std::clamp(yaw / 3.5f, -6.5f, 6.5f)});
    }
    if (Ref<CarMarker> script = MarkerScript()) {
        script->LayShadow(drift, Wades(distance) ? Land::kFordDepth : 0);
        // The road's direction as the chassis sees it, so the wheels also steer against the drift.
        // This needs the chassis angles set above.
        glm::vec3 way = glm::inverse(chassis->Rotation()) * Line().DirectionAt(distance + 2 * kHalfWheelbase);
        script->Steer(std::clamp(std::atan2(way.x, way.z), -0.5f, 0.5f));
    }
}

/// The road leads down into a ford and out of it, so the car wades only when it is well inside.
bool RacingCar::Wades(float distance) const {
    auto isWet = [&](float at) { return Line().GetSurfaceType(*m_playback.challenge, at) == SurfaceType::Water; };
    return isWet(distance - 2 * kHalfWheelbase) && isWet(distance + 2 * kHalfWheelbase);
}

void RacingCar::ShowEffects(const Moment& now) {
    Ref<CarMarker> script = MarkerScript();
    if (!script) {
        return;
    }
    RaceGraphs graphs = Graphs();
    SurfaceType surface = Line().GetSurfaceType(*m_playback.challenge, now.distance);
    // The change over the last quarter of a second, scaled to a whole one: from 25 to 30 m/s is
    // 20, which counts as slipping.
    float acceleration = (now.speed - graphs.GetSpeedAtTime(now.time - 0.25f)) * 4;
    bool slips = std::abs(acceleration) > 17 || graphs.IsTractionLimited(now.time) ||
                 std::abs(graphs.GetLean(now.distance, Line().PointCount())) > k_skidLeanAngle;
    IsTarmac(surface) && slips ? script->StartSkid() : script->StopSkid();
    script->SetSurfaceType(surface);
    script->EnableBrakeLights(graphs.ShowsBrakeLights(now.time));
    // While the car rolls up, the distance counts from below 0 towards the line, so the wheels
    // turn forwards there, too.
    script->UpdateWheelSpin(now.time < 0 ? now.speed * now.time : now.distance);
}

}  // namespace gridlane

/*
 * Turns the playback of a race into calls on the car's sounds. UpdateCarSFX picks a phase by the
 * time: negative is the approach, exactly 0 the wait on the grid, and positive the race, which
 * ends in DieAway. SetupCarSFX has to attach the sounds first, since updates do nothing without
 * them.
 */
#include "features/race_view/sound/car_sound_cues.h"

#include "engine/scene/call_later.h"
#include "match/races/ramp_angles.h"

namespace gridlane {

static float Share(float value) {
    return std::clamp(value, 0.f, 1.f);
}

void CarSoundCues::SetupCarSFX(const std::shared_ptr<ObjectTemplate>& sounds) {
    if (sounds && m_car.Marker()) {
        m_carSFX = sounds->Instantiate(&m_car.Marker()->Owner()).Find<CarSFX>();
        m_revCount = 1;
        m_nextRev = Clock::GameTime() + 0.1;
        m_hasLanded = false;
    }
}

void CarSoundCues::Kill() const {
    if (m_carSFX) {
        m_carSFX->KillSFX(false);
    }
}

void CarSoundCues::UpdateCarSFX(float currentTime) {
    if (!m_carSFX || !m_track.Line()) {
        return;
    }
    if (currentTime < 0) {
        RollUp(m_playback.GraphsOf(m_car.Who()).GetSpeedAtTime(0));
    } else if (currentTime == 0) {
        RevOnTheGrid();
    } else {
        Race(currentTime);
    }
}

float CarSoundCues::GapTo(float distance) const {
    return glm::distance(m_car.Marker()->Position(),
                         m_track.Line()->CalculateLerpedSplinePosition(distance, m_car.Who()));
}

void CarSoundCues::RollUp(float speed) const {
    float volume = Share(1 - 0.01f * GapTo(0));
    m_carSFX->SetEngineVolume(volume);
    // The extra 0.4 is shed over the last 25 m: at 12.5 m the volume is 0.875, which leaves 0.2,
    // and at the start nothing is left.
    m_carSFX->SetEnginePitch(Share(speed / 50) + 0.5f + 0.4f * Share(1 - 4 * (volume - 0.75f)));
}

void CarSoundCues::RevOnTheGrid() {
    if (Clock::GameTime() <= m_nextRev) {
        return;
    }
    if (m_revCount < 3) {
        m_carSFX->EngineRev();
        m_nextRev = Clock::GameTime() + (m_revCount == 1 ? 0.9 : 0.25);
    } else {
        // m_nextRev is not moved on, so this is tried again on every later call, and sounds anew
        // once it has ended.
        m_carSFX->EngineRev2();
    }
    ++m_revCount;
}

void CarSoundCues::Race(float time) {
    const TrackLine& line = *m_track.Line();
    RaceGraphs graphs = m_playback.GraphsOf(m_car.Who());
    float distance = graphs.GetDistanceAlongTrack(time);
    const SplinePoint& next = line.PointAt(std::min(distance + 1, line.LastPoint()));
    // At a speed of 1 or less the pitch stays as it was, except on a climb. For a standing car and
    // a slope of -0.15, `labour` is sin(0.3) * 1.5 = 0.44, and the pitch 0.94.
    if (float slope = next.m_slopeSinTheta; slope < -0.1f || Speed() > 1) {
        // The engine of a slow car has to work hard on a climb.
        float labour = slope < 0 ? std::sin(0.15f - slope) * 1.5f * (1 - Share(Speed() / 35)) : 0;
        m_carSFX->SetEnginePitch(std::max(Share(Speed() / 50), labour) + 0.5f);
    }
    if (std::abs(next.m_rampAngle) > k_LowBreakoverMax) {
        CrossBump(distance);
    }
    SurfaceType surface = line.GetSurfaceType(*m_playback.challenge, distance);
    // Snow and ice are treated like tarmac here, so they get the screech and the skid instead of
    // gravel.
    bool isLoose = !IsTarmac(surface) && surface != SurfaceType::Snow && surface != SurfaceType::Ice;
    if (time < 0.25f && Speed() < 10) {
        isLoose ? m_carSFX->EnableGravel(true) : m_carSFX->TyreScreech();
    }
    if (distance >= graphs.FinalDistance()) {
        DieAway(distance);
    } else if (isLoose) {
        m_carSFX->EnableGravel(true);
    } else {
        m_carSFX->EnableTyreSkid(std::abs(graphs.GetLean(distance, line.PointCount())) > 0.02625f ||
                                 graphs.SquealsInBraking(time));
    }
}

void CarSoundCues::CrossBump(float distance) {
    const ChallengeStats& stats = m_playback.GraphsOf(m_car.Who()).stats;
    if (distance < stats.m_distanceTravelled - 1) {
        m_carSFX->Suspension();
    } else if (stats.m_DNF && Speed() > 0) {
        // From now on Speed() returns 0, which keeps this branch from running again and queueing
        // the revs once more.
        m_hasLanded = true;
        m_carSFX->SmallLanding();
        for (double delay : {0.5, 1.4, 2.3}) {
            m_carSFX->Later(delay, &CarSFX::EngineRev);
        }
        for (double delay : {0.75, 2.45}) {
            m_carSFX->Later(delay, &CarSFX::EngineRev2);
        }
    }
}

/// The pitch rises a little while the car is passing, and then drops.
void CarSoundCues::DieAway(float distance) const {
    constexpr float kThreeQuarterTurn = 4.712389f;
    constexpr float kStart = 0.6f;
    float gap = GapTo(distance);
    // At a gap of 0 the phase is 0.6, where the factor below is exactly 1, so the pitch does not
    // jump at the finish. The factor peaks at 1.09 near 32 m and stays at 0.69 from about 134 m.
    float phase = std::min(Share(gap * 0.0065f) * kThreeQuarterTurn + kStart, kThreeQuarterTurn);
    m_carSFX->SetEnginePitch(((std::sin(phase) - std::sin(kStart)) * 0.2f + 1) * Share(Speed() / 50) + 0.5f);
    m_carSFX->SetEngineVolume(Share(1 - 0.003f * gap));
    m_carSFX->EnableTyreSkid(false);
    m_carSFX->EnableGravel(false);
}

}  // namespace gridlane

#include "features/race_view/cameras/race_director.h"

#include "features/race_view/challenge_renderer.h"

namespace gridlane {

DESCRIBED(RaceDirector)

namespace {

// In metres. A car that is so close behind is still seen from behind the other one.
constexpr float kBeside = 3;
constexpr float kFarAway = 35;
constexpr float kLaunch = 12;  // the cars start towards the camera, which mustn't be run over

constexpr double kSecondsOfVictory = 1.2;  // for which the player is seen beyond the line

}  // namespace

void RaceDirector::OnFirstFrame() {
    m_raceView = Scene::Find<ChallengeRenderer>(Inactive::Skip);
    m_shot = m_lead;
}

void RaceDirector::OnLateFrame() {
    if (!m_raceView || !m_raceView->Track().Line()) {
        return;
    }
    if (!m_raceView->CarOf(Racer::Player).HasFinished()) {
        m_lastDriven = Clock::GameTime();
    }
    Ref<VirtualCamera> shot = ChooseShot();
    bool isCut = shot != m_shot;
    if (isCut) {
        for (const Ref<VirtualCamera>& camera : {m_chase, m_lead, m_visit}) {
            camera->priority = camera == shot ? 1 : 0;
        }
        m_shot = shot;
        m_shotStart = Clock::GameTime();
    }
    RideAheadOfOpponent();
    LookAside(isCut);
    ShowSpeed(m_raceView->CarOf(m_shot == m_visit ? Racer::Opponent : Racer::Player).Speed());
}

Ref<VirtualCamera> RaceDirector::ChooseShot() const {
    const RacingCar& player = m_raceView->CarOf(Racer::Player);
    const RacingCar& opponent = m_raceView->CarOf(Racer::Opponent);
    float lead = player.Distance() - opponent.Distance();
    if (player.HasFinished()) {
        bool isJustOver = Clock::GameTime() - m_lastDriven < kSecondsOfVictory;
        bool stays = opponent.HasFinished() || (m_shot == m_chase && (isJustOver || std::abs(lead) < kBeside));
        return stays ? m_shot : m_visit;
    }
    // The limits depend on the present shot, so that it doesn't change to and fro.
    if (player.Distance() < (m_shot == m_lead ? kLaunch : 1) && lead > -kBeside) {
        return m_lead;
    }
    if (std::abs(lead) > (m_shot == m_lead ? kFarAway : kFarAway - 8)) {
        return IsTimeForVisit() ? m_visit : m_chase;
    }
    return lead > (m_shot == m_lead ? 1 : kBeside) ? m_lead : m_chase;
}

bool RaceDirector::IsTimeForVisit() const {
    constexpr double kVisitSeconds = 2.5;
    constexpr double kSecondsBetween = 6;
    constexpr float kSecondsBeforeFinish = 4;
    double shownFor = Clock::GameTime() - m_shotStart;
    if (m_shot == m_visit) {
        return shownFor < kVisitSeconds;
    }
    const RacingCar& player = m_raceView->CarOf(Racer::Player);
    const RacingCar& opponent = m_raceView->CarOf(Racer::Opponent);
    const RacingCar& first = player.Distance() > opponent.Distance() ? player : opponent;
    float left = m_raceView->Track().Line()->LastPoint() - first.Distance();
    return m_shot == m_chase && shownFor > kSecondsBetween && left > first.Speed() * kSecondsBeforeFinish;
}

void RaceDirector::RideAheadOfOpponent() const {
    float metres = m_raceView->CarOf(Racer::Opponent).Distance();
    m_visit->Owner().Find<TrackedDolly>()->position =
        std::clamp(metres / static_cast<float>(m_raceView->Track().Line()->PointCount()), 0.f, 1.f);
}

void RaceDirector::ShowSpeed(float metresASecond) const {
    constexpr float kFullSpeed = 70;
    float share = std::clamp(metresASecond / kFullSpeed, 0.f, 1.f);
    auto time = static_cast<float>(std::fmod(Clock::GameTime(), 1000));
    glm::vec3 tremble(std::sin(43 * time), std::sin(59 * time), std::sin(51 * time));
    m_shot->narrowest = glm::mix(m_calmView, m_fastView, share);
    m_shot->aimOffset = m_aim + m_aside + tremble * m_shake * share * share;
}

/// While the cars are near each other, the middle of the picture moves towards the one that isn't followed.
void RaceDirector::LookAside(bool atOnce) {
    constexpr float kShare = 0.4f;
    constexpr float kNear = 4;
    constexpr float kFar = 14;
    constexpr float kSeconds = 0.8f;
    glm::vec3 way =
        m_raceView->CarOf(Racer::Opponent).Marker()->Position() - m_raceView->CarOf(Racer::Player).Marker()->Position();
    float share = m_shot == m_visit ? 0 : kShare * (1 - glm::smoothstep(kNear, kFar, glm::length(way)));
    m_aside = glm::mix(m_aside, way * share, atOnce ? 1 : 1 - std::exp(-Clock::FrameTime() / kSeconds));
}

}  // namespace gridlane

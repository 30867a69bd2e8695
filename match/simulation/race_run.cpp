/*
 * Simulates a race in fixed steps of a sixtieth of a second. DriveRace sets the starting speed and
 * runs a loop in which each step brakes, applies engine and resistances, moves the car, checks the
 * current section and tests whether the race is over. Two drivers share the loop: one plans with a
 * driving state and a pedal before the engine works, the other corrects the speed afterwards. The
 * speed limits must already be calculated for the same car and race. The caller's statistics must
 * arrive reset, because flags are only raised and graphs only extended.
 */
#include "match/simulation/race_run.h"

#include <cmath>

#include "cards/card_record.h"
#include "cards/physics_constants.h"
#include "match/races/challenge_data.h"

namespace gridlane {

namespace {

constexpr float k_dt = RaceRules::k_dt;
constexpr float kStartSpeedStepDown = 0.5f;
// At 1/60 s per step the pedal gains a sixth each step and is fully pressed after about six.
constexpr float k_accPedalPressTime = 0.1f;     // seconds from released to full
// One step is longer than this, so even a fully pressed pedal reaches 0 at once and braking begins
// in the same step.
constexpr float k_accPedalReleaseTime = 0.01f;  // seconds from full to released
constexpr int k_maxDnfReattempts = 3;
constexpr float k_dnfTimeout = 5;
// Steps in total over the race, not in a row: the count is never set back. At 60 steps per second,
// 180 are three seconds.
constexpr int k_speedDNFCountThreshold = 180;
constexpr float k_speedDNFEpsilon = 1e-7f;

/// It exists only inside one function, so that the compiler can keep what changes at every step in registers. Speeds in
/// m/s, distances in metres, times in seconds.
template <bool Records>
class Run {
public:
    Run(const RaceRules& rules, const ChallengeData& challenge, const CardRecord& card, const RaceCar& car,
        const SpeedLimits& limits, ChallengeStats& stats)
        : m_rules(rules),
          m_challenge(challenge),
          m_card(card),
          m_car(car),
          m_limits(limits),
          m_stats(stats),
          m_section(challenge.GetSection(0)),
          m_topSpeed(car.topSpeed) {}

    void SetStartingSpeed(float desired);
    void Drive();

private:
    using Section = ChallengeData::Section;
    using Place = SpeedLimits::Place;

    // The parts of one step.
    void UpdateDrivingState(const Place& place);
    void UpdatePedalAmount();
    std::optional<float> LookAhead(bool canBrake) const;
    float SpeedAfterBraking(const Place& place) const;
    void Accelerate(const Place& place);
    float TargetAhead(const Place& place);
    void BrakeForLimitAhead(const Place& place);
    void RecordStep();
    void CheckAndUpdateChallengeSections();
    bool IsRaceFinished();
    bool CountDownToDnf(bool isStuck);
    void SetDnf();

    bool HasToStayBelow() const {
        return m_section && (m_section->m_targetSpeedHandler == TargetSpeedHandler::GoSlowerThan ||
                             m_section->m_targetSpeedHandler == TargetSpeedHandler::Maintain);
    }
    float SectionTarget() const { return m_section->m_targetSpeedMPH * kMilesPerHour; }

    const RaceRules& m_rules;
    const ChallengeData& m_challenge;
    const CardRecord& m_card;
    const RaceCar& m_car;
    const SpeedLimits& m_limits;
    ChallengeStats& m_stats;

    int m_sectionIndex = 0;
    const Section* m_section;  // null when all sections are passed
    float m_topSpeed;
    float m_speed = 0;
    float m_previousSpeed = 0;  // the speed after braking, before the engine has worked
    float m_acceleration = 0;
    float m_distance = 0;
    float m_previousDistance = 0;
    float m_time = 0;
    float m_highestSpeed = 0;
    float m_easeUpDistance = 0;  // how much further than the car's place the driver looks
    float m_pedal = 1;           // 0..1
    int m_place = 0;
    int m_previousPlace = 0;
    DrivingState m_state = DrivingState::Accelerating;
    float m_brakingTarget = 0;  // the place where braking or coasting has to begin
    bool m_isBraking = false;
    bool m_isCoasting = false;
    bool m_hitFrictionClamp = false;
    float m_dnfTimer = 0;  // seconds left to get away; 0 when the countdown isn't running
    int m_remainingDnfReattempts = k_maxDnfReattempts;
    int m_standstillSteps = 0;
};

/// Starts with the highest speed, up to the desired one, at which the car needn't brake at once.
template <bool Records>
void Run<Records>::SetStartingSpeed(float desired) {
    m_speed = desired;
    // Tries lower speeds in steps of 0.5 m/s: if 30 and 29.5 fail, 29 is tried next. The test is
    // whether a braking place exists, so a target of 0 counts too.
    while (m_speed > 0 && m_limits.GetBrakingTarget(m_car, 0, m_speed)) {
        m_speed -= kStartSpeedStepDown;
    }
    m_speed = std::max(m_speed, 0.f);
}

template <bool Records>
void Run<Records>::Drive() {
    // The start fills entry 0. RecordStep then adds one entry for each metre passed, so on the
    // first lap the index is the place.
    if constexpr (Records) {
        m_stats.m_speedOverDistanceGraph.push_back(m_speed);
    }
    do {
        m_previousPlace = m_place;
        m_place = m_limits.PlaceAt(m_distance);
        const Place& place = m_limits[m_place];
        if (!m_rules.useNewBrakingAI) {
            // This order lets one step do everything: the state asks for braking, the pedal falls
            // to 0 and sets m_isBraking, and SpeedAfterBraking already slows the car.
            UpdateDrivingState(place);
            UpdatePedalAmount();
        }
        m_previousSpeed = SpeedAfterBraking(place);
        Accelerate(place);
        if (m_rules.useNewBrakingAI) {
            BrakeForLimitAhead(place);
        }
        if (!m_limits.IsStraight()) {
            // The driver looks ahead by about one metre and a hundredth of a second.
            constexpr float kAhead = 0.01f;
            // At 50 m/s this is 0.5 m for the time plus 1 m. The acceleration hardly counts: 10
            // m/s² adds less than a millimetre. The value serves the next step's LookAhead.
            m_easeUpDistance = m_speed * kAhead + m_acceleration * ((0.5f - 0.33333f) * kAhead * kAhead) + 1;
        }
        m_highestSpeed = std::max(m_highestSpeed, m_speed);
        m_previousDistance = m_distance;
        m_distance += m_speed * k_dt;
        m_time += k_dt;
        if constexpr (Records) {
            RecordStep();
        }
        if (m_section) {
            CheckAndUpdateChallengeSections();
        }
    } while (!IsRaceFinished());
    m_stats.m_highestSpeedReached = m_highestSpeed;
    m_stats.m_distanceTravelled = m_distance;
    m_stats.m_timeTaken = m_time;
    m_stats.m_finalSpeed = m_speed;
}

template <bool Records>
std::optional<float> Run<Records>::LookAhead(bool canBrake) const {
    float distance = m_distance + m_easeUpDistance;
    return canBrake ? m_limits.GetBrakingTarget(m_car, distance, m_speed)
                    : m_limits.GetCoastingTarget(m_car, distance, m_speed);
}

template <bool Records>
void Run<Records>::UpdateDrivingState(const Place& place) {
    if (HasToStayBelow()) {
        // Once the car brakes for such a target, it goes on braking until the next section.
        m_state = m_speed > SectionTarget() ? DrivingState::Braking : m_state;
        return;
    }
    if (m_state == DrivingState::Accelerating) {
        if (m_limits.IsStraight()) {
            return;
        }
        if (std::optional<float> target = LookAhead(place.canBrake)) {
            m_brakingTarget = *target;
            m_state = place.canBrake ? DrivingState::Braking : DrivingState::Coasting;
        }
        return;
    }
    // This is nearly always true, because few tracks have a limit at their start.
    bool mayRelease = m_distance >= m_brakingTarget || m_speed * m_speed < 0.995f * m_limits.Squared(0);
    if (!mayRelease || m_speed >= place.limit) {
        return;
    }
    // Searches again in the same mode, since the next limit may already call for slowing. The car
    // speeds up only when nothing is found.
    std::optional<float> target = LookAhead(m_state == DrivingState::Braking);
    m_brakingTarget = target.value_or(-1);
    if (!target) {
        m_state = DrivingState::Accelerating;
        if (m_isBraking || m_isCoasting) {
            m_isBraking = m_isCoasting = false;
            m_pedal = 0;
        }
    }
}

template <bool Records>
void Run<Records>::UpdatePedalAmount() {
    if (m_isBraking || m_isCoasting) {
        return;
    }
    if (m_state == DrivingState::Accelerating) {
        m_pedal = std::min(m_pedal + k_dt / k_accPedalPressTime, 1.f);
        return;
    }
    m_pedal = std::max(m_pedal - k_dt / k_accPedalReleaseTime, 0.f);
    if (m_pedal == 0) {
        (m_state == DrivingState::Braking ? m_isBraking : m_isCoasting) = true;
    }
}

template <bool Records>
float Run<Records>::SpeedAfterBraking(const Place& place) const {
    if (m_isBraking) {
        float speed = std::max(m_speed - m_car.surfaces[place.surface].braking * k_dt, 0.f);
        // With useModifiedBraking, a step that crosses the limit ends 0.001 below it. With a limit
        // of 20 and braking of 9 m/s², 20.1 would fall to 19.95 and becomes 19.999 instead.
        // Staying under the limit matters, because UpdateDrivingState goes on slowing at or above
        // it.
        bool isBelowLimit = speed < place.limit && m_speed > place.limit;
        return m_rules.useModifiedBraking && isBelowLimit ? place.limit - 0.001f : speed;
    }
    return m_isCoasting ? std::max(m_speed - m_car.coastingLoss * k_dt * m_speed, 0.f) : m_speed;
}

template <bool Records>
void Run<Records>::Accelerate(const Place& place) {
    const SurfaceGrip& grip = m_car.surfaces[place.surface];
    float speed = m_previousSpeed;
    float drag = m_car.drag * speed * speed;
    // The engine's figures are what remains after rolling resistance and drag. Both are added back
    // here, the traction share is taken from the whole, and the resistances of the actual surface
    // are subtracted below. On level ground with full traction, enough grip and equal rolling
    // resistance, the result is the figure from the table again.
    float engine = (m_car.engineRolling * place.slopeCosine + drag + m_car.engine.At(speed)) * grip.traction;
    float mostDrive = grip.drive * place.slopeCosine;
    float drive = std::min(engine, mostDrive);
    if constexpr (Records) {
        m_hitFrictionClamp = drive >= mostDrive;
    }
    // A climb has a negative sine, so it adds to the resistance. A descent lowers it and can make
    // it negative, which pushes the car.
    float resistance = grip.rollingResistance * place.slopeCosine - k_gravity * place.slopeSine + drag;
    m_acceleration = m_pedal * drive - resistance;
    if (m_car.hasBoost) {
        m_acceleration += m_car.BoostAt(speed);
    }
    // The upper bound is the limit at the place where the step began, so the car loses any excess
    // speed at once there. The lower bound keeps it from rolling backwards.
    m_speed = std::max(std::min(speed + m_acceleration * k_dt, std::min(m_topSpeed, place.limit)), 0.f);
}

/// The speed that the driver aims at now. From here on the limit ahead is also the top speed, unless the car's limiter
/// is lower.
template <bool Records>
float Run<Records>::TargetAhead(const Place& place) {
    // Looks 0.275 seconds ahead, or 1.1 where braking isn't possible: at 40 m/s that is 11 m or 44
    // m. The second look, at a tenth of this, can catch a short limit that the far one has passed.
    float reach = (place.canBrake ? 0.275f : 1.1f) * m_speed;
    auto limitIn = [this](float distance) { return m_limits[m_limits.PlaceAt(m_distance + distance)].limit; };
    m_topSpeed = std::min({limitIn(reach * 0.1f), limitIn(reach), m_car.speedLimiter});
    return HasToStayBelow() ? SectionTarget() : m_topSpeed;
}

template <bool Records>
void Run<Records>::BrakeForLimitAhead(const Place& place) {
    float target = TargetAhead(place);
    m_isBraking = m_isCoasting = false;
    if (m_speed > target) {
        float braking = m_car.surfaces[place.surface].braking * (place.canBrake ? 1 : 0.1f);
        // Takes back what the engine just did and brakes instead. From 30 m/s with 3 m/s² the car
        // is at 30.05; braking of 9 removes 12 / 60, which leaves 29.85.
        m_speed -= (braking + m_acceleration) * k_dt;
        // SpeedAfterBraking reads this at the start of the next step. It must be set before the
        // speed is raised to the target, or it would always be true.
        m_isBraking = m_speed >= target;
        m_speed = std::max(m_speed, target);
    }
}

template <bool Records>
void Run<Records>::RecordStep() {
    m_stats.m_speedGraph.push_back(m_speed);
    m_stats.m_distanceGraph.push_back(m_distance);
    // A fast car adds several entries in one step: from place 40 to 43 it adds three. A slow one
    // adds none until it reaches the next metre.
    for (int place = m_place; place < m_limits.PlaceAt(m_distance); ++place) {
        m_stats.m_speedOverDistanceGraph.push_back(m_speed);
    }
    m_stats.m_isBraking.push_back(m_isBraking);
    m_stats.m_isCoasting.push_back(m_isCoasting);
    m_stats.m_isTractionLimited.push_back(m_hitFrictionClamp && !m_isBraking && !m_isCoasting);
}

template <bool Records>
void Run<Records>::CheckAndUpdateChallengeSections() {
    bool isPassed = false;
    switch (m_section->m_targetSpeedHandler) {
        case TargetSpeedHandler::GoFasterThan:
            isPassed = m_speed >= SectionTarget();
            break;
        case TargetSpeedHandler::GoSlowerThan:
            isPassed = m_speed <= SectionTarget();
            break;
        case TargetSpeedHandler::GetToTopSpeed:
            isPassed = m_speed <= m_card.TopSpeedMPS() - 0.001f;
            break;
        case TargetSpeedHandler::DoNumLaps:
            // The number of laps is converted like a speed in mph, so a race of two laps ends after one. The races are
            // designed for that.
            isPassed = SectionTarget() <= std::floor(m_distance / static_cast<float>(m_limits.Length()));
            break;
        case TargetSpeedHandler::Ignore:
        case TargetSpeedHandler::Maintain:
        case TargetSpeedHandler::ChallengeFinished:
            break;
    }
    if (isPassed) {
        m_section = m_challenge.GetSection(++m_sectionIndex);
    }
}

template <bool Records>
void Run<Records>::SetDnf() {
    m_stats.m_DNF = true;
    m_stats.m_DNFTime = m_time;
}

template <bool Records>
bool Run<Records>::IsRaceFinished() {
    // An impassable ramp stores exactly 0 as its limit, so comparing floats for equality works
    // here.
    if (m_limits.Squared(m_place) == 0) {
        m_speed = 0;
        m_stats.m_DNFDeadStop = true;
        SetDnf();
        return true;
    }
    bool isForSpeed = m_section && m_section->m_targetSpeedHandler == TargetSpeedHandler::GoFasterThan;
    if (std::abs(m_speed - m_previousSpeed) <= k_speedDNFEpsilon && m_previousPlace == m_place &&
        std::abs(m_distance - m_previousDistance) <= k_speedDNFEpsilon) {
        ++m_standstillSteps;
    }
    if (CountDownToDnf(isForSpeed && m_acceleration < 0.01f && m_speed < SectionTarget())) {
        return true;
    }
    if (m_section && m_section->m_targetSpeedHandler == TargetSpeedHandler::ChallengeFinished) {
        return true;
    }
    if (m_time >= RaceRules::kLongestRace) {
        SetDnf();
        return true;
    }
    bool isAtEnd = m_distance >= m_limits.FinishDistance();
    if (isAtEnd && isForSpeed && m_highestSpeed * k_mpsToMph < m_section->m_targetSpeedMPH) {
        SetDnf();
    }
    return isAtEnd;
}

/// A car that is stuck has five seconds to get moving again. That saves it three times; when it is stuck once more, it
/// doesn't finish.
template <bool Records>
bool Run<Records>::CountDownToDnf(bool isStuck) {
    if (m_dnfTimer <= 0) {
        if (m_speed <= 0 || m_standstillSteps > k_speedDNFCountThreshold || (isStuck && !m_isBraking)) {
            m_dnfTimer = k_dnfTimeout;
        }
        return false;
    }
    // A car that moves again stops the countdown and uses up one rescue. With none left, the
    // countdown goes on even if the car moves.
    if (m_speed > 0 && !isStuck && m_remainingDnfReattempts > 0) {
        m_dnfTimer = 0;
        --m_remainingDnfReattempts;
        return false;
    }
    m_dnfTimer -= k_dt;
    if (m_dnfTimer > 0) {
        return false;
    }
    SetDnf();
    return true;
}

}  // namespace

void DriveRace(const RaceRules& rules, const ChallengeData& challenge, const CardRecord& card, const RaceCar& car,
               const SpeedLimits& limits, bool records, ChallengeStats& stats) {
    auto drive = [&](auto run) {
        run.SetStartingSpeed(challenge.StartingSpeed());
        run.Drive();
    };
    // The choice is made once, out here: Run<false> contains no recording code at all.
    if (records) {
        drive(Run<true>(rules, challenge, card, car, limits, stats));
    } else {
        drive(Run<false>(rules, challenge, card, car, limits, stats));
    }
}

}  // namespace gridlane

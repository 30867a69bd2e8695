/*
 * Simulates a card's car over a challenge in fixed time steps and returns its time, distance,
 * speeds and, on request, graphs. CalculateChallengeResult prepares the car, derives the speed
 * limits from it and hands both to a Run, whose Drive loops until the race is finished or given
 * up. Each step finds the car's place, settles its speed, moves it, and then checks the
 * challenge's sections. Two driving modes share this loop: one plans its braking by targets and
 * eases the pedal, the other cuts the speed to the limit ahead.
 */
#include "spare/match/challenge_resolver_helper_d.h"

#include <cmath>

#include "cards/card_record.h"
#include "cards/physics_constants.h"
#include "match/races/challenge_data.h"

namespace gridlane {

namespace {

constexpr double k_dt = 1. / ChallengeResolverHelper_D::k_simFPS;
constexpr double k_accPedalPressTime = 0.1;
constexpr double k_accPedalReleaseTime = 0.05;
constexpr int k_maxDnfReattempts = 3;
constexpr double k_dnfTimeout = 5;
constexpr double k_speedBrakeThresh = 0.9;
constexpr double k_prototypeDownhillForce = 0.1;
constexpr double k_prototypeHillSlipFactor = 30;

// The state of one simulated drive. It keeps references to its inputs and to the stats it fills,
// so they must outlive it; Drive is meant for a fresh object, as nothing resets the fields.
class Run {
public:
    Run(const ChallengeData& challenge, const CardRecord& card, const RaceCar& car, const SpeedLimits& limits,
        ChallengeStats& stats, bool records)
        : m_challenge(challenge), m_card(card), m_car(car), m_limits(limits), m_stats(stats), m_records(records) {}

    void Drive(bool useNewBrakingAI) {
        m_speed = m_challenge.StartingSpeed();
        // Lowers the starting speed until no braking is called for at the very start. The last
        // step may go below zero, as from 0.3 to -0.2, hence the std::max after it.
        while (m_speed > 0 && Target(true, 0)) {
            m_speed -= 0.5;
        }
        m_speed = std::max(m_speed, 0.);
        if (m_records) {
            m_stats.m_speedOverDistanceGraph.push_back(static_cast<float>(m_speed));
        }
        do {
            m_place = m_limits.PlaceAt(static_cast<float>(m_distance));
            // In this mode m_state, m_isSlowing and m_pedal keep their initial values, so
            // UpdateSpeed always drives at full pedal and the braking comes afterwards.
            if (useNewBrakingAI) {
                UpdateSpeed();
                BrakeForLimitAhead();
            } else {
                UpdateBrakingAI();
                UpdateEasing();
                UpdateSpeed();
                m_isBraking = m_isSlowing && m_state == DrivingState::Braking;
            }
            double ahead = 0.05;
            // The distance covered while the pedal is let go, which takes 0.05 seconds, plus a
            // margin of 1. At a speed of 40 without acceleration that is 3. The next step's
            // UpdateBrakingAI looks ahead by this much.
            m_easeUpDistance =
                m_limits.IsStraight() ? 0 : m_speed * ahead + m_acceleration * (0.5 - 0.33333) * ahead * ahead + 1;
            m_stats.m_highestSpeedReached = std::max(m_stats.m_highestSpeedReached, static_cast<float>(m_speed));
            m_distance += m_speed * k_dt;
            m_time += k_dt;
            if (m_records) {
                Record();
            }
            CheckAndUpdateChallengeSections();
        } while (!IsRaceFinished());
        m_stats.m_distanceTravelled = static_cast<float>(m_distance);
        m_stats.m_timeTaken = static_cast<float>(m_time);
        m_stats.m_finalSpeed = static_cast<float>(m_speed);
    }

private:
    std::optional<float> Target(bool canBrake, double distance) const {
        auto from = static_cast<float>(distance);
        auto speed = static_cast<float>(m_speed);
        return canBrake ? m_limits.GetBrakingTarget(m_car, from, speed)
                        : m_limits.GetCoastingTarget(m_car, from, speed);
    }

    std::optional<double> SpeedToStayBelow() const {
        const auto* section = m_challenge.GetSection(m_section);
        bool isLimited = section && (section->m_targetSpeedHandler == TargetSpeedHandler::GoSlowerThan ||
                                     section->m_targetSpeedHandler == TargetSpeedHandler::Maintain);
        return isLimited ? std::optional<double>(section->m_targetSpeedMPH * kMilesPerHour) : std::nullopt;
    }

    void UpdateBrakingAI() {
        const SpeedLimits::Place& place = m_limits[m_place];
        if (std::optional<double> most = SpeedToStayBelow()) {
            m_state = m_speed > *most ? DrivingState::Braking : m_state;
            return;
        }
        bool isAccelerating = m_state == DrivingState::Accelerating;
        // The engine can simply keep working here, so the search for a target is spared.
        if (isAccelerating && m_limits.IsStraight()) {
            return;
        }
        bool mayRelease = m_distance >= m_brakingTarget || m_speed < 0.995 * m_limits.Squared(0);
        if (!isAccelerating && !(mayRelease && m_speed < place.limit)) {
            return;
        }
        // A car that is already slowing keeps to its way of doing so; only an accelerating one
        // lets the place decide between braking and coasting.
        bool canBrake = isAccelerating ? place.canBrake : m_state == DrivingState::Braking;
        std::optional<float> target = Target(canBrake, m_distance + m_easeUpDistance);
        m_brakingTarget = target.value_or(-1);
        if (target) {
            m_state = canBrake ? DrivingState::Braking : DrivingState::Coasting;
        } else if (!isAccelerating) {
            m_state = DrivingState::Accelerating;
            m_pedal = m_isSlowing ? 0 : m_pedal;
            m_isSlowing = false;
        }
    }

    void UpdateEasing() {
        if (m_isSlowing) {
            return;
        }
        if (m_state == DrivingState::Accelerating) {
            m_pedal = std::min(m_pedal + k_dt / k_accPedalPressTime, 1.);
        } else {
            m_pedal = std::max(m_pedal - k_dt / k_accPedalReleaseTime, 0.);
            // Brakes and coasting take effect only once the pedal is fully up; until then the
            // engine still drives with what is left of it. UpdateBrakingAI clears the flag when
            // the car may accelerate again.
            m_isSlowing = m_pedal == 0;
        }
    }

    /// From now on the limit ahead is also the car's top speed.
    void BrakeForLimitAhead() {
        const SpeedLimits::Place& place = m_limits[m_place];
        // Where the car can't brake it loses speed more slowly and must look farther ahead: at a
        // speed of 40, 44 instead of 11.
        double reach = (place.canBrake ? 0.275 : 1.1) * m_speed;
        auto limitIn = [this](double distance) {
            return m_limits[m_limits.PlaceAt(static_cast<float>(m_distance + distance))].limit;
        };
        // Only two points ahead are sampled, a near and a far one. The result also caps the speed
        // in the next UpdateSpeed.
        m_topSpeed = std::min({limitIn(reach * 0.1), limitIn(reach), m_car.speedLimiter});
        double target = SpeedToStayBelow().value_or(m_topSpeed);
        m_isBraking = false;
        if (m_speed > target) {
            // Adding m_acceleration offsets what UpdateSpeed applied in this same step, so
            // UpdateSpeed has to run first. Without brakes a tenth of the braking force remains.
            m_speed -= (m_car.surfaces[place.surface].braking * (place.canBrake ? 1 : 0.1) + m_acceleration) * k_dt;
            // Tested before the speed is raised back to the target, so a step that would fall
            // below the target doesn't count as braking.
            m_isBraking = m_speed >= target;
            m_speed = std::max(m_speed, target);
        }
    }

    /// While the car brakes or coasts, the engine doesn't work.
    void UpdateSpeed() {
        const SplinePoint& point = m_challenge.m_spline->SplinePoints()[static_cast<size_t>(m_place)];
        const SurfaceGrip& grip = m_car.surfaces[static_cast<size_t>(point.m_surfaceIndex)];
        if (m_isSlowing) {
            m_speed -= m_state == DrivingState::Braking ? grip.braking * k_dt : m_car.coastingLoss * k_dt * m_speed;
            m_speed = std::max(m_speed, 0.);
            return;
        }
        double sine = point.m_slopeSinTheta;
        double cosine = point.m_slopeCosTheta;
        // A negative sine is a climb. HillAbility flattens it: at 50, a sine of -0.2 becomes -0.1
        // and a cosine of 0.98 becomes 0.99; at 100 the road counts as level.
        if (sine < 0) {
            double ability = std::clamp(m_card.HillAbility() / 100, 0.f, 1.f);
            sine -= sine * ability;
            cosine += (1 - cosine) * ability;
        }
        double drag = m_car.drag * m_speed * m_speed;
        // Drag is added here and subtracted again in m_acceleration, so at full pedal, with a
        // traction of 1 and enough grip, the two cancel out.
        double engine =
            (m_car.engineRolling * cosine + drag + m_car.engine.At(static_cast<float>(m_speed))) * grip.traction;
        // The high power makes grip fall quickly with the slope: a cosine of 0.98 leaves about 55
        // percent.
        double drive = std::min(engine, grip.drive * std::pow(cosine, k_prototypeHillSlipFactor));
        m_isTractionLimited = drive < engine;
        m_acceleration =
            k_gravity * sine * k_prototypeDownhillForce + m_pedal * drive - drag - grip.rollingResistance * cosine;
        // The boost is added after the grip limit and the pedal, so neither reduces it.
        if (m_car.hasBoost) {
            m_acceleration += m_car.BoostAt(static_cast<float>(m_speed));
        }
        m_speed = std::clamp(m_speed + m_acceleration * k_dt, 0., m_topSpeed);
    }

    void Record() {
        m_stats.m_speedGraph.push_back(static_cast<float>(m_speed));
        m_stats.m_distanceGraph.push_back(static_cast<float>(m_distance));
        // m_place is still the place before the move. Going from place 24 to 27 adds three entries
        // of the same speed; a step within one place adds none.
        for (int place = m_place; place < m_limits.PlaceAt(static_cast<float>(m_distance)); ++place) {
            m_stats.m_speedOverDistanceGraph.push_back(static_cast<float>(m_speed));
        }
        m_stats.m_isBraking.push_back(m_isBraking);
        m_stats.m_isCoasting.push_back(m_isSlowing && !m_isBraking);
        // UpdateSpeed returns early while the car is slowing and leaves m_isTractionLimited as it
        // was, so the old value has to be masked here.
        m_stats.m_isTractionLimited.push_back(m_isTractionLimited && !m_isSlowing && !m_isBraking);
    }

    void CheckAndUpdateChallengeSections() {
        const auto* section = m_challenge.GetSection(m_section);
        if (!section) {
            return;
        }
        double target = section->m_targetSpeedMPH * kMilesPerHour;
        bool isPassed = false;
        switch (section->m_targetSpeedHandler) {
            case TargetSpeedHandler::GoFasterThan:
                // A car that can never reach the target gives up when it is near its top speed.
                if (target >= m_card.TopSpeedMPS() && m_speed >= k_speedBrakeThresh * m_card.TopSpeedMPS()) {
                    // The failure is noted, but the section counts as passed, so the run goes on
                    // to the next one.
                    SetDnf();
                    isPassed = true;
                }
                isPassed |= m_speed >= target;
                break;
            case TargetSpeedHandler::GoSlowerThan:
                isPassed = m_speed <= target;
                break;
            case TargetSpeedHandler::GetToTopSpeed:
                isPassed = m_speed <= m_card.TopSpeedMPS() - 0.001;
                break;
            case TargetSpeedHandler::DoNumLaps:
                isPassed = target <= std::floor(m_distance / m_limits.Length());
                break;
            default:
                break;
        }
        m_section += isPassed ? 1 : 0;
    }

    void SetDnf() {
        m_stats.m_DNF = true;
        m_stats.m_DNFTime = static_cast<float>(m_time);
    }

    bool IsRaceFinished() {
        // A limit of zero means that the car can't get past this place, so the run ends at once
        // without a countdown.
        if (m_limits.Squared(m_place) == 0) {
            m_speed = 0;
            m_stats.m_DNFDeadStop = true;
            SetDnf();
            return true;
        }
        // Fetched anew, because CheckAndUpdateChallengeSections may just have moved on to the next
        // section.
        const auto* section = m_challenge.GetSection(m_section);
        bool isStuck = section && section->m_targetSpeedHandler == TargetSpeedHandler::GoFasterThan &&
                       m_acceleration < 0.01 && m_speed < section->m_targetSpeedMPH * kMilesPerHour;
        // The countdown stands first in the condition so that it advances in every step that gets
        // here. The time limit ends runs that would otherwise never finish.
        if (CountDownToDnf(isStuck) || m_time >= RaceRules::kLongestRace) {
            SetDnf();
            return true;
        }
        return (section && section->m_targetSpeedHandler == TargetSpeedHandler::ChallengeFinished) ||
               m_distance >= m_limits.FinishDistance();
    }

    bool CountDownToDnf(bool isStuck) {
        // Zero means that no countdown is running. One starts when the car stands still, or is
        // stuck without braking.
        if (m_dnfTimer <= 0) {
            m_dnfTimer = m_speed <= 0 || (isStuck && !m_isBraking) ? k_dnfTimeout : 0;
            return false;
        }
        // A car that gets going again cancels the countdown, but only three times; a fourth one
        // runs out regardless.
        if (m_speed > 0 && !isStuck && m_remainingDnfReattempts > 0) {
            m_dnfTimer = 0;
            --m_remainingDnfReattempts;
            return false;
        }
        m_dnfTimer -= k_dt;
        return m_dnfTimer <= 0;
    }

    const ChallengeData& m_challenge;
    const CardRecord& m_card;
    const RaceCar& m_car;
    const SpeedLimits& m_limits;
    ChallengeStats& m_stats;
    bool m_records;

    // Reads m_car, which must therefore be declared above it.
    double m_topSpeed = m_car.topSpeed;
    double m_speed = 0;
    double m_acceleration = 0;
    double m_distance = 0;
    double m_time = 0;
    double m_easeUpDistance = 0;
    double m_pedal = 1;
    double m_brakingTarget = 0;
    double m_dnfTimer = 0;
    int m_remainingDnfReattempts = k_maxDnfReattempts;
    int m_place = 0;
    int m_section = 0;
    DrivingState m_state = DrivingState::Accelerating;
    bool m_isBraking = false;
    bool m_isTractionLimited = false;
    bool m_isSlowing = false;  // the pedal is released, and the car brakes or coasts
};

}  // namespace

ChallengeStats ChallengeResolverHelper_D::CalculateChallengeResult(const ChallengeData& challenge,
                                                                   const CardRecord& card, bool recordGraphs) {
    // The limits depend on the prepared car, so this order matters. Both are members and are
    // overwritten by each call, so calls on one object must not overlap.
    m_car.Prepare(card, challenge);
    if (m_car.clearance == GroundClearanceType::VeryLow) {
        m_car.clearance = GroundClearanceType::Unknown;  // so that no ramp stops the car here
    }
    m_limits.Calculate(challenge, m_car);
    ChallengeStats stats;
    // Smoothing works on the graphs, so they are recorded even if the caller didn't ask for them.
    recordGraphs |= m_useNewBrakingConvolution;
    Run(challenge, card, m_car, m_limits, stats, recordGraphs).Drive(m_useNewBrakingAI);
    if (m_useNewBrakingConvolution) {
        ChallengeResolverHelper::SmoothGraphs(stats);
    }
    if (recordGraphs) {
        stats.m_leanAngles = m_limits.LeanAngles();
    }
    return stats;
}

}  // namespace gridlane

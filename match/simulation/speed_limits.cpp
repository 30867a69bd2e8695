/*
 * Turns a track and a car into a speed limit for each metre, and tells a driver where slowing down
 * has to begin. Calculate first derives the limits from corners, lean, ramps and posted limits,
 * then builds two shortcuts from them: the lowest limit of each chunk, and the need that lets
 * GetBrakingTarget skip a search. The searches for braking and coasting use the chunks to find a
 * starting place and then test metre by metre. They take a RaceCar again, which must be the one
 * that Calculate was given.
 */
#include "match/simulation/speed_limits.h"

#include <cmath>
#include <limits>

#include "match/races/challenge_data.h"
#include "match/races/ramp_angles.h"

namespace gridlane {

namespace {

constexpr float kMaxSpeedLimitSquared = 999800.0625f;
constexpr float k_minimumCorneringSpeed = 1.4f;
constexpr float kLeanPenalty = 1 / 4000.f;
constexpr float kLeanRate = 100;

/// The speed limits at a ramp that is too steep for a car's clearance.
constexpr float kImpassable = 0;
// The square of 1.4 m/s, the same speed as k_minimumCorneringSpeed.
constexpr float kPoorClearance = 1.96f;  // squared limits
constexpr float kHighClearance = 2.94f;
constexpr float kFree = std::numeric_limits<float>::max();

struct Ramp {
    float above;
    float squaredLimits[4];  // Low, Medium, High, VeryLow
};
// The steepest row has to come first, because WithGroundClearance stops at the first angle that is
// exceeded.
constexpr Ramp kApproaches[] = {{k_HighRampAngleMax, {kImpassable, kPoorClearance, kHighClearance, kImpassable}},
                                {k_MedRampAngleMax, {kImpassable, kPoorClearance, kFree, kImpassable}},
                                {k_LowRampAngleMax, {kPoorClearance, kFree, kFree, kPoorClearance}}};
constexpr Ramp kBreakovers[] = {{k_HighBreakoverMax, {kImpassable, kPoorClearance, kPoorClearance, kImpassable}},
                                {k_MedBreakoverMax, {kImpassable, kPoorClearance, kFree, kImpassable}},
                                {k_LowBreakoverMax, {kPoorClearance, kFree, kFree, kPoorClearance}}};

/// Sine and cosine of a slope as series. They are exact for any real road and the same on every machine, and the
/// compiler can compute many at once.
struct Slope {
    // Nested Taylor series of an angle in radians: for 0.1 the sine is about 0.09983.
    explicit Slope(float angle) {
        float square = angle * angle;
        sine = angle * (1 - square / 6 * (1 - square / 20 * (1 - square / 42 * (1 - square / 72))));
        cosine = 1 - square / 2 * (1 - square / 12 * (1 - square / 30 * (1 - square / 56 * (1 - square / 90))));
    }
    float sine;
    float cosine;
};

}  // namespace

void SpeedLimits::Calculate(const ChallengeData& challenge, const RaceCar& car) {
    if (!challenge.m_spline || challenge.m_spline->Length() == 0 || car.surfaces.empty()) {
        throw std::invalid_argument("There is no track to race on: " + challenge.Name());
    }
    const std::vector<SplinePoint>& points = challenge.m_spline->SplinePoints();
    m_doesTrackLoop = challenge.m_doesTrackLoop;
    m_finishDistance = m_doesTrackLoop ? std::numeric_limits<float>::max() : static_cast<float>(points.size() - 1);
    m_places.resize(points.size());
    m_squares.resize(points.size());
    m_leanAngles.resize(points.size());
    CalculateLimits(points, car, challenge.m_isDragRace);
    CalculateNeeds(car);
}

float SpeedLimits::WithGroundClearance(float squaredLimit, float rampAngle, GroundClearanceType clearance) {
    const auto& ramps = rampAngle > 0 ? kApproaches : kBreakovers;
    for (const Ramp& ramp : ramps) {
        if (std::abs(rampAngle) > ramp.above) {
            m_isStraight = false;
            return clearance == GroundClearanceType::Unknown
                       ? squaredLimit
                       : std::min(squaredLimit, ramp.squaredLimits[static_cast<size_t>(clearance)]);
        }
    }
    return squaredLimit;
}

/// A car leans into each turn with some delay. While it doesn't lean enough it must be slower, above all if it is heavy
/// and clumsy.
void SpeedLimits::CalculateLimits(const std::vector<SplinePoint>& points, const RaceCar& car, bool isDragRace) {
    // Mass and agility are both divisors, so neither may be 0. A mass of 1500 and an agility of
    // 7.5 give a penalty of 0.05 per unit of missing lean and a rate of 0.5: a turn angle of 4
    // first lowers the limit by 20 %, and one metre later by 10 %.
    float penaltyScale = car.mass / car.agility * kLeanPenalty;
    float leanRate = car.agility / car.mass * kLeanRate;
    float lean = 0;
    m_isStraight = true;
    for (size_t i = 0; i < points.size(); ++i) {
        const SplinePoint& point = points[i];
        float squaredLimit = kMaxSpeedLimitSquared;
        if (point.m_turnCircleRadius != SplinePoint::k_maxRadius && !isDragRace) {
            m_isStraight = false;
            squaredLimit = point.m_turnCircleRadius * car.surfaces[static_cast<size_t>(point.m_surfaceIndex)].cornering;
        }
        float missingLean = point.m_turnAngle - lean;
        if (float penalty = penaltyScale * std::abs(missingLean); penalty >= 0.001f) {
            float limit = std::sqrt(squaredLimit);
            limit = std::max(limit - penalty * limit, k_minimumCorneringSpeed);
            squaredLimit = limit * limit;
        }
        if (point.m_rampAngle != 0) {
            squaredLimit = WithGroundClearance(squaredLimit, point.m_rampAngle, car.clearance);
        }
        if (point.m_speedLimitMPS > 0) {
            // Replaces what corner, lean and ramp gave, and may be higher.
            squaredLimit = point.m_speedLimitMPS * point.m_speedLimitMPS;
        }
        m_leanAngles[i] = lean;
        lean += leanRate * missingLean;
        m_squares[i] = squaredLimit;

        Place& place = m_places[i];
        place = {std::sqrt(squaredLimit), point.m_slopeSinTheta, point.m_slopeCosTheta,
                 static_cast<uint16_t>(point.m_surfaceIndex), point.m_canBrake};
        if (point.m_slopeSinTheta < 0) {
            Slope slope(point.m_slopeTheta * car.uphillShare);
            place.slopeSine = slope.sine;
            place.slopeCosine = slope.cosine;
        }
    }
}

void SpeedLimits::CalculateNeeds(const RaceCar& car) {
    m_chunkLimits.assign(m_places.size() / kChunkSize, std::numeric_limits<float>::max());
    for (size_t i = 0; i < m_chunkLimits.size() * kChunkSize; ++i) {
        float& lowest = m_chunkLimits[i / kChunkSize];
        lowest = std::min(lowest, m_places[i].limit);
    }
    // So that rounding errors never hide that a car must brake; in (m/s)², and more than any error of the sums below.
    constexpr float kMargin = 0.1f;
    m_weakestBraking = std::ranges::min(car.surfaces, {}, &SurfaceGrip::braking).braking;
    m_firstNeed.resize(m_places.size());
    float need = std::numeric_limits<float>::max();
    for (size_t i = m_places.size(); i-- > 0;) {
        // Stored before this place joins the minimum, so it covers only the places ahead. With
        // braking of 8 m/s², a limit of 20 at place 100 gives 400 + 1600 = 2000. A car doing 30 at
        // place 50 has 900 + 800 = 1700 and needn't brake; at place 75 it has 2100, and the full
        // search decides.
        m_firstNeed[i] = need - kMargin;
        need = std::min(need, m_squares[i] + 2 * m_weakestBraking * static_cast<float>(i));
    }
}

std::optional<int> SpeedLimits::FirstSlowPlace(int place, float speed, float reach) const {
    int first = place / kChunkSize;
    int last =
        std::min(static_cast<int>(m_chunkLimits.size()), first + static_cast<int>(std::ceil(reach / kChunkSize)) + 1);
    for (int chunk = first; chunk < last; ++chunk) {
        if (m_chunkLimits[static_cast<size_t>(chunk)] < speed) {
            // The start of the next chunk is returned even if the slow one is further on; the
            // callers walk on from there.
            return chunk == first ? place : (first + 1) * kChunkSize;
        }
    }
    return std::nullopt;
}

std::optional<float> SpeedLimits::FindBrakingTarget(const RaceCar& car, int place, float distance, float speed) const {
    auto brakingAt = [&](int at) { return car.surfaces[(*this)[at].surface].braking; };
    // The order of the arguments matters: with NaN the result is the length of the track.
    float stoppingDistance = std::min(static_cast<float>(Length()), speed * speed / (2 * brakingAt(place)));
    std::optional<int> from = FirstSlowPlace(place, speed, stoppingDistance);
    if (!from) {
        return std::nullopt;
    }
    float lossPerMetre = 2 * brakingAt(*from);
    int last = *from + static_cast<int>(std::min(stoppingDistance, static_cast<float>(Length() - *from - 2)));
    for (int i = *from; i <= last; ++i) {
        // Braking lowers the squared speed evenly with distance. At 30 m/s and 100 m, with 18 lost
        // per metre, 540 is left at place 120; a limit of 20 there allows 400, so 119 is returned.
        // From 92 m it would be 396, and braking could wait.
        if (speed * speed - lossPerMetre * (static_cast<float>(i + 1) - distance) >= Squared(i + 1)) {
            return static_cast<float>(i);
        }
    }
    return std::nullopt;
}

std::optional<float> SpeedLimits::GetCoastingTarget(const RaceCar& car, float distance, float speed) const {
    int place = PlaceAt(distance);
    // Losing a fixed share of the speed per second means losing a fixed number of m/s per metre:
    // at 20 m/s and 0.05 the car rolls 400 m.
    float coastingDistance = speed / car.coastingLoss;
    std::optional<int> from = FirstSlowPlace(place, speed, coastingDistance);
    if (!from) {
        return std::nullopt;
    }
    // A standing car has left by now, because no limit is below 0, so this doesn't divide by 0.
    float lossPerMetre = car.coastingLoss / speed;
    int last = *from + static_cast<int>(std::min(coastingDistance, static_cast<float>(Length() - *from - 2)));
    // Ends at the first place where braking is possible, since the car can brake from there.
    for (int i = *from; i <= last && !(*this)[i].canBrake; ++i) {
        if ((1 - lossPerMetre * static_cast<float>(i - *from)) * speed >= (*this)[i].limit) {
            return static_cast<float>(i - 1);
        }
    }
    return std::nullopt;
}

}  // namespace gridlane

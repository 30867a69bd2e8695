// How fast a car can be at each metre of a track, and where it has to slow down for what lies ahead.
#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "match/simulation/race_car.h"
#include "match/tracks/challenge_data_spline.h"

namespace gridlane {

/// Worked out anew for each run. Distances are metres from the start, places are the metres of the track as integers.
class SpeedLimits {
public:
    struct Place {
        float limit;      // m/s
        float slopeSine;  // as this car feels it
        float slopeCosine;
        uint16_t surface;
        bool canBrake;
    };

    /// Keeps the memory of the track before.
    void Calculate(const ChallengeData& challenge, const RaceCar& car);

    int Length() const { return static_cast<int>(m_places.size()); }
    /// Out of reach where the track loops.
    float FinishDistance() const { return m_finishDistance; }
    int PlaceAt(float distance) const {
        auto place = static_cast<int>(distance);
        return m_doesTrackLoop ? place % Length() : std::clamp(place, 0, Length() - 1);
    }
    const Place& operator[](int place) const { return m_places[static_cast<size_t>(place)]; }
    float Squared(int place) const { return m_squares[static_cast<size_t>(place)]; }

    /// Nothing on the track slows a car down, so that nobody needs to look ahead.
    bool IsStraight() const { return m_isStraight; }
    /// How the car leans at each metre.
    const std::vector<float>& LeanAngles() const { return m_leanAngles; }

    /// Where the car has to start braking for a limit ahead; none while it can go on.
    std::optional<float> GetBrakingTarget(const RaceCar& car, float distance, float speed) const {
        int place = PlaceAt(distance);
        // The common case in one comparison.
        if (!m_doesTrackLoop &&
            speed * speed + 2 * m_weakestBraking * distance < m_firstNeed[static_cast<size_t>(place)]) {
            return std::nullopt;
        }
        return FindBrakingTarget(car, place, distance, speed);
    }
    /// The same where the car can only lift off.
    std::optional<float> GetCoastingTarget(const RaceCar& car, float distance, float speed) const;

private:
    static constexpr int kChunkSize = 50;  // places whose lowest limit is known

    std::optional<float> FindBrakingTarget(const RaceCar& car, int place, float distance, float speed) const;
    /// Where to look from for a limit below the speed: from `place`, or else from the next chunk.
    std::optional<int> FirstSlowPlace(int place, float speed, float reach) const;
    void CalculateLimits(const std::vector<SplinePoint>& points, const RaceCar& car, bool isDragRace);
    float WithGroundClearance(float squaredLimit, float rampAngle, GroundClearanceType clearance);
    void CalculateNeeds(const RaceCar& car);

    std::vector<Place> m_places;
    std::vector<float> m_squares;  // of the limits
    std::vector<float> m_leanAngles;
    std::vector<float> m_chunkLimits;
    /// Tells a car by one comparison that it needs no brakes yet. While a car brakes at `m_weakestBraking`, its squared
    /// speed + 2 * braking * distance stays the same. Each place has the lowest such sum that the limits ahead of it
    /// allow: a car whose own sum is lower can still brake in time for all of them.
    std::vector<float> m_firstNeed;
    float m_weakestBraking = 0;  // on the track's most slippery surface, m/s²
    bool m_isStraight = true;
    bool m_doesTrackLoop = false;
    float m_finishDistance = 0;
};

}  // namespace gridlane

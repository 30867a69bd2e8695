// How fast a car can go at each metre of a track, and where it must slow down for what lies ahead.
#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "match/simulation/race_car.h"
#include "match/tracks/challenge_data_spline.h"

namespace gridlane {

/// Worked out for each run. Distances are in metres from the start; a place is one metre of the track, as an integer.
class SpeedLimits {
public:
    struct Place {
        float limit;      // m/s
        float slopeSine;  // the sine of the slope, as far as it affects this car
        float slopeCosine;
        uint16_t surface;
        bool canBrake;
    };

    /// Works out the limits for another race and car, and reuses the memory.
    void Calculate(const ChallengeData& challenge, const RaceCar& car);

    int Length() const { return static_cast<int>(m_places.size()); }
    /// The largest number if the track loops.
    float FinishDistance() const { return m_finishDistance; }
    int PlaceAt(float distance) const {
        auto place = static_cast<int>(distance);
        return m_doesTrackLoop ? place % Length() : std::clamp(place, 0, Length() - 1);
    }
    const Place& operator[](int place) const { return m_places[static_cast<size_t>(place)]; }
    float Squared(int place) const { return m_squares[static_cast<size_t>(place)]; }

    /// Whether nothing on the track slows the car down, so that the driver needn't look ahead.
    bool IsStraight() const { return m_isStraight; }
    /// How far the car leans at each metre.
    const std::vector<float>& LeanAngles() const { return m_leanAngles; }

    /// The place where the car must start to brake for a limit ahead; empty while it needn't.
    std::optional<float> GetBrakingTarget(const RaceCar& car, float distance, float speed) const {
        int place = PlaceAt(distance);
        // This quick test settles nearly all cases.
        if (!m_doesTrackLoop &&
            speed * speed + 2 * m_weakestBraking * distance < m_firstNeed[static_cast<size_t>(place)]) {
            return std::nullopt;
        }
        return FindBrakingTarget(car, place, distance, speed);
    }
    /// The same for places where the car can only coast.
    std::optional<float> GetCoastingTarget(const RaceCar& car, float distance, float speed) const;

private:
    static constexpr int kChunkSize = 50;  // the lowest limit is stored for each chunk of this many places

    std::optional<float> FindBrakingTarget(const RaceCar& car, int place, float distance, float speed) const;
    /// Where to start looking for a limit below `speed`: at `place`, or at the next chunk. Empty when there is none
    /// within `reach`.
    std::optional<int> FirstSlowPlace(int place, float speed, float reach) const;
    void CalculateLimits(const std::vector<SplinePoint>& points, const RaceCar& car, bool isDragRace);
    float WithGroundClearance(float squaredLimit, float rampAngle, GroundClearanceType clearance);
    void CalculateNeeds(const RaceCar& car);

    std::vector<Place> m_places;
    std::vector<float> m_squares;  // the squares of the limits
    std::vector<float> m_leanAngles;
    std::vector<float> m_chunkLimits;
    /// Shows with one comparison that a car needn't brake yet. While a car brakes at `m_weakestBraking`, its squared
    /// speed + 2 * braking * distance stays constant. For each place this holds the lowest such sum that the limits
    /// ahead allow: a car whose own sum is lower can still brake in time for all of them.
    std::vector<float> m_firstNeed;
    float m_weakestBraking = 0;  // the braking on the most slippery surface of the track, m/s²
    bool m_isStraight = true;
    bool m_doesTrackLoop = false;
    float m_finishDistance = 0;
};

}  // namespace gridlane

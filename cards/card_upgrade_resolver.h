// Drives a car along a straight road on trial, to measure what its upgrades change.
#pragma once

#include <optional>
#include <string>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/race_types.h"

namespace gridlane {

/// Times in seconds from rest. The time to a speed that the car doesn't reach is 0.
struct CardUpgradeResult {
    float m_0to60time = 0;
    float m_0toAccelPoint2time = 0;
    float m_accelPoint2MPH = 0;      // 100, or 70 for a car that doesn't reach 100; 0 if it doesn't reach 70
    float m_0toSecondSpeedTime = 0;  // to the speed of the car's own second acceleration figure
    float m_topSpeedMPH = 0;
    float m_timeToTopSpeed = 0;
    float m_distanceTravelledMetres = 0;
};

/// Results are remembered, because many cards are of the same car, and each of them is compared with the bare car.
class CardUpgradeResolver {
public:
    static constexpr float k_longestAccelerationTime = 120;  // seconds

    /// Returns nothing and logs an error when the car's tyres don't exist.
    static std::optional<CardUpgradeResult> CalculateUpgradeResult(const CardRecord& card, SurfaceType surface);
    /// The same for a car with any upgrades. The weight fraction is negative for a lighter car.
    static std::optional<CardUpgradeResult> CalculateUpgradeResult(const CardData& car, const std::string& tyreType,
                                                                   float engineFraction, float weightFraction,
                                                                   SurfaceType surface);
    /// Computes on other threads what these cards are going to show. Use it for many cards at once, such as a whole
    /// garage, because each differently upgraded car takes a fifth of a millisecond.
    static void CalculateAhead(const CardRecordList& cards);
};

}  // namespace gridlane

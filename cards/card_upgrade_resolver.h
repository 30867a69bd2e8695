// Drives a car along a straight road, to see what its upgrades do to it.
#pragma once

#include <optional>
#include <string>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/race_types.h"

namespace gridlane {

/// Times in seconds from rest. What the car doesn't reach stays 0.
struct CardUpgradeResult {
    float m_0to60time = 0;
    float m_0toAccelPoint2time = 0;
    float m_accelPoint2MPH = 0;  // 100, or 70 for a car that doesn't get there
    float m_topSpeedMPH = 0;
    float m_timeToTopSpeed = 0;
    float m_distanceTravelledMetres = 0;
};

/// Every result is remembered: many cards are of the same car, and each of them is compared with the bare car.
class CardUpgradeResolver {
public:
    static constexpr float k_longestAccelerationTime = 120;  // seconds

    /// None, with an error in the log, for tyres that don't exist.
    static std::optional<CardUpgradeResult> CalculateUpgradeResult(const CardRecord& card, SurfaceType surface);
    /// For any upgrades of a car; the weight is below 0 for a lighter one.
    static std::optional<CardUpgradeResult> CalculateUpgradeResult(const CardData& car, const std::string& tyreType,
                                                                   float engineFraction, float weightFraction,
                                                                   SurfaceType surface);
    /// Lets other threads compute what these cards are going to show. For many cards at once, such as a whole garage:
    /// each that is upgraded in its own way takes a fifth of a millisecond.
    static void CalculateAhead(const CardRecordList& cards);
};

}  // namespace gridlane

// The tune of a card: how far its engine, weight and chassis are upgraded, each as one digit from 0 to 9.
#pragma once

#include <array>
#include <string>

#include "cards/upgrade_data.h"
#include "contracts/cards/car_types.h"

namespace gridlane {

class CardRecord;

/// "996" is a finished engine and weight, and a chassis one fuse short of it: a card has no room for a third 9. Taken
/// from a card once; it doesn't follow the card.
class CardStatsHelper {
public:
    explicit CardStatsHelper(const CardRecord& card);

    const UpgradeData& Engine() const { return m_stats[0]; }
    const UpgradeData& Weight() const { return m_stats[1]; }
    const UpgradeData& Chassis() const { return m_stats[2]; }

    /// 0 for gearing, which no tune counts.
    int GetNotation9ValueForUpgradeType(CardUpgradeType part) const;
    std::string Full9NotationStats() const;

    // Whether the card can still get there.
    bool CanBeMade996() const { return Chassis().m_stageIndex < kLastStage && Full9NotationStats() != "996"; }
    bool CanBeMade969() const { return Weight().m_stageIndex < kLastStage && Full9NotationStats() != "969"; }
    bool CanBeMade699() const { return Engine().m_stageIndex < kLastStage && Full9NotationStats() != "699"; }

    /// What has been spent on it.
    int GetTotalFusePoints() const;
    int GetTotalUpgradePoints() const;
    /// Below 0 when the part is further already.
    int UpgradesRequiredToReachStage(CardUpgradeType part, int targetNotation) const;
    int FusesRequiredToReachStage(CardUpgradeType part, int targetNotation) const;

    /// As the server counts: stage from 1 and step of engine, weight and chassis.
    std::array<int, 6> GetServerUpgradesArray() const;

private:
    static constexpr int kLastStage = UpgradeData::kMaxStages - 1;

    std::array<UpgradeData, 3> m_stats;  // engine, weight, chassis
    int m_upgradeSlotsUsed;
};

}  // namespace gridlane

// The tune of a card in digits: the levels of its engine, weight and chassis, each from 0 to 9.
#pragma once

#include <string>
#include <vector>

#include "cards/tune.h"

namespace gridlane {

/// "996" means a fully upgraded engine and weight, and a chassis that lacks its last three steps: no card can have
/// three nines. The tune is read when the helper is made, and doesn't follow later upgrades of the card.
class CardStatsHelper {
public:
    explicit CardStatsHelper(const CardRecord& card);

    const UpgradeData& Engine() const { return m_tune.parts[0]; }
    const UpgradeData& Weight() const { return m_tune.parts[1]; }
    const UpgradeData& Chassis() const { return m_tune.parts[2]; }

    /// 0 for gearing, which isn't part of a tune.
    int GetNotation9ValueForUpgradeType(CardUpgradeType part) const;
    std::string Full9NotationStats() const;

    // Whether further upgrades can still lead the card to that tune.
    bool CanBeMade996() const { return Chassis().m_stageIndex < kLastStage && Full9NotationStats() != "996"; }
    bool CanBeMade969() const { return Weight().m_stageIndex < kLastStage && Full9NotationStats() != "969"; }
    bool CanBeMade699() const { return Engine().m_stageIndex < kLastStage && Full9NotationStats() != "699"; }

    /// How many fuse points have been spent on the card.
    int GetTotalFusePoints() const { return m_tune.FusePoints(); }
    int GetTotalUpgradePoints() const;
    /// Negative when the part is already beyond that level.
    int UpgradesRequiredToReachStage(CardUpgradeType part, int targetNotation) const;
    int FusesRequiredToReachStage(CardUpgradeType part, int targetNotation) const;

    /// In the server's form: the stage, counted from 1, and the step of engine, weight and chassis.
    std::vector<int> GetServerUpgradesArray() const { return m_tune.Levels(); }

private:
    static constexpr int kLastStage = UpgradeData::kMaxStages - 1;

    Tune m_tune;
    int m_upgradeSlotsUsed;
};

}  // namespace gridlane

#include "cards/card_stats_helper.h"

#include <algorithm>

#include "cards/card_record.h"

namespace gridlane {

CardStatsHelper::CardStatsHelper(const CardRecord& card)
    : m_stats{card.GetUpgradeData(CardUpgradeType::Engine), card.GetUpgradeData(CardUpgradeType::Weight),
              card.GetUpgradeData(CardUpgradeType::Chassis)},
      m_upgradeSlotsUsed(card.UpgradeSlotsUsed()) {}

int CardStatsHelper::GetNotation9ValueForUpgradeType(CardUpgradeType part) const {
    auto index = static_cast<size_t>(part);
    return index < m_stats.size() ? m_stats[index].GetUpgradeLookupIndex() : 0;
}

std::string CardStatsHelper::Full9NotationStats() const {
    return fmt::format("{}{}{}", Engine().GetUpgradeLookupIndex(), Weight().GetUpgradeLookupIndex(),
                       Chassis().GetUpgradeLookupIndex());
}

int CardStatsHelper::GetTotalFusePoints() const {
    return Engine().m_stageIndex + Weight().m_stageIndex + Chassis().m_stageIndex;
}

int CardStatsHelper::GetTotalUpgradePoints() const {
    return std::max(m_upgradeSlotsUsed - GetTotalFusePoints(), 0);
}

int CardStatsHelper::UpgradesRequiredToReachStage(CardUpgradeType part, int targetNotation) const {
    return part == CardUpgradeType::Gearing ? 0 : targetNotation - GetNotation9ValueForUpgradeType(part);
}

int CardStatsHelper::FusesRequiredToReachStage(CardUpgradeType part, int targetNotation) const {
    auto index = static_cast<size_t>(part);
    return index < m_stats.size() ? (targetNotation - 1) / UpgradeData::kMaxNumSubStages - m_stats[index].m_stageIndex
                                  : 0;
}

std::array<int, 6> CardStatsHelper::GetServerUpgradesArray() const {
    return {Engine().m_stageIndex + 1, Engine().m_subStageIndex,   Weight().m_stageIndex + 1,
            Weight().m_subStageIndex,  Chassis().m_stageIndex + 1, Chassis().m_subStageIndex};
}

}  // namespace gridlane

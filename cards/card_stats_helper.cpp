/*
 * Turns the tune that the constructor reads from a card into digits, and works out from it how
 * many upgrades and fuses were spent or are still needed.
 */
#include "cards/card_stats_helper.h"

#include <algorithm>

#include "cards/card_record.h"

namespace gridlane {

CardStatsHelper::CardStatsHelper(const CardRecord& card)
    : m_tune(Tune::Of(card)), m_upgradeSlotsUsed(card.UpgradeSlotsUsed()) {}

int CardStatsHelper::GetNotation9ValueForUpgradeType(CardUpgradeType part) const {
    auto index = static_cast<size_t>(part);
    return index < m_tune.parts.size() ? m_tune.parts[index].GetUpgradeLookupIndex() : 0;
}

std::string CardStatsHelper::Full9NotationStats() const {
    return fmt::format("{}{}{}", Engine().GetUpgradeLookupIndex(), Weight().GetUpgradeLookupIndex(),
                       Chassis().GetUpgradeLookupIndex());
}

int CardStatsHelper::GetTotalUpgradePoints() const {
    // Never below 0, even if the fuse points outnumber the used slots.
    return std::max(m_upgradeSlotsUsed - GetTotalFusePoints(), 0);
}

int CardStatsHelper::UpgradesRequiredToReachStage(CardUpgradeType part, int targetNotation) const {
    return part == CardUpgradeType::Gearing ? 0 : targetNotation - GetNotation9ValueForUpgradeType(part);
}

int CardStatsHelper::FusesRequiredToReachStage(CardUpgradeType part, int targetNotation) const {
    auto index = static_cast<size_t>(part);
    // The last step of a stage still belongs to that stage, hence the - 1. With three steps to a
    // stage, level 6 gives 5 / 3 = 1 and level 7 gives 2, so a part at stage index 0 needs one
    // fuse or two.
    return index < m_tune.parts.size()
               ? (targetNotation - 1) / UpgradeData::kMaxNumSubStages - m_tune.parts[index].m_stageIndex
               : 0;
}

}  // namespace gridlane

/*
 * Reads the reward rows from the sheet and turns their prize text into codes and values.
 * SetEntries parses the rows it needs at once, so a broken one is refused on loading. Prizes
 * parses the text afresh on each call.
 */
#include "features/ads/rewards/ad_reward_list.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(AdRewardList)
static const bool s_sheet = RegisterSheet<AdRewardList>("AdRewards");

std::vector<AdReward::Prize> AdReward::Prizes() const {
    std::vector<Prize> prizes;
    std::istringstream text(prizesText);
    // For "Cash 250; CardPack x" the first turn reads the kind Cash and the value 250 up to the
    // semicolon, and the second reads CardPack and the rest. Empty text gives no prizes.
    for (std::string kind, value; text >> kind >> std::ws && std::getline(text, value, ';');) {
        std::optional<ServerPrizeCode> code = EnumFromText<ServerPrizeCode>(kind);
        if (!code) {
            throw std::invalid_argument(id + " has a prize of the unknown kind " + kind);
        }
        prizes.push_back({*code, value});
    }
    return prizes;
}

void AdRewardList::SetEntries(const Sheet& sheet) {
    m_rewards = ReadRows<AdReward>(sheet);
    std::vector<const char*> needed{kAfterMatches, kVideoBonus};
    std::ranges::copy(AdsLadders::kServerNames, std::back_inserter(needed));
    for (const std::string id : needed) {
        // VideoBonusGold takes the first prize without a test and relies on this check.
        if (Get(id).Prizes().empty()) {
            throw std::invalid_argument(id + " has no prize");
        }
    }
}

// The reference points into m_rewards, so it lasts only until the next SetEntries.
const AdReward& AdRewardList::Get(std::string_view id) const {
    auto reward = std::ranges::find(m_rewards, id, &AdReward::id);
    if (reward == m_rewards.end()) {
        throw std::invalid_argument("The rewards for adverts lack the row " + std::string(id));
    }
    return *reward;
}

}  // namespace gridlane

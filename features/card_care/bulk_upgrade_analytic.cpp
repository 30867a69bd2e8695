/*
 * Collects the values of the report in its constructor: the tokens that were spent, then the
 * card's identity, its present stats and the tune it is to get.
 */
#include "features/card_care/bulk_upgrade_analytic.h"

#include "cards/card_record.h"

namespace gridlane {

BulkUpgradeAnalytic::BulkUpgradeAnalytic(const CardRecord& card, const Tune& target, const std::string& upgradeType,
                                         TokenCount tokensUsed)
    : PlainAnalytic("BulkUpgrade", {}) {
    // A count of zero adds no entry, so 3 upgrade tokens alone give UpgradeTokensUsed "3" and no
    // FuseTokensUsed.
    if (tokensUsed.upgradeTokens > 0) {
        Add({{"UpgradeTokensUsed", std::to_string(tokensUsed.upgradeTokens)}});
    }
    if (tokensUsed.fuseTokens > 0) {
        Add({{"FuseTokensUsed", std::to_string(tokensUsed.fuseTokens)}});
    }
    Add({{"CardType", card.CardData().Name()},
         {"Card_GUID", card.Guid().ToString()},
         {"CardTier", std::to_string(card.CardData().Tier())},
         {"Original_Stats", card.AllStatsAnalyticDisplayString()},
         {"Final_Stats", target.ToString()},
         {"UpgradeType", upgradeType}});
}

}  // namespace gridlane

#include "features/card_care/bulk_upgrade_analytic.h"

#include "cards/card_record.h"
#include "engine/core/format.h"

namespace gridlane {

BulkUpgradeAnalytic::BulkUpgradeAnalytic(const CardRecord& card, const Tune& target, const std::string& upgradeType,
                                         TokenCount tokensUsed)
    : PlainAnalytic("BulkUpgrade", {}) {
    if (tokensUsed.upgradeTokens > 0) {
        Add({{"UpgradeTokensUsed", ToText(tokensUsed.upgradeTokens)}});
    }
    if (tokensUsed.fuseTokens > 0) {
        Add({{"FuseTokensUsed", ToText(tokensUsed.fuseTokens)}});
    }
    Add({{"CardType", card.CardData().Name()},
         {"Card_GUID", card.Guid().ToString()},
         {"CardTier", ToText(card.CardData().Tier())},
         {"Original_Stats", card.AllStatsAnalyticDisplayString()},
         {"Final_Stats", target.ToString()},
         {"UpgradeType", upgradeType}});
}

}  // namespace gridlane

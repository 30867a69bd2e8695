// Reports that a card has got a whole new tune at once.
#pragma once

#include "cards/tune.h"
#include "contracts/analytics/plain_analytic.h"

namespace gridlane {

class CardRecord;

/// Create it before the card changes.
class BulkUpgradeAnalytic : public PlainAnalytic {
public:
    /// `upgradeType` is "Tokens" or "CarRespec".
    BulkUpgradeAnalytic(const CardRecord& card, const Tune& target, const std::string& upgradeType,
                        TokenCount tokensUsed = {});
};

}  // namespace gridlane

// Reports what a player does with a message for another game.
#pragma once

#include "contracts/analytics/plain_analytic.h"

namespace gridlane {

class CrossPromoUserAnalytic : public PlainAnalytic {
public:
    CrossPromoUserAnalytic(std::string eventName, const std::string& campaignName, const std::string& intent,
                           const std::string& assetType, const std::string& campaignID)
        : PlainAnalytic(std::move(eventName),
                        {{"Title", campaignName}, {"Intent", intent}, {"AssetType", assetType}, {"Id", campaignID}}) {}
};

}  // namespace gridlane

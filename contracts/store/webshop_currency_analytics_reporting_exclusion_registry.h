// Whose gains of cash and gold are no news to analytics.
#pragma once

#include <string_view>

namespace gridlane {

struct WebshopCurrencyAnalyticsReportingExclusionRegistry {
    /// For a request whose sender reports the gains itself.
    static constexpr bool IsExcluded(std::string_view endPoint) {
        return endPoint == "api/game/resolvecampaignmatch_v3";
    }
};

}  // namespace gridlane

// Tells which answers of the server bring cash and gold that need no extra report to analytics.
#pragma once

#include <string_view>

namespace gridlane {

struct WebshopCurrencyAnalyticsReportingExclusionRegistry {
    /// True for a request whose sender reports the gains itself.
    static constexpr bool IsExcluded(std::string_view endPoint) {
        return endPoint == "api/game/resolvecampaignmatch_v3";
    }
};

}  // namespace gridlane

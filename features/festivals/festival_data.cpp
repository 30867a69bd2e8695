/*
 * Sends the generic analytics event that tells which popup the player saw, with popupType as its
 * single "Type" value.
 */
#include "features/festivals/festival_data.h"

#include "contracts/analytics/plain_analytic.h"
#include "foundation/events/event_router.h"

namespace gridlane {

void SendFestivalPopupAnalytic(const std::string& popupType) {
    Route(AnalyticsEventCode::Generic_Event,
          std::make_shared<PlainAnalytic>("Flow.Festivals.Popup", GenericAnalyticDataPackage{{"Type", popupType}}));
}

}  // namespace gridlane

/*
 * Builds the form of a message that is shown from the record of the campaign server, choosing the
 * texts by key and turning the time into local time.
 */
#include "features/marketing/campaigns/corvex_campaign_details.h"

#include <algorithm>

#include "platform/languages/localisation.h"

namespace gridlane {

CorvexCampaignDetails::CorvexCampaignDetails(const CampaignDetails& details, bool isNew)
    : Version(details.campaignVersion),
      ID(details.id),
      Header(details.Text("title")),
      Message(details.Text("")),
      LinkButtonText(details.Text("button")),
      PrimaryImageURL(details.assetUrl),
      IsMessageNew(isNew),
      CallToActionType(CampaignDetails::Kind<CampaignCta>(details.ctaType).value_or(CampaignCta::None)),
      AnalyticsTitle(details.EnglishTitle()) {
    constexpr int64_t kLastSecond = 253'402'000'000;  // the last one that a date can hold
    // The record counts in milliseconds: 1'700'000'000'999 becomes 1'700'000'000 seconds. The
    // clamp moves a negative time to 0 and a huge one to the last second allowed.
    TimeActivated =
        DateTime::FromUnixSeconds(std::clamp<int64_t>(details.timeActivated / 1000, 0, kLastSecond)).ToLocalTime();
    // Relies on CallToActionType, which the initialiser list has set by now; a type that couldn't
    // be recognised has become None there.
    CallToActionString = details.Target(CallToActionType);
}

std::string CorvexCampaignDetails::Date() const {
    return TimeActivated.ToText(Localisation::Localise("DATE_FORMAT"));
}

}  // namespace gridlane

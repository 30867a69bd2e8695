// What analytics hears of a message in the inbox.
#pragma once

#include "contracts/analytics/plain_analytic.h"
#include "features/marketing/campaigns/corvex_campaign_details.h"

namespace gridlane {

/// Make an event of the type Read before the message is marked as read: it reports whether the message was new.
class InboxMessageAnalyticsHandler : public PlainAnalytic {
public:
    enum class Type { Preview, Read, CTAButtonClicked };

    static constexpr const char* kMessagePreviewedEventName = "InboxMessage.Preview";
    static constexpr const char* kMessageReadEventName = "InboxMessage.Read";
    static constexpr const char* kMessageCTAButtonClickedEventName = "InboxButton.Clicked";

    InboxMessageAnalyticsHandler(const CorvexCampaignDetails& message, Type type)
        : PlainAnalytic(kEventNames[static_cast<size_t>(type)], {{"MessageTitle", message.AnalyticsTitle}}) {
        if (type == Type::Read) {
            Add({{"NewMessage", message.IsMessageNew ? "True" : "False"}});
        }
    }

private:
    static constexpr const char* kEventNames[] = {kMessagePreviewedEventName, kMessageReadEventName,
                                                  kMessageCTAButtonClickedEventName};
};

}  // namespace gridlane

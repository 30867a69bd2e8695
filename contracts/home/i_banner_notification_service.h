// Short notices above whatever screen is showing.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "foundation/injectable.h"

namespace gridlane {

class IGenericAnalyticsEventPayloadHandlerWithEventName;

struct BannerNotificationConfig {
    std::string LocalisedSourceString{};
    std::string Message{};
    std::function<void()> ButtonCallback{};  // without one there is no button
    int ProgressStart = -1;                  // where the bar starts to count up to ProgressFinish; -1: no bar
    int ProgressFinish = -1;
    int Target = -1;  // the number at which the bar is full
    /// The progress by now, for a banner that has waited: most steps towards a goal bring no banner of their own.
    std::function<int()> LatestProgress{};
    std::shared_ptr<IGenericAnalyticsEventPayloadHandlerWithEventName> BannerViewedAnalytic{};
    /// Once it returns true, the banner closes, or is not shown at all if it still waits for its turn.
    std::function<bool()> IsOutdated{};
};

class IBannerNotificationService : public IInjectable {
public:
    virtual void EnqueueBannerNotification(BannerNotificationConfig config) = 0;
};

}  // namespace gridlane

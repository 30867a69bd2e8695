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
    int ProgressStart = -1;                  // of a bar that counts up to ProgressFinish; -1 for none
    int ProgressFinish = -1;
    int Target = -1;  // fills the bar
    std::shared_ptr<IGenericAnalyticsEventPayloadHandlerWithEventName> BannerViewedAnalytic{};
};

class IBannerNotificationService : public IInjectable {
public:
    virtual void EnqueueBannerNotification(BannerNotificationConfig config) = 0;
};

}  // namespace gridlane

// Reports every receipt that the platform's shop hands over, while it is enabled.
#pragma once

#include "engine/scene/component.h"
#include "platform/store/store_product.h"

namespace gridlane {

class LogStorePurchaseAttempt : public Component {
    DESCRIBE(LogStorePurchaseAttempt, Component, LogToAllAnalyticsProviders)
public:
    bool LogToAllAnalyticsProviders = false;  // false: only to the usual ones

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnReceipt(StoreReceipt receipt);
};

}  // namespace gridlane

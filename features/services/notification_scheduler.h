// One kind of reminder that the player can switch off.
#pragma once

#include "engine/core/describe.h"

namespace gridlane {

/// A data asset. The choice is kept.
class NotificationScheduler : public Object {
    DESCRIBE(NotificationScheduler, Object)
public:
    virtual bool IsEnabled() = 0;
    virtual void SetEnable(bool enable) = 0;
};

}  // namespace gridlane

#pragma once

#include "platform/core/corvex_singleton.h"

namespace gridlane {

/// The front of the platform's notifications. It sends none yet.
class CorvexNotifications : public CorvexSingleton<CorvexNotifications> {
    DESCRIBE(CorvexNotifications, CorvexSingleton<CorvexNotifications>)
public:
    void Initialize() {}
};

}  // namespace gridlane

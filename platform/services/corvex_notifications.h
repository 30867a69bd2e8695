#pragma once

#include <map>
#include <string>

#include "engine/core/signal.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

/// The front of the platform's notifications. It sends none yet.
class CorvexNotifications : public CorvexSingleton<CorvexNotifications> {
    DESCRIBE(CorvexNotifications, CorvexSingleton<CorvexNotifications>)
public:
    /// The player has opened the game by a notification; with what it says to the game.
    static inline Signal<std::map<std::string, std::string>> NotificationReceived;

    void Initialize() {}
};

}  // namespace gridlane

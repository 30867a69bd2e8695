// Whether the game may send the player notifications.
#pragma once

#include <string>

#include "foundation/injectable.h"

namespace gridlane {

class INotificationsService : public IInjectable {
public:
    virtual bool NotificationsUserPromptTriggered() const = 0;
    virtual bool NotificationsRegistered() const = 0;
};

class INotificationSchedulingService : public IInjectable {
public:
    /// Schedules the next reminder of one kind now. The kind is named like its asset, in upper or lower case.
    virtual void ScheduleNotification(const std::string& schedulerName) = 0;
};

}  // namespace gridlane

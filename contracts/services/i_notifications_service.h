// Whether the game may send the player notifications.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class INotificationsService : public IInjectable {
public:
    virtual bool NotificationsUserPromptTriggered() const = 0;
    virtual bool NotificationsRegistered() const = 0;
};

}  // namespace gridlane

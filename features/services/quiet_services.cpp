// What the game does until the platform's services exist: it may not send notifications.
#include "contracts/game/module_table.h"
#include "contracts/services/i_notifications_service.h"

namespace gridlane {
namespace {

class QuietNotifications final : public Object, public INotificationsService {
public:
    bool NotificationsUserPromptTriggered() const override { return true; }
    bool NotificationsRegistered() const override { return false; }
};

const bool s_registered = ModuleTable::StandIn<QuietNotifications>();

}  // namespace
}  // namespace gridlane

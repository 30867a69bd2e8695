#include "platform/services/corvex_notifications.h"

namespace gridlane {

DESCRIBED(CorvexNotifications)

}  // namespace gridlane

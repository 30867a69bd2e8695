/*
 * Holds only the DESCRIBED entry of an abstract class, whose methods are left to derived classes.
 */
#include "features/services/notification_scheduler.h"

namespace gridlane {

DESCRIBED(NotificationScheduler)

}  // namespace gridlane

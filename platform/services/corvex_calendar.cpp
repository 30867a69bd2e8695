/*
 * Holds only the DESCRIBED entry that belongs to the CorvexCalendar class.
 */
#include "platform/services/corvex_calendar.h"

namespace gridlane {

DESCRIBED(CorvexCalendar)

}  // namespace gridlane

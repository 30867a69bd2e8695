/*
 * Completes the description of CorvexCalendar, which lists no members.
 */
#include "spare/platform/corvex_calendar.h"

namespace gridlane {

DESCRIBED(CorvexCalendar)

}  // namespace gridlane

/*
 * Completes the DESCRIBE declaration of CorvexAnalytics in a single translation unit.
 */
#include "analytics/corvex_analytics.h"

namespace gridlane {

DESCRIBED(CorvexAnalytics)

}  // namespace gridlane

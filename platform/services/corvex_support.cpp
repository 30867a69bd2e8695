#include "platform/services/corvex_support.h"

namespace gridlane {

DESCRIBED(CorvexSupport)

}  // namespace gridlane

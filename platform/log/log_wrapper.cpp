#include "platform/log/log_wrapper.h"

namespace gridlane {

DESCRIBED(LogWrapper)

}  // namespace gridlane

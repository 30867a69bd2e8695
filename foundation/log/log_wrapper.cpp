#include "foundation/log/log_wrapper.h"

namespace gridlane {

DESCRIBED(LogWrapper)

}  // namespace gridlane

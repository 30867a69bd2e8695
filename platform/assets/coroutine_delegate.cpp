/*
 * Only the class description stands here; the methods are defined inline.
 */
#include "platform/assets/coroutine_delegate.h"

namespace gridlane {

DESCRIBED(CoroutineDelegate)

}  // namespace gridlane

#include "platform/services/corvex_store.h"

namespace gridlane {

DESCRIBED(CorvexStore)

}  // namespace gridlane

#include "features/race_view/scenery/season.h"

namespace gridlane {

DESCRIBED(Season)

}  // namespace gridlane

#include "features/ads/corvex_ads.h"

namespace gridlane {

DESCRIBED(CorvexAds)

}  // namespace gridlane

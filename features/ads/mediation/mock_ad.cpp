/*
 * Fills in the panel's two labels, makes it visible and then runs the callback, if there is one,
 * before returning.
 */
#include "features/ads/mediation/mock_ad.h"

namespace gridlane {

DESCRIBED(MockAd)

void MockAd::Show(CorvexAds::AdType type, const std::string& placement, const std::function<void()>& onClosed) {
    SetAdType(type);
    SetPlacementName(placement);
    Owner().SetActive(true);
    if (onClosed) {
        onClosed();
    }
}

}  // namespace gridlane

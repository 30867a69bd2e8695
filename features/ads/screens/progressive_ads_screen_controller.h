// Fills the screen of the ladders with what their manager knows, and passes the button presses on to it.
#pragma once

#include "features/ads/screens/ui_progressive_ads_screen.h"

namespace gridlane {

class ProgressiveAdsManager;

/// It is registered with the manager from the moment the screen comes in until it has gone, also when the player comes
/// back to it from another screen.
class ProgressiveAdsScreenController : public Object, public IUIProgressiveAdsScreenController {
public:
    explicit ProgressiveAdsScreenController(std::shared_ptr<ProgressiveAdsManager> manager)
        : m_progressiveAdsManager(std::move(manager)) {}

    void RefreshUI(UIProgressiveAdsScreen& screen) override;
    void UpdateCallback(UIProgressiveAdsScreen& screen) override;
    void OnWillTransitionIn(UIProgressiveAdsScreen& screen) override;
    void OnHasTransitionedOut(UIProgressiveAdsScreen& screen) override;

private:
    std::shared_ptr<ProgressiveAdsManager> m_progressiveAdsManager;
};

}  // namespace gridlane

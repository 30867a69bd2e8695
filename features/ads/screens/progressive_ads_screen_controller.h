// Fills the screen of the ladders from their manager, and hands the presses on to it.
#pragma once

#include "features/ads/screens/ui_progressive_ads_screen.h"

namespace gridlane {

class ProgressiveAdsManager;

/// The manager knows of it from the moment that the screen comes in until it has gone, also when the player comes back
/// to it from another screen.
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

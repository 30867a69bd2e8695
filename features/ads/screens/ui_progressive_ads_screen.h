// The screen that shows the three ladders of rewards side by side.
#pragma once

#include "features/ads/rewards/ads_ladders.h"
#include "features/ads/screens/ui_ads_ladder_parts.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class UIProgressiveAdsScreen;

class IUIProgressiveAdsScreenController : public IUIScreenController<UIProgressiveAdsScreen> {
public:
    virtual void UpdateCallback(UIProgressiveAdsScreen& screen) = 0;
    virtual void OnWillTransitionIn(UIProgressiveAdsScreen& screen) = 0;
    virtual void OnHasTransitionedOut(UIProgressiveAdsScreen& screen) = 0;
};

/// Show it with a controller, which fills it.
class UIProgressiveAdsScreen : public ScreenBase {
    DESCRIBE(UIProgressiveAdsScreen, ScreenBase, m_ladders)
public:
    struct Ladder {
        AdsLadderType type{};
        Ref<UIProgressiveAdsLadderHeader> header{};
        std::vector<Ref<UIProgressiveAdsButton>> buttons{};  // the lowest rung first
        MEMBERS(Ladder, type, header, buttons)
    };
    const std::vector<Ladder>& Ladders() const { return m_ladders; }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedOut() override;

protected:
    void UpdateCallback() override;

private:
    std::vector<Ladder> m_ladders;
    std::shared_ptr<IUIProgressiveAdsScreenController> m_controller;
};

}  // namespace gridlane

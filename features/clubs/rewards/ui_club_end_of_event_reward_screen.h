// The screen after a battle: whether it was won, the rewards, how many more club points the player can earn today, and
// the multiplier.
#pragma once

#include "features/clubs/rewards/ui_club_event_reward_screen.h"
#include "ui/widgets/numbers/ui_animated_slider.h"

namespace gridlane {

class ICurrencyService;
class IGenericNetworkRequestHandler;
struct ClubEventBuyMultiplierResponseDto;

/// The text "+100%" beside an amount that the multiplier has raised.
class UIClubsRewardMultiplierTag : public Component {
    DESCRIBE(UIClubsRewardMultiplierTag, Component, m_percentageLabel)
public:
    void SetPercentageLabel(float multiplier);

private:
    Ref<Label> m_percentageLabel;
};

/// A multiplier that the player buys here applies from the next claim on. The amounts on the screen don't change.
class UIClubEndOfEventRewardScreen : public UIClubEventRewardScreen {
    DESCRIBE(UIClubEndOfEventRewardScreen, UIClubEventRewardScreen, m_bannerBackgroundImage, m_teamSymbol,
             m_rewardMultiplierDescriptionText, m_buyButton, m_buy_button_value_text, m_multiplierHeldText,
             m_cashRewardMultiplierTag, m_xpRewardMultiplierTag, m_dailyXpText, m_dailyXpSlider, m_dailyXpLimitImage,
             m_currencyService, m_networkRequestHandler, OnBuyRewardDoubler)
public:
    static constexpr const char* kTemplateName = "ClubEventRewardScreen";

    void OnBuyRewardDoubler();

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void ShowDailyPoints();
    void ShowMultiplier();
    void BuyMultiplier();
    void OnMultiplierBought(const std::shared_ptr<ClubEventBuyMultiplierResponseDto>& answer);
    void OnMultiplierRefused();
    void OnClubEventSeasonEnded();

    Ref<Image> m_bannerBackgroundImage, m_teamSymbol;
    Ref<Label> m_rewardMultiplierDescriptionText, m_buy_button_value_text, m_dailyXpText;
    Ref<SceneObject> m_buyButton, m_multiplierHeldText, m_dailyXpLimitImage;
    Ref<UIClubsRewardMultiplierTag> m_cashRewardMultiplierTag, m_xpRewardMultiplierTag;
    Ref<UIAnimatedSlider> m_dailyXpSlider;
    Use<ICurrencyService> m_currencyService;
    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;
    ClubRewardMultiplier m_multiplier;
};

}  // namespace gridlane

/*
 * Reads PlayerAds anew on each update, so the pips, the countdown and the next step follow its
 * state without any event. The rule's text depends on the reward table and is set on refresh
 * alone. A click is passed to PlayerAds without a look at the state.
 */
#include "features/ads/screens/ui_video_bonus.h"

#include "contracts/game/game.h"
#include "contracts/player/currency_amount.h"
#include "features/ads/rewards/ad_reward_list.h"
#include "features/ads/screens/ui_ads_button.h"
#include "platform/languages/localisation.h"
#include "player/player.h"
#include "player/player_ads.h"

namespace gridlane {

DESCRIBED(UIVideoBonus)

void UIVideoBonus::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    const AdRewardList& rewards = *DesignTable<AdRewardList>();
    CurrencyAmount gold{CurrencyType::Gold, rewards.VideoBonusGold()};
    // The table holds seconds and the text takes hours: 7200 becomes 2.
    TimeSpan wait = TimeSpan::FromSeconds(rewards.Get(AdRewardList::kVideoBonus).periodSeconds);
    m_rule->SetText(Localisation::LocaliseFormat("ADS_BONUS_RULE", PlayerAds::kNumPipsBeforeBonus, gold.ToHtmlString(),
                                                 wait.TotalHours()));
    ShowState();
}

void UIVideoBonus::UpdateCallback() {
    UIElement::UpdateCallback();
    ShowState();
}

void UIVideoBonus::ShowState() {
    const PlayerAds& ads = *Game::Player()->PlayerAds();
    // With an AdState of 2, pips 0 and 1 are shown and the others hidden.
    for (int pip = 0; const Ref<SceneObject>& filled : m_filledPips) {
        filled->SetActive(pip++ < ads.AdState());
    }
    // Full pips alone don't release the gold: until the bonus is ready, the time left is shown.
    bool isAwaited = ads.AreAllPipsFilled() && !ads.IsBonusReady();
    m_watch->SetActive(!ads.AreAllPipsFilled());
    m_wait->SetActive(isAwaited);
    m_collect->SetActive(ads.IsBonusReady());
    if (isAwaited) {
        m_timeLeft->SetText(UIAdsButton::TimeLeftText(ads));
    }
}

void UIVideoBonus::OnClicked() {
    Game::Player()->PlayerAds()->ActionButtonPressEvent();
}

}  // namespace gridlane

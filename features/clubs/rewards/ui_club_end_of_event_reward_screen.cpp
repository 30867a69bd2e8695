/*
 * Shows the outcome of a battle with today's faction points, and sells the multiplier of rewards.
 * OnRefreshContent lets the base class fill in badges and amounts, then copies the multiplier into
 * m_multiplier, which the drawing and the purchase share. A purchase goes from OnBuyRewardDoubler
 * through a question to BuyMultiplier and ends in OnMultiplierBought or OnMultiplierRefused, which
 * both redraw through ShowMultiplier. If the season ends meanwhile, a message comes up and the
 * player is led to the choice of events.
 */
#include "features/clubs/rewards/ui_club_end_of_event_reward_screen.h"

#include <cmath>

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/view/look.h"
#include "features/clubs/club_looks.h"
#include "features/clubs/club_screens.h"
#include "features/clubs/clubs_manager.h"
#include "features/events/list/ui_pick_event_match_screen.h"
#include "features/home/popups/yes_no_popup.h"
#include "features/store/products_utils.h"
#include "foundation/text/local_text.h"
#include "network/requests/club_requests.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIClubsRewardMultiplierTag)
DESCRIBED(UIClubEndOfEventRewardScreen)

namespace {

constexpr const char* TEXT_WINNER_KEY = "CLUB_RESULT_WINNER";
constexpr const char* TEXT_DEFEAT_KEY = "CLUB_RESULT_DEFEAT";

}  // namespace

void UIClubsRewardMultiplierTag::SetPercentageLabel(float multiplier) {
    // The label shows the gain, not the factor: 1.5 becomes 50 percent. Rounding is needed because
    // a float such as 1.15 lies slightly below its decimal value, and a plain cast would turn
    // 14.99999 into 14.
    m_percentageLabel->SetText(
        "+" + Localisation::LocaliseFormat("PERCENT", static_cast<int>(std::nearbyint((multiplier - 1) * 100))));
}

void UIClubEndOfEventRewardScreen::OnRefreshContent(const Param& parameter) {
    UIClubEventRewardScreen::OnRefreshContent(parameter);
    const auto* reward = parameter.As<EndOfEventReward>();
    if (!reward) {
        return;
    }
    m_victory_defeat_text->SetText(Localisation::Localise(reward->m_isWinner ? TEXT_WINNER_KEY : TEXT_DEFEAT_KEY));
    m_bannerBackgroundImage->SetColor(reward->m_isWinner ? Look::kGood : Look::kBad);
    club_looks::ShowPicture(*m_teamSymbol, club_looks::Of(m_clubsManager->PlayerFactionId()).m_symbol);
    m_multiplier = reward->m_multiplier;
    for (const auto& [tag, multiplier] : {std::pair(m_cashRewardMultiplierTag, m_multiplier.m_cashValue),
                                          {m_xpRewardMultiplierTag, m_multiplier.m_clubXPValue}}) {
        // The tags explain amounts that a multiplier has raised, so they stay hidden while the
        // multiplier is merely on offer.
        tag->Owner().SetActive(m_multiplier.m_isHeld);
        tag->SetPercentageLabel(multiplier);
    }
    ShowMultiplier();
    ShowDailyPoints();
}

void UIClubEndOfEventRewardScreen::OnWillTransitionIn() {
    UIClubEventRewardScreen::OnWillTransitionIn();
    Listen({GameEventCode::ClubEvent_SeasonEnded}, &UIClubEndOfEventRewardScreen::OnClubEventSeasonEnded);
}

void UIClubEndOfEventRewardScreen::ShowDailyPoints() {
    std::shared_ptr<ClubEventPlayerFaction> standing = m_clubsManager->GetClubEventPlayerFaction();
    // Without a standing in the war the player counts as having no points today.
    int today = standing ? standing->PointsOfToday() : 0;
    int cap = m_clubsManager->War().Config()->ClubEventsDailyFactionPointsCap;
    m_dailyXpText->SetText(LocalText::Format("{0}/{1}", today, cap));
    // A cap of 0 would divide by zero, hence the minimum of 1. With 30 points of 120 the slider
    // runs to 0.25.
    m_dailyXpSlider->SetTargetValueAndStartAnimation(static_cast<float>(today) / std::max(cap, 1));
    m_dailyXpLimitImage->SetActive(today >= cap);
}

// ---- The multiplier

void UIClubEndOfEventRewardScreen::ShowMultiplier() {
    m_rewardMultiplierDescriptionText->SetText(Localisation::LocaliseFormat(
        "CLUB_REWARD_DOUBLER_DESCRIPTION_TEXT", LocalText::Format("{0:0.00}", m_multiplier.m_cashValue),
        LocalText::Format("{0:0.00}", m_multiplier.m_clubXPValue)));
    m_buy_button_value_text->SetText(CurrencyAmount{CurrencyType::Gold, m_multiplier.m_hardCurrencyCost}.ToString());
    // The button and the note that the multiplier is held exclude each other, and m_isHeld alone
    // decides between them.
    m_buyButton->SetActive(!m_multiplier.m_isHeld);
    m_multiplierHeldText->SetActive(m_multiplier.m_isHeld);
}

void UIClubEndOfEventRewardScreen::OnBuyRewardDoubler() {
    // With a cost of 50 and a balance of 30, 20 is missing, and the store popup is opened for just
    // that amount. A balance of 50 or more leaves 0 or less, and the player is asked to confirm.
    int missing = m_multiplier.m_hardCurrencyCost - m_currencyService->GetBalance(CurrencyType::Gold);
    if (missing <= 0) {
        UIYesNoPopup::Ask(*m_screenManager,
                          Localisation::LocaliseFormat(
                              "CLUB_EVENT_BUY_REWARD_CONFIRMATION_MESSAGE",
                              CurrencyAmount{CurrencyType::Gold, m_multiplier.m_hardCurrencyCost}.ToString()),
                          WhileAlive(this, &UIClubEndOfEventRewardScreen::BuyMultiplier));
        return;
    }
    ProductsUtils::ShowCurrencyStorePopup(*m_screenManager, {CurrencyType::Gold, missing},
                                          [] { Route(UIEventCode::TopBar_Hide); });
    // The base class hid the top bar when the screen was filled. It is shown for the store, and
    // the callback passed to the popup hides it again.
    Route(UIEventCode::TopBar_Show);
}

/// The request is quiet, because the panel of a failed request would cover the message of this screen.
void UIClubEndOfEventRewardScreen::BuyMultiplier() {
    m_buyButton->SetActive(false);  // otherwise a second tap could buy it again
    Game::SetRequestContext(RequestAnalyticsContext::ClubSeasonRewardDoubler, "", "");
    // The button stays hidden until one of the two callbacks runs ShowMultiplier, which sets it
    // anew from m_isHeld.
    m_networkRequestHandler->Send(
        BuyClubRewardMultiplierRequest{}, WhileAlive(this, &UIClubEndOfEventRewardScreen::OnMultiplierBought),
        WhileAlive(this, &UIClubEndOfEventRewardScreen::OnMultiplierRefused), {.quiet = true});
}

void UIClubEndOfEventRewardScreen::OnMultiplierBought(
    const std::shared_ptr<ClubEventBuyMultiplierResponseDto>& answer) {
    if (answer->factionPlayerData) {
        Route(GameEventCode::Network_ReceivedClubEventFactionPlayerData, answer->factionPlayerData);
    }
    // This changes the copy on the screen, not the reward. The tags are left as they are, because
    // the amounts shown were paid without this multiplier.
    m_multiplier.m_isHeld = true;
    ShowMultiplier();
}

void UIClubEndOfEventRewardScreen::OnMultiplierRefused() {
    // m_isHeld is still false here, so this brings back the button that BuyMultiplier hid, and the
    // player can try again.
    ShowMultiplier();
    m_screenManager->ShowMessage(Localisation::Localise("CLUB_EVENT_BUY_REWARD_MULTIPLIER_ERROR"));
}

void UIClubEndOfEventRewardScreen::OnClubEventSeasonEnded() {
    auto leave = [this] {
        // This is checked when the callback of the message runs, not when the season ends. If
        // another screen is on top by then, the player must not be pulled away from it.
        if (m_screenManager->TopScreen().Get() == this) {
            Route(UIEventCode::GameMode_RequestExit);
            m_screenManager->Show<UIPickEventMatchScreen>();
        }
    };
    m_screenManager->ShowMessage(Localisation::Localise("CLUB_SEASON_END_POPUP_MESSAGE"), WhileAlive(this, leave));
}

}  // namespace gridlane

/*
 * Leads the player from the offer of a daily gift through the claim on the server and the showing
 * of the prize to the calendar popup. m_step carries this path: Offering, Claiming while the
 * request runs, Awarding while another popup shows the prize, and Done. A failed claim leads back
 * to Offering. Claim locks the animations of the top bar, and they are unlocked again by the
 * failed claim, by GoOnToSchedule or by GiveUpSchedule.
 */
#include "features/progression/daily_gift/ui_daily_reward_claim_popup.h"

#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/marketing/popup_state_report.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/program/clock.h"
#include "features/card_care/awards/ui_card_award_popup.h"
#include "features/progression/daily_gift/daily_reward_manager.h"
#include "features/progression/daily_gift/ui_daily_reward_info_popup.h"
#include "features/store/packs/ui_card_pack_purchase_popup.h"
#include "foundation/log/debug_utils.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIDailyRewardClaimPopup)

namespace {

constexpr const char* kPackSource = "DailyRewardPack";

/// Tells the campaigns' messages, which come after the calendar, whether it will still open.
void ReportSchedule(PopupState state) {
    Route(UIEventCode::Interstitials_ReportOptionalPopupStatus,
          PopupStateReport{TemplateNameOf<UIDailyRewardInfoPopup>(), state});
}

void RequestCrossPromotion() {
    Route(UIEventCode::CrossPromo_RequestShowIfAvailable);
}

}  // namespace

BackKeyAction UIDailyRewardClaimPopup::OnBackKey() const {
    bool isRead = HasTransitionedIn() && Clock::GameTime() - m_popupHasTransitionedInTime > m_allowClosePopupDelay;
    // Only an open offer can be put off with this key; during a claim or an award the press is
    // ignored.
    return isRead && m_step == Step::Offering ? BackKeyAction::GoBack : BackKeyAction::Ignore;
}

void UIDailyRewardClaimPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    // The gift on offer is the one after those already claimed: with 6 claimed, the label shows
    // day 7.
    m_dayLabel->SetText(
        Localisation::LocaliseFormat("DAILY_REWARD_DAY", m_dailyRewardManager->TotalGiftsClaimed() + 1));
    if (const DailyRewardConfigPrize* gift = m_dailyRewardManager->GetCurrentRewardConfig()) {
        m_reward->Show(*gift);
    } else {
        DebugUtils::LogError(this, "DailyReward: Failed to fetch next reward");
    }
}

void UIDailyRewardClaimPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    Listen({UIEventCode::Popup_Closed}, &UIDailyRewardClaimPopup::OnPopupClosed);
    // Undoes what an earlier showing left behind, a step of Done and perhaps a hidden panel. In
    // any step but Offering, OnClaimPrizeClicked does nothing.
    m_step = Step::Offering;
    m_panel->SetActive(true);
    ReportSchedule(PopupState::WaitingToDisplay);
}

void UIDailyRewardClaimPopup::OnClaimPrizeClicked() {
    if (m_step == Step::Offering) {
        StartRoutine(Claim());
    }
}

Routine UIDailyRewardClaimPopup::Claim() {
    // Set before the wait, so that a second click no longer finds Offering and can't start a
    // second claim.
    m_step = Step::Claiming;
    Route(UIEventCode::TopBar_LockAnimations, true);
    // Fetched before the request, so that the analytics event names the gift that was on offer,
    // even if the claim moves the manager on to the next one.
    std::shared_ptr<LadderPrize> offered = m_dailyRewardManager->CurrentReward();
    AWAIT(m_dailyRewardManager->NetworkClaimReward());
    // Another step means that GiveUpSchedule ran during the wait. It has already unlocked the top
    // bar, and no prize may be shown any more.
    if (m_step != Step::Claiming) {
        co_return;  // the popup is being left
    }
    if (std::optional claimed = m_dailyRewardManager->TakeClaimed()) {
        // Has to come before OnRewardClaimFinished, which goes straight on to Done when the pack
        // isn't found. Set afterwards, it would overwrite that.
        m_step = Step::Awarding;
        OnRewardClaimFinished(*claimed);
        Route(AnalyticsEventCode::DailyReward_Claim,
              DailyRewardClaimData{offered, m_dailyRewardManager->TotalGiftsClaimed()});
    } else {
        m_step = Step::Offering;
        Route(UIEventCode::TopBar_LockAnimations, false);
    }
}

void UIDailyRewardClaimPopup::OnRewardClaimFinished(const DailyRewardClaimFinishedData& claimed) {
    m_panel->SetActive(false);  // the gift isn't offered again when the prize has been seen
    if (!claimed.reward->IsCardPackType()) {
        // When a reward that is no pack came with cards, a Card prize is shown in place of the
        // reward itself.
        auto prize =
            claimed.cards.empty() ? claimed.reward : std::make_shared<EventPrizeData>(PrizeType::Card, 1, GUID());
        m_cardAwardPopups->ShowCardAward({prize}, claimed.cards, nullptr);
    } else if (std::shared_ptr<CardPackData> pack = Game::CardPackList()->GetCardPackByGuid(claimed.reward->Guid())) {
        Route(UIEventCode::CardPack_Get, CardPackGetData{pack, CurrencyType::Free, kPackSource});
        m_cardPackPopups->ShowCardPack(pack, kPackSource, claimed.cards, nullptr);
    } else {
        GoOnToSchedule();  // there is no pack to show the cars in
    }
}

void UIDailyRewardClaimPopup::OnPopupClosed(PopupBase& popup) {
    // The event isn't tied to one popup, so the step and the type are both checked; otherwise
    // closing an unrelated popup would open the calendar.
    if (m_step == Step::Awarding && (popup.As<UICardPackPurchasePopupBase>() || popup.As<UICardAwardPopup>())) {
        GoOnToSchedule();
    }
}

void UIDailyRewardClaimPopup::GoOnToSchedule() {
    // Done must be set before ClosePopup: the transition out calls GiveUpSchedule, which would
    // otherwise report WontDisplay for a calendar that is about to open.
    m_step = Step::Done;
    ClosePopup();
    Route(UIEventCode::TopBar_LockAnimations, false);
    ReportSchedule(PopupState::WaitingToClose);
    m_screenManager->Open<UIDailyRewardInfoPopup>({}, nullptr, &RequestCrossPromotion);
}

void UIDailyRewardClaimPopup::OnWillTransitionOut() {
    PopupBase::OnWillTransitionOut();
    GiveUpSchedule();
}

void UIDailyRewardClaimPopup::OnDestroyCallback() {
    PopupBase::OnDestroyCallback();
    GiveUpSchedule();
}

void UIDailyRewardClaimPopup::GiveUpSchedule() {
    // Both the transition out and the destruction call this. The exchange lets the body run only
    // for the first of them, and not at all after GoOnToSchedule.
    if (std::exchange(m_step, Step::Done) != Step::Done) {
        Route(UIEventCode::TopBar_LockAnimations, false);
        ReportSchedule(PopupState::WontDisplay);
    }
}

}  // namespace gridlane

/*
 * Runs a loop for as long as the screen is in: show the popup that is due, wait until a sync is
 * due, sync, and look again. OnRefreshContent prepares the loop by storing the message about an
 * ended event and by choosing m_lastSync, which decides whether the first sync comes at once or
 * after the interval. The popups come one at a time, because ShowPopup ends only when no popup is
 * left. Leaving the screen stops the loop wherever it is, so the lock on the top bar is released
 * there too.
 */
#include "features/events/list/ui_pick_event_match_screen.h"

#include <algorithm>

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_facebook_social_service.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "features/events/event_manager.h"
#include "features/events/list/ui_event_match_grid.h"
#include "features/events/rewards/ui_event_reward_popup.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "match/prizes/event_reward_data.h"
#include "match/prizes/match_prize_record.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIPickEventMatchScreen)

namespace {

// May be null. GetUnclaimedPrizePicks tests for that, and LeadToPrizePicks relies on it, as it is
// given only events that have passed the test.
std::shared_ptr<MatchPrizeRecord> BoardOf(const EventGL& event) {
    return Game::Find<IPlayerPrizeService>()->GetMatchPrizeRecord(&event);
}

}  // namespace

void UIPickEventMatchScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    const auto* ended = parameter.As<EventGL>();
    m_pendingEventEndedMessage =
        ended ? Localisation::LocaliseFormat("EVENT_HAS_FINISHED", ended->m_eventData.m_name) : "";
    m_lastParameter = {};  // so that it isn't announced again when the player comes back
    m_matchEngine->SelectNothing();
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    m_prevScreen = m_screenManager->Get<UIHomeScreen>();

    // The server tells the prizes of an event only in a sync after its end.
    bool isResultUnknown = std::ranges::any_of(m_eventManager->Events(), [this](const auto& event) {
        std::shared_ptr<EventPlayerData> player = m_eventManager->GetEventPlayerData(event->Id());
        // Events without player data don't count, as there is no result to wait for.
        return player && !player->m_prizesAwarded && m_eventManager->IsEventOver(event->Id());
    });
    // The earliest date makes the interval in IsSyncDue look long past, so the first sync needn't
    // wait for it. Otherwise the 600 seconds start now.
    m_lastSync = isResultUnknown ? DateTime::Min() : Game::ServerTime();
}

bool UIPickEventMatchScreen::ReadyForTransitionIn() const {
    return m_eventMatchGrid->HasBeenPopulated();
}

void UIPickEventMatchScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::TopBar_BackButtonClicked}, &UIPickEventMatchScreen::OnBackButtonClicked);
    Listen({GameEventCode::Events_EventFinished}, &UIPickEventMatchScreen::OnEventFinished);
}

void UIPickEventMatchScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    // The loop starts only now, so that no popup opens during the transition.
    StartRoutine(Attend());
}

void UIPickEventMatchScreen::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    StopAllRoutines();
    // The routine may have been stopped in the middle of CheckForPrizes, before its own
    // SetClaiming(false). Without this the top bar would stay locked on the next screen.
    if (m_isClaiming) {
        SetClaiming(false);
    }
}

void UIPickEventMatchScreen::OnBackButtonClicked() {
    Game::Find<IFacebookSocialService>()->ClearFacebookProfilePicCache();
}

Routine UIPickEventMatchScreen::Attend() {
    // Has no exit of its own; StopAllRoutines ends it.
    while (true) {
        AWAIT(ShowPendingPopups());
        AWAIT(Until([this] { return IsSyncDue(); }));
        AWAIT(m_eventManager->SyncEvents());
        // Counted from the end of the sync, whatever came of it, so a failed one isn't repeated at
        // once.
        m_lastSync = Game::ServerTime();
    }
}

bool UIPickEventMatchScreen::IsSyncDue() const {
    // A sync waits until this screen is on top, popups are allowed, no other sync has been
    // requested and the list is almost still. The interval must be exceeded: 600 seconds after the
    // last sync is too early, 601 is enough. As the difference is taken without its sign, a clock
    // set back by more than that also leads to a sync.
    return m_screenManager->TopScreen().Get() == this && m_interruptions->MayInterrupt(Interruption::Popup) &&
           !m_eventManager->NetworkEventsSyncRequested() &&
           std::abs(m_eventMatchGrid->ParentScrollRect()->Velocity().x) < kScrollSpeedSyncThreshold &&
           std::abs((Game::ServerTime() - m_lastSync).TotalSeconds()) > kEventSyncInterval;
}

Routine UIPickEventMatchScreen::ShowPendingPopups() {
    if (!m_pendingEventEndedMessage.empty()) {
        // The message is emptied before the popup opens, so the next round of the loop doesn't
        // show it again.
        AWAIT(ShowPopup("MessagePopup", std::exchange(m_pendingEventEndedMessage, "")));
    }
    // Only one of these branches runs in a round. Outstanding picks come first, since they lead to
    // another screen; what remains is looked at in a later round.
    if (std::shared_ptr<EventGL> event = GetUnclaimedPrizePicks()) {
        AWAIT(LeadToPrizePicks(event));
    } else if (!m_eventManager->PendingPrizes().empty() || m_eventManager->HasEventReward()) {
        AWAIT(CheckForPrizes());
    } else if (!m_eventMatchGrid->HasEvents()) {
        AWAIT(ShowPopup("MessagePopup", Localisation::Localise("EVENTS_NONE_AVAILABLE")));
        m_screenManager->SwitchBack();
    }
}

std::shared_ptr<EventGL> UIPickEventMatchScreen::GetUnclaimedPrizePicks() const {
    for (const std::shared_ptr<EventGL>& event : m_eventManager->Events()) {
        if (auto board = BoardOf(*event); board && board->GetNumOutstandingPrizePicks() > 0) {
            return event;
        }
    }
    return nullptr;
}

// Takes the pointer by value, because the routine is suspended while the popup is open and `name`
// refers into the event. Its own copy keeps the event alive even if the manager drops it
// meanwhile.
Routine UIPickEventMatchScreen::LeadToPrizePicks(std::shared_ptr<EventGL> event) {
    int picks = BoardOf(*event)->GetNumOutstandingPrizePicks();
    const std::string& name = event->m_eventData.m_name;
    AWAIT(ShowPopup("MessagePopup",
                    picks == 1 ? Localisation::LocaliseFormat("POPUP_OUTSTANDING_ONE_PRIZE_PICK", name)
                               : Localisation::LocaliseFormat("POPUP_OUTSTANDING_MULTIPLE_PRIZE_PICKS", picks, name)));
    m_matchEngine->SetSelectedEvent(event);
    m_screenManager->Show<UICardAwardScreen>(BoardOf(*event));
}

/// If a claim fails, the remaining prizes wait until the next time.
Routine UIPickEventMatchScreen::CheckForPrizes() {
    // The last screen unlocks the top bar when it is gone.
    AWAIT(Until([this] { return m_interruptions->MayInterrupt(Interruption::Popup); }));
    SetClaiming(true);
    AWAIT(ShowReward());  // a claim may have been answered after the player had left
    // Ends when nothing is pending or a claim fails, so a successful claim has to take its entry
    // out of PendingPrizes.
    while (!m_eventManager->PendingPrizes().empty()) {
        Reply claim = m_eventManager->ClaimPrizes(m_eventManager->PendingPrizes().back());
        AWAIT(claim);
        if (!claim) {
            break;
        }
        AWAIT(ShowReward());
    }
    // Reached after a failed claim too, so the bar is unlocked either way.
    SetClaiming(false);
}

Routine UIPickEventMatchScreen::ShowReward() {
    std::shared_ptr<EventRewardData> reward = m_eventManager->PopEventReward();
    // A reward without prizes has been popped all the same, and is dropped without a popup.
    if (reward && m_eventManager->RewardDataContainsPrizes(*reward)) {
        SetClaiming(true);  // again, because the last popup has unlocked the top bar
        AWAIT(ShowPopup(TemplateNameOf<UIEventRewardPopup>(), reward));
    }
}

/// Locks the top bar, so that the player opens the prizes before going anywhere else.
void UIPickEventMatchScreen::SetClaiming(bool isClaiming) {
    // OnBackKey reads this flag, so the back key is ignored for as long as the bar is locked.
    m_isClaiming = isClaiming;
    Route(UIEventCode::TopBar_LockAnimations, isClaiming);
    Route(UIEventCode::TopBar_ShowBackButton, !isClaiming);
    Route(UIEventCode::TopBar_EnableCurrencyButton, !isClaiming);
}

Routine UIPickEventMatchScreen::ShowPopup(std::string name, Param parameter) {
    AWAIT(Until([this] { return m_interruptions->MayInterrupt(Interruption::Popup); }));
    m_screenManager->OpenPopup(name, parameter);
    // A popup that is still loading counts as well; otherwise the wait could end before it has
    // appeared.
    AWAIT(Until([this] { return !m_screenManager->IsAnyPopupLoadingOrActive(); }));
}

}  // namespace gridlane

/*
 * Chooses the next screen for a player in one event and sends the match requests to EventManager.
 * The way leads from ShowLandingScreen over the event's page and the choice of a hand to
 * SetupMatch, whose answer brings the opponents; DoResolveMatch and ResolveAfterLeaderboard then
 * bring the result. Server answers can arrive after the player has left or a screen has closed, so
 * callbacks that touch the controller or a screen are wrapped in WhileInMode or WhileAlive.
 */
#include "features/events/event_controller.h"

#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/events/event_manager.h"
#include "features/events/leaderboard/own_leaderboard_entry.h"
#include "features/events/list/ui_pick_event_match_screen.h"
#include "features/events/match/ui_event_ticket_confirmation_popup.h"
#include "features/events/page/percentage_prize_tier_event_match_screen_controller.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "match/engine/hand.h"
#include "match/prizes/percentage_prize_tier_data_provider.h"

namespace gridlane {

DESCRIBED(EventController)

namespace {

constexpr const char* kUpsellSource = "EventUpsell";
constexpr double kServerCooldown = 0.1;  // in seconds, between two requests

}  // namespace

// The event must not be null, as its data is read here. The prize table is looked up once and may
// be null if EventManager doesn't know it, which is why later uses of m_eventPrizes check it
// first.
EventController::EventController(EventManager& eventManager, const std::shared_ptr<EventGL>& event,
                                 std::shared_ptr<PrizeDisplayPoolManager> prizeDisplays, IDependencyInjector& injector)
    : EventMatchController(eventManager, event, "Events", injector),
      m_eventManager(eventManager),
      m_eventPrizes(eventManager.GetTieredEventPrizeData(event->m_eventData.m_tieredPrizeId)),
      m_prizeDisplayPoolManager(std::move(prizeDisplays)) {}

GUID EventController::CurrentEventId() const {
    return m_eventGL->Id();
}

bool EventController::IsOver() const {
    return IsDisposed() || m_eventGL->EventHasFinished(Game::ServerTime());
}

bool EventController::IsRegistered() const {
    // EventManager has player data for an event only if the player has entered it, so the data's
    // presence serves as the sign of registration.
    return m_eventManager->HasPlayerData(CurrentEventId());
}

void EventController::ShowLandingScreen() {
    auto show = [this] { m_screenManager->Show<UIEventMatchScreen>(this); };
    if (IsOver()) {
        ShowEventList();
    } else if (m_eventGL->m_leaderboardData.IsValid() || !IsRegistered()) {
        // Who hasn't registered has no leaderboard of their own to wait for, so the page can open
        // at once.
        show();
    } else {
        m_eventManager->RequestLeaderboard(m_eventGL, WhileInMode(show));
    }
}

/// Leaves the mode first. Otherwise the way to the list would lead back into this event. Whoever has raced in it meets
/// their result there; others are told why they are led away.
void EventController::ShowEventList() {
    // Has to happen before the exit is routed: EventManager::OnExit disposes this controller and
    // lets go of it, so the members should not be needed after that.
    if (!IsDisposed() && !IsRegistered()) {
        m_screenManager->Get<UIPickEventMatchScreen>()->SetLastParameter(m_eventGL);
    }
    Route(UIEventCode::GameMode_RequestExit);
    Route(GameEventCode::MultiPlayerMode_RequestShowModeSelectScreen);
}

// ---- The event's page

void EventController::RefreshUI(UIEventMatchScreen& screen) {
    const EventData& event = m_eventGL->m_eventData;
    screen.SetupUICardPack(Game::CardPackList()->GetCardPackByGuid(event.m_eventCardPackId));
    screen.SetupUIEventMatch(m_eventGL);
    screen.SetupRules(event);
    screen.SetActiveLeaderboardPanel(IsRegistered());
    screen.SetPlayButtonInteractable(m_eventGL->IsRunning(Game::ServerTime()));
    if (m_eventPrizes) {
        screen.PrizeTiers().SetupEventPrizeTiers(*m_eventPrizes, event.m_bucketSize, m_prizeDisplayPoolManager);
    }
    if (IsRegistered()) {
        // No callback is passed. The page is filled from what is known now, and
        // OnLeaderboardRefreshed sets the tier status again when newer data is reported.
        m_eventManager->RequestLeaderboard(m_eventGL, nullptr);
    }
    SetupPrizeTierStatus(screen);

    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Hide);
    screen.SetPrevScreen(m_screenManager->Get<UIPickEventMatchScreen>());
}

void EventController::SetupPrizeTierStatus(UIEventMatchScreen& screen) const {
    if (!m_eventPrizes) {
        return;
    }
    UIEventPrizeTiers& tiers = screen.PrizeTiers();
    std::shared_ptr<EventLeaderboardEntryData> own = OwnLeaderboardEntry(*m_eventGL);
    // A player without an entry in the leaderboard counts as having used 0 tickets, so the locks
    // are set for them too.
    tiers.SetTierPanelTicketLockStatus(*m_eventPrizes, own ? own->m_numTicketsUsed : 0);
    // Percentage tables have their own controller, which runs even without an entry of the player.
    // For other tables there is a tier to highlight only if the entry exists.
    if (PercentagePrizeTierDataProvider::AppliesTo(*m_eventPrizes)) {
        PercentagePrizeTierEventMatchScreenController(*m_eventGL, *m_eventPrizes).RefreshUI(screen);
    } else if (own) {
        tiers.HighlightPlayerTier(*m_eventPrizes, own->m_position, own->m_numTicketsUsed);
    }
}

void EventController::OnLeaderboardRefreshed(UIEventMatchScreen& screen, const GUID& eventId) {
    if (eventId == CurrentEventId()) {
        // The last tier ends at the larger of the two numbers: 40 entries in a bucket of 50 give
        // 50, while 60 entries give 60.
        screen.PrizeTiers().SetTierEndRequirementLabel(
            std::max(m_eventGL->m_leaderboardData.Count(), m_eventGL->m_eventData.m_bucketSize));
        SetupPrizeTierStatus(screen);
    }
}

void EventController::OnEventStarted(UIEventMatchScreen& screen, const EventGL& event) {
    // The news can concern another event than the one on this page, so the ids are compared.
    if (event.Id() == CurrentEventId()) {
        screen.SetPlayButtonInteractable(true);
    }
}

void EventController::OnEventFinished(UIEventMatchScreen& screen, const EventGL& event) {
    if (event.Id() != CurrentEventId()) {
        return;
    }
    screen.SetPlayButtonInteractable(false);
    // Runs when its turn among the interruptions comes, which may be later, so it looks again at
    // which screen is on top. A player who has gone on to another screen isn't pulled away;
    // OnPickPlayerDeckScreenCanPlayMatch catches the finished event there.
    auto leave = [this] {
        if (m_screenManager->TopScreen().As<UIEventMatchScreen>()) {
            ShowEventList();
        }
    };
    m_interruptions->InTurn(Interruption::Popup, WhileInMode(leave));
}

void EventController::OnOfferButtonClicked(UIEventMatchScreen&) {
    OfferCardPack(kUpsellSource);
}

// ---- A match

bool EventController::OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen& screen) {
    if (IsOver()) {
        ShowEventList();
        return false;
    }
    // The count includes tickets that have come back since the last tick. A player who hasn't
    // entered the event counts as having the full set and so isn't stopped here.
    if (m_eventManager->GetNumTickets(CurrentEventId()) == 0) {
        ShowTicketPopup();
        return false;
    }
    return EventMatchController::OnPickPlayerDeckScreenCanPlayMatch(screen);
}

void EventController::ShowTicketPopup() {
    m_screenManager->Open<UIEventTicketConfirmationPopup>(
        m_eventGL, [event = m_eventGL](UIEventTicketConfirmationPopup& popup) {
            // Captures the event and a reference to the popup, but not the controller, so the
            // report doesn't depend on the controller when the popup closes. PurchaseStarted is
            // asked only at that moment; if the popup is gone, false is reported.
            popup.OnCloseAction = [event, popup = Ref(&popup)] {
                Route(AnalyticsEventCode::EventMatch_TicketPromptViewed,
                      EventMatchTicketPromptViewedData{event, popup && popup->PurchaseStarted()});
            };
        });
}

void EventController::SetupMatch(IMatchEngine& matchEngine) {
    BeginMatch();
    auto offered =
        WhileInMode([this](const auto& answer) { ShowOpponents(answer->challengeSetId, answer->opponents); });
    // The first match in an event goes through registration, later ones through matchmaking. Both
    // requests take the same hand and the same callback, so the opponents are shown in the same
    // way.
    if (IsRegistered()) {
        m_eventManager->RequestStartMatchmaking(*m_eventGL, *matchEngine.PlayerHand(), offered);
    } else {
        m_eventManager->RequestStartMatchRegistration(*m_eventGL, *matchEngine.PlayerHand(), offered);
    }
}

void EventController::QuitMatch() {
    // The second callback captures nothing, so it can route Match_Quit even if this controller no
    // longer exists.
    m_eventManager->RequestQuitMatch(m_eventGL, WhileAlive(this, [this] { OnMatchQuit(); }),
                                     [](int, const std::string&) { Route(GameEventCode::Match_Quit); });
}

/// Fetches the leaderboard first, so that the one that is shown after the match is up to date.
void EventController::DoResolveMatch(UIQuickChallengeCardPickScreen& screen) {
    // The screen is captured by reference, so the callback is valid only while the screen lives,
    // which WhileAlive guards. The shared self is handed on to the routine, because EventManager
    // may let go of the controller in the meantime.
    auto resolve = [&screen, self = Ref(this).Share()] {
        screen.StartRoutine([self] { return self->ResolveAfterLeaderboard(); });
    };
    m_eventManager->RequestLeaderboard(m_eventGL, WhileAlive(&screen, resolve));
}

Routine EventController::ResolveAfterLeaderboard() {
    AWAIT(RealSeconds(kServerCooldown));
    // The player may have left during the pause, and a disposed controller must not resolve a
    // match.
    if (!IsDisposed()) {
        auto resolved = WhileInMode([this](const auto& answer) { ShowFirstRace(answer->resultData); });
        m_eventManager->RequestResolveEventMatch(m_eventGL, *m_matchEngine->PlayerHand(), resolved);
    }
}

// ---- Picking prizes

void EventController::OnFullscreenClick(UIEventLeaderboardScreen&) {
    // If no pick is allowed, ShowLandingScreen takes over, and it leads on to the list of events
    // if this one has ended.
    if (UIEventLeaderboardScreen::IsPrizePickAllowed(*m_eventGL)) {
        m_screenManager->Show<UICardAwardScreen>(this);
    } else {
        ShowLandingScreen();
    }
}

void EventController::RefreshUI(UICardAwardScreen& screen) {
    screen.SetMatchLabelText(m_eventGL->m_eventData.m_name);
    screen.ShowBars();
}

}  // namespace gridlane

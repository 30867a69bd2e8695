/*
 * Reacts to events and button clicks by choosing the next screen, request or message of the clubs
 * mode. The way runs from the landing screen through a queued map request to the map, then to a
 * battle's page, the hand, the opponents and the races. OnGoToEventDetails stores the battle that
 * the later steps rely on, so it has to come before any of them. Answers and messages can arrive
 * late, so the steps check whether the controller has been disposed and whether the battle can
 * still be played. Most failures end in Tell, which queues a message and then leads the player on.
 */
#include "features/clubs/club_events_controller.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/accounts/social/corvex_social.h"
#include "features/clubs/analytics/clubs_analytics.h"
#include "features/clubs/battle/ui_quick_event_match_screen.h"
#include "features/clubs/club_looks.h"
#include "features/clubs/club_screens.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/commands/request_show_war_map_screen_command.h"
#include "features/clubs/factions/ui_club_event_faction_select_screen.h"
#include "features/clubs/map_screen/ui_clubs_map_screen.h"
#include "features/clubs/rewards/ui_club_end_of_event_reward_screen.h"
#include "features/clubs/rewards/ui_club_end_of_season_reward_screen.h"
#include "features/events/list/ui_pick_event_match_screen.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "foundation/log/debug_utils.h"
#include "match/engine/hand.h"
#include "network/corvex_backend.h"
#include "network/requests/club_requests.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(ClubEventsController)

namespace {

// Several reasons share a text: both timeouts give the socket message, and seven different causes
// all read as "no active season". A reason without a case of its own gets the general connection
// message.
const char* MessageFor(ShowMapFailReason reason) {
    using enum ShowMapFailReason;
    switch (reason) {
        case RECONNECT_TIMEOUT:
        case FULL_SYNC_TIMEOUT:
            return "CLUB_EVENTS_SOCKET_TIMEOUT";
        case FULL_SYNC_MAP_ISSUE:
        case FULL_SYNC_CLUB_EVENTS_ISSUE:
        case JOIN_SEASON_NO_PLAYER_DATA:
        case JOIN_SEASON_MAP_EVENTS_MISMATCH:
        case JOIN_SEASON_NO_CLUB_EVENTS_RECEIVED:
        case JOIN_SEASON_NO_SEASON_ACTIVE:
        case JOIN_SEASON_WAITING_FOR_NEXT_SEASON:
            return "CLUB_EVENTS_NO_ACTIVE_SEASON";
        case JOIN_SEASON_REGISTRATION_CLOSED:
            return "CLUB_EVENTS_ACTIVE_SEASON_REGISTRATION_CLOSED";
        default:
            return "CLUB_EVENTS_ISSUE_CONNECTING_TO_SERVER";
    }
}

}  // namespace

ClubEventsController::ClubEventsController(ClubsManager& clubsManager, IDependencyInjector& injector)
    : EventMatchController(clubsManager, nullptr, "Clubs", injector), m_clubsManager(clubsManager) {
    using enum GameEventCode;
    // The subscriptions belong to this controller and last until Dispose clears them. The type of
    // the reward, not the code, decides which screen OnShowReward opens.
    m_eventSubscriptions.Listen(this,
                                {UIEventCode::ClubEvent_RequestShowEndOfEventRewardScreen,
                                 UIEventCode::ClubEvent_RequestShowEndOfSeasonRewardScreen},
                                &ClubEventsController::OnShowReward);
    m_eventSubscriptions.Listen(this, {UIEventCode::ClubEvent_RequestShowWarMapScreen_Success},
                                &ClubEventsController::ShowMap);
    m_eventSubscriptions.Listen(this, {UIEventCode::ClubEvent_RequestShowWarMapScreen_Fail},
                                &ClubEventsController::OnShowMapFailed);
    m_eventSubscriptions.Listen(this,
                                {ClubEvent_WarMapSocketReconnectFail, ClubEvent_SocketClosedError,
                                 ClubEvent_SocketGeneralError, ClubEvent_SeasonEnded},
                                &ClubEventsController::OnWarNews);
    m_eventSubscriptions.Listen(this, {UIEventCode::ClubEvent_RequestGoToEventDetailsScreen},
                                &ClubEventsController::OnGoToEventDetails);
    m_eventSubscriptions.Listen(this, {ClubEvent_CannotStartMatch, Network_ReceivedClubEventResolveMatchData},
                                &ClubEventsController::OnCannotStartMatch);
    m_eventSubscriptions.Listen(this, {ClubEvent_Ended}, &ClubEventsController::OnClubEventEnded);
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_HasTransitionedIn},
                                &ClubEventsController::OnScreenHasTransitionedIn);
}

// Screens can still hold this object afterwards. Clearing the subscriptions keeps it from reacting
// next to the controller that replaces it.
void ClubEventsController::Dispose() {
    EventMatchController::Dispose();
    m_eventSubscriptions.clear();
}

// ---- The way to the map

void ClubEventsController::ShowLandingScreen(bool isFromGameModeEnter) {
    // The choice is offered only if there is something to choose. A player without a faction and
    // with none to join goes on to the map request.
    if (!m_clubsManager->War().HasJoinedFaction() && !m_clubsManager->AllJoinableClubEventFactions().empty()) {
        m_screenManager->Show<UIClubEventFactionSelectScreen>(this);
        return;
    }
    // Keeps a second call from queueing the same request again, or from asking for a map that is
    // already on top.
    if (m_clubsManager->IsRequestShowWarMapScreenInQueue() || m_clubsManager->IsOnScreen(club_screens::kMap)) {
        return;
    }
    // The wait is measured only on entering the mode. A player who first has to choose a faction
    // returns above before the timer starts, and the later call with false starts none, so the
    // command then gets a null handler.
    if (isFromGameModeEnter) {
        m_clubsScreenTransitionAnalyticsHandler = std::make_shared<ClubsScreenTransitionAnalyticsHandler>();
        m_clubsScreenTransitionAnalyticsHandler->StartTimer();
    }
    m_clubsManager->EnqeueClubSocketCommand(
        std::make_shared<RequestShowWarMapScreenCommand>(m_clubsScreenTransitionAnalyticsHandler));
}

void ClubEventsController::OnFactionChosen(const GUID& factionId) {
    // Runs when the server has answered. Going through ShowLandingScreen again, rather than
    // straight to the map, uses the same checks as on entering.
    auto joined = [this, factionId](const std::shared_ptr<FactionJoinResponseDto>&) {
        Route(AnalyticsEventCode::Onboarding_ChooseComplete, club_looks::Of(factionId).m_clubNameLocalisationKey);
        ShowLandingScreen(false);
    };
    m_clubsManager->RequestJoinFaction(factionId, WhileInMode(joined));
}

void ClubEventsController::OnScreenHasTransitionedIn(ScreenBase& screen) {
    if (m_clubsScreenTransitionAnalyticsHandler && club_screens::Is(&screen, club_screens::kMap)) {
        // Taking the handler out of the member makes sure that one wait is reported once, and that
        // later visits to the map send nothing.
        auto wait = std::exchange(m_clubsScreenTransitionAnalyticsHandler, nullptr);
        wait->StopTimer();
        m_analyticsService->SendAnalytic(*wait);
    }
}

void ClubEventsController::ShowMap() {
    m_screenManager->Show<UIClubsMapScreen>();
}

// The payload goes on unchanged to the screen that fits its type. Any other type is ignored.
void ClubEventsController::OnShowReward(const Param& reward) {
    if (reward.As<EndOfEventReward>()) {
        m_screenManager->Show<UIClubEndOfEventRewardScreen>(reward);
    } else if (reward.As<EndOfSeasonReward>()) {
        m_screenManager->Show<UIClubEndOfSeasonRewardScreen>(reward);
    }
}

// ---- Messages

/// The message leads the player on, so it must not get lost behind another one, unless that has led them out of the
/// mode.
void ClubEventsController::Tell(const std::string& text, void (ClubEventsController::*then)(),
                                const std::function<bool()>& isStillTrue) {
    // Remembers whether the mode had already been left when the message was queued. If it was
    // active then but is disposed when the turn comes, false meets true and the message is
    // dropped. If it was disposed from the start, as when an old screen still calls
    // TellCannotPlay, both are true and the message is shown. The optional condition is also asked
    // at that late moment, not now.
    auto open = [this, text, then, isStillTrue, wasLeft = IsDisposed()] {
        if (wasLeft == IsDisposed() && (!isStillTrue || isStillTrue())) {
            m_screenManager->ShowMessage(text, WhileAlive(this, then));
        }
    };
    // The turn may come long after this call, so the callback is bound to the life of this object,
    // as is the step that follows the message.
    m_interruptions->InTurn(Interruption::Popup, WhileAlive(this, open));
}

void ClubEventsController::OnShowMapFailed(ShowMapFailReason reason) {
    Tell(Localisation::Localise(MessageFor(reason)), &ClubEventsController::OnFailPopupClose);
}

void ClubEventsController::OnWarNews(EnumValue code, const Param&) {
    using enum GameEventCode;
    // The reward screen announces the end of the season itself. A second message would be closed when that screen is
    // left.
    if (code == ClubEvent_SeasonEnded && m_clubsManager->IsOnScreen(club_screens::kEndOfEventReward)) {
        return;
    }
    // The last text is left for ClubEvent_WarMapSocketReconnectFail, the one remaining code that
    // is subscribed to this handler.
    const char* message = code == ClubEvent_SeasonEnded          ? "CLUB_SEASON_END_POPUP_MESSAGE"
                          : code == ClubEvent_SocketClosedError  ? "CLUB_EVENTS_SOCKET_CLOSE_ERROR"
                          : code == ClubEvent_SocketGeneralError ? "CLUB_EVENTS_SOCKET_GENERAL_ERROR"
                                                                 : "CLUB_EVENTS_SOCKET_TIMEOUT";
    // While another message was open, the player may have come to the map, which connects again by itself.
    auto isStillTrue = [manager = m_clubsManager, code] {
        // Only the closed socket can be out of date by the time of the message; for the other
        // codes the condition is true at once.
        return code != ClubEvent_SocketClosedError || !manager->IsConnectedOrConnecting();
    };
    Tell(Localisation::Localise(message), &ClubEventsController::OnWarNewsRead, isStillTrue);
}

// The choice of a faction counts as well as the map, because neither is of use without the
// connection to the war.
bool ClubEventsController::IsWhereTheWarIsShown() const {
    return m_clubsManager->IsOnScreen(club_screens::kMap) || m_clubsManager->IsOnScreen(club_screens::kFactions);
}

// Leaves the mode only from the screens that depend on the war. Anywhere else, closing the message
// changes nothing.
void ClubEventsController::OnFailPopupClose() {
    if (IsWhereTheWarIsShown()) {
        m_screenManager->SwitchBack();
        Route(UIEventCode::GameMode_RequestExit);
    }
}

/// On other screens the player goes on, and learns what has happened in the meantime.
void ClubEventsController::OnWarNewsRead() {
    // Asks for the connection only while a season is running. The call below then does nothing,
    // because it tests for the same two screens.
    if (!IsWhereTheWarIsShown() && m_clubsManager->War().IsInSeason()) {
        m_clubsManager->StayConnected();
    }
    OnFailPopupClose();
}

void ClubEventsController::OnCannotStartMatch(std::string message) {
    Tell(message, &ClubEventsController::ShowMap);
}

/// The battle's own page tells it itself.
void ClubEventsController::OnClubEventEnded(const ClubEventRouterData& ended) {
    // News about other battles is ignored. The comparison is by id, against the battle whose page
    // was opened last.
    if (m_currentClubEventDetail && m_currentClubEventDetail->HasClubEvent(ended.clubEvent->Id())) {
        m_interruptions->InTurn(Interruption::Popup, WhileAlive(this, &ClubEventsController::TellThatBattleHasEnded));
    }
}

void ClubEventsController::TellThatBattleHasEnded() {
    // Tested when the turn comes, not when the battle ends, because the player may have left the
    // choice of the hand while another message was open. On other screens this stays silent.
    if (m_screenManager->TopScreen().As<IPickPlayerDeckScreen>()) {
        m_screenManager->ShowMessage(Localisation::Localise("CLUB_EVENT_DETAIL_SCREEN_ENDED"),
                                     WhileAlive(this, &ClubEventsController::ShowMap));
    }
}

// ---- A battle's page

void ClubEventsController::OnGoToEventDetails(const std::shared_ptr<ClubEventDetail>& battle) {
    // The battle and its event must be set before the page is shown: the page gets this controller
    // as its parameter and is filled from the stored battle through RefreshUI, while CanPlay looks
    // the battle up by the event's id.
    m_currentClubEventDetail = battle;
    m_eventGL = battle->clubEvent->EventGL();
    m_screenManager->Show<UIQuickEventMatchScreen>(this);
}

// The test for disposal comes first, so a controller that has been left answers false without
// asking the war.
bool ClubEventsController::CanPlay() const {
    return !IsDisposed() && m_clubsManager->War().CalculateCanPlayClubEvent(m_eventGL->Id());
}

void ClubEventsController::RefreshUI(UIQuickEventMatchScreen& screen) {
    if (!m_currentClubEventDetail) {
        DebugUtils::LogError(
            this, "m_currentClubEventDetail not set. Check if this has been set prior to showing the screen below.");
        return;
    }
    screen.SetupDetails(m_currentClubEventDetail);
}

void ClubEventsController::OnPlayButtonClicked() {
    // Asked again at the click, because the battle may have ended since the page was drawn. Setup
    // and ShowHand run only if it can still be played.
    if (CanPlay()) {
        Setup();
        ShowHand();
    } else {
        TellCannotPlay();
    }
}

void ClubEventsController::TellCannotPlay() {
    // After disposal the battle's state is no longer known here, so the text speaks of the
    // connection and not of the battle.
    const char* message = IsDisposed() ? "CLUB_EVENTS_ISSUE_CONNECTING_TO_SERVER" : "CLUB_EVENT_NO_LONGER_PLAYABLE";
    Tell(Localisation::Localise(message), &ClubEventsController::ShowMap);
}

// ---- A match

bool ClubEventsController::OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen& screen) {
    // The general checks go first. If they fail, this returns without a message of its own; only a
    // battle that has become unplayable while the hand was picked is explained here.
    if (!EventMatchController::OnPickPlayerDeckScreenCanPlayMatch(screen)) {
        return false;
    }
    if (!CanPlay()) {
        TellCannotPlay();
        return false;
    }
    return true;
}

void ClubEventsController::SetupMatch(IMatchEngine& matchEngine) {
    BeginMatch();
    // Both requests below share this callback. An answer that arrives after the mode has been left
    // is dropped and opens no screen.
    auto offered =
        WhileInMode([this](const auto& answer) { SetupAndEnterEvent(answer->challengeSetId, answer->opponents); });
    // A player who is already in the battle asks for opponents only. The first match in a battle
    // goes through registration instead, with the same hand and the same kind of answer.
    if (m_clubsManager->War().DidPlayerJoinClubEvent(m_eventGL->Id())) {
        m_clubsManager->RequestStartMatchmaking(*matchEngine.PlayerHand(), m_eventGL->Id(), offered);
    } else {
        m_clubsManager->RequestStartMatchRegistration(*matchEngine.PlayerHand(), m_eventGL->Id(), offered);
    }
}

void ClubEventsController::SetupAndEnterEvent(const OptionalText& challengeSetId,
                                              const OptionalRecords<OpponentDto>& opponents) {
    // Reported only after the server has offered opponents, so a refused start doesn't count as
    // entering.
    CorvexSocial::Get()->ReportAchievement("ENTER_EVENT", 100);
    ShowOpponents(challengeSetId, opponents);
}

void ClubEventsController::RefreshUI(UIEventOpponentSkipScreen& screen) {
    // The base fills the screen first, so that hiding the button has the last word.
    EventMatchController::RefreshUI(screen);
    screen.SetActiveQuitButton(false);
}

void ClubEventsController::OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) {
    EventMatchController::OnQuickChallengeCardPickScreenRefreshUI(screen);
    screen.SetQuitButtonActive(false);
    // The screen after the match needs the leaderboard. If this player has started the battle, there was none yet when
    // the battle's page was shown. It must come before the match's result, because it replaces what that has changed.
    m_clubsManager->RequestLeaderboardRefresh(*m_currentClubEventDetail->clubEvent);
}

void ClubEventsController::DoResolveMatch(UIQuickChallengeCardPickScreen&) {
    // No request may go out for a mode that has been left, so the match then stays unresolved
    // here.
    if (IsDisposed()) {
        return;
    }
    // The result comes from the server: the first race is shown when its answer arrives, not at
    // once.
    m_clubsManager->RequestResolveMatch(*m_currentClubEventDetail->clubEvent, *m_matchEngine->PlayerHand(),
                                        GUID(CorvexBackend::Get()->UserId()),
                                        WhileInMode([this](const auto& answer) { ShowFirstRace(answer->resultData); }));
}

void ClubEventsController::OnFullscreenClick(UIEventLeaderboardScreen&) {
    // Three ways lead on from the leaderboard. A player who has left the mode gets the list of
    // events, and a battle that still runs gets its page again. Both tests are needed for that,
    // since the stored battle stays alive here even when the war no longer has it. Otherwise the
    // map is shown.
    if (IsDisposed()) {
        m_screenManager->Show<UIPickEventMatchScreen>();
    } else if (const auto& battle = m_currentClubEventDetail->clubEvent;
               m_clubsManager->War().HasClubEvent(battle->Id()) && !battle->HasFinished()) {
        m_screenManager->Show<UIQuickEventMatchScreen>(this);
    } else {
        ShowMap();
    }
}

}  // namespace gridlane

/*
 * Runs the page of a single battle: its rules, card pack, balance of power, leaderboard and play
 * button. The content comes from a ClubEventDetail, passed in or kept from before, or from a
 * controller that is asked to refresh the page and later receives the button clicks. SetupDetails
 * draws everything with the balance of power as the source of points, and the arrival of a
 * leaderboard draws the battle again from that. News of the sector leads either to a fresh detail
 * or, if the battle is gone, to a message that returns the player to the map.
 */
#include "features/clubs/battle/ui_quick_event_match_screen.h"

#include "cards/packs/card_pack_list.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/clubs/battle/ui_club_event_rules.h"
#include "features/clubs/battle/ui_event_information_preview.h"
#include "features/clubs/battle/ui_quick_event_screen_leaderboard_panel.h"
#include "features/clubs/club_events_controller.h"
#include "features/clubs/club_looks.h"
#include "features/clubs/club_screens.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/map_screen/ui_clubs_map_screen.h"
#include "features/events/list/ui_event_match.h"
#include "foundation/text/letter_case.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIQuickEventMatchScreen)

void UIQuickEventMatchScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    m_prevScreen = m_screenManager->Get<UIClubsMapScreen>();
    // A controller is kept for the buttons and fills the page itself through RefreshUI. Without
    // any parameter the last detail is shown again, and a parameter of another type ends in the
    // error below.
    if (auto controller = parameter.Share<ClubEventsController>()) {
        m_controller = controller;
        m_controller->RefreshUI(*this);
    } else if (auto detail = parameter ? parameter.Share<ClubEventDetail>() : m_clubEventDetail) {
        SetupDetails(detail);
    } else {
        DebugUtils::LogError(this,
                             "[UIQuickEventMatchScreen]::OnRefreshContent - You shouldn't be here. Check that "
                             "m_clubEventDetail is valid or that the parameter being passed in is of type "
                             "ClubEventDetail or null type defined in ScreenManager.IsScreenParameterNull function.");
    }
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Hide);
}

void UIQuickEventMatchScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    // The handlers below read the detail without a check, so they are registered only if there is
    // one.
    if (!m_clubEventDetail) {
        return;
    }
    using enum GameEventCode;
    Listen({ClubEvent_Started}, &UIQuickEventMatchScreen::OnClubEventStarted);
    Listen({ClubEvent_Ended, ClubEvent_Spawned}, &UIQuickEventMatchScreen::OnClubEventGone);
    Listen({UIEventCode::ClubEvent_RefreshUIClubsMapScreen}, &UIQuickEventMatchScreen::OnMapRefreshed);
    // Must be registered before the request below, or an answer that comes at once would be
    // missed.
    Listen({Network_ReceivedClubEventLeaderboard}, &UIQuickEventMatchScreen::OnLeaderboardReceived);
    RequestLeaderboard();  // a leaderboard that is known already is announced at once
}

/// The battle may have ended while the screen came in.
void UIQuickEventMatchScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    // A battle that the war state no longer has takes the same path as a refreshed map, which then
    // finds out what to show.
    if (m_clubEventDetail && !m_clubsManager->War().HasClubEvent(m_clubEventDetail->EventId())) {
        OnMapRefreshed();
    }
}

// ---- What it shows

void UIQuickEventMatchScreen::SetupDetails(const std::shared_ptr<ClubEventDetail>& detail) {
    // Stored first, because ShowBattle and RequestLeaderboard read the member and not the
    // parameter.
    m_clubEventDetail = detail;
    const ClubEvent& event = *detail->clubEvent;
    m_matchEngine->SetSelectedEvent(event.EventGL());
    m_nameLabel->SetText(club_looks::SectorTitle(event.m_defenderId, detail->sectorX, detail->sectorY) + " - " +
                         ToUpper(event.Name()));
    club_looks::Tint(*m_backgroundTeamColourGradient, detail->playersFactionId);
    m_eventMatch->Setup(event.EventGL());
    // The countdown runs for a battle under attack that hasn't finished. An unattacked sector
    // shows none.
    m_eventMatch->ShowCountdown(event.IsUnderAttack() && !event.HasFinished());
    m_rules->Setup(event.Data());

    std::shared_ptr<CardPackData> pack = Game::CardPackList()->GetCardPackByGuid(event.Data().m_eventCardPackId);
    // A battle without a known pack hides the whole offer, so the pack of an earlier battle
    // doesn't stay visible.
    m_cardPack.As<Component>()->Owner().SetActive(pack != nullptr);
    if (pack) {
        m_cardPack->Setup(pack);
    }
    // A first view from the points at hand. OnLeaderboardReceived draws it again with the
    // leaderboard as the source.
    ShowBattle(ClubEvent::CountFrom::BalanceOfPower);
}

// Passes the same source to the preview and the leaderboard panel so that their figures match.
// Access is checked here too, so each new leaderboard also updates the play button.
void UIQuickEventMatchScreen::ShowBattle(ClubEvent::CountFrom from) {
    const std::shared_ptr<ClubEvent>& event = m_clubEventDetail->clubEvent;
    m_eventInformationPreview->Show(event, from);
    m_leaderboardPanel->Setup(event, from);
    m_noLeaderboardHint->SetActive(!event->IsUnderAttack());
    ShowWhetherPlayable(*event);
}

void UIQuickEventMatchScreen::ShowWhetherPlayable(const ClubEvent& event) {
    const WarState& war = m_clubsManager->War();
    StartMatchResult access = war.AccessTo(event);
    // FULL and LATE have texts of their own. For CONTESTED the text depends on whether the player
    // is registered for a battle on the current map. Every other result, SUCCESS included, leaves
    // the reason empty.
    std::string reason = access == StartMatchResult::FULL                       ? "CLUB_START_MATCH_RESULT_FULL"
                         : access == StartMatchResult::LATE                     ? "CLUB_START_MATCH_RESULT_LATE"
                         : access != StartMatchResult::CONTESTED                ? ""
                         : war.FindRegisteredClubEventPlayerDataForCurrentMap() ? "CLUB_WATCH_OTHER_BATTLE"
                                                                                : "CLUB_WATCH_OTHER_CLUBS";
    // The reason and the button exclude each other: with a reason the button is hidden. A refusal
    // that has no text leaves the button visible but disabled.
    m_playButton->SetInteractable(access == StartMatchResult::SUCCESS);
    m_playButton->Owner().SetActive(reason.empty());
    m_onlyWatchReason->SetText(reason.empty() ? "" : Localisation::Localise(reason));
}

void UIQuickEventMatchScreen::RequestLeaderboard() {
    const ClubEvent& event = *m_clubEventDetail->clubEvent;
    // Nothing is requested for a battle that is unattacked or over, and the loading icon isn't
    // shown either, as no answer would come to hide it.
    if (event.IsUnderAttack() && !event.HasFinished()) {
        Route(UIEventCode::ClubEvent_ShowEventDetailLeaderboardLoadingIcon);
        Route(GameEventCode::ClubEvent_RequestLeaderboard, event.Id());
    }
}

// ---- What the player does

void UIQuickEventMatchScreen::OnPlayButtonClicked() {
    // The page can also be opened with a bare detail. If no controller was ever passed in, a click
    // has no effect.
    if (m_controller) {
        m_controller->OnPlayButtonClicked();
    }
}

void UIQuickEventMatchScreen::OnOfferButtonClicked() {
    if (m_controller) {
        m_controller->OnOfferButtonClicked();
    }
}

// ---- What happens while the page is open

void UIQuickEventMatchScreen::OnLeaderboardReceived(ClubEvent& event) {
    Route(UIEventCode::CLubEvent_HideEventDetailLeaderboardLoadingIcon);
    // The answer may belong to another battle. Its figures must not be drawn on this page.
    if (m_clubEventDetail->HasClubEvent(event.Id())) {
        ShowBattle(ClubEvent::CountFrom::Leaderboard);
        Route(GameEventCode::Events_LeaderboardRefreshed, event.Id());
    }
}

// Compares coordinates and not battle ids, so news of a different battle in the same sector counts
// as well.
bool UIQuickEventMatchScreen::IsOwnSector(const ClubEventRouterData& news) const {
    return news.sector->m_x == m_clubEventDetail->sectorX && news.sector->m_y == m_clubEventDetail->sectorY;
}

void UIQuickEventMatchScreen::OnClubEventStarted(const ClubEventRouterData& news) {
    // The start changes what SetupDetails shows, such as the attackers, the countdown and the
    // access, so the whole detail is built anew.
    if (IsOwnSector(news)) {
        OnMapRefreshed();
    }
}

void UIQuickEventMatchScreen::OnClubEventGone(const ClubEventRouterData& news) {
    if (IsOwnSector(news)) {
        OnBattleGone();
    }
}

// Asks the war state for a new detail under the same battle id. If it can't make one, the battle
// counts as gone.
void UIQuickEventMatchScreen::OnMapRefreshed() {
    if (std::shared_ptr<ClubEventDetail> detail =
            m_clubsManager->War().CreateClubEventDetail(m_clubEventDetail->EventId())) {
        SetupDetails(detail);
        // SetupDetails has gone back to the balance of power, so the leaderboard is needed again.
        RequestLeaderboard();
    } else {
        OnBattleGone();
    }
}

/// The player may be opening a pack that they have bought here.
void UIQuickEventMatchScreen::OnBattleGone() {
    // Play is blocked at once, while the message waits for its turn among the interruptions.
    m_playButton->SetInteractable(false);
    Game::Find<IInterruptions>()->InTurn(Interruption::Popup,
                                         WhileAlive(this, &UIQuickEventMatchScreen::TellThatBattleHasEnded));
}

void UIQuickEventMatchScreen::TellThatBattleHasEnded() {
    // Looked up again because time may have passed since the message was queued. A battle that is
    // still known and unfinished cancels it.
    std::shared_ptr<ClubEvent> battle = m_clubsManager->War().GetClubEvent(m_clubEventDetail->EventId());
    bool goesOn = battle && !battle->HasFinished();  // the server has corrected the game's countdown
    // If another screen is on top by now, the message is dropped, as ShowMap would pull the player
    // away from there.
    if (!goesOn && m_screenManager->TopScreen().Get() == this) {
        m_screenManager->ShowMessage(Localisation::Localise("CLUB_EVENT_DETAIL_SCREEN_ENDED"),
                                     WhileAlive(this, &UIQuickEventMatchScreen::ShowMap));
    }
}

void UIQuickEventMatchScreen::ShowMap() {
    m_screenManager->Show<UIClubsMapScreen>();
}

}  // namespace gridlane

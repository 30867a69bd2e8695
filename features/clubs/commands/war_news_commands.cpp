/*
 * Applies news of battles and seasons to the manager's WarState, then routes it to the screens.
 * SectorNewsCommand::Execute filters sector news before Apply sees it, and Settle writes the
 * sector and packs what listeners get. Battles that the player joined also steer the map lock: the
 * end of one sets it, and a new event in that sector or a report that the battle goes on lifts it.
 */
#include "features/clubs/commands/war_news_commands.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "features/clubs/club_screens.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/commands/connection_commands.h"
#include "foundation/events/event_router.h"

namespace gridlane {

namespace {

using State = ClubsWarMapSector::State;

/// Gives the sector the manager's own event of that id, because only that one is updated with scores and players.
ClubEventRouterData Settle(WarState& war, const SectorNews& news, State state) {
    std::shared_ptr<ClubEvent> event = war.GetClubEvent(news.clubEvent->Id());
    std::shared_ptr<ClubsWarMapSector> sector = war.UpdateWarMapSector(news.sector, event, state == State::DORMANT);
    // Set after the update, so that the state of this news stands whatever the update has chosen.
    sector->m_currentState = state;
    return {war.WarMap(), sector, event};
}

}  // namespace

Command::ExecuteResult SectorNewsCommand::Execute(ClubsManager& manager) {
    const WarState& war = manager.War();
    std::shared_ptr<ClubsWarMapSector> liveSector = war.GetWarMapSector(m_news.sector.m_x, m_news.sector.m_y);
    if (liveSector && war.IsClubEventPartOfThisSeason(*m_news.clubEvent)) {
        Apply(manager, *liveSector);
    }
    return FINISHED;
}

void ProcessEventSpawnedMessageCommand::Apply(ClubsManager& manager, const ClubsWarMapSector& liveSector) {
    WarState& war = manager.ChangeWar();
    // A repeated message must stop here. Once the sector names the new event, the removal below
    // would drop the very event that was announced.
    if (war.HasClubEvent(EventId())) {
        return;
    }
    // Settle looks the event up by its id, so it has to be stored first.
    war.AddClubEvent(m_news.clubEvent);
    // Until Settle runs, the live sector still names the battle that is being replaced, so the
    // join test and the removal come before it.
    if (war.DidPlayerJoinClubEvent(liveSector.m_eventId)) {
        war.SetMapLocked(false);
    }
    war.RemoveClubEvent(liveSector.m_eventId);
    Route(GameEventCode::ClubEvent_Spawned, Settle(war, m_news, State::DORMANT));
}

void ProcessEventStartedMessageCommand::Apply(ClubsManager& manager, const ClubsWarMapSector&) {
    WarState& war = manager.ChangeWar();
    if (war.UpdateClubEventStateFromServer(*m_news.clubEvent)) {
        Route(GameEventCode::ClubEvent_Started, Settle(war, m_news, State::CONTESTED));
    }
}

void ProcessEventEndedMessageCommand::Apply(ClubsManager& manager, const ClubsWarMapSector&) {
    WarState& war = manager.ChangeWar();
    // Compares pointers, not ids. The game's own countdown sends the object that the war itself
    // holds, so a report that moved the end while this command waited shows in HasFinished.
    bool isOwnCountdown = war.GetClubEvent(EventId()) == m_news.clubEvent;
    bool wasCorrected = isOwnCountdown && !m_news.clubEvent->HasFinished();  // by a later report of the server
    if (wasCorrected || !war.UpdateClubEventStateFromServer(*m_news.clubEvent)) {
        return;
    }
    ClubEventRouterData ended = Settle(war, m_news, State::ENDED);
    if (war.DidPlayerJoinClubEvent(EventId())) {
        war.SetMapLocked(true);
        manager.EnqueueImportantCommand(std::make_shared<CloseSocketCommand>(manager.EventLeaderboardSocket()));
    }
    if (manager.IsViewingClubEvent(EventId())) {
        Route(UIEventCode::ClubEvent_CurrentlyViewing, GUID::Invalid);
    }
    Route(GameEventCode::ClubEvent_Ended, ended);
}

bool ProcessBalanceOfPowerUpdateCommand::TryReplace(const ClubEventBalanceOfPowerUpdateMessage& later) {
    if (later.Id != m_message.Id) {
        return false;
    }
    // The whole message is replaced, so a waiting command applies only the newest report on its
    // battle.
    m_message = later;
    return true;
}

Command::ExecuteResult ProcessBalanceOfPowerUpdateCommand::Execute(ClubsManager& manager) {
    WarState& war = manager.ChangeWar();
    std::shared_ptr<ClubEvent> event = war.UpdateBalanceOfPower(m_message);
    if (!event) {
        return FINISHED;
    }
    // The game's countdown has ended this battle, but on the server it goes on.
    std::shared_ptr<ClubsWarMapSector> sector = war.FindWarMapSector(*event);
    if (sector && sector->m_currentState == State::ENDED && !event->HasFinished()) {
        if (war.DidPlayerJoinClubEvent(event->Id())) {
            war.SetMapLocked(false);
        }
        // The report brings no sector data, so the sector's present data serves as the news. The
        // restart is routed before the new balance.
        Route(GameEventCode::ClubEvent_Started, Settle(war, {event, *sector}, State::CONTESTED));
    }
    Route(GameEventCode::ClubEvent_BalanceOfPowerUpdate, event);
    return FINISHED;
}

Command::ExecuteResult EndOfSeasonCommand::Execute(ClubsManager& manager) {
    if (WarState::HasSeasonEnded(manager.War().ActiveSeason())) {
        manager.ChangeWar().EndSeason();
    }
    if (!manager.War().IsInSeason() || manager.IsRequestShowWarMapScreenInQueue()) {
        return FINISHED;  // such a request brings the next season, and would wait behind this command for ever
    }
    bool isToldHere = manager.IsOnScreen(club_screens::kMap) || manager.IsOnScreen(club_screens::kEndOfEventReward);
    if (!isToldHere || !Game::Find<IInterruptions>()->MayInterrupt(Interruption::Popup)) {
        return PROCESSING;
    }
    // Leaving comes before the announcement. A second command for the same season's end then stops
    // at the IsInSeason test.
    manager.LeaveSeason();
    Route(GameEventCode::ClubEvent_SeasonEnded);
    return FINISHED;
}

}  // namespace gridlane

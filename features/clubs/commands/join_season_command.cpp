/*
 * Joins the player to the active season with one request, and keeps testing whether that is still
 * possible until the answer is in. Execute first looks whether it is done, then calls WhyNot, and
 * only then sends the request. A reason that is found, or set by the answer, ends the command in
 * its next step, and so does a season that has been joined.
 */
#include "features/clubs/commands/join_season_command.h"

#include "contracts/game/game.h"
#include "engine/core/while_alive.h"
#include "features/clubs/clubs_manager.h"
#include "network/records/club_records.h"

namespace gridlane {

using enum JoinSeasonCommand::FailReason;

Command::ExecuteResult JoinSeasonCommand::Execute(ClubsManager& manager) {
    // A player who has joined finishes before WhyNot, so closed registration is no failure for
    // them.
    if (m_failReason || manager.War().HasJoinedCurrentSeason()) {
        return FINISHED;
    }
    m_failReason = WhyNot(manager);  // checked in each step, because the season may end while it waits
    if (!m_failReason && !std::exchange(m_hasAsked, true)) {
        SendRequest(manager);
    }
    return PROCESSING;
}

std::optional<JoinSeasonCommand::FailReason> JoinSeasonCommand::WhyNot(const ClubsManager& manager) {
    const std::optional<ClubSeason>& season = manager.War().ActiveSeason();
    if (!season) {
        return manager.War().NextSeason() ? WAITING_FOR_NEXT_SEASON : NO_SEASON_ACTIVE;
    }
    if (!manager.War().WarMap()->IsMapForSeason(season->m_factionSeasonId)) {
        return MAP_EVENTS_MISMATCH;
    }
    if (!manager.War().HasClubEventsForSeason()) {
        return NO_CLUB_EVENTS_RECEIVED;
    }
    // A player can still join at the very moment of the end time.
    if (Game::ServerTime() > season->m_registrationEndDateTime) {
        return REGISTRATION_CLOSED;
    }
    return std::nullopt;
}

void JoinSeasonCommand::SendRequest(ClubsManager& manager) {
    auto onAnswer = [this, &manager](const std::shared_ptr<FactionSeasonJoinResponseDto>& answer) {
        m_failReason = NO_PLAYER_DATA_IN_SERVER_RESPONSE;  // stays if the player's data can't be read
        if (answer->factionSeasonPlayerData) {
            manager.ChangeWar().ReceiveFactionPlayerSeason(*answer->factionSeasonPlayerData);
            m_failReason = manager.War().HasJoinedCurrentSeason() ? std::nullopt : std::optional(MAP_EVENTS_MISMATCH);
        }
    };
    manager.RequestJoinSeason(WhileAlive(this, onAnswer), WhileAlive(this, [this] { m_failReason = UNKNOWN; }));
}

}  // namespace gridlane

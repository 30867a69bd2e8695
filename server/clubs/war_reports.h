// Describes the war in the messages that the game gets.
#pragma once

#include "features/clubs/records/club_event_player_data.h"
#include "network/records/match_records.h"
#include "network/sockets/club_messages.h"
#include "server/clubs/war.h"

namespace gridlane {

class GameServer;
class ServerPlayer;

/// The names of battles are in the language of the `reader`.
namespace war_reports {

/// The whole current season, and everything that the reader can claim from any season.
FullSyncMessage Everything(GameServer& server, const War& war, ServerPlayer& reader);
/// Describes a sector and its event.
ClubEventStartedMessage NewsOf(const War& war, const War::Sector& sector, ServerPlayer& reader);
ClubEventBalanceOfPowerUpdateMessage BalanceOf(const Battle& battle);
Json SeasonOf(const CalendarRun& season);

/// Only for a reader who has a place in the battle.
ClubEventPlayerData EntryOf(const War& war, const Battle& battle, ServerPlayer& reader);
std::shared_ptr<ClubEventPlayerLeaderboardEntryDto> LineOf(const Battle& battle, const Fighter& fighter);
std::shared_ptr<OpponentDto> OpponentOf(const Battle& battle, const Fighter& fighter, int trackSet);

}  // namespace war_reports

}  // namespace gridlane

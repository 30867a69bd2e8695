// How far each player has come in the campaign.
#pragma once

#include "contracts/match/match_fwd.h"
#include "network/records/campaign_records.h"

namespace gridlane {

class ServerPlayer;
struct PlayedMatch;

struct PlayerCampaign : Record {
    OptionalRecords<LocationProgressDto> locations;  // only the unlocked ones

    RECORD(PlayerCampaign, Record, locations)
};

/// The player's progress. The first location is unlocked for everybody.
const PlayerCampaign& CampaignOf(ServerPlayer& player);
/// Null if the location is locked.
std::shared_ptr<LocationProgressDto> ProgressIn(ServerPlayer& player, const LocationData& location);
/// Unlocks the location's first match and lays out its prize boards. Doesn't check the player's stars. Does nothing if
/// the location is unlocked already.
std::shared_ptr<LocationProgressDto> UnlockLocation(ServerPlayer& player, const LocationData& location);
RecordList<PrizeBoardDto> PrizeBoardsOf(ServerPlayer& player, const LocationData& location);

/// The progress in a new location or festival area: only the first match is open, and none has been played.
std::shared_ptr<LocationProgressDto> NewLocationProgress(const ServerPlayer& player, const GUID& location);
/// Counts the attempt and keeps the highest number of stars; a win opens the next match. Returns how often this match
/// has been won so far.
int CountMatch(LocationProgressDto& progress, int matchIndex, int numMatches, const PlayedMatch& played);

}  // namespace gridlane

// How far each player has come in the campaign.
#pragma once

#include "contracts/match/match_fwd.h"
#include "network/records/campaign_records.h"

namespace gridlane {

class ServerPlayer;
struct PlayedMatch;

struct PlayerCampaign : Record {
    OptionalRecords<LocationProgressDto> locations;  // those that are unlocked

    RECORD(PlayerCampaign, Record, locations)
};

/// The first location is unlocked for everybody.
const PlayerCampaign& CampaignOf(ServerPlayer& player);
/// Null while it is locked.
std::shared_ptr<LocationProgressDto> ProgressIn(ServerPlayer& player, const LocationData& location);
/// Opens its first match and lays out its boards, without asking for stars. One that is unlocked stays as it is.
std::shared_ptr<LocationProgressDto> UnlockLocation(ServerPlayer& player, const LocationData& location);
RecordList<PrizeBoardDto> PrizeBoardsOf(ServerPlayer& player, const LocationData& location);

/// For a location or a festival's area: nothing is played, and the first match is open.
std::shared_ptr<LocationProgressDto> NewLocationProgress(const ServerPlayer& player, const GUID& location);
/// Counts the attempt and keeps the most stars; a win opens the next match. Returns the wins of this one so far.
int CountMatch(LocationProgressDto& progress, int matchIndex, int numMatches, const PlayedMatch& played);

}  // namespace gridlane

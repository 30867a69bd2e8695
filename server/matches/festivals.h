// How far each player has come in the festivals.
#pragma once

#include "network/records/campaign_records.h"

namespace gridlane {

class FestivalAreaData;
class ServerPlayer;

/// One record for each festival, with the areas in which the player has raced.
RecordList<FestivalProgressDto> FestivalProgressOf(ServerPlayer& player);
/// The player's progress in that area, to be changed. It is kept with the request.
std::shared_ptr<LocationProgressDto> ChangeFestivalArea(ServerPlayer& player, const FestivalAreaData& area);

}  // namespace gridlane

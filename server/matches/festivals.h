// How far each player has come in the festivals.
#pragma once

#include "network/records/campaign_records.h"

namespace gridlane {

class FestivalAreaData;
class ServerPlayer;

/// One for each festival of the sheets, with the areas that the player has raced in.
RecordList<FestivalProgressDto> FestivalProgressOf(ServerPlayer& player);
/// To be changed: it is kept with the request.
std::shared_ptr<LocationProgressDto> ChangeFestivalArea(ServerPlayer& player, const FestivalAreaData& area);

}  // namespace gridlane

// Passes on what any answer of the game server may say about the player besides its own subject.
#pragma once

#include "network/records/record.h"

namespace gridlane {

struct CardRecordDto;
struct RootGridlaneNetworkResponseDto;
struct VirtualItemDto;

/// Routes events for the profile, the battle pass and the achievements that have come with an answer.
void RoutePlayerData(const RootGridlaneNetworkResponseDto& answer);

/// These pass the cards and items of an answer on to the player's deck and inventory. Without a list nothing happens.
void RouteCards(const OptionalRecords<CardRecordDto>& cards);
void RouteItems(const OptionalRecords<VirtualItemDto>& items);

}  // namespace gridlane

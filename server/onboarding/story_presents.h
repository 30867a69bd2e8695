// What the older opening gives away: two packs, three upgrades and a service.
#pragma once

#include "network/records/card_records.h"

namespace gridlane {

class ServerPlayer;

/// For a card that is about to be sold or fused away. The second match's story brings its convertible back to whoever
/// has lost it, so nothing may be had for that car until the story is told.
void RefuseIfStoryNeeds(ServerPlayer& player, const CardRecordDto& card);

}  // namespace gridlane

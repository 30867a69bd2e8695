// Reads from events of the player's deck which card was upgraded, serviced, locked, sold and so on.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "engine/core/enum_type.h"
#include "engine/core/param.h"

namespace gridlane {

/// Returns null and logs an error when the event carries no card.
std::shared_ptr<CardRecord> ChangedCard(const Object& listener, EnumValue event, const Param& parameter);
/// The cards that a fuse has used up. Returns null and logs an error when the event carries none.
const CardRecordList* UsedCards(const Object& listener, const Param& parameter);

}  // namespace gridlane

// Which card the events of the player's deck are about: it was upgraded, serviced, locked, sold...
#pragma once

#include "contracts/cards/card_fwd.h"
#include "engine/core/enum_type.h"
#include "engine/core/param.h"

namespace gridlane {

/// Null, with an error in the log, when the event brings no card.
std::shared_ptr<CardRecord> ChangedCard(const Object& listener, EnumValue event, const Param& parameter);
/// Those that a fuse has used up. Null, with an error in the log, when the event brings none.
const CardRecordList* UsedCards(const Object& listener, const Param& parameter);

}  // namespace gridlane

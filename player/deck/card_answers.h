// What all who ask the server about one card have in common.
#pragma once

#include <string_view>

#include "contracts/cards/card_fwd.h"
#include "engine/core/param.h"
#include "engine/scene/component.h"

namespace gridlane {

struct CardRecordDto;

/// The card that an event names, by its view or by itself. Null, with an error in the log, when it names none.
std::shared_ptr<CardRecord> CardOfEvent(const Component& listener, const Param& parameter,
                                        std::string_view handler = __builtin_FUNCTION());

/// False, with an error in the log, when the answer to `request` has no card under its key.
bool HasCard(const Component& asker, const std::shared_ptr<CardRecordDto>& card, std::string_view request,
             std::string_view key);

}  // namespace gridlane

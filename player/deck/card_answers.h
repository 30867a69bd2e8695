// Helpers for all classes that ask the server about one card.
#pragma once

#include <string_view>

#include "contracts/cards/card_fwd.h"
#include "engine/core/param.h"
#include "engine/scene/component.h"

namespace gridlane {

struct CardRecordDto;

/// The card that an event carries, either directly or as the view that shows it. Returns null and logs an error when
/// there is none.
std::shared_ptr<CardRecord> CardOfEvent(const Component& listener, const Param& parameter,
                                        std::string_view handler = __builtin_FUNCTION());

/// Returns false and logs an error when the answer to `request` has no card under `key`.
bool HasCard(const Component& asker, const std::shared_ptr<CardRecordDto>& card, std::string_view request,
             std::string_view key);

}  // namespace gridlane

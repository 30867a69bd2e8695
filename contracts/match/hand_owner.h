// What the player picks a hand for, because each mode remembers its own.
#pragma once

#include "engine/core/enum_type.h"
#include "engine/core/guid.h"

namespace gridlane {

NAMED_ENUM(HandOwnerKind, int, None, Campaign, Event, ClubEvent, Ladder)

struct HandOwner {
    HandOwnerKind kind = HandOwnerKind::None;
    GUID id{};  // of the event or the ladder

    friend bool operator==(const HandOwner&, const HandOwner&) = default;
};

}  // namespace gridlane

// The kind of match that a hand is picked for. Each kind remembers its own hand.
#pragma once

#include "engine/core/enum_type.h"
#include "engine/core/guid.h"

namespace gridlane {

NAMED_ENUM(HandOwnerKind, int, None, Campaign, Event, ClubEvent, Ladder)

struct HandOwner {
    HandOwnerKind kind = HandOwnerKind::None;
    GUID id{};  // the event's or the ladder's

    friend bool operator==(const HandOwner&, const HandOwner&) = default;
};

}  // namespace gridlane

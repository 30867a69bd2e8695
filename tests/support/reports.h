// What a journey has reported to the analytics: EXPECT_THAT(LastReported("Upgrade"), Says({{"CardTier", "1"}})).
#pragma once

#include <gmock/gmock.h>

#include "tools/play/features/analytics.h"

namespace gridlane {

/// An object that has these members, among others.
MATCHER_P(HoldsMembers, members, "holds " + members.dump()) {
    for (const auto& member : members.items()) {
        if (!arg.contains(member.key()) || arg[member.key()] != member.value()) {
            *result_listener << "but not " << member.key() << ": " << arg.dump();
            return false;
        }
    }
    return true;
}
inline auto Says(Json::initializer_list_t members) {
    return HoldsMembers(Json::object(members));
}

}  // namespace gridlane

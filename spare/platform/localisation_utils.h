// Words for limits of a hand.
#pragma once

#include <string>
#include <string_view>

namespace gridlane {

struct LocalisationUtils {
    /// The limit for a hand's RQ in the player's language: "RQ 450 or less" for "<=", and only the number for "=".
    static std::string LocaliseComparitorWithRQ(std::string_view comparitor, int RQTarget);
};

}  // namespace gridlane

#pragma once

#include <string>
#include <string_view>

namespace gridlane {

struct LocalisationUtils {
    /// What a hand's RQ must be, in the player's language: "RQ 450 or less" for "<=". Only the number for "=".
    static std::string LocaliseComparitorWithRQ(std::string_view comparitor, int RQTarget);
};

}  // namespace gridlane

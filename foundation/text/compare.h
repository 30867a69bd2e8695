// Texts compared without regard to upper and lower case, in every script.
#pragma once

#include <string_view>

namespace gridlane {

bool EqualsIgnoreCase(std::string_view a, std::string_view b);
/// Whether `a` contains `b`; every text contains the empty one.
bool ContainsIgnoreCase(std::string_view a, std::string_view b);

/// Below, at or above 0, like the order in an English index: case and punctuation only decide between texts that are
/// otherwise equal.
int CompareAlphabetically(std::string_view a, std::string_view b);

}  // namespace gridlane

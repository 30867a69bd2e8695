// The player's language: texts by key.
#pragma once

#include <string>
#include <string_view>

namespace gridlane {

class Localisation {
public:
    /// The text of a key in the current language; the key itself when it has none. Without a sheet: the first one.
    static std::string Localise(std::string_view key, std::string_view sheet = "");
};

}  // namespace gridlane

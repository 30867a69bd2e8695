// Numbers as the player's language writes them: 48,250 and 8.8 in English, 48.250 and 8,8 in German.
#pragma once

#include "engine/core/format.h"

namespace gridlane {

/// For all numbers that are shown. What is stored, sent or read again has only the form of ToText and Format.
class LocalText {
public:
    /// Without a format, thousands are separated and there are at most three decimals. A year needs the format "D".
    static std::string Number(const FormatValue& number, std::string_view format = "");
    /// Fills a pattern, as engine::Format does. Raises FormatError for a broken one.
    template <class... Values>
    static std::string Format(std::string_view pattern, const Values&... values) {
        return FormatAll(pattern, std::initializer_list<FormatValue>{FormatValue(values)...}, Number);
    }

    /// Sets how the language separates thousands and decimals: ",." for English. Language does so when it is loaded.
    static void SetSeparators(std::string_view separators);
};

}  // namespace gridlane

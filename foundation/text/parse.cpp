/*
 * Reads a value by trimming the text and then choosing a reader by type: a comparison for bool,
 * the GUID constructor for GUID, from_chars for numbers. A text that doesn't fit gives an empty
 * optional, not an exception.
 */
#include "foundation/text/parse.h"

#include <charconv>

#include "engine/core/guid.h"
#include "engine/core/trimmed.h"
#include "foundation/text/compare.h"

namespace gridlane {

namespace {

template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    // from_chars accepts no leading plus, so it is cut off here. "+-5" keeps its plus and is
    // refused; otherwise it would pass as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) {
        text.remove_prefix(1);
    }
    T number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Reading must reach the end: "12abc" stops after 12 and gives nothing. A number out of T's
    // range gives nothing either.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

std::optional<GUID> ParseGuid(std::string_view text) {
    try {
        return text.empty() ? std::nullopt : std::optional(GUID(text));
    } catch (const FormatError&) {
        return std::nullopt;
    }
}

}  // namespace

template <class T>
std::optional<T> Parse(std::string_view text) {
    text = Trimmed(text);
    if constexpr (std::same_as<T, bool>) {
        bool isTrue = EqualsIgnoreCase(text, "true");
        return isTrue || EqualsIgnoreCase(text, "false") ? std::optional(isTrue) : std::nullopt;
    } else if constexpr (std::same_as<T, GUID>) {
        return ParseGuid(text);
    } else if constexpr (std::floating_point<T>) {
        // Commas are dropped wherever they stand, so "1,234.5" is 1234.5 and "1,5" is 15.
        // Whole-number types skip this step and refuse a comma.
        std::string withoutThousands(text);
        std::erase(withoutThousands, ',');
        return ParseNumber<T>(withoutThousands);
    } else {
        return ParseNumber<T>(text);
    }
}

// The template's body is only in this file, so another type needs its own line here to link.
template std::optional<int32_t> Parse(std::string_view text);
template std::optional<int64_t> Parse(std::string_view text);
template std::optional<float> Parse(std::string_view text);
template std::optional<double> Parse(std::string_view text);
template std::optional<bool> Parse(std::string_view text);
template std::optional<GUID> Parse(std::string_view text);

}  // namespace gridlane

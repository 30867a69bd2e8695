#include "foundation/text/parse.h"

#include <charconv>

#include "foundation/text/compare.h"

namespace gridlane {

namespace {

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view kWhiteSpace = " \t\n\v\f\r";
    size_t first = std::min(text.find_first_not_of(kWhiteSpace), text.size());
    return text.substr(first, text.find_last_not_of(kWhiteSpace) + 1 - first);
}

template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    text = Trimmed(text);
    if (text.starts_with('+') && !text.starts_with("+-")) {
        text.remove_prefix(1);
    }
    T number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

template <class T>
std::optional<T> ParseReal(std::string_view text) {
    std::string withoutThousands(text);
    std::erase(withoutThousands, ',');
    std::optional<T> number = ParseNumber<T>(withoutThousands);
    return number && std::isfinite(*number) ? number : std::nullopt;
}

}  // namespace

template <>
std::optional<int32_t> Parse(std::string_view text) {
    return ParseNumber<int32_t>(text);
}
template <>
std::optional<int64_t> Parse(std::string_view text) {
    return ParseNumber<int64_t>(text);
}
template <>
std::optional<float> Parse(std::string_view text) {
    return ParseReal<float>(text);
}
template <>
std::optional<double> Parse(std::string_view text) {
    return ParseReal<double>(text);
}
template <>
std::optional<bool> Parse(std::string_view text) {
    text = Trimmed(text);
    bool isTrue = EqualsIgnoreCase(text, "true");
    return isTrue || EqualsIgnoreCase(text, "false") ? std::optional(isTrue) : std::nullopt;
}

}  // namespace gridlane

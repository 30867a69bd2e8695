/*
 * Turns numbers into text and puts values into patterns, without state of its own. FormatAll
 * copies a pattern and hands each place to Fill, which finds the value and calls
 * FormatValue::ToText unless the caller gave its own writer. From there WriteNumber chooses
 * between a standard letter and a picture. Rounding works on the decimal digits instead of the
 * binary value, so 2.675 by F2 gives 2.68, although the double lies a little below 2.675.
 */
#include "engine/core/format.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace engine {

namespace {

/// A number as its decimal digits; the first `whole` of them stand before the point.
struct Decimal {
    bool negative = false;
    std::string digits;
    // Zero for 0.5 and -1 for 0.05, whose digits are just "5"; Round adds the missing zeros.
    int whole = 0;
};

// Goes through the text, not through the absolute value, since the smallest int64_t has no
// positive counterpart.
Decimal ToDecimal(int64_t number) {
    std::string digits = std::to_string(number);
    bool negative = number < 0;
    digits.erase(0, negative);
    int whole = static_cast<int>(digits.size());
    return {negative, std::move(digits), whole};
}

// Needs a finite number: the text of infinity has no exponent to find. The digits are the fewest
// that read back as the same T; 1234.5 is written as 1.2345e+03 and becomes the digits 12345, 4 of
// them whole.
template <std::floating_point T>
Decimal ToDecimal(T number) {
    std::array<char, 32> text{};
    auto end =
        std::to_chars(text.data(), text.data() + text.size(), std::abs(number), std::chars_format::scientific).ptr;
    std::string_view written(text.data(), end);
    size_t e = written.find('e');
    int exponent = 0;
    // from_chars takes a minus but no plus, so a plus is stepped over.
    std::from_chars(written.data() + e + (written[e + 1] == '+' ? 2 : 1), end, exponent);
    std::string digits(written.substr(0, e));
    std::erase(digits, '.');
    return {std::signbit(number), std::move(digits), exponent + 1};
}

/// Rounds to so many digits behind the point, halves away from zero.
void Round(Decimal& number, int decimals) {
    while (number.whole < 1) {
        number.digits.insert(0, "0");
        ++number.whole;
    }
    auto kept = static_cast<size_t>(number.whole + decimals);
    if (number.digits.size() <= kept) {
        number.digits.append(kept - number.digits.size(), '0');
        return;
    }
    bool up = number.digits[kept] >= '5';
    number.digits.resize(kept);
    size_t i = kept;
    // Carries leftwards through nines: 9.996 to two decimals keeps 999, which turns into 000 with
    // a carry left over, and the 1 put in front below makes it 10.00.
    while (up && i > 0) {
        --i;
        up = number.digits[i] == '9';
        number.digits[i] = up ? '0' : static_cast<char>(number.digits[i] + 1);
    }
    if (up) {
        number.digits.insert(0, "1");
        ++number.whole;
    }
}

/// How many digits a format asks for, and how they are grouped.
struct Picture {
    int minWhole = 1;
    int minDecimals = 0;
    int maxDecimals = 0;
    bool grouped = false;
};

std::string Write(Decimal number, const Picture& picture) {
    Round(number, picture.maxDecimals);
    std::string whole = number.digits.substr(0, static_cast<size_t>(number.whole));
    std::string decimals = number.digits.substr(static_cast<size_t>(number.whole));
    // Every leading zero goes, even the only one, so that minWhole alone decides whether 0.5 is
    // written as 0.5 or .5.
    whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
    whole.insert(0, static_cast<size_t>(std::max(0, picture.minWhole - static_cast<int>(whole.size()))), '0');
    while (static_cast<int>(decimals.size()) > picture.minDecimals && decimals.back() == '0') {
        decimals.pop_back();
    }
    if (picture.grouped) {
        // Goes from right to left, so that places still to come don't shift: 1234567 gets commas
        // at 4 and then at 1. The size is signed, so a short number ends the loop at once.
        for (auto at = std::ssize(whole) - 3; at > 0; at -= 3) {
            whole.insert(static_cast<size_t>(at), ",");
        }
    }
    // A number rounded to nothing loses its minus: -0.004 with two decimals is 0.00.
    bool zero = (whole + decimals).find_first_of("123456789") == std::string::npos;
    return (number.negative && !zero ? "-" : "") + whole + (decimals.empty() ? "" : ".") + decimals;
}

/// Writes a number by a picture such as "#,##0.00 m": the places of the digits, with any text before and behind them.
std::string WriteByPicture(const Decimal& number, std::string_view format) {
    size_t first = format.find_first_of("0#");
    size_t last = format.find_last_of("0#");
    if (first == std::string_view::npos) {
        throw FormatError(fmt::format("There is no number format '{}'", format));
    }
    std::string_view places = format.substr(first, last + 1 - first);
    std::string_view whole = places.substr(0, places.find('.'));
    std::string_view decimals = places.substr(std::min(whole.size() + 1, places.size()));
    if (whole.find_first_not_of("0#,") != std::string_view::npos ||
        decimals.find_first_not_of("0#") != std::string_view::npos) {
        throw FormatError(fmt::format("There is no number format '{}'", format));
    }
    // The first 0 and all whole places behind it demand a digit: #,##0 asks for one, 0,000 for
    // four. Decimals are demanded up to their last 0, so 0.0# writes one or two.
    size_t firstZero = std::min(whole.find('0'), whole.size());
    Picture picture{
        .minWhole = static_cast<int>(std::ranges::count_if(whole.substr(firstZero), [](char c) { return c != ','; })),
        .minDecimals = static_cast<int>(decimals.rfind('0') + 1),
        .maxDecimals = static_cast<int>(decimals.size()),
        .grouped = whole.find(',') != std::string_view::npos};
    std::string text = Write(number, picture);
    // The minus goes before the picture's own text: -5 by (0) becomes -(5).
    size_t sign = text.starts_with('-') ? 1 : 0;
    return text.substr(0, sign) + std::string(format.substr(0, first)) + text.substr(sign) +
           std::string(format.substr(last + 1));
}

// A format is a standard one only if it is a known letter with nothing but a number behind it.
// Others are tried as a picture, so 3 by "Day 0" gives "Day 3".
template <class T>
std::string WriteNumber(T number, std::string_view format) {
    if constexpr (std::floating_point<T>) {
        // Infinity and not-a-number have no digits to lay out, so they leave before the format is
        // looked at.
        if (!std::isfinite(number)) {
            return ToText(number);
        }
    }
    char kind = format.empty() ? 'G' : static_cast<char>(std::toupper(static_cast<unsigned char>(format[0])));
    int digits = -1;
    auto [end, error] =
        std::from_chars(format.data() + std::min<size_t>(1, format.size()), format.data() + format.size(), digits);
    bool standard =
        std::string_view("DNFXG").find(kind) != std::string_view::npos && end == format.data() + format.size();
    if (!standard) {
        return WriteByPicture(ToDecimal(number), format);
    }
    if (kind == 'N' || kind == 'F') {
        int decimals = digits < 0 ? 2 : digits;
        return Write(ToDecimal(number), {1, decimals, decimals, kind == 'N'});
    }
    if constexpr (std::integral<T>) {
        if (kind == 'D') {
            return Write(ToDecimal(number), {.minWhole = std::max(1, digits)});
        }
        if (kind == 'X') {
            // Negative numbers are written as 32-bit ones, which they mostly are.
            uint64_t bits = number < 0 && number >= std::numeric_limits<int32_t>::min() ? static_cast<uint32_t>(number)
                                                                                        : static_cast<uint64_t>(number);
            // The width only pads: 255 by X4 gives 00FF, while -1 has its eight digits FFFFFFFF
            // without one.
            int width = std::max(1, digits);
            return format[0] == 'x' ? fmt::format("{:0{}x}", bits, width) : fmt::format("{:0{}X}", bits, width);
        }
        return std::to_string(number);
    } else {
        if (kind != 'G') {
            throw FormatError(fmt::format("The format '{}' is for whole numbers", format));
        }
        return ToText(number);
    }
}

template <std::floating_point T>
std::string Shortest(T number) {
    if (!std::isfinite(number)) {
        return std::isnan(number) ? "NaN" : number > 0 ? "Infinity" : "-Infinity";
    }
    T size = std::abs(number);
    // Sizes from 0.00001 up to but not including 1e15 are written out, others get an exponent,
    // such as 1E+15. Zero needs its own test because it lies below the range.
    bool plain = size == 0 || (size >= T(1e-5) && size < T(1e15));
    std::array<char, 64> text{};
    auto end = std::to_chars(text.data(), text.data() + text.size(), number,
                             plain ? std::chars_format::fixed : std::chars_format::scientific)
                   .ptr;
    std::string written(text.data(), end);
    if (!plain) {
        written[written.find('e')] = 'E';
    }
    return written == "-0" ? "0" : written;
}

}  // namespace

// Keeps the number a float: widened to double, 0.1f would need many more digits to read back.
std::string ToText(float number) {
    return Shortest(number);
}
std::string ToText(double number) {
    return Shortest(number);
}

int RoundToInt(double number) {
    if (std::isnan(number)) {
        return 0;
    }
    using Limits = std::numeric_limits<int>;
    // Limited before the conversion, which is undefined outside the range of int. Halves go to the
    // even number in the default rounding mode: 2.5 gives 2 and 3.5 gives 4.
    return static_cast<int>(std::nearbyint(std::clamp<double>(number, Limits::min(), Limits::max())));
}

// Numbers keep their kind so that formats apply to them. A Param without a value fills its place
// with nothing; what is left becomes text here.
FormatValue::FormatValue(const Param& param) {
    if (const int32_t* number = param.As<int32_t>()) {
        m_value = int64_t{*number};
    } else if (const int64_t* large = param.As<int64_t>()) {
        m_value = *large;
    } else if (const float* fraction = param.As<float>()) {
        m_value = *fraction;
    } else {
        m_value = param.IsNone() ? std::string() : param.ToString();
    }
}

std::string FormatValue::ToText(std::string_view format) const {
    return std::visit(
        [format]<class T>(const T& value) -> std::string {
            if constexpr (std::same_as<T, std::string>) {
                return value;
            } else {
                return WriteNumber(value, format);
            }
        },
        m_value);
}

namespace {

/// Fills one place of a pattern; `place` is what stands between its braces, such as "0,5:D2".
std::string Fill(std::string_view place, std::span<const FormatValue> values, WriteValue write) {
    size_t colon = std::min(place.find(':'), place.size());
    std::string_view head = place.substr(0, colon);
    std::string_view format = place.substr(std::min(colon + 1, place.size()));
    size_t index = 0;
    int width = 0;
    const char* headEnd = head.data() + head.size();
    std::from_chars_result read = std::from_chars(head.data(), headEnd, index);
    if (read.ec == std::errc() && read.ptr != headEnd && *read.ptr == ',') {
        read = std::from_chars(read.ptr + 1, headEnd, width);
    }
    // The head must be used up to its end, so an empty place or a name is refused too.
    if (read.ec != std::errc() || read.ptr != headEnd) {
        throw FormatError(fmt::format("'{{{}}}' in a pattern names no value", place));
    }
    if (index >= values.size()) {
        throw FormatError(fmt::format("A pattern asks for value {} of {}", index, values.size()));
    }
    std::string text = write ? write(values[index], format) : values[index].ToText(format);
    size_t missing = static_cast<size_t>(std::max<int>(0, std::abs(width) - static_cast<int>(text.size())));
    text.insert(width > 0 ? 0 : text.size(), missing, ' ');
    return text;
}

}  // namespace

// Goes through the pattern once and doesn't look at inserted texts again, so braces in a value
// stay as they are.
std::string FormatAll(std::string_view pattern, std::span<const FormatValue> values, WriteValue write) {
    std::string text;
    for (size_t at = 0; at < pattern.size(); ++at) {
        char c = pattern[at];
        if (c != '{' && c != '}') {
            text += c;
        } else if (at + 1 < pattern.size() && pattern[at + 1] == c) {
            // A doubled closing brace counts as one as well, so {{0}} comes out as {0}.
            text += c;
            ++at;
        } else {
            size_t end = pattern.find('}', at);
            if (c == '}' || end == std::string_view::npos) {
                throw FormatError(fmt::format("A brace in the pattern '{}' stands alone", pattern));
            }
            text += Fill(pattern.substr(at + 1, end - at - 1), values, write);
            at = end;
        }
    }
    return text;
}

}  // namespace engine

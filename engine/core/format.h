// Texts from numbers, always in the same English form, and patterns like "{0} of {1:D2}", as translations use them.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "engine/core/enum_type.h"
#include "engine/core/guid.h"
#include "engine/core/param.h"

namespace engine {

/// The shortest text that reads back as the same number: "1990", "0.1", "1.5E+20".
std::string ToText(float number);
std::string ToText(double number);

/// Rounds to the nearest whole number, halves to the even one. A number that is too large for an int becomes the
/// largest or smallest int; not-a-number becomes 0.
int RoundToInt(double number);

/// A value for a place in a pattern.
class FormatValue {
public:
    template <std::integral T>
    FormatValue(T number) : m_value(static_cast<int64_t>(number)) {}
    FormatValue(bool flag) : m_value(std::string(flag ? "True" : "False")) {}
    FormatValue(float number) : m_value(number) {}
    FormatValue(double number) : m_value(number) {}
    FormatValue(std::string text) : m_value(std::move(text)) {}
    FormatValue(std::string_view text) : m_value(std::string(text)) {}
    FormatValue(const char* text) : m_value(std::string(text)) {}
    FormatValue(const GUID& guid) : m_value(guid.ToString()) {}
    FormatValue(const Param& param);
    template <NamedEnum E>
    FormatValue(E value) : m_value(engine::ToText(value)) {}

    /// Writes the value by a format: D2 (whole numbers, at least two digits), N2 (1,234.50), F2 (1234.50), X8, G, or a
    /// picture such as 0.00, #,##0 and 00.000. Halves are rounded away from zero. Texts ignore the format. Raises
    /// FormatError for any other format.
    std::string ToText(std::string_view format = "") const;
    bool IsText() const { return std::holds_alternative<std::string>(m_value); }

private:
    std::variant<int64_t, float, double, std::string> m_value;
};

/// Fills a pattern. {0} is the first value, {1:D2} the second with a format; {0,5} puts spaces before the value up to
/// five characters, {0,-5} behind it; {{ is a brace. Raises FormatError for a value that isn't there and for a broken
/// pattern. `write` is for other than English forms.
using WriteValue = std::string (*)(const FormatValue& value, std::string_view format);
std::string FormatAll(std::string_view pattern, std::span<const FormatValue> values, WriteValue write = nullptr);

template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
    return FormatAll(pattern, std::initializer_list<FormatValue>{FormatValue(values)...});
}

}  // namespace engine

// The right-hand side of a term: its values, and how they are compared with a card's own value.
#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_type.h"
#include "engine/core/guid.h"

namespace gridlane {

/// One bit for each tag.
enum class TagMask : int64_t {};

// These read the values in a term's text. Pieces that can't be read are left out.
std::vector<bool> GetCommandValuesBool(std::string_view text);
/// The text is split at commas and hyphens, so no number is negative.
std::vector<int> GetCommandValuesInt(std::string_view text);
std::vector<float> GetCommandValuesFloat(std::string_view text);
std::vector<GUID> GetCommandValuesGUID(std::string_view text);
/// The texts are converted to lower case.
std::vector<std::string> GetCommandValuesString(std::string_view text);
/// One hexadecimal number. The "0x" before it may be left out only if all its digits are decimal ones.
std::vector<TagMask> GetCommandValuesHex(std::string_view text);
/// Values are written by name in any case, or by number.
std::vector<int> GetCommandValuesEnum(const EnumType& type, std::string_view text);

enum class ValueComparison { Equals, Range, Hex, LessThan, AtMost, GreaterThan, AtLeast, Never };

/// T is bool, int, float, GUID, std::string, TagMask or an enumeration with names.
template <class T>
class CardFilteringCommandComparer {
public:
    /// Empty for a sign other than = < > <= >=. A comparer with fewer values than its comparison needs matches nothing.
    static std::optional<CardFilteringCommandComparer> Read(std::string_view sign, std::string_view valueText) {
        std::optional<ValueComparison> comparison = GetCommandComparer(sign, valueText);
        if (!comparison) {
            return std::nullopt;
        }
        std::vector<T> values = GetCommandValues(valueText);
        size_t needed = comparison == ValueComparison::Range ? 2 : 1;
        return CardFilteringCommandComparer(values.size() < needed ? ValueComparison::Never : *comparison, values);
    }

    const std::vector<T>& Values() const { return m_values; }

    bool IsValueValid(const T& value) const {
        switch (m_comparison) {
            case ValueComparison::Equals:
                return std::ranges::any_of(m_values, [&](const T& wanted) { return wanted == value; });
            case ValueComparison::Range:
                return m_values[0] <= value && value <= m_values[1];
            case ValueComparison::Hex:
                return HasAllBits(value);
            case ValueComparison::LessThan:
                return value < m_values[0];
            case ValueComparison::AtMost:
                return value <= m_values[0];
            case ValueComparison::GreaterThan:
                return value > m_values[0];
            case ValueComparison::AtLeast:
                return value >= m_values[0];
            case ValueComparison::Never:
                break;
        }
        return false;
    }

private:
    CardFilteringCommandComparer(ValueComparison comparison, std::vector<T> values)
        : m_comparison(comparison), m_values(std::move(values)) {}

    static std::optional<ValueComparison> GetCommandComparer(std::string_view sign, std::string_view valueText) {
        if (sign == "=") {
            bool isRange = (std::same_as<T, int> || std::same_as<T, float>) && valueText.find('-') != valueText.npos;
            return isRange                    ? ValueComparison::Range
                   : std::same_as<T, TagMask> ? ValueComparison::Hex
                                              : ValueComparison::Equals;
        }
        static constexpr std::pair<std::string_view, ValueComparison> kSigns[] = {{"<", ValueComparison::LessThan},
                                                                                  {"<=", ValueComparison::AtMost},
                                                                                  {">", ValueComparison::GreaterThan},
                                                                                  {">=", ValueComparison::AtLeast}};
        const auto* found = std::ranges::find(kSigns, sign, &std::pair<std::string_view, ValueComparison>::first);
        return found == std::end(kSigns) ? std::nullopt : std::optional(found->second);
    }

    static std::vector<T> GetCommandValues(std::string_view text) {
        if constexpr (std::same_as<T, bool>) {
            return GetCommandValuesBool(text);
        } else if constexpr (std::same_as<T, int>) {
            return GetCommandValuesInt(text);
        } else if constexpr (std::same_as<T, float>) {
            return GetCommandValuesFloat(text);
        } else if constexpr (std::same_as<T, GUID>) {
            return GetCommandValuesGUID(text);
        } else if constexpr (std::same_as<T, std::string>) {
            return GetCommandValuesString(text);
        } else if constexpr (std::same_as<T, TagMask>) {
            return GetCommandValuesHex(text);
        } else {
            std::vector<T> values;
            for (int number : GetCommandValuesEnum(TypeOf<T>(), text)) {
                values.push_back(static_cast<T>(number));
            }
            return values;
        }
    }

    bool HasAllBits(const T& value) const {
        if constexpr (std::same_as<T, TagMask>) {
            auto wanted = static_cast<int64_t>(m_values[0]);
            return (static_cast<int64_t>(value) & wanted) == wanted;
        }
        return false;
    }

    ValueComparison m_comparison;
    std::vector<T> m_values;
};

}  // namespace gridlane

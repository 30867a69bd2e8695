// Reports how two records of one type differ, for people who change the game's data.
#pragma once

#include <fmt/format.h>

#include <concepts>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/describe.h"
#include "engine/core/log.h"

namespace gridlane {

namespace detail {

std::string ReportText(bool value);
std::string ReportText(int value);
std::string ReportText(float value);
inline std::string ReportText(const std::string& value) {
    return value;
}
template <NamedEnum E>
std::string ReportText(E value) {
    return ToText(value);
}
template <class T>
    requires requires(const T& value) {
        { value.ToString() } -> std::convertible_to<std::string>;
    }
std::string ReportText(const T& value) {
    return value.ToString();
}

template <class T>
concept HasReportText = requires(const T& value) { ReportText(value); };
template <class T>
concept IsList = requires(const T& value) { value.size(), value[0]; } && !std::same_as<T, std::string>;
template <class T>
concept HasColumns = requires { T::Columns([](auto&&...) {}); };

/// Collects the lines about one pair of records. `label` names a member in capitals, without its prefix.
class DifferenceLines {
public:
    DifferenceLines(std::string_view prefix, std::string& lines) : m_prefix(prefix), m_lines(lines) {}

    /// Compares all stored members. Those of a table row are named by their columns, those of any other record by their
    /// own names.
    template <class T>
    void CompareRecords(const T& before, const T& now, bool deep) {
        if constexpr (HasColumns<T>) {
            T::Columns([&](std::string_view header, std::string_view name, auto member) {
                if constexpr (std::is_member_object_pointer_v<decltype(member)>) {
                    CompareMember(Label(header.empty() ? name : header), before.*member, now.*member, 0, deep);
                }
            });
        } else {
            T::Members([&](std::string_view name, auto member) {
                CompareMember(Label(name), before.*member, now.*member, 0, deep);
            });
        }
    }

private:
    /// Compares one member. `depth` counts the lists around it: records in a list inside a record of a list are
    /// compared without their own lists, and share one label.
    template <class T>
    void CompareMember(const std::string& label, const T& before, const T& now, int depth, bool deep) {
        if constexpr (HasReportText<T>) {
            CompareTexts(label, ReportText(before), ReportText(now));
        } else if constexpr (IsList<T>) {
            CompareLists(label, before, now, depth, deep);
        } else if (deep) {
            std::string nested;
            DifferenceLines(m_prefix, nested).CompareRecords(before, now, false);
            AddNested(label, nested);
        }
    }
    template <class List>
    void CompareLists(const std::string& label, const List& before, const List& now, int depth, bool deep) {
        CompareLengths(label, before.size(), now.size());
        for (size_t i = 0; i < std::min(before.size(), now.size()); ++i) {
            std::string element = label + "[" + std::to_string(i) + "]";
            using Element = std::remove_cvref_t<decltype(before[i])>;
            if constexpr (HasReportText<Element>) {
                CompareTexts(element, ReportText(before[i]), ReportText(now[i]));
            } else {
                Element::Members([&](std::string_view name, auto member) {
                    using Member = std::remove_cvref_t<decltype(before[i].*member)>;
                    if constexpr (requires { Element::Header(i, name); }) {  // each element has a column of its own
                        CompareMember(Label(Element::Header(i, name)), before[i].*member, now[i].*member, 1, deep);
                    } else if (depth == 0) {
                        CompareMember(element + "+" + Label(name), before[i].*member, now[i].*member, 1, deep);
                    } else if constexpr (!IsList<Member>) {
                        CompareMember(element, before[i].*member, now[i].*member, depth, false);
                    }
                });
            }
        }
    }

    static std::string Label(std::string_view name);
    void CompareTexts(const std::string& label, const std::string& before, const std::string& now);
    void CompareLengths(const std::string& label, size_t before, size_t now);
    void AddNested(const std::string& label, const std::string& nested);

    std::string_view m_prefix;
    std::string& m_lines;
};

/// The property's text; no result when it can't be read, which is logged.
std::optional<std::string> TryReadProperty(const std::function<std::string()>& read);

}  // namespace detail

/// Replaces `lines` by one line for each stored member that differs: "prefix MEMBER old -> new". With `deep`, nested
/// records are compared as well.
template <class T>
void CompareObjectFields(const T& before, const T& now, std::string_view prefix, std::string& lines, bool deep) {
    lines.clear();
    detail::DifferenceLines(prefix, lines).CompareRecords(before, now, deep);
}

/// "Name: old => new" for each property that differs. Properties are what the type's MEMBERS list: fields and getters.
template <class T>
std::string CompareProperties(const T& first, const T& second, std::string_view delimiter) {
    std::string differences;
    T::Members([&](std::string_view name, auto property) {
        auto before = detail::TryReadProperty([&] { return detail::ReportText(std::invoke(property, first)); });
        auto now = detail::TryReadProperty([&] { return detail::ReportText(std::invoke(property, second)); });
        if (before && now && *before != *now) {
            differences += differences.empty() ? "" : delimiter;
            differences += fmt::format("{}: {} => {}", name, *before, *now);
        }
    });
    return differences;
}

/// "Name = value" for each property, each on a line of its own.
template <class T>
std::string PropertiesToString(const T& data) {
    std::string lines;
    T::Members([&](std::string_view name, auto property) {
        lines += fmt::format("{} = {}\n", name, detail::ReportText(std::invoke(property, data)));
    });
    return lines;
}

/// One line for each pair of rows that differ. Its title is a property of the new row, or the row's number if no
/// property is named.
template <class T>
std::string ComparePropertiesArray(std::span<const T> data, std::span<const T> other,
                                   std::string_view rowTitleProperty) {
    std::string lines;
    for (size_t i = 0; i < std::min(data.size(), other.size()); ++i) {
        std::string differences = CompareProperties(data[i], other[i], ", ");
        if (differences.empty()) {
            continue;
        }
        std::string title = rowTitleProperty.empty() ? fmt::format("ROW {}", i + 1) : "";
        bool isKnown = rowTitleProperty.empty();
        T::Members([&](std::string_view name, auto property) {
            if (name == rowTitleProperty) {
                title = detail::ReportText(std::invoke(property, other[i]));
                isKnown = true;
            }
        });
        if (!isKnown) {
            Log::Error(fmt::format("Parameter name not found! {} in class {}", rowTitleProperty, TypeName(typeid(T))));
        }
        lines += (lines.empty() ? "" : "\n") + title + ": " + differences;
    }
    return lines;
}

}  // namespace gridlane

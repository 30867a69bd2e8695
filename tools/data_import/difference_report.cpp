/*
 * Puts values into text and appends a line to the caller's string when two texts or two lengths
 * differ. The header's templates walk the members and call these methods, so nested records and
 * lists end up in the same form of line.
 */
#include "tools/data_import/difference_report.h"

#include <cctype>

namespace gridlane::detail {

std::string ReportText(bool value) {
    return value ? "True" : "False";
}
std::string ReportText(int value) {
    return std::to_string(value);
}
// fmt writes the shortest digits that read back as the same float, so 0.1f gives "0.1" and a tiny
// change still shows.
std::string ReportText(float value) {
    return fmt::format("{}", value);
}

std::string DifferenceLines::Label(std::string_view name) {
    // "m_topSpeed" becomes "TOPSPEED", while a header such as "Top Speed" keeps its space.
    name.remove_prefix(name.starts_with("m_") ? 2 : 0);
    std::string label(name);
    std::ranges::transform(label, label.begin(), [](unsigned char c) { return static_cast<char>(std::toupper(c)); });
    return label;
}

void DifferenceLines::CompareTexts(const std::string& label, const std::string& before, const std::string& now) {
    if (before != now) {
        auto shown = [](const std::string& text) { return text.empty() ? "Empty string" : text; };
        m_lines += fmt::format("{} {} {} -> {}\n", m_prefix, label, shown(before), shown(now));
    }
}

void DifferenceLines::CompareLengths(const std::string& label, size_t before, size_t now) {
    if (before != now) {
        m_lines += fmt::format("{} {} {} elements -> {} elements\n", m_prefix, label, before, now);
    }
}

void DifferenceLines::AddNested(const std::string& label, const std::string& nested) {
    if (!nested.empty()) {
        m_lines += fmt::format("{} {} Diff: \n{}", m_prefix, label, nested);
    }
}

std::optional<std::string> TryReadProperty(const std::function<std::string()>& read) {
    try {
        return read();
    } catch (const std::exception& error) {
        Log::Warning(std::string("Error when comparing field! ") + error.what());
        return std::nullopt;
    }
}

}  // namespace gridlane::detail

/*
 * Keeps the lines of a table as text and, beside them, a map from each car to its colour. Apply
 * changes both, so that ColourOf knows a new colour at once and Text includes it.
 */
#include "tools/balancing/review/car_colour_table.h"

#include <fmt/ranges.h>

#include "foundation/text/color_hex.h"
#include "foundation/text/parse.h"
#include "foundation/text/replace.h"
#include "foundation/text/split.h"

namespace gridlane {

CarColourTable::CarColourTable(std::string_view text) : m_lines(Split(text, '\n')) {
    for (const std::string& line : m_lines) {
        std::vector<std::string> fields = Split(ReplaceAll(line, " ", ""), ',');
        // Lines with fewer than three fields or without a GUID in the third give no colour.
        if (std::optional<GUID> car = fields.size() < 3 ? std::nullopt : Parse<GUID>(fields[2])) {
            m_colorDict.emplace(*car, ColorHex(fields[1]));
        }
    }
}

Color CarColourTable::ColourOf(const GUID& car) const {
    auto found = m_colorDict.find(car);
    return found == m_colorDict.end() ? Color() : found->second;
}

void CarColourTable::Apply(const std::string& label, const Color& colour, const GUID& car) {
    const std::string id = car.ToString();
    // The car's line is replaced as a whole, or a new one added. A comma in the label would shift
    // the fields behind it, so commas are removed.
    auto line = std::ranges::find_if(m_lines, [&](const std::string& text) { return text.find(id) != text.npos; });
    (line == m_lines.end() ? m_lines.emplace_back() : *line) =
        fmt::format("{}, {}, {}", ReplaceAll(label, ",", ""), ColorHex(colour).HexCode(), id);
    m_colorDict[car] = colour;
}

std::string CarColourTable::Text() const {
    return fmt::to_string(fmt::join(m_lines, "\n"));
}

}  // namespace gridlane

// The shell colours that somebody has chosen for cars, as a table: "NAME (1961), 1f5f3aff, GUID".
#pragma once

#include <unordered_map>

#include "engine/core/guid.h"
#include "engine/view/color.h"

namespace gridlane {

/// Other lines, such as a heading, are kept, but have no colour. If a car has two lines, the first one counts.
class CarColourTable {
public:
    explicit CarColourTable(std::string_view text = "");

    /// White for a car without a line.
    Color ColourOf(const GUID& car) const;
    void Apply(const std::string& label, const Color& colour, const GUID& car);
    std::string Text() const;

private:
    std::vector<std::string> m_lines;
    std::unordered_map<GUID, Color> m_colorDict;
};

}  // namespace gridlane

/*
 * Holds the rows of the sheet "EventColours" and searches them in order, so the first row for a
 * pack wins.
 */
#include "features/events/list/event_colours.h"

#include <algorithm>

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/text/color_hex.h"

namespace gridlane {

DESCRIBED(EventColours)
static const bool s_sheet = RegisterSheet<EventColours>("EventColours");

void EventColours::SetEntries(const Sheet& sheet) {
    m_rows = ReadRows<EventColour>(sheet);
}

Color EventColours::Of(const GUID& pack) const {
    auto row = std::ranges::find(m_rows, pack, &EventColour::pack);
    // Channels run from 0 to 1, so the fallback, a light cyan, has about 0.94 green and blue.
    return row == m_rows.end() ? Color(0, 240 / 255.f, 240 / 255.f) : Color(ColorHex(row->colour));
}

}  // namespace gridlane

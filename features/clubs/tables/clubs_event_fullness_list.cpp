/*
 * Reads the colour steps from their sheet and picks the one that a battle's fullness has reached.
 */
#include "features/clubs/tables/clubs_event_fullness_list.h"

#include <algorithm>

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/text/color_hex.h"

namespace gridlane {

DESCRIBED(ClubsEventFullnessList)
static const bool s_sheet = RegisterSheet<ClubsEventFullnessList>("ClubFullness");

void ClubsEventFullnessList::SetEntries(const Sheet& sheet) {
    m_clubEventFullnessDataList = ReadRows<ClubsEventFullnessData>(sheet);
    // The search relies on this order, because the last step that fits wins. With steps at 0, 0.5
    // and 0.9, a fullness of 0.6 gives the colour of 0.5.
    std::ranges::stable_sort(m_clubEventFullnessDataList, {}, &ClubsEventFullnessData::m_percentageFull);
}

Color ClubsEventFullnessList::GetColorFromPercentage(float fullnessPercentage) const {
    ColorHex colour;
    for (const ClubsEventFullnessData& step : m_clubEventFullnessDataList) {
        if (step.m_percentageFull <= fullnessPercentage) {
            colour = ColorHex(step.m_color);
        }
    }
    return colour;
}

}  // namespace gridlane

/*
 * Reads the pairs of old and new levels and builds a map from new to old, so that a lookup needs
 * no search through the rows.
 */
#include "player/player_level_scaling_conversion_list.h"

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(PlayerLevelScalingConversionList)
static const bool s_sheet = RegisterSheet<PlayerLevelScalingConversionList>("PlayerRQScalingTable");

void PlayerLevelScalingConversionList::SetEntries(const Sheet& sheet) {
    m_levelScalingData = ReadRows<PlayerLevelScalingData>(sheet);
    // Otherwise pairs from an earlier import would survive, since try_emplace leaves existing
    // entries alone.
    m_levelv2tov1Mappings.clear();
    for (const PlayerLevelScalingData& row : m_levelScalingData) {
        // If old levels 10 and 12 both map to new level 5, the first row stores 10 and the second
        // raises it to 12.
        int& oldLevel = m_levelv2tov1Mappings.try_emplace(row.Levelv2(), row.Levelv1()).first->second;
        oldLevel = std::max(oldLevel, row.Levelv1());
    }
}

int PlayerLevelScalingConversionList::GetLevelv1FromLevelv2(int level) const {
    auto at = m_levelv2tov1Mappings.find(level);
    return at == m_levelv2tov1Mappings.end() ? 0 : at->second;
}

}  // namespace gridlane

/*
 * Reads the experience table and finds the row for a level, falling back to the first or last row
 * for levels outside the table.
 */
#include "player/player_level_list.h"

#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(PlayerLevelList)
static const bool s_sheet = RegisterSheet<PlayerLevelList>("PlayerLevels");

void PlayerLevelList::SetEntries(const Sheet& sheet) {
    m_levels = ReadRows<PlayerLevelData>(sheet);
}

const PlayerLevelData* PlayerLevelList::GetPlayerLevelData(int level) const {
    auto at = std::ranges::find(m_levels, level, &PlayerLevelData::Level);
    if (at != m_levels.end()) {
        // Points into m_levels, so it must not be kept across another SetEntries.
        return &*at;
    }
    // Relies on rows in ascending order. With levels 1 to 50, level 0 gets row 1 and level 60 gets
    // row 50.
    if (!m_levels.empty() && level < m_levels.front().Level()) {
        return &m_levels.front();
    }
    if (!m_levels.empty() && level > m_levels.back().Level()) {
        return &m_levels.back();
    }
    DebugUtils::LogError(this, fmt::format("Could not find data for level = {}", level));
    return nullptr;
}

}  // namespace gridlane

// How much experience the player needs for each next level.
#pragma once

#include <vector>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A row of the sheet "PlayerLevels".
class PlayerLevelData {
    COLUMNS(PlayerLevelData, ("Level", m_level), ("XP Required To Level Up", m_xpRequiredToLevelUp))
public:
    int Level() const { return m_level; }
    int XPRequiredToLevelUp() const { return m_xpRequiredToLevelUp; }

private:
    int m_level = 0;
    int m_xpRequiredToLevelUp = 0;
};

/// The sheet has a row for every level from the first to the last.
class PlayerLevelList : public Object, public IGoogleWorksheet {
    DESCRIBE(PlayerLevelList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<PlayerLevelData>& Levels() const { return m_levels; }
    /// For levels below the first or above the last it returns the nearest row. Returns null and logs an error if a row
    /// is missing in between.
    const PlayerLevelData* GetPlayerLevelData(int level) const;

private:
    std::vector<PlayerLevelData> m_levels;
};

}  // namespace gridlane

// The level that a player would have had in the first version of the game. Some figures are compared over the years.
#pragma once

#include <unordered_map>
#include <vector>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A row of the sheet "PlayerRQScalingTable".
class PlayerLevelScalingData {
    COLUMNS(PlayerLevelScalingData, ("Level_v1", m_level_v1), ("Level_v2", m_level_v2))
public:
    int Levelv1() const { return m_level_v1; }
    int Levelv2() const { return m_level_v2; }

private:
    int m_level_v1 = 0;
    int m_level_v2 = 0;
};

class PlayerLevelScalingConversionList : public Object, public IGoogleWorksheet {
    DESCRIBE(PlayerLevelScalingConversionList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<PlayerLevelScalingData>& LevelScalingData() const { return m_levelScalingData; }
    /// 0 when the table lacks the level. If several old levels match, the highest is returned.
    int GetLevelv1FromLevelv2(int level) const;

private:
    std::vector<PlayerLevelScalingData> m_levelScalingData;
    std::unordered_map<int, int> m_levelv2tov1Mappings;
};

}  // namespace gridlane

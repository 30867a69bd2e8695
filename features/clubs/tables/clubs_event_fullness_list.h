// The colours that tell how full a battle is.
#pragma once

#include <vector>

#include "engine/core/describe.h"
#include "engine/view/color.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A row of the sheet "ClubFullness".
struct ClubsEventFullnessData {
    float m_percentageFull = 0;  // players by places, from which the colour applies
    std::string m_color{};

    COLUMNS(ClubsEventFullnessData, ("From", m_percentageFull), ("Colour", m_color))
};

class ClubsEventFullnessList : public Object, public IGoogleWorksheet {
    DESCRIBE(ClubsEventFullnessList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// White below the first step.
    Color GetColorFromPercentage(float fullnessPercentage) const;

private:
    std::vector<ClubsEventFullnessData> m_clubEventFullnessDataList;  // the emptiest first
};

}  // namespace gridlane

// The colours that show how full a battle is.
#pragma once

#include <vector>

#include "engine/core/describe.h"
#include "engine/view/color.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A row of the sheet "ClubFullness".
struct ClubsEventFullnessData {
    float m_percentageFull = 0;  // the share of places taken from which the colour applies
    std::string m_color{};

    COLUMNS(ClubsEventFullnessData, ("From", m_percentageFull), ("Colour", m_color))
};

class ClubsEventFullnessList : public Object, public IGoogleWorksheet {
    DESCRIBE(ClubsEventFullnessList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// White below the first row's percentage.
    Color GetColorFromPercentage(float fullnessPercentage) const;

private:
    std::vector<ClubsEventFullnessData> m_clubEventFullnessDataList;  // the lowest percentage first
};

}  // namespace gridlane

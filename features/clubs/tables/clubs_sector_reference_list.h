// The names of the sectors on the war map.
#pragma once

#include <vector>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A row of the sheet "SectorReferenceLookup".
struct ClubsSectorReferenceData {
    int m_sectorX = 0;
    int m_sectorY = 0;
    std::string m_displayText{};  // short enough for a tile, and the same in all languages

    COLUMNS(ClubsSectorReferenceData, ("Sector X", m_sectorX), ("Sector Y", m_sectorY), ("Display Text", m_displayText))
};

class ClubsSectorReferenceList : public Object, public IGoogleWorksheet {
    DESCRIBE(ClubsSectorReferenceList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// The 91 sectors of the playing field, including its empty centre.
    const std::vector<ClubsSectorReferenceData>& SectorReferenceDataList() const { return m_sectorReferenceDataList; }
    /// If there is no such sector, the name is empty, and an error is logged.
    std::string GetSectorName(int xCoord, int yCoord) const;

private:
    std::vector<ClubsSectorReferenceData> m_sectorReferenceDataList;
};

}  // namespace gridlane

/*
 * Keeps the sheet of sector names and finds a name by a sector's coordinates.
 */
#include "features/clubs/tables/clubs_sector_reference_list.h"

#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(ClubsSectorReferenceList)
static const bool s_sheet = RegisterSheet<ClubsSectorReferenceList>("SectorReferenceLookup");

void ClubsSectorReferenceList::SetEntries(const Sheet& sheet) {
    m_sectorReferenceDataList = ReadRows<ClubsSectorReferenceData>(sheet);
}

std::string ClubsSectorReferenceList::GetSectorName(int xCoord, int yCoord) const {
    for (const ClubsSectorReferenceData& sector : m_sectorReferenceDataList) {
        // Both coordinates must match, and the first such row wins.
        if (sector.m_sectorX == xCoord && sector.m_sectorY == yCoord) {
            return sector.m_displayText;
        }
    }
    // The caller still gets a usable string, while the log tells which coordinates have no row in
    // the sheet.
    DebugUtils::LogError(
        this, fmt::format("ClubsSectorReferenceList::GetSectorName() - Couldn't find a sector name for X={} Y={}",
                          xCoord, yCoord));
    return "";
}

}  // namespace gridlane

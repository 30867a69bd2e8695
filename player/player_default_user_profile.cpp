/*
 * Imports the starting figures of a new player from a sheet that should have exactly one row, and
 * keeps that row for the rest of the game.
 */
#include "player/player_default_user_profile.h"

#include "foundation/data_import_exception.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(PlayerDefaultUserProfile)
static const bool s_sheet = RegisterSheet<PlayerDefaultUserProfile>("PlayerDefaultUserProfile");

void PlayerDefaultUserProfile::SetEntries(const Sheet& sheet) {
    std::vector rows = ReadRows<PlayerDefaultUserProfileData>(sheet);
    std::string wrongNumber = fmt::format(
        "PlayerDefaultUserProfile expected to import one PlayerDefaultUserProfileData, not {}!", rows.size());
    // Thrown before the assignment below, so a failed import leaves the stored profile as it was.
    if (rows.empty()) {
        throw DataImportException(wrongNumber);
    }
    // Extra rows don't stop the import: with 3 rows the error is logged and the first one counts.
    if (rows.size() > 1) {
        DebugUtils::LogError(this, wrongNumber);
    }
    m_defaultUserProfile = rows.front();
}

}  // namespace gridlane

/*
 * Fills the lists of factions and of faction pairs from their design sheets, and searches them row
 * by row. SetEntries replaces a whole list, so pointers and references into the old one must not
 * be kept across it.
 */
#include "features/clubs/tables/club_data_list.h"

#include <algorithm>

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/text/color_hex.h"
#include "platform/languages/localisation.h"

namespace gridlane {

// Registration happens during static initialisation. The second sheet is registered only if the
// first call returned true.
DESCRIBED(ClubDataList)
DESCRIBED(ClubVersusDataList)
static const bool s_sheets =
    RegisterSheet<ClubDataList>("ClubFactions") && RegisterSheet<ClubVersusDataList>("ClubVersus");

std::string ClubData::ClubName() const {
    return Localisation::Localise(m_clubNameLocalisationKey);
}

void ClubData::SetColour(std::string_view hex) {
    m_colour = ColorHex(hex);
}

void ClubData::SetSecondaryColour(std::string_view hex) {
    m_secondaryColour = ColorHex(hex);
}

void ClubData::SetClubColour(std::string_view name) {
    // An unknown name becomes NONE instead of an error.
    m_clubColour = EnumFromText<ClubColour>(name).value_or(ClubColour::NONE);
}

void ClubDataList::SetEntries(const Sheet& sheet) {
    m_clubDataList = ReadRows<ClubData>(sheet);
}

const ClubData* ClubDataList::FindClubData(const GUID& clubId) const {
    auto found = std::ranges::find(m_clubDataList, clubId, &ClubData::m_id);
    return found == m_clubDataList.end() ? nullptr : &*found;
}

bool ClubVersusData::AreClubsContesting(const GUID& defender, const GUID& attacker) const {
    // Both orders match: a row for A and B also answers for B and A.
    return (defender == m_defendingClub && attacker == m_attackingClub) ||
           (defender == m_attackingClub && attacker == m_defendingClub);
}

void ClubVersusDataList::SetEntries(const Sheet& sheet) {
    m_pairs = ReadRows<ClubVersusData>(sheet);
}

std::string ClubVersusDataList::GetVersusSprite(const GUID& defender, const GUID& attacker) const {
    // If several rows fit a pair, the first one wins.
    auto found =
        std::ranges::find_if(m_pairs, [&](const auto& pair) { return pair.AreClubsContesting(defender, attacker); });
    return found == m_pairs.end() ? "" : found->m_versusIcon;
}

}  // namespace gridlane

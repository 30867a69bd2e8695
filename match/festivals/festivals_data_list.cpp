/*
 * Imports the festivals and their areas and finds them by what they contain. A festival lists the
 * ids of its areas and an area those of its matches, so a match leads to its area through
 * GetEntryByMatch, and that area's id to the festival through GetEntryByArea. Rows hold
 * localisation keys, and the text is looked up on each call.
 */
#include "match/festivals/festivals_data_list.h"

#include <algorithm>

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(FestivalsDataList)
DESCRIBED(FestivalAreaDataList)

namespace {

// The second sheet is registered only if the first registration returns true.
const bool s_sheets =
    RegisterSheet<FestivalsDataList>("Festivals") && RegisterSheet<FestivalAreaDataList>("FestivalAreas");

}  // namespace

std::string FestivalData::Name() const {
    return Localisation::Localise(m_nameLocalisationKey);
}

void FestivalData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    ReadNumberedGuid(header, "Area GUID ", cell, m_festivalAreaGuids);
}

void FestivalsDataList::SetEntries(const Sheet& sheet) {
    Take(ReadRows<FestivalData>(sheet), sheet);
}

// Searches row by row; if several festivals list the area, the first one wins. The result points
// into the table's own rows, so it must not outlive them.
const FestivalData* FestivalsDataList::GetEntryByArea(const GUID& area) const {
    auto found = std::ranges::find_if(
        Data(), [&](const auto& row) { return std::ranges::count(row.m_festivalAreaGuids, area) > 0; });
    return found == Data().end() ? nullptr : &*found;
}

// ---- The areas of a festival

std::string FestivalAreaData::Name() const {
    return Localisation::Localise(m_nameLocalisationKey);
}
std::string FestivalAreaData::Region() const {
    return Localisation::Localise(m_regionLocalisationKey);
}
std::string FestivalAreaData::BossShortQuote() const {
    return Localisation::Localise(m_bossShortQuote);
}
std::string FestivalAreaData::BossLongQuote() const {
    return Localisation::Localise(m_bossLongQuote);
}
std::string FestivalAreaData::BossOutroQuote() const {
    return Localisation::Localise(m_bossOutroQuote);
}

// Counts from 0, so the third match gives 2. GetEntryByMatch relies on -1 for a match that isn't
// in the area.
int FestivalAreaData::IndexOfMatch(const GUID& match) const {
    auto found = std::ranges::find(m_matchGuids, match);
    return found == m_matchGuids.end() ? -1 : static_cast<int>(found - m_matchGuids.begin());
}

void FestivalAreaData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    ReadNumberedGuid(header, "Match GUID ", cell, m_matchGuids);
}

void FestivalAreaDataList::SetEntries(const Sheet& sheet) {
    std::vector<FestivalAreaData> rows = ReadRows<FestivalAreaData>(sheet);
    // Sorted before the table takes the rows. The sort is stable, so areas with the same unlock
    // order stay in the order of the sheet.
    std::ranges::stable_sort(rows, {}, &FestivalAreaData::m_unlockOrder);
    Take(std::move(rows), sheet);
}

const FestivalAreaData* FestivalAreaDataList::GetEntryByUnlockOrder(int unlockOrder) const {
    // Compares the stored number, not the place in the list, so gaps are allowed: with the orders
    // 1, 2 and 4, asking for 3 gives null.
    auto found = std::ranges::find(Data(), unlockOrder, &FestivalAreaData::m_unlockOrder);
    return found == Data().end() ? nullptr : &*found;
}

const FestivalAreaData* FestivalAreaDataList::GetEntryByMatch(const GUID& match) const {
    auto found = std::ranges::find_if(Data(), [&](const auto& row) { return row.IndexOfMatch(match) >= 0; });
    return found == Data().end() ? nullptr : &*found;
}

}  // namespace gridlane

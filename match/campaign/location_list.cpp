/*
 * Loads the sheet "Locations" into a table sorted by unlock order and finds locations by that
 * order or by one of their matches. A location stores texts as keys and matches as GUIDs. Texts
 * are localised on each call, while the match rows are fetched from MatchList once and then kept,
 * so that table must be filled before `Matches` is first called.
 */
#include "match/campaign/location_list.h"

#include <algorithm>
#include <unordered_set>

#include "contracts/game/module_table.h"
#include "contracts/match/i_boss_data_provider.h"
#include "engine/core/json.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "match/campaign/match_list.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(LocationList)

namespace {

// Here `index` is an unlock order, not a position in the table. An unknown one gives an empty
// name.
class LocationBossDataProvider final : public Object, public IBossDataProvider {
public:
    std::string GetBossFullNameByIndex(int index) const override {
        const LocationData* location = DesignTable<LocationList>()->GetEntryByUnlockOrder(index);
        return location ? location->m_bossFullName : "";
    }
};

const bool s_registered = RegisterSheet<LocationList>("Locations") && ModuleTable::Register<LocationBossDataProvider>();

}  // namespace

std::string LocationData::Name() const {
    return Localisation::Localise(m_name);
}
std::string LocationData::Region() const {
    return Localisation::Localise(m_region);
}
std::string LocationData::BossShortQuote() const {
    return Localisation::Localise(m_bossShortQuote);
}
std::string LocationData::BossLongQuote() const {
    return Localisation::Localise(m_bossLongQuote);
}
std::string LocationData::BossOutroQuote() const {
    return Localisation::Localise(m_bossOutroQuote);
}

// The list keeps a null for a missing match, so its positions agree with those from
// `IndexOfMatch`. The pointers are kept and need the rows of MatchList to stay in place.
const std::vector<const MatchData*>& LocationData::Matches() const {
    if (m_matches.empty()) {
        for (const GUID& guid : m_matchGuids) {
            m_matches.push_back(DesignTable<MatchList>()->GetEntryByGuid(guid));
            if (!m_matches.back()) {
                DebugUtils::LogError(this, "Match with GUID " + guid.ToString() + " does not exist!");
            }
        }
    }
    return m_matches;
}

int LocationData::IndexOfMatch(const GUID& match) const {
    auto found = std::ranges::find(m_matchGuids, match);
    return found == m_matchGuids.end() ? -1 : static_cast<int>(found - m_matchGuids.begin());
}

void LocationData::SetData(const Json& location) {
    m_name = location.at("name");
    m_unlockOrder = location.at("unlockOrder");
    m_imageLink = location.at("imageLink");
}

void LocationData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    ReadNumberedGuid(header, "Match GUID ", cell, m_matchGuids);
}

void LocationList::SetEntries(const Sheet& sheet) {
    std::vector<LocationData> rows = ReadRows<LocationData>(sheet);
    // Rows with equal unlock order stay in the sheet's order, so `GetEntryByUnlockOrder` finds the
    // upper one.
    std::ranges::stable_sort(rows, {}, &LocationData::m_unlockOrder);
    std::unordered_set<GUID> taken;
    for (LocationData& row : rows) {
        // "Later" means after sorting: if rows with unlock orders 2 and 1 share a GUID, the one
        // with 1 keeps it, wherever it stands in the sheet.
        if (!taken.insert(row.Guid()).second) {
            row.m_locationGuid = GUID::Generate();
        }
    }
    Take(std::move(rows), sheet);
}

const LocationData* LocationList::GetEntryByUnlockOrder(int unlockOrder) const {
    auto found = std::ranges::find(Data(), unlockOrder, &LocationData::m_unlockOrder);
    return found == Data().end() ? nullptr : &*found;
}

// Compares GUIDs without fetching match rows, so it also finds the location of a match that
// MatchList left out.
const LocationData* LocationList::GetEntryByMatch(const GUID& match) const {
    auto found = std::ranges::find_if(Data(), [&match](const auto& row) { return row.IndexOfMatch(match) >= 0; });
    return found == Data().end() ? nullptr : &*found;
}

}  // namespace gridlane

/*
 * Builds the tree of festivals, areas and matches from the design sheets with nothing played, then
 * fills in the figures the server sends, either as records or as JSON. The constructors fix the
 * shape of the tree; DeserializeFromServer only changes values in entries that it finds by GUID.
 * Stars are stored in the matches alone, and areas and festivals add them up at the moment of the
 * call, so there are no totals to keep in step. The order of areas matters: the last one counts as
 * the boss's, and it opens by the stars of those before it.
 */
#include "features/festivals/progress/festival_player_data.h"

#include <algorithm>
#include <span>

#include "engine/core/format.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "match/festivals/festivals_data_list.h"

namespace gridlane {

namespace {

using Area = FestivalAreaPlayerData;

/// The entry with that id, or null.
auto* Find(auto& branches, const GUID& guid) {
    // A linear search, so the first of several equal ids wins. The result points into the list
    // itself and is const if the list is, which lets one template serve both the getters and the
    // deserialisers.
    auto found = std::ranges::find_if(branches, [&](const auto& branch) { return branch.Guid() == guid; });
    return found == branches.end() ? nullptr : &*found;
}

// Turns the null of a failed Find into an exception, so the throwing getters can return
// references. The caller passes its own name for the message.
auto& Required(auto* branch, std::string_view method, std::string_view kind, const GUID& guid) {
    if (!branch) {
        throw FestivalPlayerDataException(fmt::format(
            "[FestivalMainPlayerData]::{} - Couldn't find {} player data with guid {}", method, kind, guid.ToString()));
    }
    return *branch;
}

int Sum(const auto& branches, auto figure) {
    int sum = 0;
    for (const auto& branch : branches) {
        // std::invoke accepts a pointer to a field, such as m_starsWon, as well as one to a
        // method. A bool counts as 0 or 1, so summing AreaCompleted counts the completed areas.
        sum += std::invoke(figure, branch);
    }
    return sum;
}

float Ratio(int part, int whole) {
    // The cast comes before the division, as 2 / 3 in integers would be 0. An empty whole gives 0
    // instead of a division by zero, and 7 of 6 is cut to 1. Equal parts give exactly 1, on which
    // AreaCompleted and IsAreaOpen rely when they compare with ==.
    return whole > 0 ? std::clamp(static_cast<float>(part) / static_cast<float>(whole), 0.f, 1.f) : 0;
}

std::span<const Area> BeforeBoss(std::span<const Area> areas) {
    // Without the check for an empty list, size() - 1 would wrap around to a huge count. The span
    // is a view, so no area is copied.
    return areas.empty() ? areas : areas.first(areas.size() - 1);
}

}  // namespace

// ---- An area

FestivalAreaPlayerData::FestivalAreaPlayerData(const FestivalAreaData& area) : m_areaGuid(area.Guid()) {
    // The index follows the order in the sheets. It later picks the match's figures out of the
    // server's record, so it must match the server's numbering.
    for (int index = 0; const GUID& match : area.m_matchGuids) {
        m_festivalMatchesPlayerData.push_back({match, index++});
    }
}

const FestivalMatchPlayerData* FestivalAreaPlayerData::GetMatchPlayerData(const GUID& match) const {
    return Find(m_festivalMatchesPlayerData, match);
}

int FestivalAreaPlayerData::PlayerEarnedStarsForArea() const {
    return Sum(m_festivalMatchesPlayerData, &FestivalMatchPlayerData::m_starsWon);
}

int FestivalAreaPlayerData::MaxPossibleStarsForArea() const {
    // Five matches give 3 * 5 = 15.
    return FestivalMatchPlayerData::kMaxStars * static_cast<int>(m_festivalMatchesPlayerData.size());
}

float FestivalAreaPlayerData::AreaStarsCompleteRatio() const {
    return Ratio(PlayerEarnedStarsForArea(), MaxPossibleStarsForArea());
}

float FestivalAreaPlayerData::Progress() const {
    // Before the first sync the count is 0, and so is the share, although IsMatchOpen already lets
    // the first match through. With 2 of 5 matches unlocked it is 0.4.
    return Ratio(m_matchesUnlocked, static_cast<int>(m_festivalMatchesPlayerData.size()));
}

void FestivalAreaPlayerData::DeserializeFromServer(const LocationProgressDto& record) {
    if (record.matchUnlocked) {
        // The server sends the index of the last open match, while the field holds a count: 2
        // becomes 3, and IsMatchOpen then accepts the indices 0, 1 and 2.
        m_matchesUnlocked = *record.matchUnlocked + 1;
    }
    for (FestivalMatchPlayerData& match : m_festivalMatchesPlayerData) {
        // Checked anew for each match before its figures are read. If those of match 2 are
        // missing, matches 0 and 1 already have their new values, and the rest keep their old
        // ones.
        if (!record.matchUnlocked || record.LacksFigureOf(match.m_index)) {
            DebugUtils::LogErrorFromStatic("The progress in the festival area " + m_areaGuid.ToString() +
                                           " lacks a figure");
            return;
        }
        LocationProgressDto::MatchProgress told = record.GetMatch(match.m_index);
        match.m_starsWon = told.stars;
        match.m_attempts = told.attempts;
        match.m_wins = told.wins;
    }
}

void FestivalAreaPlayerData::DeserializeFromServer(const Json& dictionary) {
    // Here a missing key throws instead of being logged. What was assigned before the throw stays
    // assigned.
    m_matchesUnlocked = dictionary.at("matchUnlocked").get<int>() + 1;
    for (FestivalMatchPlayerData& match : m_festivalMatchesPlayerData) {
        // The index is part of the key: match 0 reads match0StarsWon, match0Attempts and
        // match0Wins.
        dictionary.at(Format("match{0}StarsWon", match.m_index)).get_to(match.m_starsWon);
        dictionary.at(Format("match{0}Attempts", match.m_index)).get_to(match.m_attempts);
        dictionary.at(Format("match{0}Wins", match.m_index)).get_to(match.m_wins);
    }
}

// ---- A festival

FestivalPlayerData::FestivalPlayerData(const FestivalData& festival) : m_festivalGuid(festival.Guid()) {
    for (const GUID& guid : festival.m_festivalAreaGuids) {
        // Ids without an entry in the sheets are skipped, so the tree can hold fewer areas than
        // the festival lists.
        if (const FestivalAreaData* area = DesignTable<FestivalAreaDataList>()->GetEntryByGuid(guid)) {
            m_festivalAreasPlayerData.emplace_back(*area);
        }
    }
}

const FestivalAreaPlayerData* FestivalPlayerData::GetAreaPlayerData(const GUID& area) const {
    return Find(m_festivalAreasPlayerData, area);
}

bool FestivalPlayerData::IsAreaOpen(const GUID& area) const {
    // back() needs a list that isn't empty, hence the first test. An id from outside this festival
    // isn't the boss's, and so counts as open.
    bool isBoss = !m_festivalAreasPlayerData.empty() && area == m_festivalAreasPlayerData.back().Guid();
    return !isBoss || PreBossFestivalStarsProgressRatio() == 1;
}

int FestivalPlayerData::AreasCompletedCount() const {
    return Sum(m_festivalAreasPlayerData, &Area::AreaCompleted);
}

float FestivalPlayerData::Progress() const {
    // The boss's area counts on both sides: 3 of 4 areas completed give 0.75.
    return Ratio(AreasCompletedCount(), TotalAreasCount());
}

int FestivalPlayerData::PreBossPlayerEarnedStars() const {
    return Sum(BeforeBoss(m_festivalAreasPlayerData), &Area::PlayerEarnedStarsForArea);
}

int FestivalPlayerData::PreBossMaxPossibleStars() const {
    // With three areas of five matches each, the last being the boss's, this is 2 * 15 = 30.
    return Sum(BeforeBoss(m_festivalAreasPlayerData), &Area::MaxPossibleStarsForArea);
}

float FestivalPlayerData::PreBossFestivalStarsProgressRatio() const {
    // With a lone boss there are 0 of 0 stars before it, for which Ratio gives 0, and the boss
    // would stay closed for good. A festival without areas still gives 0.
    return TotalAreasCount() == 1 ? 1 : Ratio(PreBossPlayerEarnedStars(), PreBossMaxPossibleStars());
}

int FestivalPlayerData::EntireFestivalPlayerEarnedStars() const {
    return Sum(m_festivalAreasPlayerData, &Area::PlayerEarnedStarsForArea);
}

int FestivalPlayerData::EntireFestivalMaxPossibleStars() const {
    return Sum(m_festivalAreasPlayerData, &Area::MaxPossibleStarsForArea);
}

float FestivalPlayerData::EntireFestivalStarsProgressRatio() const {
    return Ratio(EntireFestivalPlayerEarnedStars(), EntireFestivalMaxPossibleStars());
}

void FestivalPlayerData::DeserializeFromServer(const FestivalProgressDto& record) {
    // Null entries are passed over. Areas that the record doesn't mention keep their figures.
    for (const std::shared_ptr<LocationProgressDto>& location : *record.locations) {
        if (Area* area = location ? Find(m_festivalAreasPlayerData, GUID(*location->locationId)) : nullptr) {
            area->DeserializeFromServer(*location);
        }
    }
}

void FestivalPlayerData::DeserializeFromServer(const Json& dictionary) {
    for (const Json& location : dictionary.at("locations")) {
        // An entry without a locationId is looked up as GUID::Invalid instead of throwing, unlike
        // a missing figure inside a known area.
        if (Area* area =
                Find(m_festivalAreasPlayerData, GUID(location.value("locationId", GUID::Invalid.ToString())))) {
            area->DeserializeFromServer(location);
        }
    }
}

// ---- All of them

FestivalMainPlayerData::FestivalMainPlayerData() {
    for (const FestivalData& festival : DesignTable<FestivalsDataList>()->Data()) {
        m_festivalsPlayerData.emplace_back(festival);
    }
}

const FestivalPlayerData* FestivalMainPlayerData::FindFestivalPlayerData(const GUID& festival) const {
    return Find(m_festivalsPlayerData, festival);
}

const FestivalPlayerData& FestivalMainPlayerData::GetFestivalPlayerData(const GUID& festival) const {
    return Required(FindFestivalPlayerData(festival), "GetFestivalPlayerData", "festival", festival);
}

const FestivalAreaPlayerData& FestivalMainPlayerData::GetAreaPlayerData(const GUID& festival, const GUID& area) const {
    // A missing festival throws inside GetFestivalPlayerData, so the message names the level at
    // which the search failed.
    return Required(GetFestivalPlayerData(festival).GetAreaPlayerData(area), "GetAreaPlayerData", "festival area",
                    area);
}

FestivalAreaPlayerData& FestivalMainPlayerData::GetAreaPlayerData(const GUID& festival, const GUID& area) {
    // as_const picks the const overload; without it this method would call itself without end. The
    // cast removes only the const added here, since *this isn't const.
    return const_cast<Area&>(std::as_const(*this).GetAreaPlayerData(festival, area));
}

const FestivalMatchPlayerData& FestivalMainPlayerData::GetMatchPlayerData(const GUID& festival, const GUID& area,
                                                                          const GUID& match) const {
    return Required(GetAreaPlayerData(festival, area).GetMatchPlayerData(match), "GetMatchPlayerData", "festival match",
                    match);
}

int FestivalMainPlayerData::TotalStars() const {
    return Sum(m_festivalsPlayerData, &FestivalPlayerData::EntireFestivalPlayerEarnedStars);
}

void FestivalMainPlayerData::DeserializeFromServer(const RecordList<FestivalProgressDto>& records) {
    // Updates festivals in place, and those without a record keep what they had.
    for (const std::shared_ptr<FestivalProgressDto>& record : records) {
        if (FestivalPlayerData* festival = record ? Find(m_festivalsPlayerData, GUID(*record->festivalId)) : nullptr) {
            festival->DeserializeFromServer(*record);
        }
    }
}

}  // namespace gridlane

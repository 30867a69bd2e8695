/*
 * Imports the festivals' opponents and matches. Each match row is read column by column, checked
 * for matching eligibility lists, and then linked to the challenge set and the opponent that it
 * names. These links are plain pointers to rows of other tables, so those tables must be filled
 * first. The prize isn't linked but looked up whenever it is asked for.
 */
#include "match/festivals/festival_match_data_list.h"

#include "cards/filters/card_group.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "match/eligibility/match_eligibility.h"
#include "match/festivals/festival_prizes_data_list.h"
#include "match/races/challenge_set_list.h"

namespace gridlane {

DESCRIBED(FestivalOpponentList)
DESCRIBED(FestivalMatchDataList)

namespace {

// The list in braces names the sheets whose rows a match is linked to during import.
// "FestivalPrizes" isn't among them, because no prize is looked up then.
const bool s_sheets =
    RegisterSheet<FestivalOpponentList>("FestivalOpponents") &&
    RegisterSheet<FestivalMatchDataList>("FestivalMatches", {"CarGroups", "ChallengeSets", "FestivalOpponents"});

GUID ReadValidGuid(std::string_view cell) {
    GUID guid;
    detail::ReadCell(cell, guid);
    if (!guid.IsValid()) {
        throw FestivalMatchImportDataException("Guid is invalid.");
    }
    return guid;
}

}  // namespace

void FestivalOpponentList::SetEntries(const Sheet& sheet) {
    Take(ReadRows<OpponentData>(sheet), sheet);
}

const FestivalPrizeData* FestivalMatchData::GetPrizeData() const {
    return DesignTable<FestivalPrizesDataList>()->GetEntryByGuid(m_prizeGuid);
}

// A match whose challenge set wasn't found counts as dry.
WeatherType FestivalMatchData::GetWeatherType() const {
    return m_challengeSet ? m_challengeSet->GetWeatherType() : WeatherType::Dry;
}

// An id that isn't found leaves a null pointer and doesn't stop the import. The two eligibility
// lists must already have the same length, which SetEntries checks before it calls this.
void FestivalMatchData::Fixup(const CardGroupList& groups, const ChallengeSetList& sets,
                              const FestivalOpponentList& opponents) {
    m_challengeSet = sets.GetEntryByGuid(m_challengeSetGuid);
    m_opponent = opponents.GetEntryByGuid(m_opponentGuid);
    m_matchEligibilityGroup =
        m_staticEligibilityGuids.empty()
            ? std::make_shared<MatchEligibilityGroup>()
            : MatchEligibilityGroup::Create(m_staticEligibilityGuids, m_staticEligibilityCardsRequiredCount, groups);
}

/// The first column of groups belongs to the first column of counts, whatever numbers their headers have.
void FestivalMatchData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    // The cell is parsed only once its header has matched, so that text from an unrelated column
    // is never read as a GUID.
    for (auto [name, guid] : {std::pair("Match GUID", &m_matchGuid),
                              {"Challenge Set GUID", &m_challengeSetGuid},
                              {"Opponent GUID", &m_opponentGuid},
                              {"Match Prize GUID", &m_prizeGuid}}) {
        if (header == name) {
            *guid = ReadValidGuid(cell);
        }
    }
    if (header.starts_with("Eligibility Card Group GUID ")) {
        m_staticEligibilityGuids.push_back(ReadValidGuid(cell));
    } else if (header.starts_with("Eligibility Cards Required ")) {
        // An empty cell still adds a 0, to keep its place beside its group. Two groups with the
        // cells "2" and "" give {2, 0}; skipping the blank would leave one count for two groups,
        // and SetEntries would throw.
        int& count = m_staticEligibilityCardsRequiredCount.emplace_back(0);
        if (!cell.empty()) {
            detail::ReadCell(cell, count);
        }
    }
}

void FestivalMatchDataList::SetEntries(const Sheet& sheet) {
    std::vector<FestivalMatchData> rows = ReadRows<FestivalMatchData>(sheet);
    for (FestivalMatchData& row : rows) {
        if (row.m_staticEligibilityGuids.size() != row.m_staticEligibilityCardsRequiredCount.size()) {
            throw FestivalMatchImportDataException("Each column of groups needs its column of cards required.");
        }
        row.Fixup(*DesignTable<CardGroupList>(), *DesignTable<ChallengeSetList>(),
                  *DesignTable<FestivalOpponentList>());
    }
    // The table takes the rows only after all of them are checked and linked, so an exception
    // above leaves it untouched.
    Take(std::move(rows), sheet);
}

const FestivalMatchData* FestivalMatchDataList::GetEntryByIndex(int index) const {
    // The sign is tested before the cast, which would turn -1 into a huge index.
    return index >= 0 && index < std::ssize(Data()) ? &Data()[static_cast<size_t>(index)] : nullptr;
}

}  // namespace gridlane

/*
 * Loads the active rows of the sheet "Matches" and follows their GUIDs to challenge sets,
 * opponents, card groups and prizes. This happens in the getters and not during loading, so the
 * other tables need to be filled only when a getter is first called.
 */
#include "match/campaign/match_list.h"

#include "cards/filters/card_group.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "match/campaign/opponent_list.h"
#include "match/eligibility/match_eligibility.h"
#include "match/prizes/match_prize_list.h"
#include "match/races/challenge_data.h"
#include "match/races/challenge_set_list.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(MatchList)

namespace {

const bool s_sheet = RegisterSheet<MatchList>("Matches");

/// Null for an empty cell. If the row doesn't exist, it also logs an error.
template <class Table>
auto LookUp(const GUID& guid, std::string_view rowType, std::string_view method) {
    const auto* row = DesignTable<Table>()->GetEntryByGuid(guid);
    if (!row && guid.IsValid()) {
        DebugUtils::LogErrorFromStatic(fmt::format("{} GUID {} does not exist!", rowType, guid.ToString()), method);
    }
    return row;
}

}  // namespace

// The empty set is static and shared by the matches that lack one. Since it is kept like a real
// row, a wrong GUID is logged once per match.
const ChallengeSetData* MatchData::GetChallengeSetData() const {
    if (!m_challengeSet) {
        static const ChallengeSetData kEmpty;
        const auto* row = LookUp<ChallengeSetList>(m_challengeSetGuid, "ChallengeSetData", "CacheChallengeSetData");
        m_challengeSet = row ? row : &kEmpty;
    }
    return m_challengeSet;
}

const OpponentData* MatchData::GetOpponentData() const {
    if (!m_opponent) {
        if (const auto* row = LookUp<OpponentList>(m_opponentGuid, "OpponentData", "CacheOpponentData")) {
            return row;
        }
        m_opponent = std::make_shared<OpponentData>();
    }
    return m_opponent.get();
}

// Without a valid first group the result is null, whatever the second one says.
std::shared_ptr<MatchEligibilityGroup> MatchData::EligibilityGroup() const {
    if (!m_matchEligilityGroup &&
        LookUp<CardGroupList>(m_eligibilityCardGroupGuid, "CardGroupData", "CacheEligibilityCardGroupData")) {
        std::vector<GUID> groups{m_eligibilityCardGroupGuid};
        std::vector<int> counts{m_eligibilityCardsRequired};
        if (m_secondCardsRequired > 0) {
            groups.push_back(m_secondCardGroupGuid);
            counts.push_back(m_secondCardsRequired);
        }
        m_matchEligilityGroup = MatchEligibilityGroup::Create(groups, counts, *DesignTable<CardGroupList>());
    }
    return m_matchEligilityGroup;
}

const MatchPrizeData* MatchData::GetMatchPrizeData() const {
    return LookUp<MatchPrizeList>(m_matchPrizeGuid, "MatchPrizeData", "CacheMatchPrizeData");
}

std::string MatchData::Quote() const {
    return Localisation::Localise(m_quote);
}

// Relies on the quick matches coming first in the enum: QuickMatchNormal is 1 and gives 2,
// Campaign is 3 and gives 0.
int MatchData::NumCardsForWin() const {
    int difficulty = static_cast<int>(m_matchType);
    return difficulty < kNumQuickMatchDifficultyLevels ? difficulty + 1 : 0;
}

WeatherType MatchData::GetWeatherType() const {
    return GetChallengeSetData()->GetWeatherType();
}

void MatchData::SetMatchType(std::string_view text) {
    std::string name(text);
    // The enum's names have no spaces: "Quick Match Easy" becomes "QuickMatchEasy".
    std::erase(name, ' ');
    std::optional type = EnumFromText<MatchTypeEnum>(name);
    if (!type) {
        throw DataImportException(fmt::format("'{}' is no kind of match", text));
    }
    m_matchType = *type;
}

void MatchList::SetEntries(const Sheet& sheet) {
    std::vector<MatchData> rows = ReadRows<MatchData>(sheet);
    // Inactive rows go before the table is filled, so a location that names one gets null for it
    // and logs an error.
    std::erase_if(rows, [](const MatchData& row) { return !row.m_active; });
    Take(std::move(rows), sheet);
}

}  // namespace gridlane

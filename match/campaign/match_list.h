// The matches of the campaign: their races, their opponent, what they demand of a hand and what can be won.
#pragma once

#include <string>

#include "contracts/match/i_single_player_match_data.h"
#include "contracts/match/race_types.h"
#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/guid_table.h"

namespace gridlane {

class MatchPrizeData;

/// A row of the sheet "Matches". It refers to rows of other sheets by their GUID, and logs an error if one doesn't
/// exist.
class MatchData : public Object, public ISinglePlayerMatchData {
public:
    NAMED_ENUM_IN_CLASS(MatchTypeEnum, int, QuickMatchEasy, QuickMatchNormal, QuickMatchHard, Campaign, FtueCampaign)
    static constexpr int kNumQuickMatchDifficultyLevels = 3;

    GUID m_matchGuid;
    std::string m_name;
    MatchTypeEnum m_matchType = MatchTypeEnum::QuickMatchEasy;
    bool m_active = false;
    int m_tier = 0;  // tier of the cars that fill gaps in the opponent's hand
    GUID m_challengeSetGuid;
    GUID m_opponentGuid;
    GUID m_eligibilityCardGroupGuid;
    int m_eligibilityCardsRequired = 0;
    GUID m_secondCardGroupGuid;  // only used together with the first group
    int m_secondCardsRequired = 0;
    GUID m_matchPrizeGuid;
    float m_scoreMultiplier = 1;
    std::string m_quote;  // key of a text
    int m_maxRQ = 0;

    const GUID& Guid() const override { return m_matchGuid; }
    std::string Name() const override { return m_name; }
    float ScoreMultiplier() const override { return m_scoreMultiplier; }
    int Tier() const override { return m_tier; }
    /// Neither is ever null: an empty row stands in for a missing one.
    const ChallengeSetData* GetChallengeSetData() const override;
    const OpponentData* GetOpponentData() const override;
    std::shared_ptr<MatchEligibilityGroup> EligibilityGroup() const override;
    /// Null for a match without prizes.
    const MatchPrizeData* GetMatchPrizeData() const;
    /// The text in the player's language.
    std::string Quote() const;

    bool IsCampaignMatch() const { return m_matchType == MatchTypeEnum::Campaign; }
    bool IsSinglePlayer() const { return IsCampaignMatch(); }
    /// One to three for a quick match, by its difficulty; 0 for all other matches.
    int NumCardsForWin() const;
    /// Changeable when only some races are wet.
    WeatherType GetWeatherType() const;

    /// Replaces the sheet's opponent, for a match that is put together while the game runs.
    void SetOpponent(std::shared_ptr<const OpponentData> opponent) { m_opponent = std::move(opponent); }
    /// Reads a kind such as "Quick Match Easy". Raises DataImportException for one that doesn't exist.
    void SetMatchType(std::string_view text);

    COLUMNS(MatchData, ("Match GUID", m_matchGuid), ("Match Name", m_name), (m_matchType), ("Active", m_active),
            ("Tier", m_tier), ("Challenge Set GUID", m_challengeSetGuid), ("Opponent GUID", m_opponentGuid),
            ("Eligibility Card Group GUID", m_eligibilityCardGroupGuid),
            ("Eligibility Cards Required", m_eligibilityCardsRequired),
            ("Second Card Group GUID", m_secondCardGroupGuid), ("Second Cards Required", m_secondCardsRequired),
            ("Match Prize GUID", m_matchPrizeGuid), ("Score Multiplier", m_scoreMultiplier), ("Quote", m_quote),
            (m_maxRQ), ("Match Type", SetMatchType))

    // These are looked up when they are first asked for.
    mutable const ChallengeSetData* m_challengeSet = nullptr;
    mutable std::shared_ptr<const OpponentData> m_opponent;  // null when the opponent is a row of the sheet
    mutable std::shared_ptr<MatchEligibilityGroup> m_matchEligilityGroup;
};

class MatchList : public GuidTable<MatchData> {
    DESCRIBE(MatchList, Object)
public:
    /// Leaves out the rows that aren't marked as active.
    void SetEntries(const Sheet& sheet) override;
    const std::vector<MatchData>& Matches() const { return Data(); }
};

}  // namespace gridlane

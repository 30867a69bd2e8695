// The matches of the festivals: their races and opponent, what they cost and what they demand of a hand.
#pragma once

#include "contracts/match/race_types.h"
#include "match/campaign/opponent_list.h"

namespace gridlane {

class CardGroupList;
class ChallengeSetList;
class FestivalPrizeData;

class FestivalMatchImportDataException : public DataImportException {
public:
    using DataImportException::DataImportException;
};

/// The sheet "FestivalOpponents". It has the same columns as the campaign's opponents.
class FestivalOpponentList : public GuidTable<OpponentData> {
    DESCRIBE(FestivalOpponentList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
};

/// A row of the sheet "FestivalMatches".
class FestivalMatchData : public Object, public ISinglePlayerMatchData {
public:
    GUID m_matchGuid;
    std::string m_name;
    bool m_active = false;
    int m_tier = 0;
    float m_scoreMultiplier = 1;
    int m_handRQ = 0;
    int m_cost = -1;  // in passes, which are spent whether the match is won or lost
    GUID m_challengeSetGuid;
    GUID m_opponentGuid;
    GUID m_prizeGuid;
    std::vector<GUID> m_staticEligibilityGuids;  // groups of cars; the next member says how many of each
    std::vector<int> m_staticEligibilityCardsRequiredCount;

    const GUID& Guid() const override { return m_matchGuid; }
    std::string Name() const override { return m_name; }
    float ScoreMultiplier() const override { return m_scoreMultiplier; }
    int Tier() const override { return m_tier; }
    /// These are null if the row doesn't exist.
    const ChallengeSetData* GetChallengeSetData() const override { return m_challengeSet; }
    const OpponentData* GetOpponentData() const override { return m_opponent; }
    const FestivalPrizeData* GetPrizeData() const;
    /// Never null: the group is empty when every hand may play.
    std::shared_ptr<MatchEligibilityGroup> EligibilityGroup() const override { return m_matchEligibilityGroup; }
    bool IsFestivalMatch() const override { return true; }
    int HandRQ() const override { return m_handRQ; }
    WeatherType GetWeatherType() const;

    /// Looks up the rows of other sheets that this one names.
    void Fixup(const CardGroupList& groups, const ChallengeSetList& sets, const FestivalOpponentList& opponents);

    COLUMNS(FestivalMatchData, (m_matchGuid), ("Match Name", m_name), ("Active", m_active), ("Tier", m_tier),
            ("Score Multiplier", m_scoreMultiplier), ("Hand RQ", m_handRQ), ("Cost", m_cost), (m_challengeSetGuid),
            (m_opponentGuid), (m_prizeGuid), (m_staticEligibilityGuids), (m_staticEligibilityCardsRequiredCount),
            (DefaultColumnMethod))
    void DefaultColumnMethod(std::string_view header, std::string_view cell);

    const ChallengeSetData* m_challengeSet = nullptr;
    const OpponentData* m_opponent = nullptr;
    std::shared_ptr<MatchEligibilityGroup> m_matchEligibilityGroup;
};

/// The first row is the match that ends the tutorial of the festivals.
class FestivalMatchDataList : public GuidTable<FestivalMatchData> {
    DESCRIBE(FestivalMatchDataList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// Null when there is no such row.
    const FestivalMatchData* GetEntryByIndex(int index) const;
    auto begin() const { return Data().begin(); }
    auto end() const { return Data().end(); }
};

}  // namespace gridlane

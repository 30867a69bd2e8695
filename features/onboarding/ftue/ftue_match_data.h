// The match of one lesson: lent cars against a fixed set of opponents, without requirements, stars or a prize board.
#pragma once

#include "contracts/match/i_single_player_match_data.h"
#include "contracts/match/race_types.h"
#include "features/onboarding/ftue/ftue_lesson_data.h"
#include "match/campaign/opponent_list.h"

namespace gridlane {

class FtueLesson;

class FtueMatchData : public Object, public ISinglePlayerMatchData {
public:
    /// `matchIndex` is the number of the lesson among all campaign lessons, from 1.
    FtueMatchData(std::shared_ptr<const FtueLessonData> lesson, int matchIndex);

    const GUID& Guid() const override { return GUID::Invalid; }
    /// The language key of the name.
    std::string Name() const override;
    float ScoreMultiplier() const override { return 1; }
    int Tier() const override { return 0; }
    /// Never null: an empty set replaces a missing one.
    const ChallengeSetData* GetChallengeSetData() const override;
    const OpponentData* GetOpponentData() const override { return &m_opponent; }
    std::shared_ptr<MatchEligibilityGroup> EligibilityGroup() const override { return nullptr; }
    bool IsFtueMatch() const override { return true; }

    const FtueLessonData& Lesson() const { return *m_lesson; }
    const std::string& LessonId() const { return m_lesson->m_id; }
    int MatchIndex() const { return m_matchIndex; }
    const CardRecordList& TargetPlayerCards() const { return m_lesson->m_playerCards; }
    /// The picture to show instead of that of a race. Empty for most lessons.
    const std::string& CustomImagePath() const { return m_lesson->m_customImagePath; }
    /// The text in the player's language.
    std::string Quote() const;
    WeatherType GetWeatherType() const;

private:
    std::shared_ptr<const FtueLessonData> m_lesson;
    int m_matchIndex;
    OpponentData m_opponent;
    mutable const ChallengeSetData* m_challengeSet = nullptr;  // looked up when it is first asked for
};

/// What the list of the driving school shows.
struct FtueCampaignData {
    std::string m_name;
    std::vector<std::shared_ptr<FtueMatchData>> m_matches;
    std::shared_ptr<FtueLesson> m_awardLesson;  // null unless the school ends with the choice of a car
};

}  // namespace gridlane

// The match of one lesson: lent cars against set opponents, without requirements, stars or a prize board.
#pragma once

#include "contracts/match/i_single_player_match_data.h"
#include "contracts/match/race_types.h"
#include "features/onboarding/ftue/ftue_lesson_data.h"
#include "match/campaign/opponent_list.h"

namespace gridlane {

class FtueLesson;

class FtueMatchData : public Object, public ISinglePlayerMatchData {
public:
    /// `matchIndex` is the lesson's place among all of the campaign's lessons, from 1.
    FtueMatchData(std::shared_ptr<const FtueLessonData> lesson, int matchIndex);

    const GUID& Guid() const override { return GUID::Invalid; }
    /// The key of a text.
    std::string Name() const override;
    float ScoreMultiplier() const override { return 1; }
    int Tier() const override { return 0; }
    /// Never null: an empty set stands in for a missing one.
    const ChallengeSetData* GetChallengeSetData() const override;
    const OpponentData* GetOpponentData() const override { return &m_opponent; }
    std::shared_ptr<MatchEligibilityGroup> EligibilityGroup() const override { return nullptr; }
    bool IsFtueMatch() const override { return true; }

    const FtueLessonData& Lesson() const { return *m_lesson; }
    const std::string& LessonId() const { return m_lesson->m_id; }
    int MatchIndex() const { return m_matchIndex; }
    const CardRecordList& TargetPlayerCards() const { return m_lesson->m_playerCards; }
    /// In place of the picture of its first race; mostly empty.
    const std::string& CustomImagePath() const { return m_lesson->m_customImagePath; }
    /// In the player's language.
    std::string Quote() const;
    WeatherType GetWeatherType() const;

private:
    std::shared_ptr<const FtueLessonData> m_lesson;
    int m_matchIndex;
    OpponentData m_opponent;
    mutable const ChallengeSetData* m_challengeSet = nullptr;  // once it was asked for
};

/// The driving school as its list shows it.
struct FtueCampaignData {
    std::string m_name;
    std::vector<std::shared_ptr<FtueMatchData>> m_matches;
    std::shared_ptr<FtueLesson> m_awardLesson;  // null unless it ends with the choice of a car
};

}  // namespace gridlane

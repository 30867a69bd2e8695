// What the server says of one lesson.
#pragma once

#include <string>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "engine/core/date_time.h"
#include "match/prizes/event_prize_data.h"

namespace gridlane {

class CardPackData;
struct NewFtueLessonDto;

class FtueLessonData {
public:
    using Prizes = std::vector<std::shared_ptr<EventPrizeData>>;
    static constexpr int kNoCampaignRace = -1;

    /// Without its cards, which take longer: see FillCards.
    explicit FtueLessonData(const NewFtueLessonDto& record);
    /// May run on any thread.
    void FillCards(const NewFtueLessonDto& record, DateTime now);

    /// Of all its lists in their order. Where the player chooses, the server is told a place among these.
    std::vector<GUID> PrizesOfType(PrizeType type) const;
    /// Null when it pays no pack that the game knows.
    std::shared_ptr<CardPackData> GetFirstCardPackReward() const;

    std::string m_id;
    std::string m_name;  // for the analytics
    std::string m_tutorialFlag;
    bool m_isRaceInCampaign;
    int m_unlocksCampaignRace;   // this match of the campaign, from 0, and all later ones wait for the lesson
    int m_requiresCampaignRace;  // and the lesson for a win in this one
    std::vector<Prizes> m_prizesOnCompletion;
    std::string m_displayName;  // this and the flavour text are keys
    std::string m_flavourText;
    std::string m_customImagePath;
    GUID m_challengeSetId;
    CardRecordList m_opponents;
    CardRecordList m_playerCards;  // null for a gap
    int m_lessonOrderId = 0;
};

}  // namespace gridlane

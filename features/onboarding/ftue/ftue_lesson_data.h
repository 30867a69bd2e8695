// What the server tells the game about one lesson.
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

    /// Leaves out the cards, which take longer to make: see FillCards.
    explicit FtueLessonData(const NewFtueLessonDto& record);
    /// Adds the cards. It may run on any thread.
    void FillCards(const NewFtueLessonDto& record, DateTime now);

    /// The ids of all prizes of that type, from all lists in their order. When the player chooses one, the server is
    /// told its position here.
    std::vector<GUID> PrizesOfType(PrizeType type) const;
    /// Null when the lesson pays no pack, or one that this game doesn't know.
    std::shared_ptr<CardPackData> GetFirstCardPackReward() const;

    std::string m_id;
    std::string m_name;  // for analytics
    std::string m_tutorialFlag;
    bool m_isRaceInCampaign;
    int m_unlocksCampaignRace;   // this campaign match, from 0, and all later ones wait for the lesson
    int m_requiresCampaignRace;  // the lesson waits for a win in this campaign match
    std::vector<Prizes> m_prizesOnCompletion;
    std::string m_displayName;  // this and the flavour text are language keys
    std::string m_flavourText;
    std::string m_customImagePath;
    GUID m_challengeSetId;
    CardRecordList m_opponents;
    CardRecordList m_playerCards;  // null where the hand has a gap
    int m_lessonOrderId = 0;       // for analytics; lessons on demand have no order, and share one number
};

}  // namespace gridlane

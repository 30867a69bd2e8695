// What the player has got for an event that is over, or for a lesson.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "match/prizes/prize_utils.h"
#include "network/records/record.h"

namespace gridlane {

struct CardRecordDto;
struct ClaimEventPrizeV2ResponseDto;

class EventRewardData : public Object {
public:
    EventRewardData(const ClaimEventPrizeV2ResponseDto& claim, int trophyScoreStart, int trophyScoreFinish);
    /// The reward of a lesson.
    EventRewardData(const OptionalRecords<CardRecordDto>& cardPackCards,
                    const OptionalRecords<CardRecordDto>& individualCards,
                    const OptionalList<OptionalText>& inventoryPrizes);

    /// Of the event's prize table, with the car that was drawn in place of its group. None when the table is unknown.
    EventPrizes GetPrizes(int tierNum) const;

    std::string m_eventName;
    std::string m_eventAnalyticName;
    int m_leaderboardPosition = 0;
    int m_leaderboardEntrants = 0;
    int m_trophyScoreStart = 0;
    int m_trophyScoreFinish = 0;
    GUID m_prizeId;  // of the table
    GUID m_itemId;   // of the first item
    CardRecordList m_individualCards;
    CardRecordList m_cardPackCards;
    bool m_wasRejectedFromTier = false;     // too few tickets were played for the tier of the place
    std::optional<int> m_prizeTierAwarded;  // when the server has said it
    int m_numberTicketsUsed = 0;
};

}  // namespace gridlane

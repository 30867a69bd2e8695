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
    /// Makes the reward of a lesson.
    EventRewardData(const OptionalRecords<CardRecordDto>& cardPackCards,
                    const OptionalRecords<CardRecordDto>& individualCards,
                    const OptionalList<OptionalText>& inventoryPrizes);

    /// The tier's prizes from the event's prize table. A car that was drawn from a group replaces the group. Empty when
    /// the game doesn't know the table.
    EventPrizes GetPrizes(int tierNum) const;

    std::string m_eventName;
    std::string m_eventAnalyticName;
    int m_leaderboardPosition = 0;
    int m_leaderboardEntrants = 0;
    int m_trophyScoreStart = 0;
    int m_trophyScoreFinish = 0;
    GUID m_prizeId;  // GUID of the prize table
    GUID m_itemId;   // GUID of the first item
    CardRecordList m_individualCards;
    CardRecordList m_cardPackCards;
    bool m_wasRejectedFromTier = false;     // the player has played too few tickets for the tier of their place
    std::optional<int> m_prizeTierAwarded;  // empty if the server hasn't sent it
    int m_numberTicketsUsed = 0;
};

}  // namespace gridlane

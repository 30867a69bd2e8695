/*
 * Gathers what a claim or a lesson has brought: the cards, the first item and, for events, the
 * result. The prizes themselves aren't stored; GetPrizes looks them up by m_prizeId in the event
 * manager's table on each call, and uses the cards received to fill in a car drawn from a group.
 */
#include "match/prizes/event_reward_data.h"

#include "cards/card_data_utils.h"
#include "cards/card_record.h"
#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/game.h"
#include "foundation/log/debug_utils.h"
#include "match/prizes/tiered_event_prize_data.h"
#include "network/records/event_records.h"

namespace gridlane {

// Only the first item is kept, and the invalid GUID stands for none. The event's fields keep their
// defaults.
EventRewardData::EventRewardData(const OptionalRecords<CardRecordDto>& cardPackCards,
                                 const OptionalRecords<CardRecordDto>& individualCards,
                                 const OptionalList<OptionalText>& inventoryPrizes)
    : m_itemId(inventoryPrizes->empty() ? GUID::Invalid : GUID(*inventoryPrizes->front())),
      m_individualCards(CardDataUtils::CardRecordListFromDtoConvertion(*individualCards)),
      m_cardPackCards(CardDataUtils::CardRecordListFromDtoConvertion(*cardPackCards)) {}

EventRewardData::EventRewardData(const ClaimEventPrizeV2ResponseDto& claim, int trophyScoreStart, int trophyScoreFinish)
    : EventRewardData(claim.cardPackCards, claim.individualCards, claim.inventoryPrizes) {
    m_eventName = *claim.eventName;
    m_eventAnalyticName = claim.analyticsName->empty() ? "None - Not Received" : *claim.analyticsName;
    m_leaderboardPosition = claim.finalPosition.value_or(0);
    m_leaderboardEntrants = claim.numEntrants.value_or(0);
    m_trophyScoreStart = trophyScoreStart;
    m_trophyScoreFinish = trophyScoreFinish;
    m_prizeId = GUID(*claim.tieredPrizeId);
    m_wasRejectedFromTier = claim.rejectedFromTier.value_or(false);
    // Stays optional, unlike the figures around it, so that a missing tier can be told from tier
    // 0.
    m_prizeTierAwarded = claim.finalTier;
    m_numberTicketsUsed = claim.numMatches.value_or(0);
}

EventPrizes EventRewardData::GetPrizes(int tierNum) const {
    std::shared_ptr<TieredEventPrizeData> table = Game::Find<IEventModeManager>()->GetTieredEventPrizeData(m_prizeId);
    if (!table) {
        DebugUtils::LogError(this, "Unable to prizes for prizeId: " + m_prizeId.ToString());
        return {};
    }
    EventPrizes prizes = table->GetPrizes(tierNum);
    // Only the first group is replaced, by the first individual card. The list gets a new prize
    // object, so the one from the table isn't altered; -1 is the amount that cards carry elsewhere
    // too.
    auto group = std::ranges::find(prizes, PrizeType::GroupCard, &EventPrizeData::Type);
    // Without a card the group stays in the result, and the error is only logged.
    if (group != prizes.end() && m_individualCards.empty()) {
        DebugUtils::LogError(this, "EventRewardData: GroupCard prize found but no card awarded!");
    } else if (group != prizes.end()) {
        *group = std::make_shared<EventPrizeData>(PrizeType::Card, -1, m_individualCards.front()->CardData().Guid());
    }
    return prizes;
}

}  // namespace gridlane

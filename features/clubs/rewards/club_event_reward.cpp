/*
 * Turns the server's prize records into the rewards for a finished battle or season. Both kinds
 * share the four prize lists and the levels in ClubEventReward, but each sorts the record's lists
 * in its own way before the base class stores them. GetPrizeValue then adds up one type of prize
 * across the lists.
 */
#include "features/clubs/rewards/club_event_reward.h"

#include "foundation/text/parse.h"
#include "network/records/club_records.h"

namespace gridlane {

namespace {

std::vector<ClubPrize> ReceiveFactionPrizeList(const OptionalRecords<ClubEventPrizeDto>& records) {
    std::vector<ClubPrize> prizes;
    for (const std::shared_ptr<ClubEventPrizeDto>& record : *records) {
        // Empty records are skipped, so the result can be shorter than the server's list.
        if (record) {
            prizes.push_back({static_cast<PrizeType>(record->prizeType), *record->prizeValue});
        }
    }
    return prizes;
}

/// After a battle, the "position" prizes are for the player's place on the leaderboard.
ClubEventPrize ReceiveEndOfEventPrize(const ClubEventPrizesDto& record) {
    // positionPrizes goes to the performance list here, and the record's performancePrizes is not
    // read.
    return {.m_resultPrizes = ReceiveFactionPrizeList(record.resultPrizes),
            .m_participationPrizes = ReceiveFactionPrizeList(record.participationPrizes),
            .m_performancePrizes = ReceiveFactionPrizeList(record.positionPrizes),
            .m_factionRankPrizes = ReceiveFactionPrizeList(record.factionRankPrizes)};
}

/// After a season, the "position" prizes are for the place of the faction.
ClubEventPrize ReceiveEndOfSeasonPrize(const ClubEventPrizesDto& record) {
    // Here positionPrizes goes to the result list instead, and the record's resultPrizes is not
    // read.
    return {.m_resultPrizes = ReceiveFactionPrizeList(record.positionPrizes),
            .m_participationPrizes = ReceiveFactionPrizeList(record.participationPrizes),
            .m_performancePrizes = ReceiveFactionPrizeList(record.performancePrizes),
            .m_factionRankPrizes = ReceiveFactionPrizeList(record.factionRankPrizes)};
}

}  // namespace

int SumOf(const std::vector<ClubPrize>& prizes, PrizeType type) {
    int sum = 0;
    for (const ClubPrize& prize : prizes) {
        // Values are text. One that can't be parsed as a whole number adds 0, so "50", "abc" and
        // "25" of the same type give 75.
        sum += prize.m_prize_type == type ? Parse<int32_t>(prize.m_prize_value).value_or(0) : 0;
    }
    return sum;
}

int ClubEventPrize::GetPrizeValue(PrizeType prizeType) const {
    int sum = 0;
    // The list holds pointers, so no prizes are copied.
    for (const auto* list : {&m_resultPrizes, &m_participationPrizes, &m_performancePrizes, &m_factionRankPrizes}) {
        sum += SumOf(*list, prizeType);
    }
    return sum;
}

// The prize lists come in ready-made because their mapping depends on the kind of reward; the
// levels are read the same way for both.
ClubEventReward::ClubEventReward(const GUID& id, const ClubEventPrizesDto& prizes, ClubEventPrize prize)
    : m_id(id),
      m_prize(std::move(prize)),
      m_factionRank(prizes.factionRankLevel.value()),
      m_participation(prizes.participationLevel.value()),
      m_performance(prizes.performanceLevel.value()) {}

// Whether the player won and the multiplier come from the caller, not from the record. The
// multiplier is stored beside the prizes and is not applied to them here.
EndOfEventReward::EndOfEventReward(const GUID& id, const ClubEventPrizesDto& prizes, bool isWinner,
                                   ClubRewardMultiplier multiplier)
    : ClubEventReward(id, prizes, ReceiveEndOfEventPrize(prizes)), m_isWinner(isWinner), m_multiplier(multiplier) {}

// The faction's final place comes from the record's outcome, which the reward for a battle doesn't
// read.
EndOfSeasonReward::EndOfSeasonReward(const GUID& id, const ClubEventPrizesDto& prizes)
    : ClubEventReward(id, prizes, ReceiveEndOfSeasonPrize(prizes)), m_factionPosition(prizes.outcome.value()) {}

}  // namespace gridlane

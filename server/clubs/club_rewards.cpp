// Pays the rewards of battles and seasons, each of them once, and sells the multiplier that raises them.
#include "features/clubs/rewards/club_reward_table.h"
#include "foundation/sheets/design_table.h"
#include "network/requests/club_requests.h"
#include "server/clubs/club_member.h"
#include "server/clubs/wars.h"
#include "server/game_server.h"
#include "server/matches/prizes.h"
#include "server/progression/goal_counter.h"
#include "server/progression/prize_growth.h"

namespace gridlane {

namespace {

using namespace war_rules;
using enum ClubRewardList;

/// Pays the rewards of one level from each list, and notes what was really paid.
class Paymaster {
public:
    Paymaster(Call& call, ClubMember& member)
        : m_call(call), m_member(member), m_growth(*call.player, call.server.Now()) {}

    // The value picks the level that it reaches in the list, and that level is reported even if
    // nothing is paid. Cash grows first and is multiplied after that, while gold is paid as the
    // table gives it. The returned prizes hold the amounts after growth, multiplier and daily cap.
    RecordList<ClubEventPrizeDto> Pay(ClubRewardList list, int value, std::optional<int32_t>& level) {
        const ClubRewardLevel& reward = DesignTable<ClubRewardTable>()->Reached(list, value);
        level = reward.level;
        int cash = Multiplied(m_growth.Cash(reward.cash), Config().ClubRewardMultiplierForSoftCurrency);
        // EarnInBattle already adds the points and returns what the cap let through, so the answer
        // shows 20 if only 20 of 50 points fitted.
        int points = m_member.EarnInBattle(Multiplied(reward.factionPoints, Config().ClubRewardMultiplierForClubXP));
        RecordList<ClubEventPrizeDto> paid;
        for (auto [type, amount] :
             {std::pair(PrizeType::Cash, cash), {PrizeType::Gold, reward.gold}, {PrizeType::FactionPoints, points}}) {
            if (amount == 0) {
                continue;
            }
            // The points are in the record by now. GrantPrize would lead to GiveFactionPoints,
            // which would add them a second time and past the cap.
            if (type != PrizeType::FactionPoints) {
                GrantPrize(m_call, {type, amount, GUID::Invalid});
            }
            ClubEventPrizeDto& prize = *paid.emplace_back(std::make_shared<ClubEventPrizeDto>());
            prize.prizeType = static_cast<int32_t>(type);
            prize.prizeValue = std::to_string(amount);
        }
        return paid;
    }

private:
    // The fraction is cut off: with a multiplier of 1.5, an amount of 5 becomes 7.
    int Multiplied(int amount, float multiplier) const {
        return m_member.HoldsMultiplier() ? static_cast<int>(static_cast<float>(amount) * multiplier) : amount;
    }

    Call& m_call;
    ClubMember& m_member;
    PrizeGrowth m_growth;
};

// Takes the claim out of the war once it is paid, which is what stops a second payment. The
// seasons are tidied last, when the claim is gone.
void Settle(Call& call, ClubMember& member, const CalendarRun& season, const std::function<void(War&)>& forgetClaim) {
    CountAsWonIn(*call.player, MatchMode::ClubEvent);
    ChangeWar(call.server, season, forgetClaim);
    ForgetSettledSeasons(call.server, member);
}

void PayForBattle(Call& call, ClubMember& member, const War::Result& result, ClaimClubEventPrizeResponseDto& answer) {
    answer.finalPosition = result.position;
    answer.numEntrants = result.entrants;
    answer.participation = result.matches;
    answer.winningFactionId = FactionId(result.winner).ToString();
    Paymaster paymaster(call, member);
    ClubEventPrizesDto& prizes = *(answer.prizes = std::make_shared<ClubEventPrizesDto>());
    // The rank comes first, because each call to Pay may add faction points and so lift the player
    // to a higher rank level within the same claim. Here the level is that of the points held
    // before the claim.
    prizes.factionRankPrizes = paymaster.Pay(EventRank, member.FactionPoints(), prizes.factionRankLevel);
    // The comparison becomes the value that is looked up: 1 for a win, 0 otherwise.
    prizes.resultPrizes = paymaster.Pay(EventOutcome, result.winner == member.Faction(), prizes.outcome);
    prizes.participationPrizes = paymaster.Pay(EventParticipation, result.matches, prizes.participationLevel);
    prizes.positionPrizes = paymaster.Pay(EventPerformance, result.Percentile(), prizes.performanceLevel);
}

void ClaimBattle(Call& call, const ClaimClubEventPrizeRequest& request, ClaimClubEventPrizeResponseDto& answer) {
    ClubMember member(*call.player, call.server.Now());
    // Both loops run over copies, the list of seasons and that of results, so Settle can remove
    // entries while they run. An event without a result of this player pays nothing, and the
    // answer then holds only the standing.
    for (const CalendarRun& season : member.SeasonsFoughtIn()) {
        for (const War::Result& result : WarOf(call.server, season).ResultsOf(member.Id())) {
            if (result.eventId == request.eventId) {
                PayForBattle(call, member, result, answer);
                Settle(call, member, season, [&](War& war) { war.ForgetResult(member.Id(), result.eventId); });
            }
        }
    }
    // Read after the payment, so that it includes the points just earned.
    answer.factionPlayerData = member.Standing();
}

// The war must have a veteran entry for the member, since it is dereferenced at once; ClaimSeason
// checks that first.
void PayForSeason(Call& call, ClubMember& member, const War& war, ClaimFactionPrizeResponseDto& answer) {
    const War::Veteran& veteran = *war.FindVeteran(member.Id());
    answer.factionPosition = war.PlaceOf(member.Faction());
    answer.finalScore = veteran.score;
    answer.participation = veteran.matches;
    Paymaster paymaster(call, member);
    ClubEventPrizesDto& prizes = *(answer.completedFactionSeasonPrizes = std::make_shared<ClubEventPrizesDto>());
    prizes.factionRankPrizes = paymaster.Pay(SeasonRank, member.FactionPoints(), prizes.factionRankLevel);
    // The place counts from 0 for the faction with the most land, as War::PlaceOf gives it.
    prizes.positionPrizes = paymaster.Pay(SeasonOutcome, *answer.factionPosition, prizes.outcome);
    prizes.participationPrizes = paymaster.Pay(SeasonParticipation, veteran.matches, prizes.participationLevel);
    // The average over the battles: a sum of 170 from 2 battles gives 85. The divisor is at least
    // 1, since NoteResults counts a battle whenever it makes a veteran.
    prizes.performancePrizes =
        paymaster.Pay(SeasonPerformance, veteran.percentiles / veteran.battles, prizes.performanceLevel);
}

/// Only a player who has raced in the season gets its reward.
void ClaimSeason(Call& call, const ClaimFactionSeasonPrizeRequest& request, ClaimFactionPrizeResponseDto& answer) {
    ClubMember member(*call.player, call.server.Now());
    for (const CalendarRun& season : member.SeasonsFoughtIn()) {
        if (season.id != request.factionSeasonId) {
            continue;
        }
        if (const War& war = WarOf(call.server, season); war.IsOver() && war.FindVeteran(member.Id())) {
            // The payment reads the veteran entry that Settle then removes, so the two can't
            // change places.
            PayForSeason(call, member, war, answer);
            Settle(call, member, season, [&](War& changed) { changed.ForgetVeteran(member.Id()); });
        }
    }
    answer.factionPlayerData = member.Standing();
}

// The records name their level and limit differently, so the caller passes pointers to the fields
// to fill. Without a limit, as for the outcomes, that step is left out.
template <class Dto>
RecordList<Dto> Listed(const PrizeGrowth& growth, ClubRewardList list, std::optional<int32_t> Dto::* level,
                       std::optional<int32_t> Dto::* limit = nullptr) {
    RecordList<Dto> records;
    for (const ClubRewardLevel* reward : DesignTable<ClubRewardTable>()->LevelsOf(list)) {
        Dto& record = *records.emplace_back(std::make_shared<Dto>());
        record.*level = reward->level;
        if (limit) {
            record.*limit = reward->limit;
        }
        // Shown with the player's growth but without the multiplier, which the game gets in the
        // standing.
        record.softCurrency1 = growth.Cash(reward->cash);
        record.factionPoints = reward->factionPoints;
    }
    return records;
}

void TellRewardValues(Call& call, const ClubEventRewardValuesRequest&, ClubEventRewardInfoResponseDto& answer) {
    PrizeGrowth growth(*call.player, call.server.Now());
    ClubEventRewardsDto& rewards = *(answer.clubEventRewards = std::make_shared<ClubEventRewardsDto>());
    rewards.outcomeRewards = Listed(growth, EventOutcome, &OutcomeRewardDto::outcome);
    rewards.participationRewards = Listed(growth, EventParticipation, &ParticipationRewardDto::participationLevel,
                                          &ParticipationRewardDto::minRaces);
    rewards.performanceClubEventReward =
        Listed(growth, EventPerformance, &PerformanceClubEventRewardDto::performanceLevel,
               &PerformanceClubEventRewardDto::minLeaderboardPercentile);
    rewards.rankRewards =
        Listed(growth, EventRank, &RankRewardDto::clubRankLevel, &RankRewardDto::minLifetimeFactionPoints);
}

void BuyMultiplier(Call& call, const BuyClubRewardMultiplierRequest&, ClubEventBuyMultiplierResponseDto& answer) {
    ClubMember member(*call.player, call.server.Now());
    // Charges nothing while a multiplier still runs; the standing then tells the game the expiry
    // that is already paid for.
    member.BuyMultiplier();
    answer.factionPlayerData = member.Standing();
}

// Uses the uncapped path, so these points leave today's count alone. No cards come of them, hence
// the empty list.
RecordList<CardRecordDto> GiveFactionPoints(Call& call, const EventPrizeData& prize) {
    ClubMember(*call.player, call.server.Now()).AddFactionPoints(prize.IntValue());
    return {};
}

const Endpoint s_claimBattle(&ClaimBattle);
const Endpoint s_claimSeason(&ClaimSeason);
const Endpoint s_rewardValues(&TellRewardValues);
const Endpoint s_buyMultiplier(&BuyMultiplier);
const PrizeGiver s_factionPoints(PrizeType::FactionPoints, &GiveFactionPoints);

}  // namespace

}  // namespace gridlane

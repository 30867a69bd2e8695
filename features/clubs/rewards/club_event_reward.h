// The result of a claim, for the reward screens and the analytics.
#pragma once

#include <string>
#include <vector>

#include "contracts/match/prize_type.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

struct ClubEventPrizesDto;

struct ClubPrize {
    PrizeType m_prize_type{};
    std::string m_prize_value{};  // an amount or an id
};

/// The sum of the prizes of that kind.
int SumOf(const std::vector<ClubPrize>& prizes, PrizeType type);

/// The prizes of one claim as they were paid. The multiplier and the daily limit are already applied.
struct ClubEventPrize {
    /// The sum of the prizes of that kind in all four lists.
    int GetPrizeValue(PrizeType prizeType) const;

    std::vector<ClubPrize> m_resultPrizes{};  // for the outcome of a battle, or the faction's place in a season
    std::vector<ClubPrize> m_participationPrizes{};
    std::vector<ClubPrize> m_performancePrizes{};
    std::vector<ClubPrize> m_factionRankPrizes{};
};

/// What the multiplier of rewards does. This is the one that the player has, or else the one on offer.
struct ClubRewardMultiplier {
    bool m_isHeld = false;
    int m_hardCurrencyCost = 0;
    float m_cashValue = 1;
    float m_clubXPValue = 1;
};

/// The constructors throw if the server's answer lacks a level.
class ClubEventReward : public Object {
public:
    GUID m_id;  // the id of the battle or of the season
    ClubEventPrize m_prize;
    // The levels that the player has reached: see ClubRewardCriteriaList.
    int m_factionRank;
    int m_participation;
    int m_performance;

protected:
    ClubEventReward(const GUID& id, const ClubEventPrizesDto& prizes, ClubEventPrize prize);
};

class EndOfEventReward final : public ClubEventReward {
public:
    EndOfEventReward(const GUID& id, const ClubEventPrizesDto& prizes, bool isWinner, ClubRewardMultiplier multiplier);

    bool m_isWinner;
    ClubRewardMultiplier m_multiplier;
};

class EndOfSeasonReward final : public ClubEventReward {
public:
    EndOfSeasonReward(const GUID& id, const ClubEventPrizesDto& prizes);

    /// The faction's place, counted from 1.
    int FactionPosition() const { return m_factionPosition + 1; }

private:
    int m_factionPosition;
};

}  // namespace gridlane

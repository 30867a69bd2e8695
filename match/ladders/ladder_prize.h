// A prize of a ladder's rung, or the gift of a day.
#pragma once

#include <memory>
#include <vector>

#include "match/prizes/event_prize_data.h"

namespace gridlane {

class LadderPrize : public EventPrizeData {
public:
    /// A prize that can be won once.
    explicit LadderPrize(const PrizeDto& prize) : EventPrizeData(prize), m_maxClaims(1) {}
    LadderPrize(const PrizeDto& prize, int maxClaims) : EventPrizeData(prize), m_maxClaims(maxClaims) {}

    /// The rung that the prize belongs to.
    int Index() const { return m_index; }
    void SetIndex(int index) { m_index = index; }
    /// How many wins of the rung bring the prize: 0 means every win, -1 none.
    int MaxClaims() const { return m_maxClaims; }
    bool IsInfinitelyClaimable() const { return m_maxClaims == 0; }
    /// Whether the rung's first, second... win brings it. The game and the server both use this rule.
    static bool IsGivenForWin(int maxClaims, int win) { return maxClaims == 0 || win <= maxClaims; }

private:
    int m_index = 0;
    int m_maxClaims;
};

using LadderPrizes = std::vector<std::shared_ptr<LadderPrize>>;

}  // namespace gridlane

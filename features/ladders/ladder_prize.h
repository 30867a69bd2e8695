// A prize of a ladder's rung, and the gift of a day.
#pragma once

#include "match/prizes/event_prize_data.h"

namespace gridlane {

class LadderPrize : public EventPrizeData {
public:
    /// Comes once.
    explicit LadderPrize(const PrizeDto& prize) : EventPrizeData(prize), m_maxClaims(1) {}

    /// The rung that gives it.
    int Index() const { return m_index; }
    void SetIndex(int index) { m_index = index; }
    /// How many wins of its rung give it: 0 all of them, -1 none.
    int MaxClaims() const { return m_maxClaims; }
    bool IsInfinitelyClaimable() const { return m_maxClaims == 0; }

private:
    int m_index = 0;
    int m_maxClaims;
};

}  // namespace gridlane

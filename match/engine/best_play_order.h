// Helps designers to find out which card should drive which race.
#pragma once

#include <vector>

#include "foundation/containers/lists.h"

namespace gridlane {

struct BestPlayOrder {
    std::vector<int> order{};  // the index of a card for each race
    int total = 0;

    /// `scores` has a row for each race and a column for each card. If several orders reach the best score, the first
    /// is taken.
    static BestPlayOrder Of(const Table<int>& scores, size_t numCards);
};

}  // namespace gridlane

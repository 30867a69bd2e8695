// The garage as columns of two: buttons, cards, free slots.
#pragma once

#include <memory>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "engine/core/enum_type.h"
#include "ui/lists/grid_items.h"

namespace gridlane {

/// What a cell of the garage holds when it isn't a card.
NAMED_ENUM(GarageTile, int, EmptyCardSlot, BuyGarageSlotsSlot, ShowHeldCardsSlot)

/// The pairs are filled anew with each build and stay the same objects, so that a large garage is rebuilt quickly.
class CardPairs {
public:
    static constexpr int kMostEmptySlots = 8;

    struct Extras {
        int freeSlots = 0;
        /// With them come the free slots; without, a free slot only fills up the last pair.
        bool showButtons = true;
        /// A garage that is more than twice as long has the buttons at its end as well.
        int pairsInView = 0;
    };

    void Build(const CardRecordList& cards, Extras extras);
    const std::vector<std::shared_ptr<GridRow>>& Pairs() const { return m_pairs; }

private:
    void Add(Param first, Param second);

    std::vector<std::shared_ptr<GridRow>> m_pairs;
    std::vector<std::shared_ptr<GridRow>> m_pool;  // all that were ever needed
};

}  // namespace gridlane

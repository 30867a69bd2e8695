// Arranges the garage in columns of two cells: buttons, cards and free slots.
#pragma once

#include <memory>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "engine/core/enum_type.h"
#include "ui/lists/grid_items.h"

namespace gridlane {

/// The content of a cell that isn't a card.
NAMED_ENUM(GarageTile, int, EmptyCardSlot, BuyGarageSlotsSlot, ShowHeldCardsSlot)

/// The pairs are reused and only filled again each time, so that a large garage is rebuilt quickly.
class CardPairs {
public:
    static constexpr int kMostEmptySlots = 8;

    struct Extras {
        int freeSlots = 0;
        /// With the buttons, free slots are shown too. Without them, a free slot is only used to fill up the last pair.
        bool showButtons = true;
        /// If the garage is more than twice as long as this, the buttons are repeated at its end.
        int pairsInView = 0;
    };

    void Build(const CardRecordList& cards, Extras extras);
    const std::vector<std::shared_ptr<GridRow>>& Pairs() const { return m_pairs; }

private:
    void Add(Param first, Param second);

    std::vector<std::shared_ptr<GridRow>> m_pairs;
    std::vector<std::shared_ptr<GridRow>> m_pool;  // all pairs that were ever needed
};

}  // namespace gridlane

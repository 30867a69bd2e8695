/*
 * Turns a list of cards into rows of two cells, with the buttons first, then cards, then free
 * slots, and takes the rows from a pool that it keeps between builds.
 */
#include "features/garage/grids/card_pairs.h"

#include "cards/card_record.h"

namespace gridlane {

void CardPairs::Build(const CardRecordList& cards, Extras extras) {
    int numCards = static_cast<int>(cards.size());
    int numFilled = numCards + std::min(extras.freeSlots, kMostEmptySlots);
    // Rounds up to whole pairs: 5 cards and 2 free slots give 4 pairs with the buttons, the last
    // cell being empty, and 3 pairs without them, where one free slot fills the sixth cell.
    int numPairs = ((extras.showButtons ? numFilled : numCards) + 1) / 2;
    auto cell = [&](int i) {
        return i < numCards ? Param(cards[i]) : i < numFilled ? Param(GarageTile::EmptyCardSlot) : Param();
    };

    m_pairs.clear();
    if (extras.showButtons) {
        Add(GarageTile::BuyGarageSlotsSlot, GarageTile::ShowHeldCardsSlot);
    }
    for (int pair = 0; pair < numPairs; ++pair) {
        Add(cell(2 * pair), cell(2 * pair + 1));
    }
    if (extras.showButtons && numPairs > 2 * extras.pairsInView) {
        Add(GarageTile::BuyGarageSlotsSlot, GarageTile::ShowHeldCardsSlot);
    }
}

void CardPairs::Add(Param first, Param second) {
    // The pool grows only when all its rows are in use. Rows handed out by an earlier build are
    // overwritten by the next.
    if (m_pool.size() == m_pairs.size()) {
        m_pool.push_back(std::make_shared<GridRow>(std::vector<Param>(2)));
    }
    GridRow& pair = *m_pairs.emplace_back(m_pool[m_pairs.size()]);
    pair.cells[0] = std::move(first);
    pair.cells[1] = std::move(second);
}

}  // namespace gridlane

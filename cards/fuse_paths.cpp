/*
 * Holds the rules for which cards can be fused together: three cards on the standard path, or a
 * single duplicate legendary on the other. SelectFuseableCards finds the duplicates and stores
 * them; the later checks of dropped cards and of the slot ask IsDuplicate.
 */
#include "cards/fuse_paths.h"

#include <algorithm>
#include <unordered_map>

#include "cards/card_record.h"
#include "contracts/cards/i_card_filtering_manager.h"

namespace gridlane {

bool StandardFusePath::CanDoFuse(const CardRecordList& droppedCards) const {
    // Empty places are null entries and count towards the size, so they are ruled out separately.
    return droppedCards.size() == 3 && std::ranges::count(droppedCards, nullptr) == 0;
}

DuplicateLegendariesFusePath::DuplicateLegendariesFusePath(const Ref<ICardFilteringManager>& filteringManager)
    : m_filteringManager(filteringManager) {}

void DuplicateLegendariesFusePath::SelectFuseableCards(const CardRecord&, const CardRecordList& keptCards,
                                                       CardRecordList& fuseableCards) {
    auto legendaries = [this](const CardRecordList& cards) {
        return m_filteringManager->ApplyQueryCardRecordList(R"("economictier"="7")", cards).value_or(CardRecordList());
    };
    std::unordered_map<const CardData*, int> kept;
    for (const std::shared_ptr<CardRecord>& card : legendaries(keptCards)) {
        // Cards count as copies of each other when they share the same CardData object, because
        // the key is its address.
        ++kept[&card->CardData()];
    }
    CardRecordList found = legendaries(fuseableCards);
    // Of a car kept twice the cards stay; of one kept once they are erased. A car that isn't kept
    // at all gets the count 0 here and goes too.
    std::erase_if(found, [&](const auto& card) { return kept[&card->CardData()] < 2; });
    m_foundDuplicatesHashSet = {found.begin(), found.end()};
    // Duplicates move to the front and nothing is removed; both parts keep their order.
    std::ranges::stable_partition(fuseableCards, [this](const auto& card) { return IsDuplicate(card); });
}

bool DuplicateLegendariesFusePath::CanDoFuse(const CardRecordList& droppedCards) const {
    // Nulls are skipped, so one duplicate beside two empty places passes, but a duplicate beside
    // another card doesn't.
    auto dropped = std::ranges::count_if(droppedCards, [](const auto& card) { return card != nullptr; });
    return dropped == 1 && std::ranges::any_of(droppedCards, [this](const auto& card) { return IsDuplicate(card); });
}

void DuplicateLegendariesFusePath::OnCardAttachedToFuseSlot(ICardFuseSlot& slot) {
    const CardRecordList& dropped = slot.DroppedCardRecords();
    auto found = std::ranges::find_if(dropped, [this](const auto& card) { return IsDuplicate(card); });
    if (found == dropped.end()) {
        slot.SetNumberOfCardsRequired(3);
        return;
    }
    std::shared_ptr<CardRecord> duplicate = *found;  // a copy, because clearing the slot empties the list
    // A duplicate is fused alone, so any other cards are cleared out and only the duplicate is put
    // back.
    if (slot.NumberOfCardsDropped() > 1) {
        slot.ClearCards();
        slot.AttachCard(duplicate);
    }
    slot.SetNumberOfCardsRequired(1);
}

}  // namespace gridlane

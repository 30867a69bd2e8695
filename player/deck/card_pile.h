// A list of cards in the order in which they were added. Each is found quickly by its identifier.
#pragma once

#include <unordered_map>

#include "contracts/cards/card_fwd.h"
#include "engine/core/guid.h"

namespace gridlane {

class CardPile {
public:
    const CardRecordList& Cards() const { return m_cards; }
    int Count() const { return static_cast<int>(m_cards.size()); }
    /// Null when the card isn't in the pile.
    std::shared_ptr<CardRecord> Find(const GUID& id) const;

    /// Returns false and changes nothing when the pile already has a card with the same identifier.
    bool Add(const std::shared_ptr<CardRecord>& card);
    /// Removes the card and returns it; null when it wasn't in the pile.
    std::shared_ptr<CardRecord> Take(const GUID& id);
    void Clear();
    /// For held cards: those whose hold ends first come first.
    void SortByHoldExpiry();

private:
    CardRecordList m_cards;
    std::unordered_map<GUID, std::shared_ptr<CardRecord>> m_byId;
};

}  // namespace gridlane

// Cards in the order in which they came, each found at once by its identifier.
#pragma once

#include <unordered_map>

#include "contracts/cards/card_fwd.h"
#include "engine/core/guid.h"

namespace gridlane {

class CardPile {
public:
    const CardRecordList& Cards() const { return m_cards; }
    int Count() const { return static_cast<int>(m_cards.size()); }
    /// Null when it isn't here.
    std::shared_ptr<CardRecord> Find(const GUID& id) const;

    /// False, and nothing changes, when a card with its identifier is here already.
    bool Add(const std::shared_ptr<CardRecord>& card);
    /// Null when it wasn't here.
    std::shared_ptr<CardRecord> Take(const GUID& id);
    void Clear();
    /// For held cards: the one that goes first comes first.
    void SortByHoldExpiry();

private:
    CardRecordList m_cards;
    std::unordered_map<GUID, std::shared_ptr<CardRecord>> m_byId;
};

}  // namespace gridlane

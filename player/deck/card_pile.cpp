/*
 * Keeps a list for the order and a map for the search, both holding the same cards. Every change
 * has to be made to both.
 */
#include "player/deck/card_pile.h"

#include <algorithm>

#include "cards/card_record.h"
#include "foundation/containers/maps.h"

namespace gridlane {

std::shared_ptr<CardRecord> CardPile::Find(const GUID& id) const {
    return ValueOrNone(m_byId, id);
}

bool CardPile::Add(const std::shared_ptr<CardRecord>& card) {
    bool isNew = m_byId.emplace(card->Guid(), card).second;
    if (isNew) {
        m_cards.push_back(card);
    }
    return isNew;
}

std::shared_ptr<CardRecord> CardPile::Take(const GUID& id) {
    std::shared_ptr<CardRecord> card = Find(id);
    if (card) {
        m_byId.erase(id);
        std::erase(m_cards, card);
    }
    return card;
}

void CardPile::Clear() {
    m_cards.clear();
    m_byId.clear();
}

void CardPile::SortByHoldExpiry() {
    // Cards with equal times keep their order, so sorting again doesn't shuffle them.
    std::ranges::stable_sort(m_cards, {}, &CardRecord::DateTime);
}

}  // namespace gridlane

/*
 * Keeps the slots of a hand, each with its card, a played flag and a race number, and turns hands
 * into lists of cards or ids. PlayCard sets flag and race number together, and replacing a slot's
 * card resets both. A slot with a race number therefore holds a card, which the play-ordered list
 * relies on.
 */
#include "match/engine/hand.h"

#include <algorithm>
#include <set>

#include "cards/card_record.h"

namespace gridlane {

void Hand::SetCards(const CardRecordList& cards) {
    for (size_t i = 0; i < std::min(cards.size(), m_handCards.size()); ++i) {
        // The braces build a fresh slot, so the new card starts unplayed and without a race.
        m_handCards[i] = {cards[i]};
    }
}

void Hand::PlayCard(const std::shared_ptr<CardRecord>& card, int playOrderIndex) {
    for (HandCard& slot : m_handCards) {
        // Without the test for null, a null card would mark the empty slots as played.
        if (card && slot.cardRecord == card) {
            slot.hasBeenPlayed = true;
            slot.playOrderIndex = playOrderIndex;
        }
    }
}

void Hand::ResetHasBeenPlayed() {
    for (HandCard& slot : m_handCards) {
        // Keeps the card, while the flag and the race number return to their defaults.
        slot = {slot.cardRecord};
    }
}

void Hand::ResetHasBeenPlayedButKeepPlayOrderIndex() {
    for (HandCard& slot : m_handCards) {
        slot.hasBeenPlayed = false;
    }
}

const CardData* Hand::GetCardData(int index) const {
    const std::shared_ptr<CardRecord>& card = GetCardRecord(index);
    return card ? &card->CardData() : nullptr;
}

int Hand::GetCardIndex(const std::shared_ptr<CardRecord>& card) const {
    auto slot = std::ranges::find(m_handCards, card, &HandCard::cardRecord);
    // A null card would match the first empty slot, so it is ruled out here.
    return card && slot != m_handCards.end() ? static_cast<int>(slot - m_handCards.begin()) : kInvalidIndex;
}

// Expects a race number from 0 on. kInvalidIndex would match the first slot without a race.
int Hand::GetIndexOfPlayOrder(int playOrderIndex) const {
    auto slot = std::ranges::find(m_handCards, playOrderIndex, &HandCard::playOrderIndex);
    return slot != m_handCards.end() ? static_cast<int>(slot - m_handCards.begin()) : kInvalidIndex;
}

int Hand::NumCardsSet() const {
    return static_cast<int>(std::ranges::count_if(m_handCards, [](auto& slot) { return slot.cardRecord != nullptr; }));
}

int Hand::TotalHandRating() const {
    return HandUtils::TotalRating(HandUtils::CreateCardRecordList(*this));
}

bool Hand::HoldsCardThatRequireServicing() const {
    return std::ranges::any_of(m_handCards,
                               [](auto& slot) { return slot.cardRecord && slot.cardRecord->RequiresService(); });
}

// Empty slots are left out, so an id's position in the list can differ from its slot.
std::vector<GUID> HandUtils::GeneratePickOrderedHandCardGuids(const Hand& hand) {
    std::vector<GUID> guids;
    for (const std::shared_ptr<CardRecord>& card : CreateCardRecordList(hand)) {
        if (card) {
            guids.push_back(card->Guid());
        }
    }
    return guids;
}

// If slots 0 to 4 hold A to E, with A in race 2, C in race 0 and the others unassigned, the list
// is C, A, B, D, E. A race without a card leaves no gap.
std::vector<GUID> HandUtils::GeneratePlayOrderedHandCardGuids(const Hand& hand) {
    std::vector<GUID> guids;
    for (int race = 0; race < Hand::k_maxHandSize; ++race) {
        if (int slot = hand.GetIndexOfPlayOrder(race); slot != Hand::kInvalidIndex) {
            guids.push_back(hand.GetCardRecord(slot)->Guid());
        }
    }
    for (int slot = 0; slot < Hand::k_maxHandSize; ++slot) {
        if (hand.GetCardRecord(slot) && hand.GetPlayOrderIndex(slot) == Hand::kInvalidIndex) {
            guids.push_back(hand.GetCardRecord(slot)->Guid());
        }
    }
    return guids;
}

CardRecordList HandUtils::CreateCardRecordList(const Hand& hand) {
    CardRecordList cards;
    for (int slot = 0; slot < Hand::k_maxHandSize; ++slot) {
        cards.push_back(hand.GetCardRecord(slot));
    }
    return cards;
}

int HandUtils::TotalRating(const CardRecordList& cards) {
    int total = 0;
    for (const std::shared_ptr<CardRecord>& card : cards) {
        total += card ? card->CardData().HandRating() : 0;
    }
    return total;
}

// Compares the address of the car's data, so two different records of one car count as duplicates.
// Empty slots don't.
bool HandUtils::HasDuplicates(const CardRecordList& cards) {
    std::set<const CardData*> cars;
    return std::ranges::any_of(cards, [&](const auto& card) { return card && !cars.insert(&card->CardData()).second; });
}

// Tuning blocks a card until its end time. At exactly that time the card can race again.
bool HandUtils::CanRace(const CardRecord& card, DateTime now) {
    const DualLicenceCardData* tuning = card.DualLicenceCardTuneData();
    return !card.FuseRequested() && !card.RequiresService() && !(tuning && tuning->AvailableAtTime() > now);
}

}  // namespace gridlane

// The five cards that one side brings to a match.
#pragma once

#include <array>
#include <string>

#include "contracts/cards/card_fwd.h"
#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

/// A card stands in a slot, 0 to 4, from the moment it is picked. Later the player sets it against a race: the number
/// of that race, from 0, is its play order. Cards are told apart by identity.
class Hand : public Object {
public:
    static constexpr int k_maxHandSize = 5;
    static constexpr int kInvalidIndex = -1;

    /// From slot 0 on; null empties a slot, and slots beyond the list keep their cards.
    void SetCards(const CardRecordList& cards);
    /// Unplayed and without a play order.
    void SetCard(int index, std::shared_ptr<CardRecord> card) { Slot(index) = {std::move(card)}; }
    void ClearCard(int index) { Slot(index) = {}; }
    void ClearAllCards() { m_handCards = {}; }

    /// In every slot that holds it.
    void PlayCard(const std::shared_ptr<CardRecord>& card, int playOrderIndex);
    void ResetHasBeenPlayed(int index) { SetCard(index, GetCardRecord(index)); }
    void ResetHasBeenPlayed();
    /// Once the order is settled, so that the races can play the cards again one by one.
    void ResetHasBeenPlayedButKeepPlayOrderIndex();

    /// Both null for an empty slot.
    const std::shared_ptr<CardRecord>& GetCardRecord(int index) const { return Slot(index).cardRecord; }
    const CardData* GetCardData(int index) const;
    bool HasCardBeenPlayed(int index) const { return Slot(index).hasBeenPlayed; }
    int GetPlayOrderIndex(int index) const { return Slot(index).playOrderIndex; }

    /// The first slot that holds the card, or that is set against the race; else kInvalidIndex.
    int GetCardIndex(const std::shared_ptr<CardRecord>& card) const;
    int GetIndexOfPlayOrder(int playOrderIndex) const;
    bool HoldsCard(const std::shared_ptr<CardRecord>& card) const { return GetCardIndex(card) != kInvalidIndex; }

    int NumCardsSet() const;
    int TotalHandRating() const;
    bool HoldsCardThatRequireServicing() const;

private:
    struct HandCard {
        std::shared_ptr<CardRecord> cardRecord{};
        bool hasBeenPlayed = false;
        int playOrderIndex = kInvalidIndex;
    };

    HandCard& Slot(int index) { return m_handCards.at(static_cast<size_t>(index)); }
    const HandCard& Slot(int index) const { return m_handCards.at(static_cast<size_t>(index)); }

    std::array<HandCard, k_maxHandSize> m_handCards;
};

/// A hand as the lists that requests and requirements take.
struct HandUtils {
    /// The cards by slot: for the start of a match.
    static std::vector<GUID> GeneratePickOrderedHandCardGuids(const Hand& hand);
    /// The cards by race, then those that have none: for resolving it.
    static std::vector<GUID> GeneratePlayOrderedHandCardGuids(const Hand& hand);
    /// Always five, null for an empty slot.
    static CardRecordList CreateCardRecordList(const Hand& hand);
    /// What the cars are rated together; upgrades and empty slots count nothing.
    static int TotalRating(const CardRecordList& cards);
    /// Whether two of the cards are of the same car.
    static bool HasDuplicates(const CardRecordList& cards);
    /// Not while it is being fused or tuned, or has no race left.
    static bool CanRace(const CardRecord& card, DateTime now);
};

}  // namespace gridlane

// The five cards that one side brings to a match.
#pragma once

#include <array>
#include <string>

#include "contracts/cards/card_fwd.h"
#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

/// A card is in a slot, 0 to 4, from the moment it is picked. Later the player assigns it to a race, and the number of
/// that race, from 0, is its play order. Cards are compared by identity.
class Hand : public Object {
public:
    static constexpr int k_maxHandSize = 5;
    static constexpr int kInvalidIndex = -1;

    /// Fills the slots from 0 on; null empties a slot. Slots beyond the list keep their cards.
    void SetCards(const CardRecordList& cards);
    /// The new card counts as unplayed and has no play order.
    void SetCard(int index, std::shared_ptr<CardRecord> card) { Slot(index) = {std::move(card)}; }
    void ClearCard(int index) { Slot(index) = {}; }
    void ClearAllCards() { m_handCards = {}; }

    /// Marks the card as played in every slot that holds it.
    void PlayCard(const std::shared_ptr<CardRecord>& card, int playOrderIndex);
    void ResetHasBeenPlayed(int index) { SetCard(index, GetCardRecord(index)); }
    void ResetHasBeenPlayed();
    /// Call it when the order is settled, so that the races can play the cards again one by one.
    void ResetHasBeenPlayedButKeepPlayOrderIndex();

    /// Both are null for an empty slot.
    const std::shared_ptr<CardRecord>& GetCardRecord(int index) const { return Slot(index).cardRecord; }
    const CardData* GetCardData(int index) const;
    bool HasCardBeenPlayed(int index) const { return Slot(index).hasBeenPlayed; }
    int GetPlayOrderIndex(int index) const { return Slot(index).playOrderIndex; }

    /// The first slot that holds the card, or whose card is assigned to that race; kInvalidIndex when there is none.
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

/// Converts a hand into the lists that requests and requirements need.
struct HandUtils {
    /// The cards in the order of their slots. The start of a match sends them like this.
    static std::vector<GUID> GeneratePickOrderedHandCardGuids(const Hand& hand);
    /// The cards in the order of their races, followed by those without a race. Resolving a match needs them like this.
    static std::vector<GUID> GeneratePlayOrderedHandCardGuids(const Hand& hand);
    /// Always five cards, with null for each empty slot.
    static CardRecordList CreateCardRecordList(const Hand& hand);
    /// The sum of the cars' hand ratings. Upgrades don't change it, and empty slots count 0.
    static int TotalRating(const CardRecordList& cards);
    /// Whether two of the cards are of the same car.
    static bool HasDuplicates(const CardRecordList& cards);
    /// False while the card is being fused or tuned, and when it has no race left before its service.
    static bool CanRace(const CardRecord& card, DateTime now);
};

}  // namespace gridlane

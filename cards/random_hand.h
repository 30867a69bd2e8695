// Picks a hand at random that is worth about as much as it should be.
#pragma once

#include <cstddef>
#include <functional>
#include <vector>

namespace gridlane {

inline constexpr size_t kHandSize = 5;

/// Up to five places in a list of hand ratings. Together they never exceed the wanted total; they come close to it by
/// taking cheap cards first, and then exchanging a few for better ones.
std::vector<size_t> PickRandomHand(const std::vector<int>& ratings, int wantedTotal);

template <class Card, class Rating>
std::vector<Card> PickRandomHand(const std::vector<Card>& cards, int wantedTotal, Rating rating) {
    std::vector<int> ratings;
    for (const Card& card : cards) {
        ratings.push_back(std::invoke(rating, card));
    }
    std::vector<Card> hand;
    for (size_t place : PickRandomHand(ratings, wantedTotal)) {
        hand.push_back(cards[place]);
    }
    return hand;
}

}  // namespace gridlane

// Picks a random hand that comes close to a wanted rating.
#pragma once

#include <cstddef>
#include <functional>
#include <vector>

namespace gridlane {

inline constexpr size_t kHandSize = 5;

/// Returns up to five positions in the list of ratings. Their total never exceeds the wanted one. It starts with cheap
/// cards and then exchanges a few for better ones.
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

// What a query can ask about: each keyword with the type of its values, and what it reads from a car or a card.
#pragma once

#include <string>

#include "cards/query/card_filtering_tree.h"

namespace gridlane {

class ICarWishlistService;

/// The three parts of a term such as "year">="1990".
struct CardFilteringTerm {
    std::string keyword{};
    std::string comparison{};
    std::string value{};
};

/// Creates the leaf that tests a term; null for an unknown keyword or comparison. Without a wish list, "wishlisted"
/// matches no card. The wish list must outlive the leaf.
CardFilteringNode CreateCommand(const CardFilteringTerm& term, const ICarWishlistService* wishlist);

}  // namespace gridlane

// What a query can ask about: each keyword with the type of its values and what it reads of a car and of a card.
#pragma once

#include <string>

#include "cards/query/card_filtering_tree.h"

namespace gridlane {

class ICarWishlistService;

/// "year">="1990", in its three parts.
struct CardFilteringTerm {
    std::string keyword{};
    std::string comparison{};
    std::string value{};
};

/// The leaf that tests a term. None for an unknown keyword or sign of comparison. Without a wish list, "wishlisted"
/// holds for no card; one that is given must outlive the command.
CardFilteringNode CreateCommand(const CardFilteringTerm& term, const ICarWishlistService* wishlist);

}  // namespace gridlane

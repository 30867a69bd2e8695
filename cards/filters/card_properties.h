// Finds a property of a card or a car by its name, for the filters and sort options of design sheets and screens.
#pragma once

#include <functional>
#include <string_view>

#include "engine/core/param.h"

namespace gridlane {

template <class Card>
using CardPropertyGetter = std::function<Param(const Card&)>;

/// Card is CardRecord or CardData. "TopSpeed" is the card's own figure, "CardData.TopSpeed" that of the car behind it.
/// For an unknown name the result is empty and an error is logged. Look it up once for a whole list of cards.
template <class Card>
CardPropertyGetter<Card> FindCardProperty(std::string_view path);

}  // namespace gridlane

// Finds what a card or a car says of itself by name, for filters and sort options of design sheets and screens.
#pragma once

#include <functional>
#include <string_view>

#include "engine/core/param.h"

namespace gridlane {

template <class Card>
using CardPropertyGetter = std::function<Param(const Card&)>;

/// For a CardRecord or a CardData. "TopSpeed" is the card's own figure, "CardData.TopSpeed" that of the car behind a
/// record. Empty, with an error in the log, for a name that nobody has. Look it up once for a whole list of cards.
template <class Card>
CardPropertyGetter<Card> FindCardProperty(std::string_view path);

}  // namespace gridlane

// Cards side by side, for whoever works on their look.
#pragma once

#include <string_view>

namespace gridlane {

/// Covers the running game with one sheet, in place of the one before, in pixels of the window. False for another name.
///   AllCards                        the face of every car, for 5120x5880
///   CardFull, CardGrid, CardHand    a card of each tier and in each state
///   CardBack                        the backs of the same cards
///   CardPrizes                      what is shown like a card but is none
bool ShowCardSheet(std::string_view name);

}  // namespace gridlane

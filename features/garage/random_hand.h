// A hand that the game chooses for the player.
#pragma once

namespace gridlane {

/// Fills the hand with random cars from the garage, whose ratings together stay within the limit. If there are too few
/// cars for that, the player is told.
void SetRandomHand(int ratingLimit);

}  // namespace gridlane

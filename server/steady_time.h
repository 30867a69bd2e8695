// The time by which the server gives gifts, ends events and finishes work on cars.
#pragma once

#include <functional>

#include "engine/core/date_time.h"
#include "server/shared_state.h"

namespace gridlane {

/// How far the time may go back, which it does only at a start.
inline constexpr TimeSpan kFarthestTimeGoesBack{TimeSpan::kTicksPerDay};

/// Follows the machine's clock, but never goes back while the server runs: the game has already shown what became of
/// the player's cars by then. If the clock is put back, the time goes on from where it was.
///
/// At the next start it goes back, but by no more than a day. A clock that was a year ahead and is then put right would
/// otherwise let players wait a year for the next daily gift. While the clock lies behind what players have seen, the
/// time is ahead of it by whole weeks, so that days and weeks still begin when they should. The latest time is saved
/// with the players.
std::function<DateTime()> SteadyTime(std::function<DateTime()> clock, SharedState& shared);

}  // namespace gridlane

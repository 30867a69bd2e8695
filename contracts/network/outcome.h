// How a request to the game server ends.
#pragma once

namespace gridlane {

/// Every request ends exactly once: it is answered, it fails, or it is dropped. The last two call its FailureAction.
/// The status is the server's, or 0 if no answer came or nobody is logged in. It is below 0 if the request was dropped,
/// because another player has logged in, or because of something that the player is told anyway: the account is
/// deleted, or this part of the game is closed. The sender then tells the player nothing, and only puts its own things
/// in order.
constexpr bool WasDropped(int statusCode) {
    return statusCode < 0;
}

/// The status with which the server says that it can't write to its disk. The text is the folder. The request has
/// changed nothing, and is sent again until there is room.
inline constexpr int kNothingCanBeSaved = 507;

}  // namespace gridlane

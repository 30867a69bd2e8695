// How a request to the game server ends.
#pragma once

namespace gridlane {

/// Every request that was sent ends exactly once: it is answered, it fails, or it is dropped. The last two call its
/// FailureAction. The status is the server's, or 0 if no answer came. It is below 0 if the request was dropped, because
/// another player has logged in, or because of something that the player is told anyway: the account is deleted, or
/// this part of the game is closed. The sender then tells the player nothing, and only puts its own things in order.
constexpr bool WasDropped(int statusCode) {
    return statusCode < 0;
}

}  // namespace gridlane

#pragma once

namespace gridlane {

/// The system's own question whether the player likes the game. This platform has none: the game's popup asks.
struct NativeReviewRequest {
    static void RequestReview() {}
};

}  // namespace gridlane

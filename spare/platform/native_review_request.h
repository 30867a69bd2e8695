#pragma once

namespace gridlane {

/// The system's own question whether the player likes the game. This platform has none, so the game's own popup asks.
struct NativeReviewRequest {
    static void RequestReview() {}
};

}  // namespace gridlane

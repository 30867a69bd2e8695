// Tells the server that a lesson has begun or is done.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "contracts/onboarding/tutorial_story.h"

namespace gridlane {

class FtueProgress;
class IGenericNetworkRequestHandler;

struct FtueNetworkManager {
    using OnProgress = std::function<void(std::shared_ptr<const FtueProgress>)>;

    /// After a lesson has been completed, Network_FtueAwardsReceived comes before `onSuccess`. It carries an
    /// EventRewardData, or nothing when the lesson has paid nothing. `onSuccess` isn't called after a failure: the
    /// player is told, and starts over from the splash screen.
    static void SetLessonState(IGenericNetworkRequestHandler& requests, const std::string& story,
                               TutorialStoryState state, int prizeIndex, OnProgress onSuccess);
};

}  // namespace gridlane

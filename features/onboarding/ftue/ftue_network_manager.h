// Tells the server that a lesson has begun or is done.
#pragma once

#include <functional>

#include "contracts/onboarding/tutorial_story.h"
#include "engine/core/object.h"

namespace gridlane {

class FtueProgress;
class IGenericNetworkRequestHandler;

class FtueNetworkManager {
public:
    using OnProgress = std::function<void(std::shared_ptr<const FtueProgress>)>;

    explicit FtueNetworkManager(IGenericNetworkRequestHandler& requests);

    /// After a lesson has been completed, Network_FtueAwardsReceived comes before `onSuccess`. It carries an
    /// EventRewardData, or nothing when the lesson has paid nothing. `onSuccess` isn't called after a failure: the
    /// player is told, and starts over from the splash screen.
    void SetLessonState(const std::string& story, TutorialStoryState state, int prizeIndex, OnProgress onSuccess) const;

private:
    Ref<IGenericNetworkRequestHandler> m_requests;
};

}  // namespace gridlane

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

    /// A completion first routes Network_FtueAwardsReceived: with an EventRewardData, or with nothing for a lesson that
    /// has paid nothing. Of a failure only the player hears, who then starts over from the splash.
    void SetLessonState(const std::string& story, TutorialStoryState state, int prizeIndex, OnProgress onSuccess) const;

private:
    Ref<IGenericNetworkRequestHandler> m_requests;
};

}  // namespace gridlane

// Knows which of the stories that teach the game the player has seen.
#pragma once

#include "contracts/onboarding/tutorial_story.h"
#include "engine/core/object.h"
#include "foundation/injectable.h"

namespace engine {
class Routine;
}  // namespace engine

namespace gridlane {

class PopupBase;
class TutorialOverlayBase;

/// A story is started and completed by routing the tutorial codes of UIEventCode, never by a call.
class ITutorialManager : public IInjectable {
public:
    /// Set by the command line: no stories are told.
    static inline bool SkipTutorialOnLaunch = false;

    /// While the new lessons are in use, the stories that they replace count as completed.
    virtual bool IsStoryNone(TutorialStory tutorialStory) const = 0;
    virtual bool IsStoryStarted(TutorialStory tutorialStory) const = 0;
    virtual bool IsStoryCompleted(TutorialStory tutorialStory) const = 0;
    virtual void ClearAllCachedStories() = 0;
    /// Tells the server that the story has started, and then that it is completed. The caller must start the routine.
    virtual Routine CompleteStory(TutorialStory startingTutorialStory) = 0;
    virtual bool HasReceivedDataFromServer() const = 0;
    virtual Ref<TutorialOverlayBase> ActiveScreenTutorialOverlay() const = 0;
    virtual Ref<PopupBase> ActiveParentPopup() const = 0;
    virtual bool IsAndroidBackButtonAvailable() const = 0;
};

}  // namespace gridlane

// Which stories have been told.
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

/// Stories begin and end by the tutorial codes of UIEventCode, never by a call.
class ITutorialManager : public IInjectable {
public:
    /// Asked for on the command line.
    static inline bool SkipTutorialOnLaunch = false;

    /// A story that the new first-time experience replaces counts as completed while that one is in use.
    virtual bool IsStoryNone(TutorialStory tutorialStory) const = 0;
    virtual bool IsStoryStarted(TutorialStory tutorialStory) const = 0;
    virtual bool IsStoryCompleted(TutorialStory tutorialStory) const = 0;
    virtual void ClearAllCachedStories() = 0;
    /// Tells the server that the story has started and then that it is completed; the caller runs the routine.
    virtual Routine CompleteStory(TutorialStory startingTutorialStory) = 0;
    virtual bool HasReceivedDataFromServer() const = 0;
    virtual Ref<TutorialOverlayBase> ActiveScreenTutorialOverlay() const = 0;
    virtual Ref<PopupBase> ActiveParentPopup() const = 0;
    virtual bool IsAndroidBackButtonAvailable() const = 0;
};

}  // namespace gridlane

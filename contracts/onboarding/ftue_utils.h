// Questions about the lessons that other screens ask.
#pragma once

#include "engine/core/object.h"

namespace gridlane {

class IFtueManager;
class ITutorialManager;

class FtueUtils {
public:
    /// The player is being led: ways out of the lesson stay closed.
    static bool AreAnyFTUELessonsRunning(const Ref<IFtueManager>& ftueManager, const ITutorialManager& tutorialManager);
    /// False between the two halves of a lesson that is told in two.
    static bool AreStartedTwoPartLessonsComplete(const IFtueManager& ftueManager);
};

}  // namespace gridlane

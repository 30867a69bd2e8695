// Questions about the lessons that many screens ask.
#pragma once

#include "engine/core/object.h"

namespace gridlane {

class IFtueManager;
class ITutorialManager;

class FtueUtils {
public:
    /// Whether a lesson is leading the player. Then buttons that lead elsewhere stay closed.
    static bool AreAnyFTUELessonsRunning(const Ref<IFtueManager>& ftueManager, const ITutorialManager& tutorialManager);
    /// Some lessons have two parts. This is false between the end of the first part and the end of the second.
    static bool AreStartedTwoPartLessonsComplete(const IFtueManager& ftueManager);
};

}  // namespace gridlane

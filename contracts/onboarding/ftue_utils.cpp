/*
 * Decides whether the player is being led, asking the new lessons when they are in use and
 * otherwise the older stories and the tutorial overlay.
 */
#include "contracts/onboarding/ftue_utils.h"

#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"

namespace gridlane {

bool FtueUtils::AreStartedTwoPartLessonsComplete(const IFtueManager& ftueManager) {
    return std::ranges::all_of(IFtueManager::kTwoPartLessonIDsTupleList, [&](const auto& lesson) {
        // A pair fails only when its first part is complete and its second isn't; one not yet
        // begun passes.
        return !ftueManager.IsTutorialFlagLessonComplete(lesson.first) ||
               ftueManager.IsTutorialFlagLessonComplete(lesson.second);
    });
}

bool FtueUtils::AreAnyFTUELessonsRunning(const Ref<IFtueManager>& ftueManager,
                                         const ITutorialManager& tutorialManager) {
    // With a null manager the older stories decide.
    if (ftueManager && ftueManager->IsUsingNewFtue()) {
        return ftueManager->IsLessonInProgress() || !AreStartedTwoPartLessonsComplete(*ftueManager);
    }
    return !tutorialManager.IsStoryCompleted(TutorialStory::SecondMatch) ||
           tutorialManager.ActiveScreenTutorialOverlay();
}

}  // namespace gridlane

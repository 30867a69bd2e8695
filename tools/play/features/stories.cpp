#include "tools/play/features/stories.h"

#include "contracts/game/game.h"
#include "engine/scene/scene.h"
#include "features/onboarding/tutorial/tutorial_manager.h"
#include "features/onboarding/tutorial/tutorial_overlay_base.h"
#include "network/records/story_flags.h"
#include "server/onboarding/stories.h"

namespace gridlane {

Gift gifts::StoriesToldBut(std::vector<TutorialStory> untold) {
    return [untold](ServerPlayer& player, GameServer&) {
        for (TutorialStory story : AllStories()) {
            if (std::ranges::count(untold, story) == 0) {
                AdvanceStory(player, story, TutorialStoryState::Completed);
            }
        }
    };
}

Ref<TutorialOverlayBase> LeadingOverlay() {
    const TutorialManager& stories = *Game::TutorialManager();
    Ref<TutorialOverlayBase> overlay = Game::Find<IScreenManager>()->IsPopupOpen()
                                           ? stories.ActivePopupTutorialOverlay()
                                           : stories.ActiveScreenTutorialOverlay();
    bool isLeading = overlay && (overlay->IsBusy() || !overlay->Said().empty());
    return isLeading && !Scene::FindObject("SystemDialog", Inactive::Skip) ? overlay : nullptr;
}

}  // namespace gridlane

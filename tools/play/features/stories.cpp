/*
 * Marks tutorial stories as told on the server, and finds out in the running game which overlay
 * leads the player and where to touch what it points at.
 */
#include "tools/play/features/stories.h"

#include <ranges>

#include "contracts/game/game.h"
#include "engine/scene/scene.h"
#include "engine/ui/control.h"
#include "features/onboarding/tutorial/tutorial_manager.h"
#include "features/onboarding/tutorial/tutorial_overlay_base.h"
#include "network/records/story_flags.h"
#include "server/onboarding/stories.h"
#include "tools/play/script.h"

namespace gridlane {

namespace {

Gift FirstStoriesTold(const Arguments& given) {
    return [count = given.Count(0)](ServerPlayer& player, GameServer&) {
        using enum TutorialStory;
        constexpr TutorialStory kFirst[] = {FirstMatch, FirstHand, FirstLocation, ClaimedSecondMatchPack, SecondMatch};
        // A count of 2 tells FirstMatch and FirstHand; one above five tells all five, since the
        // view ends with the array.
        for (TutorialStory story : kFirst | std::views::take(count)) {
            AdvanceStory(player, story, TutorialStoryState::Completed);
        }
    };
}

const ScriptStep s_firstStories("give first stories", "COUNT", "of the five that open the game are told",
                                &FirstStoriesTold);

}  // namespace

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
    // While a popup is open, only its own overlay counts; that of the screen below is passed over
    // even if the popup has none.
    Ref<TutorialOverlayBase> overlay = Game::Find<IScreenManager>()->IsPopupOpen()
                                           ? stories.ActivePopupTutorialOverlay()
                                           : stories.ActiveScreenTutorialOverlay();
    bool isLeading = overlay && (overlay->IsBusy() || !overlay->Said().empty());
    // A system dialog overrules any overlay, so null is returned and the dialog can be answered
    // first.
    return isLeading && !Scene::FindObject("SystemDialog", Inactive::Skip) ? overlay : nullptr;
}

SceneObject& ButtonIn(const Sight& sight, SceneObject& target) {
    const Thing* thing = sight.Of(target);
    // The target itself is tapped if it isn't in sight as a thing, or if something takes a tap at
    // its middle. Only a middle that nobody answers to, such as a gap between buttons, leads to
    // the first active control below it. Without such a control, the target is returned after all.
    bool isReached = !thing || Sight::TakerOf(Sight::HitAt(thing->Middle()), Purpose::Tap);
    Ref<Control> button = isReached ? nullptr : target.FindBelow<Control>(Inactive::Skip);
    return button ? button->Owner() : target;
}

}  // namespace gridlane

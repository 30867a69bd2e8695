// What the game does until stories exist: every one is told.
#include "contracts/game/module_table.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "engine/scene/routine.h"

namespace gridlane {
namespace {

// Answers tutorial queries with fixed values: each story counts as completed and none as started,
// the server data counts as received, and there is no active overlay or popup. CompleteStory
// finishes at once and records nothing, so a caller can await it and simply go on.
class QuietTutorialManager final : public Object, public ITutorialManager {
public:
    bool IsStoryNone(TutorialStory) const override { return false; }
    bool IsStoryStarted(TutorialStory) const override { return false; }
    bool IsStoryCompleted(TutorialStory) const override { return true; }
    void ClearAllCachedStories() override {}
    Routine CompleteStory(TutorialStory) override { co_return; }
    bool HasReceivedDataFromServer() const override { return true; }
    Ref<TutorialOverlayBase> ActiveScreenTutorialOverlay() const override { return nullptr; }
    Ref<PopupBase> ActiveParentPopup() const override { return nullptr; }
    bool IsAndroidBackButtonAvailable() const override { return true; }
};

// The registration is a side effect of initialising this constant, so it runs without a call from
// elsewhere.
const bool s_registered = ModuleTable::StandIn<QuietTutorialManager>();

}  // namespace
}  // namespace gridlane

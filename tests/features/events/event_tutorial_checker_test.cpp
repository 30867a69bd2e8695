#include "features/events/event_tutorial_checker.h"

#include <set>

#include "contracts/game/game.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/events.h"

namespace gridlane {

namespace {

/// Counts how often a story is asked for, and tells none.
struct Storyteller : Object, ITutorialManager {
    bool IsStoryNone(TutorialStory story) const override { return !IsStoryCompleted(story); }
    bool IsStoryStarted(TutorialStory) const override { return false; }
    bool IsStoryCompleted(TutorialStory story) const override { return completed.contains(story); }
    void ClearAllCachedStories() override {}
    Routine CompleteStory(TutorialStory story) override {
        completed.insert(story);
        co_return;
    }
    bool HasReceivedDataFromServer() const override { return true; }
    Ref<TutorialOverlayBase> ActiveScreenTutorialOverlay() const override { return nullptr; }
    Ref<PopupBase> ActiveParentPopup() const override { return nullptr; }
    bool IsAndroidBackButtonAvailable() const override { return true; }
    void OnAsked() { ++timesAsked; }

    std::set<TutorialStory> completed;
    int timesAsked = 0;
    // OnAsked takes no parameter, so a request for whichever story counts. Declared last, so the
    // set and the count exist before a message can arrive.
    RouterSubscription asking = EventRouter::Global().Subscribe(
        this, {UIEventCode::Tutorial_StartStoryMandatoryImmediate}, &Storyteller::OnAsked);
};

class EventTutorialCheckerTest : public JourneyTest {
protected:
    void ReachHomeWithAChecker() {
        ReachHome();
        stories = std::make_shared<Storyteller>();
        checker = SceneObject::Create("Checker").AddComponent<EventTutorialChecker>();
        LightDependencyInjector injector(&Game::Get()->DependencyInjector());
        injector.Bind<ITutorialManager>(stories);
        injector.Inject(*checker);
        Wait(5s);
    }

    std::shared_ptr<Storyteller> stories;
    Ref<EventTutorialChecker> checker;
};

TEST_F(EventTutorialCheckerTest, TheStoryStartsAtHomeAfterTheSecondMatchAndEndsWithAMatchOfAnEvent) {
    Give(gifts::Level(150));
    ReachHomeWithAChecker();
    // With Options over home, completing SecondMatch must not start the story yet; the request may
    // come only after Back.
    Tap("Options");
    stories->completed.insert(TutorialStory::SecondMatch);
    EXPECT_EQ(stories->timesAsked, 0);
    Back();
    WaitUntil("the story is asked for", [this] { return stories->timesAsked == 1; });
    OpenEvent(*this);
    SpendTicket(*this);
    RaceOpponent(*this);
    // The test itself never inserts EventsOnboarding, so finding it means that CompleteStory was
    // called.
    EXPECT_TRUE(stories->IsStoryCompleted(TutorialStory::EventsOnboarding));
}

TEST_F(EventTutorialCheckerTest, WhoHasTrophiesIsSparedItButTheNextPlayerIsNot) {
    Give(gifts::Level(150), gifts::Trophies(1));
    ReachHomeWithAChecker();
    EXPECT_TRUE(stories->IsStoryCompleted(TutorialStory::EventsOnboarding));
    EXPECT_EQ(stories->timesAsked, 0);

    // Assigning the whole set also drops EventsOnboarding, which the first player was spared by.
    stories->completed = {TutorialStory::SecondMatch};  // another player, who has no trophies
    Give(gifts::Trophies(0));
    Game::Find<INetworkSyncService>()->StartLogin("null");
    WaitUntil("their story is asked for", [this] { return stories->timesAsked > 0; });
}

}  // namespace

}  // namespace gridlane

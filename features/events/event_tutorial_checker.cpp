/*
 * Decides when the events' tutorial starts, and completes its story for players who don't need it.
 * Score and level changes, the home screen and pack openings lead to one delayed check, which
 * waits for the server's data and then completes the story, gives up, or starts it on the home
 * screen. The result of an event match completes the story directly.
 */
#include "features/events/event_tutorial_checker.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "features/events/event_manager.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/store/packs/ui_card_pack_store_screen.h"
#include "features/store/screen/ui_store_screen.h"
#include "platform/assets/coroutine_delegate.h"

namespace gridlane {

DESCRIBED(EventTutorialChecker)

namespace {

constexpr TutorialStory kStory = TutorialStory::EventsOnboarding;

// The initializer does the work: it registers the module when the statics are set up. The value
// itself isn't read here.
const bool s_registered = ModuleTable::Register<EventTutorialChecker>();

}  // namespace

void EventTutorialChecker::OnCreated() {
    m_eventSubscriptions.Listen(this, {GameEventCode::PlayerLevel_LevelSet, GameEventCode::PlayerLevel_SetEloScore},
                                &EventTutorialChecker::OnValueChanged);
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_HasTransitionedIn}, &EventTutorialChecker::OnScreenShown);
    m_eventSubscriptions.Listen(this, {UIEventCode::CardPack_Opening}, &EventTutorialChecker::OnCardPackOpening);
    m_eventSubscriptions.Listen(this, {AnalyticsEventCode::Match_Result}, &EventTutorialChecker::OnMatchResult);
}

void EventTutorialChecker::OnScreenShown(ScreenBase& screen) {
    if (screen.As<UIHomeScreen>()) {
        Look();
    }
}

void EventTutorialChecker::OnValueChanged() {
    // In the store, changes are left alone until a pack is opened there, which OnCardPackOpening
    // picks up.
    if (!IsInStore()) {
        Look();
    }
}

void EventTutorialChecker::OnCardPackOpening() {
    if (IsInStore()) {
        Look();
    }
}

void EventTutorialChecker::OnMatchResult(const Param& result) {
    if (const auto* match = result.As<MatchResultData>();
        match && match->event && !match->event->m_isClubEvent && !IsTold()) {
        StartRoutine(m_tutorialManager->CompleteStory(kStory));
    }
}

void EventTutorialChecker::Look() {
    // A call during a running check is dropped. That check reads score and story only after its
    // waits, so it still sees what changed before then.
    if (!m_delayedStart.IsRunning()) {
        m_delayedStart = StartRoutine(DelayedStart());
    }
}

Routine EventTutorialChecker::DelayedStart() {
    AWAIT(NextFrame);
    // Only after these syncs is it known whether the player has joined an event.
    AWAIT(Until([this] { return m_tutorialManager->HasReceivedDataFromServer() && m_eventManager->IsReady(); }));
    if (IsTold()) {
        co_return;
    }
    // A score above 0 or a joined event shows that the player has got past this introduction.
    if (m_playerLevelService->EloScore() > 0 || m_eventManager->HasJoinedAnEvent()) {
        AWAIT(m_tutorialManager->CompleteStory(kStory));  // if this fails, the next check tries again
        co_return;
    }
    if (!CanStartTutorial()) {
        co_return;
    }
    AWAIT(Until([this] { return m_interruptions->MayInterrupt(Interruption::Journey); }));
    if (!m_screenManager->TopScreen().As<UIHomeScreen>()) {
        m_screenManager->Show<UIHomeScreen>();
        AWAIT(NextFrame);
    }
    AWAIT(Until([this] { return m_screenManager->TopScreen()->HasTransitionedIn(); }));
    // Asked again, because the waits may have been long and the story may have been completed
    // meanwhile, for example by OnMatchResult.
    if (CanStartTutorial()) {
        Route(UIEventCode::Tutorial_StartStoryMandatoryImmediate, kStory);
    }
}

bool EventTutorialChecker::IsTold() const {
    return m_tutorialManager->IsStoryCompleted(kStory);
}

bool EventTutorialChecker::CanStartTutorial() const {
    return m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch) && m_tutorialManager->IsStoryNone(kStory) &&
           m_eventManager->HasUnlockedEvents();
}

bool EventTutorialChecker::IsInStore() const {
    Ref<ScreenBase> top = m_screenManager->TopScreen();
    return top.As<UICardPackStoreScreen>() || top.As<UIStoreScreen>();
}

}  // namespace gridlane

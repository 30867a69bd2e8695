/*
 * Listens for currency changes and for screens that have come in, and starts the festivals'
 * tutorial once its conditions hold. Both events lead to Look, which restarts a single routine,
 * DelayedStart. That routine waits in turn for the boot sync, an expected popup and leave to
 * interrupt, and then brings up the home screen. ShouldStart is asked again after the waits,
 * because the answer may have changed.
 */
#include "features/festivals/tutorial/festival_tutorial_checker.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/module_table.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/currency_event.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "features/home/screens/ui_home_screen.h"
#include "foundation/sheets/design_table.h"
#include "player/player_default_user_profile.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

DESCRIBED(FestivalTutorialChecker)

namespace {

// Nothing here reads the value: initialising it is what registers the checker.
const bool s_registered = ModuleTable::Register<FestivalTutorialChecker>();

}  // namespace

FestivalTutorialChecker::FestivalTutorialChecker()
    : m_hasBootSyncCompletedVariable(Assets::Get<BoolVariable>("HasBootSyncComplete")),
      m_festivalPassesVariable(Assets::Get<CurrencyVariable>("FestivalPassesBalance")),
      m_minimumStartTutorialFestivalPassesAmountVariable(Assets::Get<IntVariable>("FestivalTutorialPasses")) {}

void FestivalTutorialChecker::OnCreated() {
    m_passesChanged = EventRouter::Global().Subscribe(this, {CurrencyEvent::UpdatedCurrencyVariable},
                                                      &FestivalTutorialChecker::OnUpdatedCurrencyVariable);
    m_screenShown = EventRouter::Global().Subscribe(this, {UIEventCode::Screen_HasTransitionedIn},
                                                    &FestivalTutorialChecker::OnScreenShown);
}

void FestivalTutorialChecker::OnUpdatedCurrencyVariable(CurrencyVariable& variable) {
    // Compares the objects, not their amounts, because the handler is given whichever currency has
    // changed.
    if (&variable == m_festivalPassesVariable.get()) {
        Look();
    }
}

void FestivalTutorialChecker::OnScreenShown(ScreenBase& screen) {
    if (screen.As<UIHomeScreen>()) {
        Look();
    }
}

void FestivalTutorialChecker::Look() {
    // Events can follow each other quickly. Stopping the earlier run leaves at most one waiting,
    // so two routines cannot both start the story.
    StopRoutine(m_delayedStart);
    m_delayedStart = StartRoutine(DelayedStart());
}

Routine FestivalTutorialChecker::DelayedStart() {
    AWAIT(NextFrame);
    AWAIT(Until([this] { return m_hasBootSyncCompletedVariable->Value(); }));
    // Ends early when there is nothing to start, before any of the longer waits. The next event
    // begins a new run.
    if (!m_screenManager || !m_screenManager->TopScreen() || !ShouldStart()) {
        co_return;
    }
    // On the list of events, a popup is still to come that tells of the passes.
    AWAIT(Until([this] {
        return m_screenManager->TopScreen()->Owner().Name() != "PickEventMatchScreen" || m_screenManager->IsPopupOpen();
    }));
    AWAIT(Until([this] { return m_interruptions->MayInterrupt(Interruption::Journey); }));
    // The balance or the story may have changed during the waits, so this is tested again before
    // the player is taken away from their screen.
    if (!ShouldStart()) {
        co_return;
    }
    // If home's arrival raises Screen_HasTransitionedIn, OnScreenShown replaces this routine with
    // a new one, which finds home on top and skips this step.
    if (!m_screenManager->TopScreen().As<UIHomeScreen>()) {
        m_screenManager->Show<UIHomeScreen>();
        AWAIT(NextFrame);
    }
    AWAIT(Until([this] { return m_screenManager->TopScreen()->HasTransitionedIn(); }));
    // The wait for the transition may also have taken a while, so the last test stands directly
    // before the start event.
    if (ShouldStart()) {
        Route(UIEventCode::Tutorial_StartStoryMandatoryImmediate, TutorialStory::FestivalsOnboarding);
        Route(AnalyticsEventCode::Generic_Event, "Flow.Festival.Start");
    }
}

bool FestivalTutorialChecker::ShouldStart() const {
    if (!m_tutorialManager->IsStoryNone(TutorialStory::FestivalsOnboarding)) {
        return false;  // once it is started, each screen on its way tells its part by itself
    }
    // Players of the driving school get events early, and so may win passes early. The festivals wait for this level.
    int unlockLevel = DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile().EventsUnlockRQ();
    // All four conditions must hold. The balance may equal the minimum: if that is 3, then 3
    // passes are enough and 2 are not.
    return Game::Find<IPlayerLevelService>()->Level() >= unlockLevel &&
           m_festivalPassesVariable->Value() >= m_minimumStartTutorialFestivalPassesAmountVariable->Value() &&
           m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch) &&
           m_tutorialManager->IsStoryCompleted(TutorialStory::EventsOnboarding);
}

}  // namespace gridlane

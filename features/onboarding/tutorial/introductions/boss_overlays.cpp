/*
 * Lets a location's boss speak, on the list of matches and again on the exit screen. On the list,
 * the active story decides whether there is a greeting, and the state of FirstLocation decides
 * whether the script completes right after it or goes on to a tap on the first match. The quotes
 * come from the selected location, so one must be selected before either script runs.
 */
#include "features/onboarding/tutorial/introductions/boss_overlays.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "features/campaign/matches/ui_pick_match_screen.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "ui/lists/ui_recycling_list.h"

namespace gridlane {

DESCRIBED(UIPickMatchScreenLocationBossTutorialOverlay)
DESCRIBED(UIChallengeExitMatchScreenLocationBossBeatenTutorialOverlay)

namespace {

enum { kFixersWord, kFirstMatch };

}  // namespace

Routine UIPickMatchScreenLocationBossTutorialOverlay::Script() {
    Ref<UIRecyclingList> matches = Parent<UIPickMatchScreen>().MatchGrid();
    if (ActiveStory() == TutorialStory::FirstMatch) {
        Route(AnalyticsEventCode::OnBoarding_PickMatch);
    }
    bool isGreeting = ActiveStory() != TutorialStory::FirstLocation;
    if (isGreeting) {
        AWAIT(Greet());
        // The tap further down is asked for on tile 0, so the list is brought back to its start
        // first.
        AWAIT(ScrollToStart(matches));
    } else {
        FadeOutBlurredBackground();
    }
    if (!m_tutorialManager->IsStoryStarted(TutorialStory::FirstLocation)) {
        Complete();
        co_return;
    }
    AWAIT(AskForTap(kFirstMatch, TileOf(*matches, 0)));
    // Without a greeting the active story is FirstLocation, which this script leaves open.
    if (isGreeting) {
        Complete();
    }
    Route(UIEventCode::Match_Selected, m_matchEngine->SelectedLocation()->Matches().at(0));
}

Routine UIPickMatchScreenLocationBossTutorialOverlay::Greet() {
    Speaker last = Speaker::Boss;
    AWAIT(Enter(Speaker::Boss));
    AWAIT(Speak(Speaker::Boss, m_matchEngine->SelectedLocation()->m_bossLongQuote));
    if (ActiveStory() == TutorialStory::LocationBossUK1) {
        // The exchange passes the boss to Exit and makes the fixer the last speaker in one step.
        // This exit isn't awaited, so the boss leaves while the fixer enters; the final Exit then
        // removes whoever spoke last.
        StartRoutine(Exit(std::exchange(last, Speaker::Fixer)));
        AWAIT(Enter(Speaker::Fixer));
        AWAIT(Speak(Speaker::Fixer, m_messages[kFixersWord].m_text));
    }
    LiftDusk();
    AWAIT(Exit(last));
}

Routine UIChallengeExitMatchScreenLocationBossBeatenTutorialOverlay::Script() {
    AWAIT(Seconds(kTimeForStars));
    AWAIT(Enter(Speaker::Boss));
    AWAIT(Speak(Speaker::Boss, m_matchEngine->SelectedLocation()->m_bossOutroQuote));
    LiftDusk();
    AWAIT(Exit(Speaker::Boss));
    Complete();
}

}  // namespace gridlane

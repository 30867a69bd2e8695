/*
 * Shows hints during two campaign matches without leading the player by the hand. RaceLesson ties
 * a lesson to one match: it begins at the intro of a race, asks HintFor for a step while that
 * match is selected, and completes on the exit screen even if no hint was followed. The subclasses
 * only decide which hint suits the screen in front.
 */
#include "features/onboarding/lessons/race_lessons.h"

#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/lesson_targets.h"
#include "features/home/popups/yes_no_popup.h"
#include "features/match_flow/screens/ui_challenge_exit_match_screen.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "features/match_flow/screens/ui_race_scenario_intro_screen.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"

namespace gridlane {

DESCRIBED(RaceLesson)

bool RaceLesson::IsItsMatchSelected() const {
    // The index counts from 0, so 2 means the third match of the first location. A location with
    // too few matches makes at() throw.
    const LocationData& location = *m_campaignList->DefaultCampaign().Locations().front();
    return m_matchEngine->SelectedMatch().Get() == location.Matches().at(m_matchIndex);
}

void RaceLesson::OnInFront(ScreenBase& front) {
    if (front.As<UIRaceScenarioIntroScreen>() && IsItsMatchSelected()) {
        Begin();
    } else if (front.As<UIChallengeExitMatchScreen>() && IsItsMatchSelected()) {
        Complete();
    }
}

GuidedLesson::Step RaceLesson::StepFor(ScreenBase& front) {
    return IsItsMatchSelected() ? HintFor(front) : WaitOrPutOff(front);
}

void FtueLessonSkipAccelerateRace::Start(int lessonOrder, bool isRepeat) {
    RaceLesson::Start(lessonOrder, isRepeat);
    // Remembered so that later races can be told from this one. If the id is 7 now, IsFirstRace
    // holds until it changes.
    m_firstRace = m_matchEngine->CurrentChallengeID();
    // Reset because the lesson can be started again.
    m_hasTriedSkip = false;
    Listen({GameEventCode::Race_TriedSkipMatch}, &FtueLessonSkipAccelerateRace::OnTriedSkip);
}

bool FtueLessonSkipAccelerateRace::IsFirstRace() const {
    return m_matchEngine->CurrentChallengeID() == m_firstRace;
}

GuidedLesson::Step FtueLessonSkipAccelerateRace::HintFor(ScreenBase& front) {
    if (front.As<UIChallengeResultsScreen>()) {
        return IsFirstRace() ? Act::Wait : Act::Complete;
    }
    const auto* race = front.As<UIRaceScenarioScreen>();
    // Each race has its own sign that the hint has done its work: a fast forward in the first, an
    // attempt to skip in the later ones.
    if (!race || (IsFirstRace() ? race->DidFastForward() : m_hasTriedSkip)) {
        return Act::Wait;
    }
    return GuideStep{.text = IsFirstRace() ? "GUIDE_RACE_HOLD" : "GUIDE_RACE_TAP", .touch = GuideTouch::Free};
}

GuidedLesson::Step FtueLessonSkipMatch::HintFor(ScreenBase& front) {
    // Taken as the answer to the skip button, so the hint is no longer needed.
    if (front.As<UIYesNoPopup>()) {
        return Act::Complete;
    }
    // The button has to be found first, as the results screen can be in front without it.
    if (front.As<UIChallengeResultsScreen>() && GuideTarget(LessonTarget::kSkipMatchButton).Find()) {
        return GuideStep{
            .text = "GUIDE_MATCH_SKIP", .target = LessonTarget::kSkipMatchButton, .touch = GuideTouch::Free};
    }
    return Act::Wait;
}

}  // namespace gridlane

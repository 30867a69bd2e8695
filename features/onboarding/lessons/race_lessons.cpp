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

void FtueLessonSkipAccelerateRace::EnableLesson() {
    RaceLesson::EnableLesson();
    Listen({GameEventCode::Race_TriedSkipMatch}, &FtueLessonSkipAccelerateRace::OnTriedSkip);
}

GuidedLesson::Step FtueLessonSkipAccelerateRace::HintFor(ScreenBase& front) {
    if (front.As<UIChallengeResultsScreen>()) {
        m_didShowAccelerateTip = true;
        if (m_isShowingSkipTip) {
            Complete();
        }
    }
    const auto* race = front.As<UIRaceScenarioScreen>();
    if (!race) {
        return std::nullopt;
    }
    m_isShowingSkipTip = m_didShowAccelerateTip;
    if (m_isShowingSkipTip ? m_hasTriedSkip : race->DidFastForward()) {
        return std::nullopt;
    }
    return GuideStep{.part = m_isShowingSkipTip ? kSkip : kAccelerate, .touch = GuideTouch::Free};
}

GuidedLesson::Step FtueLessonSkipMatch::HintFor(ScreenBase& front) {
    if (front.As<UIYesNoPopup>()) {
        Complete();
    } else if (front.As<UIChallengeResultsScreen>() && GuideTarget(LessonTarget::kSkipMatchButton).Find()) {
        return GuideStep{.part = 0, .target = LessonTarget::kSkipMatchButton, .touch = GuideTouch::Free};
    }
    return std::nullopt;
}

}  // namespace gridlane

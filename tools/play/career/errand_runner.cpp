/*
 * Carries out errands by looking, before every step, at where the player is and choosing one
 * action for that place. Run() repeats TakeStep() until the errand is done or the game is no
 * longer running; the caller tells the two apart by asking the journey. Lessons, match screens and
 * presents are handled the same way for every errand and come before its own steps. Where neither
 * the runner nor the errand knows the place, the player heads for home.
 */
#include "tools/play/career/errand_runner.h"

#include "contracts/game/game.h"
#include "contracts/ui/i_network_request_screen.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/home/screens/ui_network_request_screen.h"
#include "tools/play/career/tactician.h"
#include "tools/play/features/lessons.h"
#include "tools/play/features/match.h"
#include "tools/play/uninvited.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

using namespace std::chrono_literals;

namespace {

constexpr int kMostSteps = 500;  // the driving school, which is the longest errand, takes about half of them

bool IsWaitingForServer() {
    // The screen manager is asked only once all screens are loaded, so this is also usable during
    // a start, when it returns false.
    Ref<ScreenBase> screen =
        Game::AllScreensLoaded() ? Game::Find<IScreenManager>()->Get<UINetworkRequestScreen>() : nullptr;
    return screen && screen.As<INetworkRequestScreen>()->IsRootActive();
}

}  // namespace

ErrandRunner::ErrandRunner(Journey& journey, Tactician& tactician) : m_journey(journey), m_tactician(tactician) {
    m_standingSteps = StepsOfAMatch();
    // merge() takes over only names that aren't there yet, so if both tables named the same
    // screen, the step of the match would stay.
    m_standingSteps.merge(StepsOfPresents());
    m_journey.Expect("DailyRewardClaimPopup");
    m_journey.Expect("RewardedAdPopup");
}

Errand::Steps ErrandRunner::StepsOfAMatch() {
    // The inner lambda keeps the pointer and not a copy of the text, so pass string literals,
    // which live as long as the program.
    auto tap = [this](const char* target) { return [this, target] { m_journey.Tap(target); }; };
    auto hurry = [this] { m_journey.QuickTap("@0.5,0.5"); };
    return {
        {"EventOpponentSkipScreen", tap("EventOpponentSkipScreen/PlayButton")},
        {"ChallengeCardEventVSScreen", [this] { m_journey.Wait(1s); }},
        {"QuickChallengeCardPickScreenWithOpponentHand", [this] { PlaceCards(m_journey, m_tactician.OrderOfHand()); }},
        {"RaceScenarioIntroScreen", hurry},
        {"RaceScenarioScreen", hurry},
        {"ChallengeResultsScreen",
         [this] { m_journey.Tap(!m_watches && m_journey.CanTap("SkipElement") ? "SkipElement" : "@0.5,0.05"); }},
        {"ChallengeExitMatchScreen",
         [this] {
             // Turned over on leaving a match, so that both ways through the results get played.
             m_watches = !m_watches;
             m_journey.Tap("@0.5,0.05");
         }},
        {"EventLeaderboardScreen", tap("EventLeaderboardScreen/Continue")},
        {"CardAwardScreen",
         [this] {
             PickPrize(m_journey);
             // Without this wait the next step could find the same screen again and try to pick a
             // second prize.
             m_journey.WaitUntil("the prize is shown", [this] { return m_journey.Place() != "CardAwardScreen"; });
         }},
    };
}

Errand::Steps ErrandRunner::StepsOfPresents() {
    auto tap = [this](const char* target) { return [this, target] { m_journey.Tap(target); }; };
    return {
        {"BootSplashScreen", tap("BootSplashScreen/Start")},
        {"CardAwardPopup", [this] { m_journey.Tap(m_journey.CanTap("Continue") ? "Continue" : "@0.5,0.1"); }},
        {"ClubEndofSeasonRewardScreen", tap("ClubEndofSeasonRewardScreen/Claim")},
        {"ClubEventRewardScreen", tap("ClubEventRewardScreen/Claim")},
        {"DailyRewardClaimPopup", tap("DailyRewardClaimPopup/Claim")},
        {"DailyRewardInfoPopup", tap("DailyRewardInfoPopup/Continue")},
        {"EventRewardPopup", tap("EventRewardPopup/Claim")},
        {"MessagePopup",
         [this] {
             // The text is read before the tap on OK, because the tap closes the popup that holds
             // it.
             Log::Info("Career: the game says: " + m_journey.Read("MessagePopup/Message"));
             m_journey.Tap("MessagePopup/OK");
         }},
        {"RewardedAdPopup", tap("RewardedAdPopup/Yes")},
        {"TestAdvert", [this] { m_journey.SeeNo("TestAdvert"); }},
        {"YesNoPopup", tap("YesNoPopup/Yes")},
    };
}

void ErrandRunner::Run(const Errand& errand) {
    m_journey.GetLookout().Note("# errand: " + errand.name);
    try {
        // The count starts at 0, so 500 steps pass and the 501st is too many.
        for (int taken = 0; TakeStep(errand) && m_journey.IsRunning(); ++taken) {
            if (taken == kMostSteps) {
                m_journey.GetLookout().Fail("The player gets nowhere with this errand: " + errand.name);
            }
        }
    } catch (const std::exception&) {
        if (m_journey.IsRunning()) {  // otherwise the game was killed, and the step has only lost its target
            throw;
        }
    }
}

Errand ErrandRunner::WayHome() {
    // With no steps and no `otherwise`, every place that isn't handled for all errands leads to
    // HeadForHome().
    return {"go home", [this] { return m_journey.Place() == "HomeScreen"; }};
}

bool ErrandRunner::TakeStep(const Errand& errand) {
    AwaitLessonStep(m_journey);
    while (m_journey.IsRunning() && IsWaitingForServer()) {  // between two attempts of a request there is a pause
        m_journey.WaitUntil("the server has answered", [] { return !IsWaitingForServer(); });
        AwaitLessonStep(m_journey);
    }
    std::string place = m_journey.Place();
    Log::Info(fmt::format("Career: {}, at {}", errand.name, place));
    beforeEachStep();
    // The hook may just have killed the game. False then ends the loop in Run() although the
    // errand isn't done.
    if (!m_journey.IsRunning()) {
        return false;
    }
    auto standing = m_standingSteps.find(place);
    auto own = errand.steps.find(place);
    // The order of these branches matters. A lesson goes before all else, except on the splash
    // screen, which has to be tapped away first. The standing steps go before isDone(), so a
    // present that pops up after the last tap is still accepted before the errand ends. The
    // errand's own steps come after isDone(), so a finished errand takes no further step.
    if (place != "BootSplashScreen" && IsBeingTaught()) {
        TakeLessonStep(m_journey);
    } else if (m_journey.Shows("TapCatcher")) {  // a pack is opened in the popup that has brought it
        m_journey.Tap("TapCatcher");
    } else if (standing != m_standingSteps.end()) {
        standing->second();
    } else if (errand.isDone()) {
        return false;
    } else if (own != errand.steps.end()) {
        own->second();
    } else if (errand.otherwise) {
        errand.otherwise();
    } else {
        HeadForHome();
    }
    return true;
}

void ErrandRunner::HeadForHome() {
    // Three ways, in this order: the button that declines what is shown, the Home button if no
    // popup is open, and Back for the rest. One call makes one move, and the next step looks again
    // at where it has led.
    const char* way = WayToDecline(m_journey.Place());
    if (way && m_journey.CanTap(m_journey.Place() + "/" + way)) {
        m_journey.Tap(m_journey.Place() + "/" + way);
    } else if (!Game::Find<IScreenManager>()->IsPopupOpen() && m_journey.CanTap("TopBarScreen/Home")) {
        m_journey.Tap("TopBarScreen/Home");
    } else {
        m_journey.Back();
    }
}

}  // namespace gridlane

/*
 * Decides from the state of the screens alone whether a story may begin by itself; each condition
 * must hold, and without a top screen the answer is no.
 */
#include "features/onboarding/tutorial/interruption.h"

#include "contracts/ui/i_screen_manager.h"
#include "features/match_flow/screens/ui_challenge_card_pick_screen_base.h"
#include "ui/framework/ui_screen_with_track.h"

namespace gridlane {

bool MayStoryInterrupt(const IScreenManager& screens) {
    // These are compared with the exact name of the top screen's owner, so a renamed screen would
    // drop out of the list unnoticed.
    constexpr std::string_view kUndisturbed[] = {
        "BootSplashScreen",        "PickPlayerDeckScreen",   "EventOpponentSkipScreen", "ChallengeCardEventVSScreen",
        "RaceScenarioIntroScreen", "EventLeaderboardScreen", "CardAwardScreen"};
    Ref<ScreenBase> top = screens.TopScreen();
    // While the game starts, the splash screen belongs to another screen manager.
    return top && screens.HasScreen("BootSplashScreen") && !top.As<UIScreenWithTrack>() &&
           !top.As<UIChallengeCardPickScreenBase>() && std::ranges::count(kUndisturbed, top->Owner().Name()) == 0;
}

}  // namespace gridlane

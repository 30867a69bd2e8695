/*
 * Hands the running game to a new player: begins anew with NewPlayer, shows the boot splash screen
 * again, answers the popup about targeted ads with no, and then waits ten seconds.
 */
#include "tools/play/features/accounts.h"

#include "contracts/game/game.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/accounts/new_player.h"
#include "features/home/screens/ui_boot_splash_screen.h"
#include "tools/play/script.h"

namespace gridlane {

namespace {

const ScriptStep s_newcomer("newcomer", "", "hands the game to somebody who never played before; starts it if need be",
                            [](Journey& journey, const Arguments&) {
                                // BeginAsNewcomer looks up parts of the game, so the game has to
                                // run first.
                                if (!journey.IsRunning()) {
                                    journey.ReachHome();
                                }
                                BeginAsNewcomer(journey);
                            });

}  // namespace

void BeginAsNewcomer(Journey& journey) {
    Game::Find<NewPlayer>()->Begin();
    Game::Find<IScreenManager>()->Show<UIBootSplashScreen>();
    journey.Tap("TargetedAdsPopup/No");
    journey.Wait(std::chrono::seconds(10));
}

}  // namespace gridlane

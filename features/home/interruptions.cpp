/*
 * Decides whether something may break in on the player now, and holds back actions until they may.
 * InTurn queues an action with its kind, and OnFrame asks MayInterrupt about the waiting entries
 * and starts at most one per frame. The answer is worked out afresh from the screens, lessons,
 * store and links each time, so nothing here has to be told when a block ends.
 */
#include <deque>

#include "contracts/game/game.h"
#include "contracts/game/i_game_part.h"
#include "contracts/game/module_table.h"
#include "contracts/marketing/i_deep_links_service.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "features/home/screens/ui_boot_splash_screen.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/store/store_context.h"

namespace gridlane {

namespace {

/// On the way through a match "back" doesn't simply lead back. Whoever is taken away there loses a ticket or misses a
/// result or a prize.
bool IsAtLeisure(const Ref<ScreenBase>& screen) {
    return screen.As<UIHomeScreen>() ||
           (screen->OnBackKey() == BackKeyAction::GoBack && !screen.As<IPickPlayerDeckScreen>());
}

class Interruptions final : public Component, public IInterruptions, public IGamePart {
    DESCRIBE(Interruptions, Component, m_screenManager, m_ftueManager, m_tutorialManager)
public:
    // A led player, a pack on its way or a followed link blocks every kind. After that a banner
    // needs nothing more, a popup needs a still screen, and any other kind also needs a screen
    // that can be left without loss.
    bool MayInterrupt(Interruption by) const override {
        if (IsPlayerLed() || Game::Find<StoreContext>()->IsPackOnItsWay() ||
            Game::Find<IDeepLinksService>()->IsFollowingLink()) {
            return false;
        }
        Ref<ScreenBase> top = m_screenManager->TopScreen();
        bool isStill = top && top->HasTransitionedIn() && !m_screenManager->IsAnyPopupLoadingOrActive() &&
                       !m_screenManager->IsScreenOrPopupTransitioning();
        // isStill is false without a top screen, and it is tested first, so IsAtLeisure, which
        // dereferences the screen, never gets a null one.
        return by == Interruption::Banner || (isStill && (by == Interruption::Popup || IsAtLeisure(top)));
    }

    void InTurn(Interruption by, std::function<void()> begin) override { m_waiting.push_back({by, std::move(begin)}); }
    void ForgetPlayer() override { m_waiting.clear(); }

protected:
    void OnFrame() override {
        // This takes the first entry that may go, not the front one: a banner behind a blocked
        // popup overtakes it, while entries of one kind keep their order.
        auto next = std::ranges::find_if(m_waiting, [this](const Waiting& any) { return MayInterrupt(any.by); });
        if (next != m_waiting.end()) {
            // The entry is moved out and erased before it runs, because begin may call InTurn or
            // ForgetPlayer, and changing the deque would invalidate next.
            std::function<void()> begin = std::move(next->begin);
            m_waiting.erase(next);
            begin();
        }
    }

private:
    struct Waiting {
        Interruption by;
        std::function<void()> begin;
    };

    /// On the splash nobody is: a lesson or a story that is under way goes on after it.
    bool IsPlayerLed() const {
        if (m_screenManager->TopScreen().As<UIBootSplashScreen>()) {
            return false;
        }
        return m_ftueManager->IsLessonInProgress() || m_tutorialManager->ActiveScreenTutorialOverlay() ||
               !m_tutorialManager->IsAndroidBackButtonAvailable();
    }

    Use<IScreenManager> m_screenManager;
    Use<IFtueManager> m_ftueManager;
    Use<ITutorialManager> m_tutorialManager;
    std::deque<Waiting> m_waiting;
};
DESCRIBED(Interruptions)

const bool s_registered = ModuleTable::Register<Interruptions>();

}  // namespace

}  // namespace gridlane

/*
 * A screen that plays the chosen race as soon as its track is there. Watch only begins the load;
 * UpdateCallback polls the watcher, starts the race and shows the state as text.
 */
#include "tools/race_view/ui_race_view_test_screen.h"

#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"

namespace gridlane {

DESCRIBED(UIRaceViewTestScreen)

void UIRaceViewTestScreen::Show() {
    Game::Find<IScreenManager>()->Show<UIRaceViewTestScreen>();
}

void UIRaceViewTestScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Hide);
    Route(UIEventCode::BackgroundVFX_Stop);
}

void UIRaceViewTestScreen::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    m_watcher->Unload();
    Route(UIEventCode::BackgroundVFX_Play);
}

void UIRaceViewTestScreen::UpdateCallback() {
    using enum RaceWatcher::State;
    if (m_watcher->GetState() == Loaded) {
        m_watcher->Start();
    }
    // Start has changed the state, so it is read again. BeforeTheStart has no text of its own and
    // counts as "Loading".
    RaceWatcher::State state = m_watcher->GetState();
    m_status->SetText(state == Idle     ? "Choose a race"
                      : state == Over   ? "Finished"
                      : state == Racing ? "Racing"
                                        : "Loading");
}

}  // namespace gridlane

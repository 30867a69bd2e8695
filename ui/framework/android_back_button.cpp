#include "ui/framework/android_back_button.h"

#include "contracts/game/game_event_code.h"
#include "contracts/home/i_top_bar.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "engine/program/input.h"
#include "engine/program/program.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(AndroidBackButton)

void AndroidBackButton::OnCreated() {
    EventRouter& router = EventRouter::Global();
    m_networkRequestSubscriptions.push_back(
        router.Subscribe(this, {GameEventCode::Network_RequestStarted}, &AndroidBackButton::OnNetworkRequestStarted));
    m_networkRequestSubscriptions.push_back(
        router.Subscribe(this, {GameEventCode::Network_RequestFailed, GameEventCode::Network_RequestSucceeded},
                         &AndroidBackButton::OnNetworkRequestEnded));
}

void AndroidBackButton::OnFrame() {
    if (!m_isActive || !Input::WentDown(Key::Escape) || Clock::RealTime() <= m_nextBackButton) {
        return;
    }
    m_nextBackButton = Clock::RealTime() + kBackButtonDelayTime;
    if (!MayGoBack()) {
        return;
    }
    EventRouter& router = EventRouter::Global();
    Ref<ScreenBase> screen = m_screenManager->FocusedScreen();
    switch (screen ? screen->OnBackKey() : BackKeyAction::GoBack) {
        case BackKeyAction::GoBack:
            if (auto* popup = screen.As<PopupBase>()) {
                popup->ClosePopup();
            } else if (m_tutorialManager->ActiveScreenTutorialOverlay()) {
                // The player has opened a story again. It only closes, like a popup, and the screen beneath it stays.
                router.RouteEvent(UIEventCode::TopBar_BackButtonClicked, nullptr);
            } else if (Ref<ITopBar> bar = Scene::Find<ITopBar>(Inactive::Include);
                       !bar || !bar->CloseBeforeGoingBack()) {
                router.RouteEvent(UIEventCode::TopBar_BackButtonClicked, screen);
            }
            break;
        case BackKeyAction::AskToQuit:
            AskToQuit();
            break;
        case BackKeyAction::QuitMatch:
            router.RouteEvent(UIEventCode::Match_QuitClicked);
            break;
        case BackKeyAction::SkipMatch:
            router.RouteEvent(UIEventCode::Match_SkipClicked);
            break;
        case BackKeyAction::Ignore:
            break;
    }
}

bool AndroidBackButton::MayGoBack() const {
    return !m_networkRequestInProgress && m_screenManager && m_screenManager->IsAndroidBackButtonAvailable() &&
           m_tutorialManager && m_tutorialManager->IsAndroidBackButtonAvailable();
}

void AndroidBackButton::AskToQuit() {
    EventRouter& router = EventRouter::Global();
    m_backButtonSubscriptions.clear();
    m_backButtonSubscriptions.push_back(
        router.Subscribe(this, {UIEventCode::Popup_Yes}, &AndroidBackButton::OnQuitGameYes));
    m_backButtonSubscriptions.push_back(
        router.Subscribe(this, {UIEventCode::Popup_Closed}, &AndroidBackButton::OnCancelBackButtonPopup));
    m_screenManager->OpenPopup("YesNoPopup", Localisation::Localise("POPUP_QUIT_GAME_CONFIRMATION"),
                               WhileAlive(this, [this](PopupBase& popup) { m_backButtonPopup = popup; }));
}

void AndroidBackButton::OnQuitGameYes(const Param& popup) {
    if (m_backButtonPopup && popup == m_backButtonPopup) {
        m_backButtonSubscriptions.clear();
        m_backButtonPopup = nullptr;
        Program::Quit();
    }
}

void AndroidBackButton::OnCancelBackButtonPopup(const Param& popup) {
    if (m_backButtonPopup && popup == m_backButtonPopup) {
        m_backButtonSubscriptions.clear();
        m_backButtonPopup = nullptr;
    }
}

}  // namespace gridlane

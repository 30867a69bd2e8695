/*
 * Turns a press of the back key, or a call of GoBack, into one step back. OnFrame limits how often
 * the key counts and drops presses while the top bar is covered, GoBack asks the front screen what
 * to do, and StepBack or AskToQuit carries it out. The choices for a match are only routed as
 * events. The subscriptions made in OnCreated keep the flag for network requests that IsCovered
 * reads.
 */
#include "ui/framework/android_back_button.h"

#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "engine/program/input.h"
#include "engine/program/program.h"
#include "foundation/events/event_router.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(AndroidBackButton)

void AndroidBackButton::OnCreated() {
    m_networkRequestSubscriptions.Listen(this, {GameEventCode::Network_RequestStarted},
                                         &AndroidBackButton::OnNetworkRequestStarted);
    m_networkRequestSubscriptions.Listen(
        this, {GameEventCode::Network_RequestFailed, GameEventCode::Network_RequestSucceeded},
        &AndroidBackButton::OnNetworkRequestEnded);
}

void AndroidBackButton::OnNetworkRequestStarted(const Param& request) {
    const auto* details = request.As<NetworkRequestStartedData>();
    // A quiet request must not clear the flag that another one has set, hence the |=. A request
    // without details counts as one that the player sees.
    m_networkRequestInProgress |= !details || !details->isQuietRequest;
}

void AndroidBackButton::OnFrame() {
    if (!m_isActive || !Input::WentDown(Key::Escape) || Clock::RealTime() <= m_nextBackButton) {
        return;
    }
    // Set even if the press then leads nowhere. A press at 10 s blocks the key up to and including
    // 10.25 s.
    m_nextBackButton = Clock::RealTime() + kBackButtonDelayTime;
    if (!IsCovered()) {
        GoBack();
    }
}

/// Whether a request or a story lies above the top bar's button, which can't be tapped then.
bool AndroidBackButton::IsCovered() const {
    return m_networkRequestInProgress || !m_tutorialManager || !m_tutorialManager->IsAndroidBackButtonAvailable();
}

bool AndroidBackButton::IsStill() const {
    return m_screenManager && m_screenManager->IsAndroidBackButtonAvailable() &&
           !m_screenManager->IsScreenOrPopupTransitioning();
}

bool AndroidBackButton::MayLeave() const {
    Ref<PopupBase> popup = m_screenManager->TopPopup();
    return IsStill() && (!popup || popup->MayBeLeft());
}

void AndroidBackButton::GoBack() {
    // m_isActive is checked here too, because callers other than OnFrame come in directly.
    Ref<ScreenBase> front = m_isActive && IsStill() ? m_screenManager->FocusedScreen() : nullptr;
    if (!front) {
        return;
    }
    switch (front->OnBackKey()) {
        case BackKeyAction::GoBack:
            StepBack(*front);
            break;
        case BackKeyAction::AskToQuit:
            AskToQuit();
            break;
        case BackKeyAction::QuitMatch:
            Route(UIEventCode::Match_QuitClicked);
            break;
        case BackKeyAction::SkipMatch:
            Route(UIEventCode::Match_SkipClicked);
            break;
        case BackKeyAction::Ignore:
            break;
    }
}

void AndroidBackButton::StepBack(ScreenBase& front) {
    PlaySound(SoundClipName::ButtonBack);
    auto* popup = front.As<PopupBase>();
    // A story is closed here only if no popup is in front; otherwise the step is meant for the
    // popup.
    if (!popup && m_tutorialManager->ActiveScreenTutorialOverlay() && !IsCovered()) {
        Route(UIEventCode::TopBar_BackButtonClicked);  // closes the story that was opened again; the screen stays
        return;
    }
    // The first part that closes something uses up the step, so one press doesn't close both that
    // part and its screen.
    for (const Ref<IClosesFirst>& part : front.Owner().FindAllBelow<IClosesFirst>(Inactive::Skip)) {
        if (part->CloseBeforeGoingBack()) {
            return;
        }
    }
    if (popup) {
        popup->ClosePopup();
    } else {
        Route(UIEventCode::TopBar_BackButtonClicked, &front);
    }
}

void AndroidBackButton::AskToQuit() {
    // Drops the listeners of an earlier question, so that an answer isn't handled twice.
    m_backButtonSubscriptions.clear();
    m_backButtonSubscriptions.Listen(this, {UIEventCode::Popup_Yes}, &AndroidBackButton::OnQuitGameYes);
    m_backButtonSubscriptions.Listen(this, {UIEventCode::Popup_Closed}, &AndroidBackButton::OnCancelBackButtonPopup);
    m_screenManager->OpenPopup("YesNoPopup", Localisation::Localise("POPUP_QUIT_GAME_CONFIRMATION"),
                               WhileAlive(this, [this](PopupBase& popup) { m_backButtonPopup = popup; }));
}

void AndroidBackButton::OnQuitGameYes(PopupBase& popup) {
    // Popup_Yes can come from another popup, so only the one remembered by AskToQuit may end the
    // game.
    if (m_backButtonPopup == &popup) {
        m_backButtonSubscriptions.clear();
        m_backButtonPopup = nullptr;
        Program::Quit();
    }
}

void AndroidBackButton::OnCancelBackButtonPopup(PopupBase& popup) {
    if (m_backButtonPopup == &popup) {
        m_backButtonSubscriptions.clear();
        m_backButtonPopup = nullptr;
    }
}

}  // namespace gridlane

/*
 * Shows one screen after another and keeps the player's input off while they change. A switch
 * waits until the screen is loaded, closes the popups, sends the back of m_screenStack out and
 * brings the new screen in. Transitions report their progress as events, whether animated or not,
 * and the handlers pass these on to the screen and finish the work a frame later. Meanwhile an
 * entry in m_arrivals stands for each pair of screens under way; input comes back only when none
 * is left and no popup is loading or holding it back.
 */
#include "ui/framework/screen_manager.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/pointer.h"
#include "engine/view/window.h"
#include "foundation/events/event_router.h"
#include "platform/assets/resource_manager.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_cameras.h"
#include "ui/framework/screen_collection.h"
#include "ui/framework/screen_materials.h"
#include "ui/framework/screen_vfx.h"
#include "ui/widgets/screen_images.h"

namespace gridlane {

DESCRIBED(ScreenManager)

namespace {

// One shared object stands for "no parameter". It is recognised by its address in
// IsScreenParameterNull, so there must be only this one instance.
const std::shared_ptr<Object>& NullScreenParameter() {
    static const auto parameter = std::make_shared<Object>();
    return parameter;
}

/// Chooses the animation for going back if the screen has one, else the usual one. Empty when it has neither.
std::string_view ChooseState(const ScreenBase& screen, bool isTransBack, std::string_view back,
                             std::string_view usual) {
    if (isTransBack && screen.HasTransitionState(back)) {
        return back;
    }
    return screen.HasTransitionState(usual) ? usual : "";
}

}  // namespace

void ScreenManager::OnCreated() {
    SetWaitScreenEnabled(false);
    glm::vec2 screen = Window::ScreenSize();
    // The width is fixed and the height follows the shape of the window: a window of 1000 by 2000
    // gives a texture twice as high as it is wide.
    m_renderTexture = std::make_shared<RenderTexture>(
        glm::ivec2(kRenderTextureWidth, RoundToInt(kRenderTextureWidth * screen.y / screen.x)));
}

void ScreenManager::OnFirstFrame() {
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_EnableInput}, &ScreenManager::OnScreenEnableInput);
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_RefreshContent}, &ScreenManager::OnScreenRefreshContent);
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_WillTransitionIn}, &ScreenManager::OnScreenWillTransitionIn);
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_WillTransitionOut},
                                &ScreenManager::OnScreenWillTransitionOut);
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_HasTransitionedIn},
                                &ScreenManager::OnScreenHasTransitionedIn);
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_HasTransitionedOut},
                                &ScreenManager::OnScreenHasTransitionedOut);
    m_eventSubscriptions.Listen(this, {UIEventCode::ScreenShotBlur_Captured}, &ScreenManager::OnScreenShotBlurCaptured);
    m_eventSubscriptions.Listen(this, {UIEventCode::Popup_RefreshContent}, &ScreenManager::OnPopupRefreshContent);
    m_eventSubscriptions.Listen(this, {UIEventCode::Popup_WillBecomeTopPopup},
                                &ScreenManager::OnPopupWillBecomeTopPopup);
    // Popups may have been opened before this point. Their blur is requested now that the answer,
    // ScreenShotBlur_Captured, can be heard.
    if (!m_popupsWaitingForBlur.empty()) {
        RequestBlur();
    }
}

void ScreenManager::OnDestroyed() {
    m_eventSubscriptions.clear();
    if (!m_inputEnabled) {
        PointerInput::Enable(true);  // for the next manager
    }
}

void ScreenManager::SetScreenCameras(const Ref<ScreenCameras>& cameras) {
    m_screenCameras = cameras;
}

void ScreenManager::SetScreenCollection(const Ref<ScreenCollection>& collection) {
    m_screenCollection = collection;
}

bool ScreenManager::IsScreenCollectionForScreenManager(const Ref<ScreenCollection>& collection) const {
    return collection && collection == m_screenCollection;
}

Ref<ScreenBase> ScreenManager::GetScreen(const std::string& screenName) const {
    return m_screenCollection ? m_screenCollection->FindOrCreateScreen(screenName) : nullptr;
}

// An open popup takes precedence over the screen beneath it.
Ref<ScreenBase> ScreenManager::FocusedScreen() const {
    Ref<PopupBase> popup = m_popups.Top();
    return popup ? Ref<ScreenBase>(popup) : m_topScreen;
}

bool ScreenManager::IsScreenParameterNull(const Param& parameter) {
    return parameter.GetObject() == NullScreenParameter().get();
}

void ScreenManager::SetWaitScreenEnabled(bool enabled) {
    if (m_waitScreen) {
        m_waitScreen->SetActive(enabled);
    }
}

void ScreenManager::ClearResourcesCacheNextFrame() {
    StartRoutine([this]() -> Routine {
        AWAIT(NextFrame);
        ClearResourcesCache();
    });
}

void ScreenManager::ClearResourcesCache() {
    ResourceManager::ClearCache(false);
    if (m_screenImages) {
        m_screenImages->ClearAllCachedImages(false, false);
    }
    // Comes last, so that assets held only by the caches above can count as unused.
    Assets::ReleaseUnused();
}

// ---- Switching screens

void ScreenManager::SwitchTo(const std::string& screenName, const Param& parameter) {
    if (m_screenCollection) {
        // The latest request wins: an earlier one that is still waiting for its screen is dropped.
        StopWaitingForScreen();
        Started request = StartRoutine(SwitchWhenLoaded(screenName, parameter));
        if (request.IsRunning()) {  // otherwise the screen is already shown, and may itself have asked for another one
            m_switchScreenRoutine = request;
        }
    }
}

void ScreenManager::StopWaitingForScreen() {
    StopRoutine(m_switchScreenRoutine);
    // The stopped routine no longer reaches its own lines that hide the wait screen, so this is
    // done for it here. The exchange leaves the wait screen alone if nothing was waiting.
    if (std::exchange(m_isWaitingForScreen, false)) {
        SetWaitScreenEnabled(false);
    }
}

// Name and parameter are taken by value because the routine may outlive the caller's arguments.
Routine ScreenManager::SwitchWhenLoaded(std::string screenName, Param parameter) {
    // The flag is set only while SwitchScreen sends the old screen out. A switch asked for by a
    // handler at that moment would run before the new screen is on the stack, so it waits for the
    // next frame.
    if (m_isBetweenScreens) {
        AWAIT(NextFrame);
    }
    if (!HasScreen(screenName)) {
        m_isWaitingForScreen = true;
        SetWaitScreenEnabled(true);
        double start = Clock::UnscaledTime();
        // Gives up after kMaxScreenWaitTimeSec, after which GetScreen may return null and the
        // error below is logged. Unscaled time is used so that the limit also runs while game time
        // is slowed or stopped.
        AWAIT(Until([this, screenName, start] {
            return HasScreen(screenName) || Clock::UnscaledTime() - start > kMaxScreenWaitTimeSec;
        }));
        double waited = Clock::UnscaledTime() - start;
        if (waited > kLogScreenWaitTimeAfterSec) {
            Log::Info(Format("Waiting for screens for: {0} for {1}", static_cast<float>(waited), screenName));
        }
        m_isWaitingForScreen = false;
        SetWaitScreenEnabled(false);
    }
    Ref<ScreenBase> screen = GetScreen(screenName);
    if (!screen) {
        Log::Error("ScreenManager: Unable to switch to screen " + screenName +
                   ": data/templates has no file of that name with a ScreenBase");
        co_return;
    }
    // A request for the screen on top, or for one in the middle of a transition, is dropped
    // without a message.
    if (screen->IsTransitioning() || screen == m_topScreen) {
        co_return;
    }
    ForceClosePopups();
    if (m_topScreen) {
        // Remembered for SwitchBack. Going back doesn't pass here, so the screen returned to keeps
        // its own predecessor: after A, B, C, going back from C shows B, and B still leads to A.
        screen->SetPrevScreen(m_topScreen);
    }
    SwitchScreen(screen, parameter, false);
}

void ScreenManager::SwitchBack() {
    Ref<ScreenBase> previous = m_topScreen ? m_topScreen->PrevScreen() : nullptr;
    if (!previous) {
        Log::Error("ScreenManager: Unable to switch back from screen " +
                   (m_topScreen ? m_topScreen->Owner().Name() : ""));
        return;
    }
    StartRoutine(GoBackTo(previous));
}

void ScreenManager::SwitchBackTo(const std::string& screenName) {
    if (Ref<ScreenBase> screen = GetScreen(screenName)) {
        StartRoutine(GoBackTo(screen));
    } else {
        Log::Error("ScreenManager: Unable to switch back to screen " + screenName);
    }
}

Routine ScreenManager::GoBackTo(Ref<ScreenBase> screen) {
    if (m_isBetweenScreens) {
        AWAIT(NextFrame);
    }
    ForceClosePopups();
    if (m_topScreen) {
        // The screen that is left forgets its predecessor, which is set anew the next time
        // SwitchTo shows it.
        m_topScreen->SetPrevScreen(nullptr);
    }
    // The screen gets the parameter it had last, so it comes back with the same content.
    SwitchScreen(screen, screen->LastParameter(), true);
}

// Replaces only the back of the stack; screens below a pushed one stay where they are. Input
// remains off until AwaitArrival finds everything settled.
void ScreenManager::SwitchScreen(const Ref<ScreenBase>& screen, const Param& parameter, bool isSwitchBack) {
    EnableInput(false);
    Ref<ScreenBase> outgoing = m_screenStack.empty() ? nullptr : m_screenStack.back();
    if (outgoing) {
        m_screenStack.pop_back();
        m_isBetweenScreens = true;
        TransitionScreenOut(outgoing, isSwitchBack);
        m_isBetweenScreens = false;
    }
    // Must come before the transition: TransitionScreenIn takes a screen that isn't on the stack
    // for one that has already been left, and would stop after the refresh.
    PutOnTop(screen);
    TransitionScreenIn(screen, parameter, isSwitchBack);
    StartRoutine(AwaitArrival(outgoing, screen));
}

// Adds a screen over the present one, which stays on the stack and isn't sent out. Having no
// predecessor, the pushed screen can't be left by SwitchBack, which would only log an error.
void ScreenManager::PushScreen(const std::string& screenName, const Param& parameter, bool doTransition) {
    if (!m_screenCollection) {
        return;
    }
    Ref<ScreenBase> screen = GetScreen(screenName);
    if (!screen) {
        Log::Error("ScreenManager: Unable to push screen " + screenName);
        return;
    }
    PutOnTop(screen);
    screen->SetPrevScreen(nullptr);
    if (doTransition) {
        TransitionScreenIn(screen, parameter, false);
        StartRoutine(AwaitArrival(nullptr, screen));
    } else {
        // Without a transition both events follow at once, so the handlers still do their work,
        // but no arrival is recorded and Screen_IsReadyForOverlays isn't sent.
        Refresh(screen, parameter);
        Route(UIEventCode::Screen_WillTransitionIn, screen);
        Route(UIEventCode::Screen_HasTransitionedIn, screen);
    }
}

void ScreenManager::PutOnTop(const Ref<ScreenBase>& screen) {
    m_topScreen = screen;
    m_screenStack.push_back(screen);
    SetScreenCamerasForScreen(*screen);
}

// Prepares a screen without showing it: neither the stack nor the top screen changes. Nothing
// happens if the screen can't be had yet.
void ScreenManager::InitScreen(const std::string& screenName, const Param& parameter) {
    if (Ref<ScreenBase> screen = GetScreen(screenName)) {
        Tell(screen, [&](ScreenBase& shown) {
            shown.OnInit(parameter);
            shown.BroadcastOnInit(parameter);
        });
    }
}

// ---- Transitions

void ScreenManager::Tell(const Ref<ScreenBase>& screen, const std::function<void(ScreenBase&)>& call) {
    // An exception from a screen's own code is logged and goes no further, so that the steps after
    // the call still run. If a refresh could break off SwitchScreen, AwaitArrival would never
    // start and input would stay off. The name is looked up only after checking the screen again,
    // since the call may have destroyed it.
    try {
        call(*screen);
    } catch (...) {
        Log::Exception(screen ? screen->Owner().Name() : "A screen that is gone");
    }
}

void ScreenManager::Refresh(const Ref<ScreenBase>& screen, const Param& parameter) {
    Tell(screen, [&](ScreenBase& shown) {
        // An empty parameter is replaced by the shared object, so screens are handed something
        // they can test with IsScreenParameterNull.
        shown.BroadcastOnRefreshContent(parameter ? parameter : Param(NullScreenParameter()));
    });
}

void ScreenManager::SetScreenCamerasForScreen(ScreenBase& screen) const {
    if (m_screenCameras) {
        // A screen whose order equals the limit belongs to the front: with a limit of 10, order 9
        // goes to the rear camera and 10 to the front one.
        bool isRear = screen.SortingOrder() < m_screenCameras->RearLayersSortingOrder();
        screen.SetScreenSpaceCamera(isRear ? m_screenCameras->RearLayers() : m_screenCameras->FrontLayers(),
                                    screen.CameraPlaneDistance(), 0);
    }
}

void ScreenManager::TransitionScreenIn(const Ref<ScreenBase>& screen, const Param& parameter, bool isTransBack) {
    screen->SetActive(true);
    // The content is refreshed before the animation is chosen and played, so the screen doesn't
    // come in with old content.
    Refresh(screen, parameter);
    if (!IsShown(screen)) {
        return;  // the screen has led the player on to another one, or closed itself
    }
    std::string_view state;
    if (screen->ShouldAnimateTransitionIn()) {
        state = ChooseState(*screen, isTransBack, kTransBackInStateName, kTransInStateName);
    }
    if (!state.empty()) {
        StartRoutine(PlayInWhenReady(screen, state));
        return;
    }
    // A screen without an animation sends the same two events, one right after the other, so that
    // it goes through the same handlers as an animated one.
    Route(UIEventCode::Screen_WillTransitionIn, screen);
    Route(UIEventCode::Screen_HasTransitionedIn, screen);
}

void ScreenManager::TransitionScreenOut(const Ref<ScreenBase>& screen, bool isTransBack) {
    std::string_view state;
    bool wasSeen = !screen->HasTransitionedOut();  // false while the screen is still waiting to be ready
    if (wasSeen && screen->ShouldAnimateTransitionOut()) {
        state = ChooseState(*screen, isTransBack, kTransBackOutStateName, kTransOutStateName);
    }
    if (!state.empty()) {
        StartRoutine(PlayOutWhenReady(screen, state));
        return;
    }
    // Also the way out for a screen that was never seen. The events are needed even then, because
    // FinishTransitionOut is what deactivates a screen or destroys a popup.
    Route(UIEventCode::Screen_WillTransitionOut, screen);
    Route(UIEventCode::Screen_HasTransitionedOut, screen);
}

Routine ScreenManager::PlayInWhenReady(Ref<ScreenBase> screen, std::string_view state) {
    if (!screen->ReadyForTransitionIn()) {
        // The screen is already active and would be visible while it gets ready, so it is made
        // transparent until its animation can start.
        screen->GetCanvasGroup()->SetAlpha(0);
        AWAIT(Until([this, screen] { return !IsShown(screen) || screen->ReadyForTransitionIn(); }));
        if (!IsShown(screen)) {
            co_return;  // the screen was removed meanwhile
        }
        screen->GetCanvasGroup()->SetAlpha(1);
    }
    screen->PlayTransition(state);
}

Routine ScreenManager::PlayOutWhenReady(Ref<ScreenBase> screen, std::string_view state) {
    if (!screen->ReadyForTransitionOut()) {
        AWAIT(Until([screen] { return !screen || screen->ReadyForTransitionOut(); }));
        // The routine may have waited for many frames. If the screen is on top again by now,
        // playing the old animation would send away what the player has just returned to.
        if (!screen || screen == m_topScreen) {
            co_return;  // the screen is destroyed, or has come back
        }
    }
    screen->PlayTransition(state);
}

// Popups count as well as screens. Entries that are gone are skipped, so the answer for a null
// screen is false even if the stack holds such an entry.
bool ScreenManager::IsShown(const Ref<ScreenBase>& screen) const {
    auto isIt = [&](const Ref<ScreenBase>& shown) { return shown && shown == screen; };
    return std::ranges::any_of(m_screenStack, isIt) || std::ranges::any_of(m_popups.Open(), isIt);
}

bool ScreenManager::Arrival::IsComplete() const {
    // Without an incoming screen there is nothing to wait for. Without an outgoing one, only the
    // incoming screen has to arrive.
    return !incoming || (incoming->HasTransitionedIn() && (!outgoing || outgoing->HasTransitionedOut()));
}

// Waits for both screens of a switch and then lets input return. The handlers of the two
// WillTransition events set a screen to null here when it turns round, since its arrival or
// departure would otherwise be awaited in vain.
Routine ScreenManager::AwaitArrival(Ref<ScreenBase> outgoing, Ref<ScreenBase> incoming) {
    auto arrival = std::make_shared<Arrival>();
    // The incoming screen may already have been replaced during its own refresh, in which case
    // this arrival is complete at once.
    arrival->incoming = IsShown(incoming) ? incoming : nullptr;
    // Going back to the screen that is on top makes both the same, and one screen can't have come
    // and gone at once.
    arrival->outgoing = outgoing == incoming ? nullptr : outgoing;
    m_arrivals.push_back(arrival);
    AWAIT(Until([arrival] { return arrival->IsComplete(); }));
    if (arrival->incoming) {
        // Sent while the arrival is still in m_arrivals, so a listener that asks for input during
        // this event doesn't get it yet.
        Route(UIEventCode::Screen_IsReadyForOverlays, arrival->incoming);
    }
    std::erase(m_arrivals, arrival);
    // A switch started by a listener of that event can add its own arrival in this frame, which
    // then keeps input off.
    AWAIT(NextFrame);
    EnableInputWhenSettled();
}

// ---- Handling the events of transitions

bool ScreenManager::IsOurs(const ScreenBase& screen) const {
    // Compares the object and not just the name, so a screen of the same name from elsewhere is
    // ignored. FindScreen is used because, unlike GetScreen, it doesn't create anything.
    return (m_screenCollection && m_screenCollection->FindScreen(screen.Owner().Name()) == &screen) ||
           m_popups.CanBeSeen(&screen);
}

void ScreenManager::OnScreenWillTransitionIn(ScreenBase& screen) {
    if (IsOurs(screen)) {
        // A screen that comes in again will not finish leaving, so arrivals stop waiting for that.
        for (const auto& arrival : m_arrivals) {
            if (arrival->outgoing == &screen) {
                arrival->outgoing = nullptr;
            }
        }
        Tell(&screen, &ScreenBase::BroadcastOnWillTransitionIn);
    }
}

void ScreenManager::OnScreenWillTransitionOut(ScreenBase& screen) {
    if (IsOurs(screen)) {
        // The reverse case: a screen that leaves before it has arrived is no longer waited for,
        // and its arrival sends no Screen_IsReadyForOverlays.
        for (const auto& arrival : m_arrivals) {
            if (arrival->incoming == &screen) {
                arrival->incoming = nullptr;
            }
        }
        Tell(&screen, &ScreenBase::BroadcastOnWillTransitionOut);
    }
}

void ScreenManager::OnScreenHasTransitionedIn(ScreenBase& screen) {
    if (IsOurs(screen)) {
        StartRoutine(FinishTransitionIn(&screen));
    }
}

void ScreenManager::OnScreenHasTransitionedOut(ScreenBase& screen) {
    if (IsOurs(screen)) {
        StartRoutine(FinishTransitionOut(&screen));
    }
}

Routine ScreenManager::FinishTransitionIn(Ref<ScreenBase> screen) {
    AWAIT(NextFrame);
    // In the frame that has passed, the screen may have been destroyed or sent away. Only one that
    // is still coming in may be told that it has arrived.
    if (!screen || screen->GetTransitionState() != ScreenBase::TransitionState::TransitioningIn) {
        co_return;  // the screen has started to leave meanwhile
    }
    if (screen->GetAnimator() && !screen->RequiresAnimatorAfterTransitionIn()) {
        screen->GetAnimator()->SetEnabled(false);  // before the broadcast, because the screen may leave at once
    }
    Tell(screen, &ScreenBase::BroadcastOnHasTransitionedIn);
}

Routine ScreenManager::FinishTransitionOut(Ref<ScreenBase> screen) {
    AWAIT(NextFrame);
    if (!screen || screen->GetTransitionState() != ScreenBase::TransitionState::TransitioningOut) {
        co_return;  // the screen has come back meanwhile
    }
    Tell(screen, &ScreenBase::BroadcastOnHasTransitionedOut);
    if (auto* popup = screen.As<PopupBase>()) {
        // The popup is destroyed last because the event carries it to its listeners. An ordinary
        // screen is only deactivated, so it can be shown again.
        m_popups.OnDisappeared(popup);
        Route(UIEventCode::Popup_Closed, popup);
        popup->Owner().Destroy();
    } else {
        screen->SetActive(false);
    }
}

void ScreenManager::OnScreenRefreshContent(const Param& parameter) {
    // Refreshes only the screen at the back of the stack, not the popups over it. Without a
    // parameter it uses the one the screen had last.
    if (!m_screenStack.empty() && m_screenStack.back()) {
        Ref<ScreenBase> screen = m_screenStack.back();
        Refresh(screen, parameter ? parameter : screen->LastParameter());
    }
}

// ---- Switching the player's input on and off

void ScreenManager::EnableInput(bool doEnable) {
    // While input is locked, a request is dropped and not made up for later. PointerInput is
    // called only on a real change.
    if (!m_isInputLocked && m_inputEnabled != doEnable) {
        m_inputEnabled = doEnable;
        PointerInput::Enable(doEnable);
    }
}

void ScreenManager::EnableInputWhenSettled() {
    // Popups waiting for their blur hold input back only while IsListening() is true.
    bool waitsForBlur = !m_popupsWaitingForBlur.empty() && IsListening();
    if (!IsScreenOrPopupTransitioning() && !waitsForBlur) {
        EnableInput(true);
    }
}

void ScreenManager::OnScreenEnableInput(bool doEnable) {
    // Switching off takes effect at once, whereas switching on is only a request: it is ignored
    // during a transition, and AwaitArrival asks again at its end.
    doEnable ? EnableInputWhenSettled() : EnableInput(false);
}

bool ScreenManager::IsScreenOrPopupTransitioning() const {
    return !m_loadingPopups.empty() || !m_arrivals.empty();
}

bool ScreenManager::IsAndroidBackButtonAvailable() const {
    // No top screen counts as settled. Input must be on as well, so the button is also unavailable
    // when input was switched off by an event.
    return (!m_topScreen || m_topScreen->HasTransitionedIn()) && m_popups.HaveAllArrived() &&
           m_popupsWaitingForBlur.empty() && m_inputEnabled;
}

}  // namespace gridlane

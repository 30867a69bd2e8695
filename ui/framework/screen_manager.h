// Shows the screens of the game one after the other, and popups above them.
#pragma once

#include "contracts/ui/i_input_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/i_vfx_provider.h"
#include "contracts/ui/i_wait_screen_service.h"
#include "engine/scene/transform.h"
#include "engine/view/texture.h"
#include "foundation/events/event_router.h"
#include "platform/assets/i_async_resource_loader.h"
#include "ui/framework/popup_stack.h"

namespace gridlane {

class ScreenCameras;
class ScreenCollection;

/// Screens that were pushed, such as the bars, stay visible beneath the others; a switch replaces only the top screen.
/// Each screen remembers the one from which the player came, and that is the way back.
///
/// When a screen or popup comes or goes, its animator routes events such as Screen_WillTransitionIn, and the manager
/// passes them on to its elements. The player's input is off from the request until everything has arrived.
class ScreenManager : public Component,
                      public IScreenManager,
                      public IInputService,
                      public IInputLockService,
                      public IVFXProvider,
                      public IWaitScreenService {
    DESCRIBE(ScreenManager, Component, m_screenImages, m_screenMaterials, m_screenVFX, m_waitScreen,
             m_asyncLoadDelegate)
public:
    static constexpr std::string_view kTransInStateName = "TransIn";
    static constexpr std::string_view kTransOutStateName = "TransOut";
    static constexpr std::string_view kTransBackInStateName = "TransBackIn";
    static constexpr std::string_view kTransBackOutStateName = "TransBackOut";
    static constexpr double kMaxScreenWaitTimeSec = 3;
    static constexpr double kLogScreenWaitTimeAfterSec = 0.5;
    static constexpr int kRenderTextureWidth = 512;

    /// If the screen isn't loaded yet, it waits for it for a while. If there are several requests, the last one counts.
    /// A request for the top screen, or for a screen that is still coming or going, is ignored.
    void SwitchTo(const std::string& screenName, const Param& parameter = {});
    void ShowScreen(const std::string& screenName, const Param& parameter = {}) override {
        SwitchTo(screenName, parameter);
    }
    void SwitchBack() override;
    void SwitchBackTo(const std::string& screenName);
    /// Shows the screen without hiding any other. Without a transition it also works for a screen that is already
    /// visible.
    void PushScreen(const std::string& screenName, const Param& parameter, bool doTransition);
    void InitScreen(const std::string& screenName, const Param& parameter);

    bool HasScreen(const std::string& screenName) const override { return GetScreen(screenName) != nullptr; }
    Ref<ScreenBase> GetScreen(const std::string& screenName) const override;
    Ref<ScreenBase> TopScreen() const override { return m_topScreen; }
    Ref<ScreenBase> FocusedScreen() const override;
    bool IsScreenOrPopupTransitioning() const override;
    /// If a screen is shown without a parameter, it gets a placeholder instead, and this recognises it. So
    /// OnRefreshContent can tell that case from a refresh without a parameter.
    static bool IsScreenParameterNull(const Param& parameter);

    void OpenPopup(const std::string& popupName, const Param& parameter = {},
                   std::function<void(PopupBase&)> popupLoadedAction = nullptr,
                   std::function<void()> onCloseAction = nullptr) override;
    void ClosePopup(const Ref<PopupBase>& popupToClose, bool doForceClose = false) override;
    Ref<PopupBase> TopPopup() const override { return m_popups.Top(); }
    const std::vector<Ref<PopupBase>>& PopupsOpen() const override { return m_popups.Open(); }
    bool IsPopupOpen() const override { return m_popups.Top() != nullptr; }
    bool IsNamedPopupOpen(const std::string& popupName) const { return m_popups.CountOf(popupName) > 0; }
    int NumPopupsOpen() const override { return static_cast<int>(m_popups.Open().size()); }
    int PopupSortingOrderModifier() const override { return m_popups.SortingOrderModifier(); }
    bool IsAnyPopupLoadingOrActive() const override {
        return !m_loadingPopups.empty() || !m_popupsWaitingForBlur.empty() || !m_popups.Open().empty();
    }
    bool IsAndroidBackButtonAvailable() const override;

    bool InputEnabled() const override { return m_inputEnabled; }
    void EnableInput(bool doEnable) override;
    void SetInputLocked(bool doLock) override { m_isInputLocked = doLock; }

    Ref<ScreenImages> GetScreenImages() const override { return m_screenImages; }
    Ref<ScreenMaterials> GetScreenMaterials() const override { return m_screenMaterials; }
    Ref<ScreenVFX> GetScreenVFX() const override { return m_screenVFX; }
    Ref<Transform> GetTransform() const override { return Component::GetTransform(); }
    void SetWaitScreenEnabled(bool enabled) override;
    std::shared_ptr<RenderTexture> GetRenderTexture() const override { return m_renderTexture; }
    void ClearResourcesCacheNextFrame() override;
    void ClearResourcesCache();

    /// The game's root sets these two.
    void SetScreenCameras(const Ref<ScreenCameras>& cameras);
    void SetScreenCollection(const Ref<ScreenCollection>& collection);
    bool IsScreenCollectionForScreenManager(const Ref<ScreenCollection>& collection) const;

    void RenderDebugPanel();

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    /// A screen or popup that is coming in, and the screen that it replaces. The player's input is off meanwhile.
    struct Arrival {
        Ref<ScreenBase> incoming;  // null if it leaves again or is destroyed
        Ref<ScreenBase> outgoing;  // null if it comes back or is destroyed
        bool IsComplete() const;
    };
    struct WaitingPopup {
        Ref<PopupBase> popup;
        Param parameter;
    };

    // Switching screens.
    Routine SwitchWhenLoaded(std::string screenName, Param parameter);
    void StopWaitingForScreen();
    void SwitchScreen(const Ref<ScreenBase>& screen, const Param& parameter, bool isSwitchBack);
    void PutOnTop(const Ref<ScreenBase>& screen);
    Routine GoBackTo(Ref<ScreenBase> screen);
    void TransitionScreenIn(const Ref<ScreenBase>& screen, const Param& parameter, bool isTransBack);
    void TransitionScreenOut(const Ref<ScreenBase>& screen, bool isTransBack);
    void Refresh(const Ref<ScreenBase>& screen, const Param& parameter);
    Routine PlayInWhenReady(Ref<ScreenBase> screen, std::string_view state);
    Routine PlayOutWhenReady(Ref<ScreenBase> screen, std::string_view state);
    Routine AwaitArrival(Ref<ScreenBase> outgoing, Ref<ScreenBase> incoming);
    bool IsShown(const Ref<ScreenBase>& screen) const;
    void SetScreenCamerasForScreen(ScreenBase& screen) const;

    /// Calls a function of the screen and logs its errors. They must not leave the screen half visible with the input
    /// switched off.
    static void Tell(const Ref<ScreenBase>& screen, const std::function<void(ScreenBase&)>& call);

    // Handlers for the events of transitions. They ignore the screens and popups of another manager, if there is one.
    bool IsOurs(const ScreenBase& screen) const;
    void OnScreenWillTransitionIn(ScreenBase& screen);
    void OnScreenWillTransitionOut(ScreenBase& screen);
    void OnScreenHasTransitionedIn(ScreenBase& screen);
    void OnScreenHasTransitionedOut(ScreenBase& screen);
    Routine FinishTransitionIn(Ref<ScreenBase> screen);
    Routine FinishTransitionOut(Ref<ScreenBase> screen);
    void OnScreenRefreshContent(const Param& parameter);
    void OnScreenEnableInput(bool doEnable);

    // Opening and closing popups (screen_manager_popups.cpp).
    bool MayOpenPopup(const std::string& popupName) const;
    void OnPopupLoaded(const std::string& popupName, const std::shared_ptr<ObjectTemplate>& prefab,
                       const Param& parameter, const std::function<void(PopupBase&)>& popupLoadedAction,
                       std::function<void()> onCloseAction);
    Ref<PopupBase> MakePopup(const std::string& popupName, const ObjectTemplate& prefab);
    void ShowPopupWhenBlurred(const Ref<PopupBase>& popup, const Param& parameter);
    void RequestBlur();
    void OnScreenShotBlurCaptured() { ShowWaitingPopups(); }
    void ShowWaitingPopups();
    bool DropWaitingPopup(const Ref<PopupBase>& popup);
    void ShowPopup(const Ref<PopupBase>& popup, const Param& parameter);
    void ForceClosePopups();
    void OnPopupRefreshContent(const Param& parameter);
    void OnPopupWillBecomeTopPopup(PopupBase& popup);

    bool IsListening() const { return !m_eventSubscriptions.empty(); }
    void EnableInputWhenSettled();

    Ref<ScreenImages> m_screenImages;
    Ref<ScreenMaterials> m_screenMaterials;
    Ref<ScreenVFX> m_screenVFX;
    OptionalRef<SceneObject> m_waitScreen;
    Use<IAsyncResourceLoader> m_asyncLoadDelegate;
    Ref<ScreenCameras> m_screenCameras;
    Ref<ScreenCollection> m_screenCollection;
    Subscriptions m_eventSubscriptions;
    std::shared_ptr<RenderTexture> m_renderTexture;

    std::vector<Ref<ScreenBase>> m_screenStack;  // the top one last
    Ref<ScreenBase> m_topScreen;
    Started m_switchScreenRoutine;  // the last request, as long as it waits
    bool m_isWaitingForScreen = false;
    bool m_isBetweenScreens = false;  // the old screen is being told to leave, and the new one isn't the top screen yet

    std::vector<std::string> m_loadingPopups;
    std::vector<WaitingPopup> m_popupsWaitingForBlur;
    PopupStack m_popups{m_screenCameras};

    std::vector<std::shared_ptr<Arrival>> m_arrivals;
    bool m_inputEnabled = true;
    bool m_isInputLocked = false;
};

}  // namespace gridlane

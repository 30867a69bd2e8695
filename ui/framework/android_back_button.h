// Decides where "back" leads, for the back key (Escape on a desktop) and for the top bar's button.
#pragma once

#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/i_back_button_service.h"
#include "foundation/events/event_router.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

/// The front popup or the top screen says what kind of step it is (ScreenBase::OnBackKey). A plain step closes the
/// first of these that there is: a story that the player has opened again, what hangs open (IClosesFirst), the popup,
/// and then the screen. Nothing happens while screens or popups come or go.
class AndroidBackButton : public Component, public IBackButtonService {
    DESCRIBE(AndroidBackButton, Component, m_screenManager, m_tutorialManager)
public:
    static constexpr double kBackButtonDelayTime = 0.25;  // seconds during which further presses of the key are ignored

    void GoBack() override;
    bool MayLeave() const override;
    void SetActive(bool active) override { m_isActive = active; }
    bool IsActive() const override { return m_isActive; }

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    bool IsStill() const;
    bool IsCovered() const;
    void StepBack(ScreenBase& front);
    void AskToQuit();
    /// The player doesn't see quiet requests, and needn't wait for them.
    void OnNetworkRequestStarted(const Param& request);
    void OnNetworkRequestEnded() { m_networkRequestInProgress = false; }
    void OnQuitGameYes(PopupBase& popup);
    void OnCancelBackButtonPopup(PopupBase& popup);

    Use<IScreenManager> m_screenManager;
    Use<ITutorialManager> m_tutorialManager;
    Subscriptions m_networkRequestSubscriptions;
    Subscriptions m_backButtonSubscriptions;  // these exist while the player is asked whether to quit
    Ref<PopupBase> m_backButtonPopup;         // the popup that asks
    double m_nextBackButton = 0;
    bool m_networkRequestInProgress = false;
    bool m_isActive = true;
};

}  // namespace gridlane

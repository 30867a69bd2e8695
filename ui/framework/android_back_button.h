// Handles the back key, which is the Escape key on a desktop.
#pragma once

#include "contracts/onboarding/i_tutorial_manager.h"
#include "foundation/events/router_subscription.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

/// The top popup or the top screen decides what the key does (ScreenBase::OnBackKey). Nothing happens while a request
/// is running, while screens or popups come or go, and while the tutorial forbids it.
class AndroidBackButton : public Component, public IInjectable {
    DESCRIBE(AndroidBackButton, Component, m_screenManager, m_tutorialManager)
public:
    static constexpr double kBackButtonDelayTime = 0.25;  // seconds during which further presses are ignored

    void SetButtonActive(bool active) { m_isActive = active; }
    bool IsActive() const { return m_isActive; }

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    bool MayGoBack() const;
    void AskToQuit();
    void OnNetworkRequestStarted() { m_networkRequestInProgress = true; }
    void OnNetworkRequestEnded() { m_networkRequestInProgress = false; }
    void OnQuitGameYes(const Param& popup);
    void OnCancelBackButtonPopup(const Param& popup);

    Use<IScreenManager> m_screenManager;
    Use<ITutorialManager> m_tutorialManager;
    std::vector<RouterSubscription> m_networkRequestSubscriptions;
    std::vector<RouterSubscription> m_backButtonSubscriptions;  // these exist while the player is asked whether to quit
    Ref<PopupBase> m_backButtonPopup;                           // the popup that asks
    double m_nextBackButton = 0;
    bool m_networkRequestInProgress = false;
    bool m_isActive = true;
};

}  // namespace gridlane

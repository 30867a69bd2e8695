// A narrow message that opens, stays for a few seconds, and closes again.
#pragma once

#include "contracts/home/i_banner_notification_service.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace gridlane {

class IAnalyticsService;

/// If it shows progress, its bar fills during the first half of that time. If the target is reached, it then shows a
/// tick.
class UIBannerNotification : public Component {
    DESCRIBE(UIBannerNotification, Component, m_rootDisplayObject, m_bannerSourceText, m_messageText,
             m_progressBarSubRoot, m_fillBarImage, m_fillbarText, m_progressCompletePanel, m_buttonPanelRoot,
             m_goToButton, m_analyticsService, OnGoToClicked)
public:
    enum class BannerState { None, TransitionIn, Display, TransitionOut };
    struct Timing {
        float transitionSeconds = 0;
        float displaySeconds = 0;
    };

    void Run(BannerNotificationConfig config, Timing timing, std::function<void()> onComplete);
    /// Closes the banner, even while it is still opening.
    void ForceTransitionOut();
    BannerState State() const { return m_bannerState; }

protected:
    void OnCreated() override { m_rootDisplayObject->SetActive(false); }
    void OnFrame() override;

private:
    void Enter(BannerState state, float stateTime = 0);
    bool HasProgress() const { return m_config.ProgressFinish > 0 && m_config.ProgressStart >= 0; }
    /// Takes 0 for the start of the progress to 1 for its end.
    void ShowProgress(float way);
    void SetOpening(float share);
    void OnGoToClicked();

    Ref<SceneObject> m_rootDisplayObject;
    Ref<Label> m_bannerSourceText, m_messageText;
    Ref<SceneObject> m_progressBarSubRoot;
    Ref<Image> m_fillBarImage;
    Ref<Label> m_fillbarText;
    Ref<SceneObject> m_progressCompletePanel, m_buttonPanelRoot;
    Ref<Button> m_goToButton;
    Use<IAnalyticsService> m_analyticsService;

    BannerNotificationConfig m_config;
    Timing m_timing;
    std::function<void()> m_onCompleteCallback;
    BannerState m_bannerState = BannerState::None;
    float m_stateTime = 0;
};

}  // namespace gridlane

// Covers the screen while the game waits for its server, and says what went wrong.
#pragma once

#include "contracts/analytics/analytics_payload.h"
#include "contracts/ui/i_network_request_screen.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class ILoginService;
class INetworkSyncService;
class ITutorialManager;
class ScreenCameras;
struct NetworkRequestFailedData;

/// "NetworkRequestScreen", shown for the whole run: what comes and goes is its root. It also times one request, the one
/// that was started last, for the analytics.
class UINetworkRequestScreen : public ScreenBase, public INetworkRequestScreen {
    DESCRIBE(UINetworkRequestScreen, ScreenBase, m_root, m_messagePanel, m_errorLabel1, m_errorLabel2, m_errorLabel3,
             m_errorLabel4, m_tapToContinueLabel, m_tapToContinueTrigger, m_tutorialManager, m_networkSyncService,
             m_loginService, m_screenCameras, OnTapToContinue)
public:
    static constexpr double kInProgressRequestAnalyticSendTime = 15;  // seconds

    int SortingOrder() const override { return ScreenLayers::NetworkRequest; }
    float CameraPlaneDistance() const override { return ScreenBase::CameraPlaneDistance() * 0.5f; }
    /// It is the top screen while the game starts, with nothing to go back to.
    BackKeyAction OnBackKey() const override { return BackKeyAction::Ignore; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

    bool IsRootActive() const override { return m_root && m_root->IsActiveInHierarchy(); }

protected:
    void UpdateCallback() override;
    void OnPause(bool paused) override;

private:
    void OnNetworkRequestStarted(const Param& request);
    void OnNetworkRequestFailed(const Param& parameter);
    void OnRequestFailed(const NetworkRequestFailedData& failure);
    void OnNetworkRequestSucceeded();
    void OnPopupsChanged();
    /// Back to the first screen, behind which the player's state is fetched anew.
    void OnTapToContinue();

    /// Above every popup that is open now.
    void OverrideScreenSpaceCamera();
    void ShowFailure(bool isShown);
    bool IsTiming() const { return m_networkAccessStartTime != 0; }
    AnalyticsPayload Payload() const;
    /// Of a server's answer in compact JSON: "NA" when it lacks the key.
    static std::string ExtractJsonValueFromMessage(const std::string& message, const std::string& jsonKey);

    Ref<SceneObject> m_root;
    Ref<SceneObject> m_messagePanel;
    Ref<Label> m_errorLabel1;
    Ref<Label> m_errorLabel2;
    Ref<Label> m_errorLabel3;
    Ref<Label> m_errorLabel4;
    Ref<Label> m_tapToContinueLabel;
    Ref<Button> m_tapToContinueTrigger;
    Use<ITutorialManager> m_tutorialManager;
    Use<INetworkSyncService> m_networkSyncService;
    Use<ILoginService> m_loginService;
    Use<ScreenCameras> m_screenCameras;

    bool m_waitingForSocialLogin = false;
    std::string m_endPoint;
    double m_networkAccessStartTime = 0;  // real time; 0 while no request is timed
    double m_networkAccessLogTime = 0;    // since the last report
};

}  // namespace gridlane

// Covers the screen while the game waits for its server, and tells the player if a request has failed.
#pragma once

#include "contracts/analytics/analytics_payload.h"
#include "contracts/ui/i_network_request_screen.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "features/home/screens/ui_topmost_screen.h"

namespace gridlane {

class ILoginService;
class INetworkSyncService;
struct NetworkRequestFailedData;

/// Its object is "NetworkRequestScreen". Only its root is shown and hidden. For the analytics it also measures the time
/// of one request, the latest.
class UINetworkRequestScreen : public UITopmostScreen, public INetworkRequestScreen {
    DESCRIBE(UINetworkRequestScreen, UITopmostScreen, m_root, m_messagePanel, m_messageLabel, m_errorLabel1,
             m_errorLabel2, m_errorLabel3, m_errorLabel4, m_tapToContinueLabel, m_tapToContinueTrigger, m_longWaitPanel,
             m_longWaitLabel, m_networkSyncService, m_loginService, OnTapToContinue)
public:
    static constexpr double kInProgressRequestAnalyticSendTime = 15;  // in seconds

    /// The back key does nothing. During the start this is the top screen, and there is nothing to go back to.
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
    bool IsFailureShown() const { return m_messagePanel->IsActiveInHierarchy(); }
    void OnRequestFailed(const NetworkRequestFailedData& failure);
    void OnNetworkRequestSucceeded();
    void OnPopupsChanged();
    void TellWhyItTakesLong();
    /// Goes back to the splash screen, while the player's state is fetched again.
    void OnTapToContinue();

    void ShowFailure(bool isShown);
    bool IsTiming() const { return m_networkAccessStartTime != 0; }
    AnalyticsPayload Payload() const;
    /// Finds the value of a key in the server's answer, which is JSON without spaces. "NA" if the key is missing.
    static std::string ExtractJsonValueFromMessage(const std::string& message, const std::string& jsonKey);

    Ref<SceneObject> m_root;
    Ref<SceneObject> m_messagePanel;
    Ref<Label> m_messageLabel;
    Ref<Label> m_errorLabel1;  // this and the next three are for support
    Ref<Label> m_errorLabel2;
    Ref<Label> m_errorLabel3;
    Ref<Label> m_errorLabel4;
    Ref<Label> m_tapToContinueLabel;
    Ref<Button> m_tapToContinueTrigger;
    Ref<SceneObject> m_longWaitPanel;
    Ref<Label> m_longWaitLabel;
    Use<INetworkSyncService> m_networkSyncService;
    Use<ILoginService> m_loginService;

    bool m_waitingForSocialLogin = false;
    double m_waitingSince = 0;  // in real time
    std::string m_endPoint;
    double m_networkAccessStartTime = 0;  // in real time; 0 while no request is measured
    double m_networkAccessLogTime = 0;    // the time since the last report
};

}  // namespace gridlane

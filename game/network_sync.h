// Logs in and fetches the player's whole state.
#pragma once

#include "contracts/game/i_network_sync_service.h"
#include "engine/core/signal.h"
#include "engine/scene/component.h"
#include "platform/variables/variable.h"

namespace gridlane {

class IAnalyticsSetupService;
class IGenericNetworkRequestHandler;
class ILoginProcess;
class ITargetedAdsHelper;
struct GameSyncResponseDto;

/// Login and sync are routines that can be restarted at any time. They have no time limit of their own.
class NetworkSync : public Component, public INetworkSyncService {
    DESCRIBE(NetworkSync, Component, m_workOffline, m_hasBootSyncCompleteVariable, m_loginManager, m_targetedAdsHelper,
             m_analyticsSetupService, m_genericNetworkRequestHandler)
public:
    /// Raised while IsRunningBootSync is still true. One failure may raise it twice.
    Signal<> ServerBootSyncFailedEvent;
    Signal<> LoginProcessFailedEvent;
    Signal<> UpgradeRequiredEvent;

    bool IsRunningBootSync() const override { return m_runningBootSync; }
    bool IsWaitingToLogin() const override { return m_waitingToLogin; }
    bool IsUpgradeRequired() const override { return m_upgradeRequired; }
    bool HasLoginFailed() const override { return m_loginFailed; }
    bool HasLoginSucceeded() const override { return m_loginSucceeded; }
    bool HasBootSyncSucceeded() const override { return m_bootSyncSucceeded; }
    bool HasBootSyncFailed() const override { return m_bootSyncFailed; }
    bool IsWorkOffline() const override { return m_workOffline; }

    void StartLogin(const std::string& deckHash) override;
    void StartBootSync() override;

private:
    Routine DoLogin();
    Routine DoBootSync();
    Routine NetworkRequestBootSync();
    void OnBootSyncSucceeded(const std::shared_ptr<GameSyncResponseDto>& answer);
    void OnBootSyncFailed(int statusCode, const std::string& message);

    bool m_workOffline = false;
    std::shared_ptr<BoolVariable> m_hasBootSyncCompleteVariable = std::make_shared<BoolVariable>();
    Use<ILoginProcess> m_loginManager;
    Use<ITargetedAdsHelper> m_targetedAdsHelper;
    Use<IAnalyticsSetupService> m_analyticsSetupService;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;

    Started m_login;
    Started m_bootSync;

    // Both are true at first, because the game then waits for the login and the sync.
    bool m_waitingToLogin = true;
    bool m_upgradeRequired = false;
    bool m_loginSucceeded = false;
    bool m_loginFailed = false;
    bool m_runningBootSync = true;
    bool m_bootSyncSucceeded = false;
    bool m_bootSyncFailed = false;

    bool m_networkBootSyncReceived = false;
    bool m_wasBootSyncDropped = false;
    std::string m_deckHash = "null";
};

}  // namespace gridlane

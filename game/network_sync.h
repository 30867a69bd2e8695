// Logs in and fetches the player's whole state.
#pragma once

#include "contracts/game/i_network_sync_service.h"
#include "engine/core/signal.h"
#include "engine/scene/component.h"
#include "platform/variables/variable.h"

namespace gridlane {

class IAnalyticsSetupService;
class IGenericNetworkRequestHandler;
class ITargetedAdsHelper;
class LoginManager;

/// Login and sync are routines that can be restarted at any time. They have no time limit of their own.
class NetworkSync : public Component, public INetworkSyncService {
    DESCRIBE(NetworkSync, Component, m_workOffline, m_hasBootSyncCompleteVariable, m_loginManager, m_targetedAdsHelper,
             m_analyticsSetupService, m_genericNetworkRequestHandler)
public:
    /// Raised while IsRunningBootSync is still true.
    Signal<> ServerBootSyncFailedEvent;
    Signal<> LoginProcessFailedEvent;
    Signal<> UpgradeRequiredEvent;

    bool IsRunningBootSync() const override { return m_phase < Phase::SyncFailed; }
    bool IsWaitingToLogin() const override { return m_phase == Phase::LoggingIn; }
    bool IsUpgradeRequired() const override { return m_phase == Phase::UpgradeRequired; }
    bool HasLoginFailed() const override { return m_phase == Phase::LoginFailed; }
    bool HasLoginSucceeded() const override { return m_phase >= Phase::Syncing && m_phase != Phase::SyncRefused; }
    bool HasBootSyncSucceeded() const override { return m_phase == Phase::Synced; }
    bool HasBootSyncFailed() const override { return m_phase == Phase::SyncFailed || m_phase == Phase::SyncRefused; }
    bool IsWorkOffline() const override { return m_workOffline; }

    void StartLogin(const std::string& deckHash) override;
    void StartBootSync() override;

private:
    /// In the order in which a start goes through them. Until the sync has ended, the game waits for it, even if the
    /// login has failed: it will be tried again.
    enum class Phase : uint8_t {
        LoggingIn,
        LoginFailed,
        UpgradeRequired,
        Syncing,
        SyncFailed,
        SyncRefused,  // the server doesn't accept the login any more, so the next attempt begins with another one
        Synced,
    };

    Routine DoLogin();
    Routine DoBootSync();
    /// Leaves `end` empty if the request was dropped.
    Routine NetworkRequestBootSync(std::optional<Phase>* end);

    bool m_workOffline = false;
    std::shared_ptr<BoolVariable> m_hasBootSyncCompleteVariable = std::make_shared<BoolVariable>();
    Use<LoginManager> m_loginManager;
    Use<ITargetedAdsHelper> m_targetedAdsHelper;
    Use<IAnalyticsSetupService> m_analyticsSetupService;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;

    Started m_login;
    Started m_bootSync;

    Phase m_phase = Phase::LoggingIn;
    std::string m_deckHash = "null";
};

}  // namespace gridlane

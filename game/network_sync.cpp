#include "game/network_sync.h"

#include "contracts/accounts/i_login_process.h"
#include "contracts/analytics/i_analytics_setup_service.h"
#include "contracts/consent/i_targeted_ads_helper.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/network/outcome.h"
#include "engine/program/clock.h"
#include "features/accounts/game_utils.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/corvex_backend.h"
#include "network/records/boot_sync_records.h"
#include "network/requests/boot_sync_request.h"
#include "platform/device_facts.h"

namespace gridlane {

DESCRIBED(NetworkSync)

namespace {

/// While an object of this class lives, requests fail at once instead of being sent again later. It also ends correctly
/// when its routine is stopped.
class WithoutRequeue {
public:
    WithoutRequeue() { CorvexBackend::Get()->SetAllowRequestRequeue(false); }
    WithoutRequeue(const WithoutRequeue&) = delete;
    ~WithoutRequeue() {
        if (CorvexBackend::Exists()) {
            CorvexBackend::Get()->SetAllowRequestRequeue(true);
        }
    }
};

}  // namespace

void NetworkSync::StartLogin(const std::string& deckHash) {
    m_deckHash = deckHash;
    StopRoutine(m_login);
    StopRoutine(m_bootSync);
    m_login = StartRoutine(DoLogin());
}

void NetworkSync::StartBootSync() {
    if (!m_loginSucceeded) {
        StartLogin(m_deckHash);  // the sync follows after the login
        return;
    }
    StopRoutine(m_bootSync);
    m_bootSync = StartRoutine(DoBootSync());
}

Routine NetworkSync::DoLogin() {
    m_waitingToLogin = m_runningBootSync = true;
    m_upgradeRequired = m_loginSucceeded = m_loginFailed = m_bootSyncSucceeded = m_bootSyncFailed = false;
    if (std::exchange(m_workOffline, false)) {
        DebugUtils::LogError(this, "NetworkSync:DoLogin - offline work is enabled! Disregarding!", "DoLogin");
    }
    if (!DeviceFacts::IsInternetAvailable()) {
        LoginProcessFailedEvent.Raise();
        m_waitingToLogin = false;
        m_loginFailed = true;
        co_return;
    }
    AWAIT(Until([this] {
        return GameUtils::HasPlayerMadeTargetedAdsDecision(*m_targetedAdsHelper) &&
               !m_loginManager->IsIsWaitingForSocialLogin();
    }));
    m_loginManager->StartLogin();
    AWAIT(Until([this] {
        return m_loginManager->LoginSucceeded() || m_loginManager->LoginFailed() || m_loginManager->UpgradeRequired();
    }));
    m_upgradeRequired = m_loginManager->UpgradeRequired();
    m_loginSucceeded = m_loginManager->LoginSucceeded();
    m_loginFailed = m_loginManager->LoginFailed();
    m_waitingToLogin = false;
    if (m_loginSucceeded) {
        m_bootSync = StartRoutine(DoBootSync());
        AWAIT(m_bootSync);
    } else if (m_upgradeRequired) {
        UpgradeRequiredEvent.Raise();
    } else {
        LoginProcessFailedEvent.Raise();
    }
}

Routine NetworkSync::DoBootSync() {
    AWAIT(Until([this] {
        return GameUtils::HasPlayerMadeTargetedAdsDecision(*m_targetedAdsHelper) &&
               m_analyticsSetupService->HasStarted();
    }));
    m_runningBootSync = true;
    m_bootSyncSucceeded = m_bootSyncFailed = false;
    m_hasBootSyncCompleteVariable->SetValue(false);
    if (DeviceFacts::IsInternetAvailable()) {
        AWAIT(NetworkRequestBootSync());
        if (m_wasBootSyncDropped) {
            co_return;  // the game still waits for it: it begins anew once the player has read the message
        }
        if (m_networkBootSyncReceived) {
            m_runningBootSync = false;
            m_bootSyncSucceeded = true;
            co_return;
        }
    }
    ServerBootSyncFailedEvent.Raise();
    m_runningBootSync = false;
    m_bootSyncFailed = true;
}

Routine NetworkSync::NetworkRequestBootSync() {
    m_networkBootSyncReceived = false;
    m_hasBootSyncCompleteVariable->SetValue(false);
    WithoutRequeue withoutRequeue;
    Route(GameEventCode::Network_BootSyncStarted, static_cast<float>(Clock::RealTime()));
    Reply sync = m_genericNetworkRequestHandler->Ask(BootSyncRequest{m_deckHash},
                                                     {.quiet = true, .priority = RequestPriority::High});
    AWAIT(sync);
    m_wasBootSyncDropped = WasDropped(sync.StatusCode());
    if (sync) {
        OnBootSyncSucceeded(sync.Answer());
    } else if (!m_wasBootSyncDropped) {
        OnBootSyncFailed(sync.StatusCode(), sync.Message());
    }
}

void NetworkSync::OnBootSyncSucceeded(const std::shared_ptr<GameSyncResponseDto>& answer) {
    m_hasBootSyncCompleteVariable->SetValue(true);
    ServerBootSyncSuccessEvent.Raise(answer);
    m_networkBootSyncReceived = true;
}

void NetworkSync::OnBootSyncFailed(int statusCode, const std::string& message) {
    if (statusCode == 401) {
        m_loginSucceeded = false;  // so the next attempt begins with a login, which finds out what is wrong
    }
    m_hasBootSyncCompleteVariable->SetValue(false);
    ServerBootSyncFailedEvent.Raise();
    DebugUtils::LogError(
        this,
        fmt::format("NetworkSync:NetworkRequestBootSync - Status Code: {} - Error Message: {}", statusCode, message),
        "NetworkRequestBootSync");
}

}  // namespace gridlane

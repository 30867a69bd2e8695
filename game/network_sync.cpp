/*
 * Carries a start from the login to the fetched player state as a chain of routines. DoLogin waits
 * for the player's decision on targeted ads, starts the login, polls the login manager and then
 * runs DoBootSync, which sends its request through NetworkRequestBootSync. The getters are
 * answered from m_phase, so the order in which it changes relative to the events decides what
 * listeners see. Starting a login stops both routines, and starting a sync stops the previous
 * sync, so that two of a kind don't run side by side.
 */
#include "game/network_sync.h"

#include "contracts/analytics/i_analytics_setup_service.h"
#include "contracts/consent/i_targeted_ads_helper.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/network/outcome.h"
#include "engine/program/clock.h"
#include "features/accounts/game_utils.h"
#include "features/accounts/login_manager.h"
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
        // The backend may be gone before a stopped routine destroys this object, and then there is
        // nothing to set back.
        if (CorvexBackend::Exists()) {
            CorvexBackend::Get()->SetAllowRequestRequeue(true);
        }
    }
};

}  // namespace

void NetworkSync::StartLogin(const std::string& deckHash) {
    // StartBootSync passes m_deckHash itself, so this can be a self-assignment, which leaves the
    // string as it is.
    m_deckHash = deckHash;
    StopRoutine(m_login);
    StopRoutine(m_bootSync);
    m_login = StartRoutine(DoLogin());
}

void NetworkSync::StartBootSync() {
    // After SyncRefused this counts as not logged in, so a retry begins with a new login. After
    // SyncFailed the login still counts, and just the sync is repeated.
    if (!HasLoginSucceeded()) {
        StartLogin(m_deckHash);  // the sync follows after the login
        return;
    }
    StopRoutine(m_bootSync);
    m_bootSync = StartRoutine(DoBootSync());
}

Routine NetworkSync::DoLogin() {
    m_phase = Phase::LoggingIn;
    // Reads and clears the flag in one step, so a login also ends the offline work.
    if (std::exchange(m_workOffline, false)) {
        DebugUtils::LogError(this, "NetworkSync:DoLogin - offline work is enabled! Disregarding!");
    }
    if (!DeviceFacts::IsInternetAvailable()) {
        m_phase = Phase::LoginFailed;
        LoginProcessFailedEvent.Raise();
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
    if (m_loginManager->LoginSucceeded()) {
        m_phase = Phase::Syncing;
        // Kept in m_bootSync rather than awaited directly, so that StartBootSync can stop and
        // replace it.
        m_bootSync = StartRoutine(DoBootSync());
        AWAIT(m_bootSync);
    } else if (m_loginManager->UpgradeRequired()) {
        m_phase = Phase::UpgradeRequired;
        UpgradeRequiredEvent.Raise();
    } else {
        m_phase = Phase::LoginFailed;
        LoginProcessFailedEvent.Raise();
    }
}

Routine NetworkSync::DoBootSync() {
    // The ads decision is awaited here too, because StartBootSync can start this routine without
    // DoLogin.
    AWAIT(Until([this] {
        return GameUtils::HasPlayerMadeTargetedAdsDecision(*m_targetedAdsHelper) &&
               m_analyticsSetupService->HasStarted();
    }));
    m_phase = Phase::Syncing;
    m_hasBootSyncCompleteVariable->SetValue(false);
    // Without internet this stays SyncFailed. The request overwrites it with its own result, or
    // empties it when it was dropped; m_phase then remains Syncing.
    std::optional<Phase> end = Phase::SyncFailed;
    if (DeviceFacts::IsInternetAvailable()) {
        AWAIT(NetworkRequestBootSync(&end));
    }
    if (!end) {
        co_return;  // the game still waits for it: it begins anew once the player has read the message
    }
    if (*end != Phase::Synced) {
        ServerBootSyncFailedEvent.Raise();
    }
    // Written last, so listeners of ServerBootSyncSuccessEvent, too, still find
    // HasBootSyncSucceeded false.
    m_phase = *end;
}

Routine NetworkSync::NetworkRequestBootSync(std::optional<Phase>* end) {
    WithoutRequeue withoutRequeue;
    Route(GameEventCode::Network_BootSyncStarted, static_cast<float>(Clock::RealTime()));
    Reply sync = m_genericNetworkRequestHandler->Ask(BootSyncRequest{m_deckHash},
                                                     {.quiet = true, .priority = RequestPriority::High});
    AWAIT(sync);
    // The variable is set before the success event, so that listeners can rely on it. Of the
    // failures that aren't drops, status 401 becomes SyncRefused and the others SyncFailed.
    if (sync) {
        m_hasBootSyncCompleteVariable->SetValue(true);
        *end = Phase::Synced;
        ServerBootSyncSuccessEvent.Raise(sync.Answer());
    } else if (WasDropped(sync.StatusCode())) {
        end->reset();
    } else {
        *end = sync.StatusCode() == 401 ? Phase::SyncRefused : Phase::SyncFailed;
        DebugUtils::LogError(this,
                             fmt::format("NetworkSync:NetworkRequestBootSync - Status Code: {} - Error Message: {}",
                                         sync.StatusCode(), sync.Message()));
    }
}

}  // namespace gridlane

// How far the login and the sync of the player's whole state have come.
#pragma once

#include <memory>
#include <string>

#include "engine/core/signal.h"
#include "foundation/injectable.h"

namespace gridlane {

struct GameSyncResponseDto;

class INetworkSyncService : public IInjectable {
public:
    /// Raised while IsRunningBootSync still holds.
    Signal<std::shared_ptr<GameSyncResponseDto>> ServerBootSyncSuccessEvent;

    virtual bool IsRunningBootSync() const = 0;
    virtual bool IsWaitingToLogin() const = 0;
    virtual bool IsUpgradeRequired() const = 0;
    virtual bool HasLoginFailed() const = 0;
    virtual bool HasLoginSucceeded() const = 0;
    virtual bool HasBootSyncSucceeded() const = 0;
    virtual bool HasBootSyncFailed() const = 0;
    /// Whether the game runs without a server, and expects no answers.
    virtual bool IsWorkOffline() const { return false; }
    /// Logs in. A successful login starts the boot sync by itself.
    virtual void StartLogin(const std::string& deckHash) = 0;
    virtual void StartBootSync() = 0;
};

}  // namespace gridlane

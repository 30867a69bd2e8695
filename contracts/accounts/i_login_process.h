// The login, as the start of the game drives it.
#pragma once

#include "engine/core/signal.h"
#include "foundation/injectable.h"

namespace gridlane {

class ILoginProcess : public IInjectable {
public:
    /// Whether a sign-in with a linked account is still unanswered; the login waits for it.
    virtual bool IsIsWaitingForSocialLogin() const = 0;
    /// Starts a login. The three answers below are all false until it has ended.
    virtual void StartLogin() = 0;
    virtual bool LoginSucceeded() const = 0;
    virtual bool LoginFailed() const = 0;
    virtual bool UpgradeRequired() const = 0;

    Signal<> ServerLoginSuccess;
};

}  // namespace gridlane

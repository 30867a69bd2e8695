// The login, as the start of the game drives it.
#pragma once

#include "engine/core/signal.h"
#include "foundation/injectable.h"

namespace gridlane {

class ILoginProcess : public IInjectable {
public:
    /// A sign-in with a linked account that has not answered yet; the login waits for it.
    virtual bool IsIsWaitingForSocialLogin() const = 0;
    /// None of the three answers below holds until this login has ended.
    virtual void StartLogin() = 0;
    virtual bool LoginSucceeded() const = 0;
    virtual bool LoginFailed() const = 0;
    virtual bool UpgradeRequired() const = 0;

    Signal<> ServerLoginSuccess;
};

}  // namespace gridlane

// Signing in with a linked account.
#pragma once

#include <functional>

#include "contracts/accounts/social_provider.h"
#include "foundation/injectable.h"

namespace gridlane {

class ISocialLoginService : public IInjectable {
public:
    virtual void LoginToSocialProvider(ESocialProvider provider, bool forceSwitch,
                                       std::function<void()> onSocialLoginSuccess,
                                       std::function<void()> onSocialLoginFail) = 0;
    /// While this is true, further requests are ignored.
    virtual bool IsWaitingForSocialLogin() const = 0;
};

}  // namespace gridlane

// Signing in with a linked account.
#pragma once

#include <functional>

#include "foundation/injectable.h"
#include "game/social/social_provider.h"

namespace gridlane {

// The login returns nothing to its caller, so implementations report success and failure through
// the two callbacks, and callers must continue from there.
class ISocialLoginService : public IInjectable {
public:
    virtual void LoginToSocialProvider(ESocialProvider provider, bool forceSwitch,
                                       std::function<void()> onSocialLoginSuccess,
                                       std::function<void()> onSocialLoginFail) = 0;
};

}  // namespace gridlane

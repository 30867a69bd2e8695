// Signing in to the game server.
#pragma once

#include <string>

#include "contracts/accounts/social_provider.h"
#include "foundation/injectable.h"

namespace gridlane {

class ILoginService : public IInjectable {
public:
    virtual void CreateNewSession() = 0;
    /// Whether the player's account is linked to the provider.
    virtual bool IsAssociated(ESocialProvider provider) const = 0;
    virtual bool IsAssociated(ESocialProvider provider, std::string& socialID) const = 0;
    virtual bool IsLoggedIn() const = 0;
    /// The player's identifier in the form that the support team asks for.
    virtual std::string GetDetailedUserId() const = 0;
    virtual bool IsNewUser() const = 0;
    /// Empty while nobody is logged in.
    virtual std::string UserId() const = 0;
};

}  // namespace gridlane

// Signing in to the game server.
#pragma once

#include <string>

#include "foundation/injectable.h"
#include "game/social/social_provider.h"

namespace gridlane {

class ILoginService : public IInjectable {
public:
    virtual void CreateNewSession() = 0;
    /// Whether the player's account is linked to the provider.
    virtual bool IsAssociated(ESocialProvider provider) const = 0;
    virtual bool IsAssociated(ESocialProvider provider, std::string& socialID) const = 0;
    virtual bool IsLoggedIn() const = 0;
    /// As support asks for it.
    virtual std::string GetDetailedUserId() const = 0;
    virtual bool IsNewUser() const = 0;
    /// Empty while nobody is logged in.
    virtual std::string UserId() const = 0;
};

}  // namespace gridlane

// Who the player is.
#pragma once

#include <memory>
#include <string>

#include "contracts/player/profile_flags.h"
#include "engine/core/date_time.h"
#include "foundation/injectable.h"

namespace gridlane {

struct UserDto;

class IPlayerService : public IInjectable {
public:
    virtual bool IsFlagSet(ProfileFlags flag) const = 0;
    virtual std::string DisplayName() const = 0;
    virtual DateTime RegistrationDate() const = 0;
    virtual DateTime LastLoginDate() const = 0;
    virtual ProfileFlags Flags() const = 0;
    virtual bool HadPurchasedIAPAtFirstUserProfileUpdate() const = 0;
    virtual int ActiveDaysCounter() const = 0;
    virtual DateTime LastActiveDate() const = 0;
    virtual bool ActiveDaysNew() const = 0;
    /// The player's level, which is also the rating that a hand may have.
    virtual int PlayerRQ() const = 0;
    virtual std::shared_ptr<UserDto> LastUserDto() const = 0;
};

}  // namespace gridlane

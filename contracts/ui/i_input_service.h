// Whether the player's touches count.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class IInputService : public IInjectable {
public:
    virtual bool InputEnabled() const = 0;
    virtual void EnableInput(bool doEnable) = 0;
};

/// While input is locked, it can't be switched on or off. So switch it off before you lock it, and unlock it before you
/// switch it on.
class IInputLockService : public IInjectable {
public:
    virtual void SetInputLocked(bool doLock) = 0;
};

}  // namespace gridlane

// Whether the player's touches count.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class IInputService : public IInjectable {
public:
    virtual bool InputEnabled() const = 0;
    virtual void EnableInput(bool doEnable) = 0;
};

/// While input is locked, switching it on or off has no effect: switch it off, then lock; unlock, then switch it on.
class IInputLockService : public IInjectable {
public:
    virtual void SetInputLocked(bool doLock) = 0;
};

}  // namespace gridlane

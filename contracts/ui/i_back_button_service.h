// Whether the player may go back with the back key.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class IBackButtonService : public IInjectable {
public:
    virtual void SetActive(bool active) = 0;
    virtual bool IsActive() const = 0;
};

}  // namespace gridlane

// A cover that says that something is going on.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class IWaitScreenService : public IInjectable {
public:
    virtual void SetWaitScreenEnabled(bool enabled) = 0;
};

}  // namespace gridlane

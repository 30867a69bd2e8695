// The server's clock, by which all offers, events and timers run.
#pragma once

#include "engine/core/date_time.h"
#include "foundation/injectable.h"

namespace gridlane {

class IServerDateTimeService : public IInjectable {
public:
    /// The server's time, in UTC.
    virtual DateTime GetServerDateTime() const = 0;
};

}  // namespace gridlane

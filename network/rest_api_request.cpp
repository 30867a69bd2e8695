#include "network/rest_api_request.h"

#include "engine/program/clock.h"

namespace gridlane {

int64_t RESTAPIRequest::Now() {
    static const DateTime kStart = DateTime::Of(1601, 1, 1);
    // Never returns the same time twice: "unlock it" and "sell it" must arrive in this order, also when the clock
    // hasn't moved.
    static int64_t last = 0;
    return last = std::max(last + 1, (Clock::UtcNow() - kStart).ticks);
}

const TimeoutErrorSettings& RESTAPIRequest::Settings() const {
    static const TimeoutErrorSettings kDefaults;
    return TimeoutErrorRequestSettings ? *TimeoutErrorRequestSettings : kDefaults;
}

}  // namespace gridlane

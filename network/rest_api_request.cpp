#include "network/rest_api_request.h"

#include "engine/program/clock.h"

namespace gridlane {

int64_t RESTAPIRequest::Now() {
    static const DateTime kStart = DateTime::Of(1601, 1, 1);
    return (Clock::UtcNow() - kStart).ticks;
}

const TimeoutErrorSettings& RESTAPIRequest::Settings() const {
    static const TimeoutErrorSettings kDefaults;
    return TimeoutErrorRequestSettings ? *TimeoutErrorRequestSettings : kDefaults;
}

}  // namespace gridlane

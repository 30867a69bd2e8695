// Stores flags on the server for the analytics.
#pragma once

#include <map>

#include "contracts/network/request.h"
#include "network/records/debug_responses.h"

namespace gridlane {

struct SetAnalyticsFlagsRequest {
    std::map<std::string, bool> flags{};  // "RepeatMatch1" or "Match2HighScore"

    POST_REQUEST(SetAnalyticsFlagsRequest, "api/game/setanalyticsflags", DebugSetAnalyticsFlagResponseDto, flags)
};

}  // namespace gridlane

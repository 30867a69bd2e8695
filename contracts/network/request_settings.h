// What a request to the game server needs besides its address and content.
#pragma once

#include <functional>
#include <string>

#include "engine/core/enum_type.h"

namespace gridlane {

/// Requests with a lower number are sent first.
NAMED_ENUM(RequestPriority, int, VeryUrgent = 0, Urgent = 1, High = 3, Medium = 9, Normal = 10, Low = 15, VeryLow = 20)

/// When a request has been tried too often: instead of being sent for the MaxAttempts-th time, it fails with these
/// values.
struct TimeoutErrorSettings {
    int MaxAttempts = 10;
    int ErrorCode = 0;
    std::string ErrorMessage{};
};

/// Called when a request has failed or was dropped: see outcome.h.
using FailureAction = std::function<void(int statusCode, const std::string& message)>;

}  // namespace gridlane

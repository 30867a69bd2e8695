// What a request to the game server needs besides its address and content.
#pragma once

#include <functional>
#include <string>

#include "engine/core/enum_type.h"

namespace gridlane {

/// Lower goes first.
NAMED_ENUM(RequestPriority, int, VeryUrgent = 0, Urgent = 1, High = 3, Medium = 9, Normal = 10, Low = 15, VeryLow = 20)

/// A request that is taken from the queue for the MaxAttempts-th time isn't sent but fails with these values.
struct TimeoutErrorSettings {
    int MaxAttempts = 10;
    int ErrorCode = 0;
    std::string ErrorMessage{};
};

using FailureAction = std::function<void(int statusCode, const std::string& message)>;

}  // namespace gridlane

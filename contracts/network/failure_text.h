// The text in the log for a request that has failed.
#pragma once

#include <string>

namespace gridlane {

inline std::string FailureText(int statusCode, const std::string& message) {
    return "Status Code: " + std::to_string(statusCode) + " - Error Message: " + message;
}

}  // namespace gridlane

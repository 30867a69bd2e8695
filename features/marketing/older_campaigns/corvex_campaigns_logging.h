#pragma once

#include <string>

#include "engine/core/enum_type.h"

namespace gridlane {

/// What the older client writes into the log. Lines below the level of a warning are never written.
struct CorvexCampaignsLogging {
    NAMED_ENUM_IN_CLASS(LogLevel, int, Debug, Info, Warning, Error)
    static constexpr const char* kLogPrefix = "[CorvexCampaigns] ";

    static void Log(LogLevel level, const std::string& message);
    static void WarningLog(const std::string& message) { Log(LogLevel::Warning, message); }
    static void ErrorLog(const std::string& message) { Log(LogLevel::Error, message); }
};

}  // namespace gridlane

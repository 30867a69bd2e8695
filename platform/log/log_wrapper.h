// Takes the trace lines of web requests.
#pragma once

#include "platform/corvex_singleton.h"

namespace gridlane {

class LogWrapper : public CorvexSingleton<LogWrapper> {
    DESCRIBE(LogWrapper, CorvexSingleton<LogWrapper>, m_enableDebugPrints)
public:
    bool EnableDebugPrints() const { return m_enableDebugPrints; }
    /// This writes nothing, because the lines hold the headers that keep a player logged in.
    static void Log(std::string_view /*component*/, std::string_view /*message*/) {}

private:
    bool m_enableDebugPrints = false;
};

}  // namespace gridlane

// Collects the warnings and errors that are logged while a test runs.
#pragma once

#include <string>
#include <vector>

#include "engine/core/log.h"

namespace gridlane {

class HeardLog {
public:
    HeardLog() = default;
    HeardLog(const HeardLog&) = delete;
    ~HeardLog() { Log::StopListening(m_listener); }
    const std::vector<std::string>& Lines() const { return m_lines; }

private:
    std::vector<std::string> m_lines;
    int m_listener = Log::Listen([this](const LogEntry& entry) {
        if (entry.level != LogLevel::Info) {
            m_lines.push_back(entry.message);
        }
    });
};

}  // namespace gridlane

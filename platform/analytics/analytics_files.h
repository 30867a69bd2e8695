// The folder in which the stand-ins of the analytics services write down what they are told.
#pragma once

#include <filesystem>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/json.h"

namespace gridlane {

/// Each service has a file, SERVICE.jsonl, with one line of JSON for each call: {"time": ..., "call": ..., arguments}.
/// A file that is full becomes SERVICE.old.jsonl, in place of the one before. What can't be written is dropped, with a
/// single warning in the log. May be called on every thread. Must be held by a shared_ptr.
class AnalyticsFiles : public std::enable_shared_from_this<AnalyticsFiles> {
public:
    static constexpr uintmax_t kMaxFileSize = 4 << 20;

    explicit AnalyticsFiles(std::filesystem::path folder) : m_folder(std::move(folder)) {}

    /// Adds a line in memory, so that nobody waits for the disk. Service and call must be literals.
    void Add(const char* service, DateTime time, const char* call, Json arguments);
    /// Both write all lines that were added so far: WriteSoon on a worker, WriteNow before it returns.
    void WriteSoon();
    void WriteNow();

private:
    struct Line {
        std::string_view service;
        DateTime time;
        const char* call;
        Json arguments;
    };

    bool Append(std::string_view service, const std::string& text) const;

    std::filesystem::path m_folder;
    std::mutex m_waitingLock;
    std::vector<Line> m_waiting;
    std::mutex m_writingLock;  // locked before the lines are taken, so that they stay in order
    bool m_hasComplained = false;
};

}  // namespace gridlane

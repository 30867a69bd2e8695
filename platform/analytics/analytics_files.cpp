/*
 * Collects calls in memory and appends them later to one file per service. Add only fills the
 * waiting list; WriteNow takes the whole list, joins the lines of each service into one text and
 * passes it to Append, so a batch costs one write per file.
 */
#include "platform/analytics/analytics_files.h"

#include <fstream>
#include <map>

#include "engine/program/workers.h"
#include "platform/time/time_utils.h"

namespace gridlane {

/// The crash log copies every line of the log into these files, but must not copy their own failure.
static thread_local bool s_isComplaining = false;

void AnalyticsFiles::Add(const char* service, DateTime time, const char* call, Json arguments) {
    if (!s_isComplaining) {
        std::lock_guard lock(m_waitingLock);
        m_waiting.push_back({service, time, call, std::move(arguments)});
    }
}

void AnalyticsFiles::WriteSoon() {
    if (std::lock_guard lock(m_waitingLock); m_waiting.empty()) {
        return;
    }
    // The worker shares ownership, so the object lives until the lines are written.
    Workers::Run([files = shared_from_this()] { files->WriteNow(); });
}

void AnalyticsFiles::WriteNow() {
    std::lock_guard writing(m_writingLock);
    std::vector<Line> lines;
    {
        std::lock_guard lock(m_waitingLock);
        lines.swap(m_waiting);
    }
    std::map<std::string_view, std::string> texts;
    for (const Line& line : lines) {
        // The arguments join the same object: {"a":1} becomes ,"a":1} behind the call's name, and
        // empty arguments leave just the closing brace.
        std::string rest = line.arguments.empty() ? "}" : JsonText(line.arguments).replace(0, 1, ",");
        fmt::format_to(std::back_inserter(texts[line.service]), R"({{"time":"{}","call":"{}"{}{})",
                       TimeUtils::BuildJavaScriptTimeString(line.time), line.call, rest, '\n');
    }
    for (const auto& [service, text] : texts) {
        // The flag is set only by a failure, and m_writingLock guards it.
        if (!Append(service, text) && !std::exchange(m_hasComplained, true)) {
            s_isComplaining = true;
            Log::Warning(fmt::format("Analytics are dropped: nothing can be written to {}", m_folder.string()));
            s_isComplaining = false;
        }
    }
}

bool AnalyticsFiles::Append(std::string_view service, const std::string& text) const {
    std::filesystem::path path = m_folder / fmt::format("{}.jsonl", service);
    std::error_code error;
    uintmax_t size = std::filesystem::file_size(path, error);
    if (error) {
        size = 0;
        std::filesystem::create_directories(m_folder, error);
    } else if (size + text.size() > kMaxFileSize) {
        // The next write starts a new file, so a failed one must be cut back to nothing, not to
        // the old length.
        size = 0;
        std::filesystem::rename(path, m_folder / fmt::format("{}.old.jsonl", service), error);
    }
    if (error) {
        return false;
    }
    std::ofstream file(path, std::ios::binary | std::ios::app);
    file << text;
    file.close();
    if (!file) {
        std::filesystem::resize_file(path, size, error);  // half a line would spoil the next one, too
    }
    return static_cast<bool>(file);
}

}  // namespace gridlane

#include "engine/core/log_file.h"

#include <spdlog/sinks/rotating_file_sink.h>
#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>

namespace engine {

void WriteLogTo(const std::filesystem::path& file, bool isVerbose) {
    constexpr size_t kLargest = 1 << 20;
    auto terminal = std::make_shared<spdlog::sinks::stderr_color_sink_mt>();
    terminal->set_level(isVerbose ? spdlog::level::info : spdlog::level::warn);
    auto logger = std::make_shared<spdlog::logger>("", terminal);
    logger->flush_on(spdlog::level::info);                 // the last lines before a crash matter most
    logger->set_error_handler([](const std::string&) {});  // on a full disk each line would fail with another line
    spdlog::set_default_logger(logger);
    try {
        if (!file.empty()) {
            logger->sinks().push_back(std::make_shared<spdlog::sinks::rotating_file_sink_mt>(file, kLargest, 1));
        }
    } catch (const spdlog::spdlog_ex& error) {
        spdlog::warn("The log isn't kept: {}", error.what());
    }
}

}  // namespace engine

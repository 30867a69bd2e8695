/*
 * Puts the real time before a start step and logs it on the default channel.
 */
#include "platform/boot_log.h"

#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "platform/corvex_core.h"

namespace gridlane {

void LogBoot(std::string_view step) {
    CorvexCore::Log(fmt::format("{}: Boot - {}", ToText(static_cast<float>(Clock::RealTime())), step));
}

}  // namespace gridlane

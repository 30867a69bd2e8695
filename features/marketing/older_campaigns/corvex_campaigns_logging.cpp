/*
 * Writes the older client's warnings and errors into the engine's log, under a common prefix.
 */
#include "features/marketing/older_campaigns/corvex_campaigns_logging.h"

#include "engine/core/log.h"
#include "features/marketing/older_campaigns/corvex_campaigns.h"

namespace gridlane {

void CorvexCampaignsLogging::Log(LogLevel level, const std::string& message) {
    // While there is no client, no level is set, so nothing is held back here.
    if (CorvexCampaigns::Exists() && level < CorvexCampaigns::Get()->LogLevel()) {
        return;
    }
    if (level == LogLevel::Warning) {
        engine::Log::Warning(kLogPrefix + message);
    } else if (level == LogLevel::Error) {
        engine::Log::Error(kLogPrefix + message);
    }
}

}  // namespace gridlane

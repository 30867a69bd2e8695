// Remembers what has been reported about a player and must be reported only once. Also stands in for the site that
// collects the hits of the web analytics.
#include "contracts/player/profile_flags.h"
#include "network/requests/analytics_requests.h"
#include "platform/analytics/analytics_files.h"
#include "platform/analytics/web_analytics.h"
#include "server/features.h"
#include "server/game_server.h"

namespace gridlane {
namespace {

/// The game may set only these flags, and can't take any back.
void SetAnalyticsFlags(Call& call, const SetAnalyticsFlagsRequest& request, DebugSetAnalyticsFlagResponseDto&) {
    for (const auto& [name, isSet] : request.flags) {
        std::optional<ProfileFlags> flag = EnumFromText<ProfileFlags>(name);
        if (!isSet || (flag != ProfileFlags::RepeatMatch1 && flag != ProfileFlags::Match2HighScore)) {
            throw Refusal(400, "That is no flag of the analytics");
        }
        UserDto& profile = call.player->Change<UserDto>();
        profile.flags = profile.flags.value_or(0) | static_cast<int64_t>(*flag);
    }
}
const Endpoint s_setFlags(&SetAnalyticsFlags);

void CollectHit(Call& call, WebAnswer&) {
    if (AnalyticsFiles* files = call.server.WebHits()) {
        Json hit = Json::object();
        for (const auto& [key, value] : call.request.query) {
            hit[key] = value;
        }
        files->Add("web", call.server.Now(), "hit", {{"parameters", hit}});
        files->WriteNow();
    }
}
const Endpoint s_collect(WebAnalytics::kPath, &CollectHit, Endpoint::For::Everybody);

}  // namespace
}  // namespace gridlane

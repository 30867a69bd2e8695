/*
 * Turns two routed codes into reports that depend on a flag in the player's profile. Once
 * subscribed, OnSign maps the code to its flag, stops if that is set, and otherwise asks the
 * server to set it and routes a generic event.
 */
#include "features/analytics/fb_analytics_flags.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_code.h"
#include "foundation/events/event_router.h"
#include "network/requests/analytics_requests.h"

namespace gridlane {

DESCRIBED(FBAnalyticsFlags)

void FBAnalyticsFlags::OnFirstFrame() {
    m_subscription = EventRouter::Global().Subscribe(
        this, {AnalyticsEventCode::Match2HighScore, AnalyticsEventCode::RepeatMatch}, &FBAnalyticsFlags::OnSign);
}

/// Flag and event have the same name.
void FBAnalyticsFlags::OnSign(EnumValue code) {
    // Only two codes are subscribed, so the other one needs no check.
    ProfileFlags flag =
        code == AnalyticsEventCode::RepeatMatch ? ProfileFlags::RepeatMatch1 : ProfileFlags::Match2HighScore;
    if (m_playerService->IsFlagSet(flag)) {
        return;
    }
    m_requests->Send(SetAnalyticsFlagsRequest{{{ToText(flag), true}}},
                     [](const std::shared_ptr<DebugSetAnalyticsFlagResponseDto>& answer) {
                         Route(GameEventCode::Network_ReceivedUserProfile, answer->user);
                     });
    Route(AnalyticsEventCode::Generic_Event, ToText(flag));
}

}  // namespace gridlane

// Two signs of a player who will stay, each reported once in their life: the server keeps a flag for it.
#pragma once

#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_player_service.h"
#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// When the request fails, the next sign is reported again.
class FBAnalyticsFlags : public Component {
    DESCRIBE(FBAnalyticsFlags, Component, m_playerService, m_requests)
protected:
    void OnFirstFrame() override;

private:
    void OnSign(EnumValue code);

    Use<IPlayerService> m_playerService;
    Use<IGenericNetworkRequestHandler> m_requests;
    RouterSubscription m_subscription;
};

}  // namespace gridlane

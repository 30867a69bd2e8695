// Reports two signs that a player will stay, each once in the player's life. The server keeps a flag for each.
#pragma once

#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_player_service.h"
#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// If the request that sets the flag fails, the next such sign is reported again.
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

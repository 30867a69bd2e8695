// What the server says about itself, as the player sees it.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/core/describe.h"
#include "engine/scene/routine.h"

namespace gridlane {

class ServerClock;

/// A part of the game that was closed for a while, a region that is no longer served, or soon won't be; saved games
/// that it had to take from a copy.
class ServerNotices : public Object, public IGamePart {
    DESCRIBE(ServerNotices, Object, m_screenManager, m_networkSync, m_localisationService, m_serverClock)
public:
    void OnGameCreated() override;

private:
    void OnEndpointDisabled();
    Routine TellOfEndpointAndReset();
    void OnRegionUnsupported();
    void OnRegionSunsetDateReceived();

    Use<IScreenManager> m_screenManager;
    Use<INetworkSyncService> m_networkSync;
    Use<ILocalisationService> m_localisationService;
    Use<ServerClock> m_serverClock;
    bool m_isTellingOfEndpoint = false;
};

}  // namespace gridlane

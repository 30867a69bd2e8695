// Tells the player what the server says about itself.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/core/describe.h"
#include "engine/scene/routine.h"

namespace gridlane {

class ServerClock;

/// Shows that a part of the game is closed for a while, that the player's region isn't served any more or soon won't
/// be, or that the server had to restore saved games from a copy.
class ServerNotices : public Object, public IGamePart {
    DESCRIBE(ServerNotices, Object, m_screenManager, m_networkSync, m_localisationService, m_serverClock)
public:
    void OnGameCreated() override;

private:
    static Routine TellOfCopy();
    void OnEndpointDisabled();
    void OnToldOfEndpoint();
    void OnRegionUnsupported();
    void OnRegionSunsetDateReceived();

    Use<IScreenManager> m_screenManager;
    Use<INetworkSyncService> m_networkSync;
    Use<ILocalisationService> m_localisationService;
    Use<ServerClock> m_serverClock;
    bool m_isTellingOfEndpoint = false;
};

}  // namespace gridlane

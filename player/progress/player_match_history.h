// The player's way through the campaign: which locations and matches are open, and the stars won in each.
#pragma once

#include <unordered_map>

#include "contracts/game/i_game_part.h"
#include "contracts/network/request_settings.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "foundation/events/router_subscription.h"
#include "network/records/campaign_records.h"
#include "player/player_component.h"

namespace gridlane {

class IGenericNetworkRequestHandler;
class IPlayerService;
class IProviderAchievements;
class IServerDateTimeService;
class ITutorialManager;

/// It mirrors the server's records and computes no stars itself. It is empty until somebody routes
/// PlayerMatchHistory_RequestCampaignProgress. Once the stars are enough for the next location, it asks for that.
class PlayerMatchHistory : public PlayerComponent, public ISinglePlayerMatchHistoryService, public IGamePart {
    DESCRIBE(PlayerMatchHistory, PlayerComponent, m_tutorialManager, m_serverDateTimeService, m_playerService,
             m_genericNetworkRequestHandler, m_achievements)
public:
    using MatchState = PlayerMatchState;
    using LocationState = PlayerLocationState;

    std::shared_ptr<MatchState> GetMatchState(const MatchData& match) const override;
    std::shared_ptr<MatchState> GetMatchState(const GUID& match) const;
    std::shared_ptr<LocationState> GetLocationState(const LocationData& location) const override;
    std::shared_ptr<LocationState> GetLocationState(const GUID& location) const;
    const LocationData* GetLastPlayedLocation(const CampaignData& campaign) const override;
    int GetTotalNumLocationMatchesWon() const override;
    int GetTotalNumLocationStarsWon() const override;
    int GetTotalNumLocationStarsWonPercentage() const;

    /// What the last match has brought; the next one, or a request for all progress, forgets it.
    int RecentStarsAwarded() const { return m_recentStarsAwarded; }
    const LocationData* RecentUnlockedLocation() const override { return m_recentUnlockedLocation; }
    void ResetRecentUnlockedLocation() override { m_recentUnlockedLocation = nullptr; }
    bool IsFTUEMatchInProgress() const { return m_isFTUEMatchInProgress; }

    /// Easy, normal and hard. Empty as long as the server names none.
    const std::vector<GUID>& QuickMatchGuids() const { return m_quickMatchGuids; }
    void SetQuickMatchGuids(std::vector<GUID> matches) { m_quickMatchGuids = std::move(matches); }

    /// The first locked location, if the stars are enough for it.
    const LocationData* CheckForUnlockedLocation() const;
    /// Has the server unlock every location for which they are enough.
    void UnlockLocationsSinceLastSession();

    void NetworkRequestCampaignProgress(bool isQuiet);
    bool NetworkCampaignProgressRequested() const { return m_networkCampaignProgressRequested; }
    /// Since the last request.
    bool NetworkCampaignProgressReceived() const { return m_networkCampaignProgressReceived; }
    void NetworkUnlockCampaignLocation(const LocationData& location, bool isQuiet);
    /// Those that aren't answered yet.
    int NetworkUnlockLocationRequestedCount() const { return m_networkUnlockLocationRequestedCount; }

    void ReceiveNetworkCampaignProgress(const RecordList<LocationProgressDto>& records);
    /// Null, with an error in the log, for a location that doesn't exist.
    const LocationData* ReceiveNetworkCampaignProgressLocation(const LocationProgressDto& record);
    /// Locks it here, not on the server.
    void RemoveLocationState(const LocationData& location);

    void ForgetPlayer() override;

protected:
    void OnCreated() override;

private:
    void ForgetRecent();
    std::vector<const LocationData*> LocationsWithinReach() const;
    void OnRequestCampaignProgress(const Param& isQuiet) { NetworkRequestCampaignProgress(isQuiet.ValueOr(false)); }
    void OnNetworkReceivedCampaignProgressLocation(const Param& parameter);
    void OnMatchStart(const Param& parameter);
    void OnMatchResult(const Param& parameter);
    void ReportAchievements(const LocationData& location, const LocationState& state) const;
    void ReportFirstSteps(const LocationData& location, const MatchData& match, const MatchResolver& resolver) const;

    Use<ITutorialManager> m_tutorialManager;
    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IPlayerService> m_playerService;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    Use<IProviderAchievements> m_achievements;
    std::vector<RouterSubscription> m_subscriptions;

    std::unordered_map<GUID, std::shared_ptr<LocationState>> m_locationStates;
    std::unordered_map<GUID, std::shared_ptr<MatchState>> m_matchStates;  // the same ones that the locations list
    std::vector<GUID> m_quickMatchGuids;
    int m_recentStarsAwarded = 0;
    const LocationData* m_recentUnlockedLocation = nullptr;
    bool m_isFTUEMatchInProgress = false;
    int m_networkUnlockLocationRequestedCount = 0;
    bool m_networkCampaignProgressRequested = false;
    bool m_networkCampaignProgressReceived = false;
};

}  // namespace gridlane

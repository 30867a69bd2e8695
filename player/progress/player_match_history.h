// The player's progress in the campaign: which locations and matches are open, and the stars won in each.
#pragma once

#include <unordered_map>

#include "contracts/game/i_game_part.h"
#include "contracts/network/reply.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "foundation/events/event_router.h"
#include "network/records/campaign_records.h"
#include "player/player_component.h"

namespace gridlane {

class IGenericNetworkRequestHandler;
class IPlayerService;
class IProviderAchievements;
class IServerDateTimeService;
class ITutorialManager;
struct CampaignProgressResponseDto;
struct CampaignUnlockLocationResponseDto;
struct MatchResultData;

/// It mirrors the server's records, which come with the boot sync and with each match, and never computes stars itself.
/// When the player has enough stars for the next location, it asks the server to unlock it.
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

    /// What the last match has brought. The next match or a request for all progress resets it.
    int RecentStarsAwarded() const { return m_player.recentStarsAwarded; }
    const LocationData* RecentUnlockedLocation() const override { return m_player.recentUnlockedLocation; }
    void ResetRecentUnlockedLocation() override { m_player.recentUnlockedLocation = nullptr; }
    bool IsFTUEMatchInProgress() const { return m_player.isFTUEMatchInProgress; }

    /// An easy, a normal and a hard match. Empty until the server has named them.
    const std::vector<GUID>& QuickMatchGuids() const { return m_player.quickMatchGuids; }
    void SetQuickMatchGuids(std::vector<GUID> matches) { m_player.quickMatchGuids = std::move(matches); }

    /// The first locked location if the player has enough stars for it, else null.
    const LocationData* CheckForUnlockedLocation() const;
    /// Asks the server to unlock every location for which the player has enough stars.
    void UnlockLocationsSinceLastSession();

    Reply<CampaignProgressResponseDto> NetworkRequestCampaignProgress(bool isQuiet);
    bool NetworkCampaignProgressRequested() const { return m_player.progress.IsPending(); }
    /// Whether progress has arrived since the last request, or with the boot sync.
    bool NetworkCampaignProgressReceived() const { return m_player.isProgressKnown; }
    void NetworkUnlockCampaignLocation(const LocationData& location, bool isQuiet);
    /// The last location that was asked for. Those before it are answered earlier.
    const Reply<CampaignUnlockLocationResponseDto>& LastUnlock() const { return m_player.lastUnlock; }

    void ReceiveNetworkCampaignProgress(const RecordList<LocationProgressDto>& records);
    /// Returns null and logs an error when the location doesn't exist.
    const LocationData* ReceiveNetworkCampaignProgressLocation(const LocationProgressDto& record);
    /// Locks the location only in the game, not on the server.
    void RemoveLocationState(const LocationData& location);

    void OnBootSynced(const GameSyncResponseDto& answer) override;
    void ForgetPlayer() override;

protected:
    void OnCreated() override;

private:
    void ForgetRecent();
    std::vector<const LocationData*> LocationsWithinReach() const;
    void OnRequestCampaignProgress(const Param& isQuiet) { NetworkRequestCampaignProgress(isQuiet.ValueOr(false)); }
    void OnCampaignProgress(const Reply<CampaignProgressResponseDto>& reply);
    void OnLocationUnlocked(const Reply<CampaignUnlockLocationResponseDto>& reply);
    void OnNetworkReceivedCampaignProgressLocation(const LocationProgressDto& record);
    void OnMatchStart(MatchData* match);
    void OnMatchResult(const MatchResultData& result);
    void ReportAchievements(const LocationData& location, const LocationState& state) const;
    void ReportFirstSteps(const LocationData& location, const MatchData& match, const MatchResolver& resolver) const;

    Use<ITutorialManager> m_tutorialManager;
    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IPlayerService> m_playerService;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    Use<IProviderAchievements> m_achievements;
    Subscriptions m_subscriptions;

    struct OfPlayer {
        std::unordered_map<GUID, std::shared_ptr<LocationState>> locationStates{};
        std::unordered_map<GUID, std::shared_ptr<MatchState>> matchStates{};  // shared with the locations' states
        std::vector<GUID> quickMatchGuids{};
        int recentStarsAwarded = 0;
        const LocationData* recentUnlockedLocation = nullptr;
        bool isFTUEMatchInProgress = false;
        Reply<CampaignProgressResponseDto> progress{};
        bool isProgressKnown = false;
        Reply<CampaignUnlockLocationResponseDto> lastUnlock{};
    };
    OfPlayer m_player;
};

}  // namespace gridlane

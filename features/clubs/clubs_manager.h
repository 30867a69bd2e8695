// The club war as the game knows it: three factions fight over a map, season after season.
#pragma once

#include <unordered_map>

#include "contracts/clubs/i_clubs_manager.h"
#include "contracts/game/freshness.h"
#include "contracts/game/i_game_part.h"
#include "features/clubs/map/war_map_relationship_layer.h"
#include "features/clubs/records/club_event_detail.h"
#include "features/clubs/records/club_event_player_faction.h"
#include "features/clubs/rewards/club_event_reward.h"
#include "features/clubs/rewards/club_reward_criteria.h"
#include "features/clubs/sockets/club_socket.h"
#include "features/clubs/sockets/club_socket_news.h"
#include "features/match_flow/modes/game_mode_manager.h"
#include "foundation/commands/command_queue.h"

namespace gridlane {

class ClaimRewardCommand;
class ClubEventsController;
class ClubSocketCommand;
class Hand;
class IDependencyInjector;
class IGenericNetworkRequestHandler;
class IScreenManager;
class ITutorialManager;
struct ClaimClubEventPrizeResponseDto;
struct ClaimFactionPrizeResponseDto;
struct ClubEventRewardsDto;
struct ClubEventsMatchmakeResponseDto;
struct ClubEventsRegistrationResponseDto;
struct FactionJoinResponseDto;
struct FactionSeasonJoinResponseDto;
struct FactionSeasonPlayerDataDto;
struct FactionSyncResponseDto;
struct ResolveClubEventMatchResponseDto;

/// Factions and rules are fetched by Network_RequestFactionSync. Everything else comes through the war map's socket.
/// ClubEvent_RequestShowWarMapScreen opens it, and the home screen and the list of events close it. Each message of the
/// sockets becomes a command (commands/). There are five queues of commands, and each frame does one step of the first
/// command in each. The commands change what the manager knows, and route the events that the screens listen to.
class ClubsManager : public GameModeManager, public IClubsManager, public IGamePart {
    DESCRIBE(ClubsManager, GameModeManager, m_genericNetworkRequestHandler, m_screenManager, m_tutorialManager,
             m_dependencyInjector)
public:
    static constexpr const char* kGameMode = "ClubsMode";
    static constexpr float kClubEventLeaderboardRefreshTimeSecs = 10;

    class AnalyticsHelper;

    ClubsManager();

    // ---- The player and their faction

    const std::vector<ClubEventFaction>& AllJoinableClubEventFactions() const { return m_factions; }
    std::shared_ptr<ClubEventPlayerFaction> GetClubEventPlayerFaction() const override { return m_player.faction; }
    GUID PlayerFactionId() const override;
    bool HasJoinedFaction() const { return m_player.faction && m_player.faction->m_isValid; }
    bool IsMyFactionTheWinner(const GUID& factionId) const {
        return HasJoinedFaction() && PlayerFactionId() == factionId;
    }
    /// Empty before the first sync.
    const std::optional<ClubEventConfig>& Config() const { return m_clubEventConfig; }
    bool CanPlayClubs(int playerLevel, int playerEloScore) const override;
    std::shared_ptr<IClubsHelper> ClubsAnalyticsHelper() const override { return m_analyticsHelper; }

    // ---- Seasons

    /// Empty outside the clubs, and when the season is over.
    const std::optional<ClubSeason>& ActiveSeason() const { return m_active_season; }
    const std::optional<ClubSeason>& NextSeason() const { return m_next_season; }
    static TimeSpan GetTimeLeftForSeason(const ClubSeason& season);
    /// Also true without a season.
    static bool HasSeasonEnded(const std::optional<ClubSeason>& season);
    bool HasJoinedSeason(const GUID& seasonId) const;
    bool HasJoinedCurrentSeason() const {
        return m_active_season && HasJoinedSeason(m_active_season->m_factionSeasonId);
    }

    // ---- The map and its battles. Functions that look something up return null if it doesn't exist.

    const std::shared_ptr<ClubsWarMap>& WarMap() const { return m_warMap; }
    std::shared_ptr<ClubsWarMapSector> GetWarMapSector(int x, int y) const { return m_warMap->GetSector(x, y); }
    std::shared_ptr<ClubsWarMapSector> FindWarMapSector(const ClubEvent& event) const {
        return m_warMap->FindSector(event.Id());
    }
    WarMapSectorRelationshipDetails GetWarMapSectorRelationshipDetails(int x, int y) const;
    /// While it is locked, the player can't start a new battle: the season is nearly over, or the server is deciding
    /// the battle that they fought.
    bool IsMapLocked() const { return m_globalLock; }

    std::shared_ptr<ClubEvent> GetClubEvent(const GUID& eventId) const;
    bool HasClubEvent(const GUID& eventId) const { return GetClubEvent(eventId) != nullptr; }
    bool HasClubEventsForSeason() const { return !m_clubEvents.empty(); }
    bool IsClubEventPartOfThisSeason(const ClubEvent& event) const;
    /// The battle that the player is looking at, as the last ClubEvent_CurrentlyViewing said.
    bool IsViewingClubEvent(const GUID& eventId) const {
        return eventId.IsValid() && eventId == m_currentViewClubEvent;
    }

    const ClubEventPlayerData* FindClubEventPlayerData(const GUID& eventId) const;
    bool DidPlayerJoinClubEvent(const GUID& eventId) const { return FindClubEventPlayerData(eventId) != nullptr; }
    /// The player's entry in the battle that they are fighting now; null without one.
    const ClubEventPlayerData* FindRegisteredClubEventPlayerDataForCurrentMap() const;
    bool CalculateCanPlayClubEvent(const GUID& eventId) const;
    bool CalculateCanPlayClubEvent(const ClubEvent& event) const;
    /// The sectors where the player can race now, column by column.
    std::vector<std::shared_ptr<ClubsWarMapSector>> GetPlayableWarMapSectorList() const;
    /// The answer to ClubEvent_RequestEventDetail.
    std::shared_ptr<ClubEventDetail> CreateClubEventDetail(const GUID& eventId) const;

    // ---- Rewards

    std::vector<ClubEventPlayerData> GetRewardsReadyEventsList() const;
    std::vector<ClubFactionPlayerSeason> GetRewardsReadySeasonsList() const;
    bool HasUnclaimedEndOfEventPrize() const { return !GetRewardsReadyEventsList().empty(); }
    bool HasUnclaimedSeasonPrize() const { return !GetRewardsReadySeasonsList().empty(); }
    ClubRewardMultiplier GetRewardMultiplierValues() const;
    /// The badges of that list. The limits for the rewards of battles come from the server, and are fetched by
    /// ClubEvent_RequestEventRewardValues.
    const ClubRewardCriteriaList& CriteriaList(ClubRewardList list) const { return m_criteriaLists.at(list); }

    // ---- Requests (clubs_manager_requests.cpp). Callbacks may be null. `onFail` is also called when nobody is logged
    // in.

    template <class Answer>
    using OnSuccess = std::function<void(const std::shared_ptr<Answer>&)>;
    using OnFail = std::function<void()>;

    /// Does nothing for a faction that isn't in the server's list.
    void RequestJoinFaction(const GUID& factionId, OnSuccess<FactionJoinResponseDto> onSuccess,
                            OnFail onFail = nullptr);
    void RequestJoinSeason(OnSuccess<FactionSeasonJoinResponseDto> onSuccess, OnFail onFail = nullptr);
    /// For the player's first match in a battle. If the battle has no place for them, ClubEvent_CannotStartMatch is
    /// routed too.
    void RequestStartMatchRegistration(const Hand& hand, const GUID& eventId,
                                       OnSuccess<ClubEventsRegistrationResponseDto> onSuccess, OnFail onFail = nullptr);
    /// For all later matches in the battle.
    void RequestStartMatchmaking(const Hand& hand, const GUID& eventId,
                                 OnSuccess<ClubEventsMatchmakeResponseDto> onSuccess, OnFail onFail = nullptr);
    /// Has the match decided on the races and against the opponent that are selected in the event's EventGL.
    void RequestResolveMatch(const ClubEvent& event, const Hand& hand, const GUID& playerId,
                             OnSuccess<ResolveClubEventMatchResponseDto> onSuccess, OnFail onFail = nullptr);
    void RequestEndOfEventPrize(const GUID& eventId, OnSuccess<ClaimClubEventPrizeResponseDto> onSuccess,
                                OnFail onFail);
    void RequestEndOfSeasonPrize(const GUID& factionSeasonId, OnSuccess<ClaimFactionPrizeResponseDto> onSuccess,
                                 OnFail onFail);
    /// Gives up a match that was left open when the game ended.
    void RequestQuitMatchForRestartGame();
    void QuitOpenMatch() override { RequestQuitMatchForRestartGame(); }
    void ForgetPlayer() override;

    // ---- Sockets and queues (clubs_manager_sockets.cpp)

    /// For a running battle, Network_ReceivedClubEventLeaderboard is then routed as soon as the leaderboard is known,
    /// and with each change. The callbacks are only called if a socket has to be opened for it.
    void RequestLeaderboardRefresh(const ClubEvent& event, std::function<void()> onSuccess = nullptr,
                                   OnFail onFail = nullptr);
    bool HasWarMapSocketBeenCreatedAndConnected() const { return m_warMapSocket.State() == GameSocketState::CONNECTED; }
    bool HasGameSocketConnectionIssue() const { return m_hasSocketIssueConnectingToServer; }
    bool IsRequestShowWarMapScreenInQueue() const;

    /// For commands that change the map. They run in the order in which they came.
    void EnqeueClubSocketCommand(std::shared_ptr<ClubSocketCommand> command);
    /// For commands that open, check and close the sockets.
    void EnqueueImportantCommand(std::shared_ptr<ClubSocketCommand> command);
    void EnqueueEventLeaderboardCommand(std::shared_ptr<ClubSocketCommand> command);
    void EnqueueBalanceOfPower(const ClubEventBalanceOfPowerUpdateMessage& message);
    void EnqueueClaim(std::shared_ptr<ClaimRewardCommand> claim);

    // ---- For the socket handlers and the commands

    const ClubSocket& WarMapSocket() const { return m_warMapSocket; }
    const ClubSocket& EventLeaderboardSocket() const { return m_eventLeaderboardSocket; }
    void SetWarMapSocket(const ClubSocket& socket) { m_warMapSocket = socket; }
    void ReconnectWarMapSocket();
    void ReconnectEventLeaderboardSocket(std::function<void()> onSuccess = nullptr, OnFail onFail = nullptr);
    void OnWarMapSocketOpened();
    void NoteConnectionIssue() { m_hasSocketIssueConnectingToServer = true; }
    void OnCloseSocketCommandFinish(const ClubSocket& closed);
    void SendWebSocketMessage(ClientWebSocketMessageTypes type, Json message);
    void ClearSendMessageQueue() { m_sendMessageCommandQueue.Clear(this); }
    bool HasWarMapWork() const;

    void ReceiveFullSync(const FullSync& sync);
    /// From the map's arrival until the player leaves it for good, or has been told that the season is over.
    bool IsInSeason() const { return m_isInSeason; }
    /// Forgets the season, and closes both sockets.
    void LeaveSeason();
    void SetMapLocked(bool isLocked) { m_globalLock = isLocked; }
    /// Adds a battle with full holding times.
    void AddClubEvent(const std::shared_ptr<ClubEvent>& event);
    void RemoveClubEvent(const GUID& eventId) { m_clubEvents.erase(eventId); }
    /// Returns false for a battle that it doesn't know.
    bool UpdateClubEventStateFromServer(const ClubEvent& serverClubEventData);
    std::shared_ptr<ClubEvent> UpdateBalanceOfPower(const ClubEventBalanceOfPowerUpdateMessage& message);
    /// Updates the sector at the same place of the game's map, which must exist, and returns it.
    std::shared_ptr<ClubsWarMapSector> UpdateWarMapSector(const ClubsWarMapSector& serverSectorData,
                                                          const std::shared_ptr<ClubEvent>& event, bool forceUpdate);
    /// Does nothing for null.
    void ReceiveFactionPlayerData(const FactionPlayerDataDto* record);
    void ReceiveFactionPlayerSeason(const FactionSeasonPlayerDataDto& record);
    void RemoveClubEventPlayerData(const GUID& eventId);
    void RemovePlayerSeason(const GUID& seasonId);

    Ref<ScreenBase> TopScreen() const;
    /// Takes one of the names in club_screens.h.
    bool IsOnScreen(std::string_view name) const;
    bool IsClubTutorialShown() const;

    // These are for the debug pages, and are -1 until they have been measured.
    int m_currentWarMapPingMS = -1;
    int m_currentLeaderboardPingMS = -1;

protected:
    bool CanExitFromTopBarBackButton(const ScreenBase* topScreen) const override;
    void OnAwake() override;
    void OnEnter() override;
    void OnExit() override;
    void OnFrame() override;

private:
    void DisposeController();
    void UpdateClubEvents();
    void WatchSeasonsEnd();
    void SetConfig(const ClubEventConfig& config);
    void OnReceivedFactionPlayerData(const Param& record);
    void OnRequestEventDetail(const Param& eventId);
    void OnCurrentlyViewing(const Param& eventId);
    void OnMatchResult(const Param& result);

    void OnRequestFactionsSync();
    void ReceiveFactionSync(const FactionSyncResponseDto& answer);
    void ReceiveRegistration(const GUID& eventId, const ClubEventsRegistrationResponseDto& answer);
    void ReceiveResolvedMatch(EventGL& event, const ResolveClubEventMatchResponseDto& answer);
    void OnRequestQuitMatch(const Param& quit);
    void NetworkQuitMatch(int opponentIndex, bool isQuietRequest);
    void NetworkRequestEventRewardValues();
    void ReceiveClubEventEventRewardValues(const ClubEventRewardsDto& rewards);

    void UpdateSocketsAndQueues();
    void OnScreenHasTransitionedIn(const Param& screen);
    void OnRequestShowWarMapScreen();
    void OnRequestShowWarMapScreenFromDeepLink();
    void TryQueueReconnectSocketCommand(const ClubSocketFactory& factory, ClubSocket& own,
                                        std::function<void()> onSuccess, OnFail onFail);
    void OnRequestLeaderboard(const Param& eventId);
    void EnqueueCommand(CommandQueue& queue, std::shared_ptr<ClubSocketCommand> command);
    void TryQueueWarMapSpinnerCommand();
    std::array<CommandQueue*, 5> Queues();

    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    Use<IScreenManager> m_screenManager;
    Use<ITutorialManager> m_tutorialManager;
    Use<IDependencyInjector> m_dependencyInjector;
    std::shared_ptr<ClubEventsController> m_clubEventsController;  // null unless the player is in the mode
    std::shared_ptr<IClubsHelper> m_analyticsHelper;

    Freshness m_freshness{this, &ClubsManager::OnRequestFactionsSync};
    std::vector<ClubEventFaction> m_factions;
    struct OfPlayer {
        std::shared_ptr<ClubEventPlayerFaction> faction{};
        std::vector<ClubFactionPlayerSeason> seasons{};
        std::vector<ClubEventPlayerData> battles{};
    };
    OfPlayer m_player;
    std::optional<ClubEventConfig> m_clubEventConfig;
    std::map<ClubRewardList, ClubRewardCriteriaList> m_criteriaLists;

    bool m_isInSeason = false;
    std::optional<ClubSeason> m_active_season;
    std::optional<ClubSeason> m_next_season;
    std::shared_ptr<ClubsWarMap> m_warMap = std::make_shared<ClubsWarMap>();
    WarMapRelationshipLayerV1 m_warMapRelationshipLayer;
    std::unordered_map<GUID, std::shared_ptr<ClubEvent>> m_clubEvents;
    GUID m_currentViewClubEvent;
    bool m_globalLock = false;

    ClubSocket m_warMapSocket;
    ClubSocket m_eventLeaderboardSocket;
    GUID m_requestLeaderboardEventId;
    int64_t m_sentMessageId = 0;
    bool m_hasSocketIssueConnectingToServer = false;
    CommandQueue m_importantCommandQueue;
    CommandQueue m_socketProcessingCommandQueue;
    CommandQueue m_eventLeaderboardCommandQueue;
    CommandQueue m_sendMessageCommandQueue;
    CommandQueue m_miscellaneousCommandQueue;
};

}  // namespace gridlane

// The club war: three factions fight over a map, season after season.
#pragma once

#include "contracts/clubs/i_clubs_manager.h"
#include "contracts/game/freshness.h"
#include "contracts/game/i_game_part.h"
#include "contracts/network/reply.h"
#include "features/clubs/rewards/club_reward_criteria.h"
#include "features/clubs/sockets/club_socket.h"
#include "features/clubs/war_state.h"
#include "features/match_flow/modes/game_mode_manager.h"
#include "foundation/commands/command_queue.h"

namespace gridlane {

struct ClubEventQuitMatchData;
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
struct ClubEventRewardInfoResponseDto;
struct ClubEventRewardsDto;
struct ClubEventsMatchmakeResponseDto;
struct ClubEventsRegistrationResponseDto;
struct FactionJoinResponseDto;
struct FactionPlayerDataDto;
struct FactionSeasonJoinResponseDto;
struct FactionSyncResponseDto;
struct MatchResultData;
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

    class AnalyticsHelper;

    ClubsManager();

    /// All that the game knows of the war.
    const WarState& War() const { return m_war; }
    /// Only for the commands.
    WarState& ChangeWar() { return m_war; }

    std::shared_ptr<ClubEventPlayerFaction> GetClubEventPlayerFaction() const override {
        return m_war.GetClubEventPlayerFaction();
    }
    GUID PlayerFactionId() const override { return m_war.PlayerFactionId(); }
    bool KnowsRules() const override { return m_war.Config().has_value(); }
    bool CanPlayClubs(int playerLevel, int playerEloScore) const override;
    std::shared_ptr<IClubsHelper> ClubsAnalyticsHelper() const override { return m_analyticsHelper; }
    const std::vector<ClubEventFaction>& AllJoinableClubEventFactions() const { return m_factions; }
    /// The battle that the player is looking at, as the last ClubEvent_CurrentlyViewing said.
    bool IsViewingClubEvent(const GUID& eventId) const {
        return eventId.IsValid() && eventId == m_currentViewClubEvent;
    }
    /// The badges of that list. The limits for the rewards of battles come from the server.
    const ClubRewardCriteriaList& CriteriaList(ClubRewardList list) const { return m_criteriaLists.at(list); }

    // ---- Requests (clubs_manager_requests.cpp). Callbacks may be null. `onFail` is also called when nobody is logged
    // in.

    template <class Answer>
    using OnSuccess = std::function<void(const std::shared_ptr<Answer>&)>;
    using OnFail = std::function<void()>;

    /// Fetches the factions, the player's standing and the rules, as Network_RequestFactionSync does.
    Reply<FactionSyncResponseDto> SyncFactions();
    /// Does nothing for a faction that isn't in the server's list.
    void RequestJoinFaction(const GUID& factionId, OnSuccess<FactionJoinResponseDto> onSuccess,
                            OnFail onFail = nullptr);
    void RequestJoinSeason(OnSuccess<FactionSeasonJoinResponseDto> onSuccess, OnFail onFail = nullptr);
    /// For the player's first match in a battle. If the battle has no place for them, ClubEvent_CannotStartMatch is
    /// routed too.
    void RequestStartMatchRegistration(const Hand& hand, const GUID& eventId,
                                       OnSuccess<ClubEventsRegistrationResponseDto> onSuccess, OnFail onFail = nullptr);
    /// For all later matches in the battle. If it is over, ClubEvent_CannotStartMatch is routed too.
    void RequestStartMatchmaking(const Hand& hand, const GUID& eventId,
                                 OnSuccess<ClubEventsMatchmakeResponseDto> onSuccess, OnFail onFail = nullptr);
    /// Has the match decided on the races and against the opponent that are selected in the event's EventGL.
    void RequestResolveMatch(const ClubEvent& event, const Hand& hand, const GUID& playerId,
                             OnSuccess<ResolveClubEventMatchResponseDto> onSuccess, OnFail onFail = nullptr);
    void RequestEndOfEventPrize(const GUID& eventId, OnSuccess<ClaimClubEventPrizeResponseDto> onSuccess,
                                OnFail onFail);
    void RequestEndOfSeasonPrize(const GUID& factionSeasonId, OnSuccess<ClaimFactionPrizeResponseDto> onSuccess,
                                 OnFail onFail);
    /// Fetches the limits of CriteriaList.
    Reply<ClubEventRewardInfoResponseDto> NetworkRequestEventRewardValues();
    /// Gives up a match that was left open when the game ended.
    void RequestQuitMatchForRestartGame();
    void QuitOpenMatch() override { RequestQuitMatchForRestartGame(); }
    void ForgetPlayer() override { m_war.ForgetPlayer(); }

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
    /// Whether the war map's socket is open, or will be soon.
    bool IsConnectedOrConnecting() const;
    /// Connects again if the connection was lost.
    void StayConnected();
    void ReconnectEventLeaderboardSocket(std::function<void()> onSuccess = nullptr, OnFail onFail = nullptr);
    void OnWarMapSocketOpened();
    void NoteConnectionIssue() { m_hasSocketIssueConnectingToServer = true; }
    void OnCloseSocketCommandFinish(const ClubSocket& closed);
    void SendWebSocketMessage(ClientWebSocketMessageTypes type, Json message);
    void ClearSendMessageQueue() { m_sendMessageCommandQueue.Clear(this); }
    bool HasWarMapWork() const;

    /// Forgets the season, and closes both sockets.
    void LeaveSeason();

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
    void OnReceivedFactionPlayerData(const FactionPlayerDataDto& record);
    void OnRequestEventDetail(GUID eventId);
    void OnCurrentlyViewing(GUID eventId);
    void OnMatchResult(const MatchResultData& match);

    void OnRequestFactionsSync() { SyncFactions(); }
    void ReceiveFactionSync(const FactionSyncResponseDto& answer);
    void ReceiveRegistration(const GUID& eventId, const ClubEventsRegistrationResponseDto& answer);
    void ReceiveResolvedMatch(EventGL& event, const ResolveClubEventMatchResponseDto& answer);
    void OnRequestQuitMatch(const ClubEventQuitMatchData& quit);
    void NetworkQuitMatch(int opponentIndex, bool isQuietRequest);
    void OnRequestEventRewardValues() { NetworkRequestEventRewardValues(); }
    void ReceiveClubEventEventRewardValues(const ClubEventRewardsDto& rewards);

    void UpdateSocketsAndQueues();
    void OnScreenHasTransitionedIn(ScreenBase& screen);
    void OnRequestShowWarMapScreen();
    void OnRequestShowWarMapScreenFromDeepLink();
    bool IsReconnecting(const ClubSocketFactory& factory) const;
    void TryQueueReconnectSocketCommand(const ClubSocketFactory& factory, ClubSocket& own,
                                        std::function<void()> onSuccess, OnFail onFail);
    void OnRequestLeaderboard(GUID eventId);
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
    std::map<ClubRewardList, ClubRewardCriteriaList> m_criteriaLists;

    WarState m_war;
    GUID m_currentViewClubEvent;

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

// The timed events: which ones there are, the player's tickets and place in each, and the prizes to be claimed.
#pragma once

#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/freshness.h"
#include "contracts/game/i_game_part.h"
#include "contracts/network/i_network_request_handler.h"
#include "features/match_flow/modes/game_mode_manager.h"
#include "features/prizes/prize_display_pool_manager.h"
#include "match/events/event_gl.h"
#include "match/events/event_player_data.h"
#include "network/requests/event_requests.h"

namespace gridlane {

class EventController;
class EventRewardData;
class IDependencyInjector;
class IFlexibleCardPacksManager;
class IFtueManager;
class IInputService;
class IInventoryService;
class IPlayerLevelService;
class IScreenManager;

/// Screens send some wishes as events: Events_RequestLeaderboard and Events_BuyTickets. Each sync makes all events
/// anew. Between two syncs, the manager announces when an event starts or ends, and counts the tickets that come back.
/// The player enters the mode for one event, whose id is the CurrentMatchGUID of the mode's asset.
class EventManager : public GameModeManager, public IEventModeManager, public IGamePart {
    DESCRIBE(EventManager, GameModeManager, m_screenManager, m_playerLevelService, m_playerDeckService,
             m_dependencyInjector, m_inventoryService, m_flexibleCardPacksManager, m_genericNetworkRequestHandler,
             m_ftueManager, m_inputService)
public:
    static constexpr const char* kGameMode = "EventMode";
    template <class Answer>
    using OnAnswer = std::function<void(std::shared_ptr<Answer>)>;

    EventManager() : GameModeManager(kGameMode) {}

    // ---- What it knows. Functions that take an id return null if there is nothing with that id.
    bool IsReady() const { return m_player.isReady; }
    bool HasUnlockedEvents() const override;
    std::vector<std::shared_ptr<EventGL>> Events() const override { return m_player.events; }
    std::shared_ptr<EventGL> GetEventGL(const GUID& event) const;
    bool IsEligibleForEvent(const GUID& event) const;
    bool IsEventOver(const GUID& event) const;
    /// The number of running events for which the player has a ticket; -1 until they have been counted.
    int NumberPlayableEvents() const override { return m_player.playableEvents; }

    std::shared_ptr<EventPlayerData> GetEventPlayerData(const GUID& event) const override;
    bool HasPlayerData(const GUID& event) const override { return GetEventPlayerData(event) != nullptr; }
    bool HasJoinedAnEvent() const { return !m_player.playerData.empty(); }
    /// For the analytics. Invalid if the player hasn't entered the event.
    GUID GetPlayerBucketIDForEvent(const GUID& event) const;
    int GetNumTickets(const GUID& event) const override;
    /// Below 0 if the player has all tickets already.
    TimeSpan GetTimeUntilNextTicket(const GUID& event) const override { return TimeUntilTickets(event, 1); }
    /// TimeUtils::INVALID_TIME if the player has all tickets already.
    TimeSpan GetTimeUntilTicketsFull(const GUID& event) const;

    std::vector<std::shared_ptr<TieredEventPrizeData>> Prizes() const override { return m_prizes; }
    std::shared_ptr<TieredEventPrizeData> GetTieredEventPrizeData(const GUID& prizeTable) const override;
    int GetTierNumber(const GUID& prizeTable, int leaderboardPosition) const override;
    /// The events that are over and whose prizes the player hasn't claimed.
    std::vector<GUID> PendingPrizes() const;
    /// A second claim of the same event waits for the first. Once it has succeeded, the event is no longer among
    /// PendingPrizes, and there may be a reward.
    Reply<ClaimEventPrizeV2ResponseDto> ClaimPrizes(const GUID& event);
    /// Whether there is a reward that was claimed, but not shown yet.
    bool HasEventReward() const { return !m_player.eventRewards.empty(); }
    /// Returns the reward of the last claim, and forgets it; null if there is none.
    std::shared_ptr<EventRewardData> PopEventReward();
    bool RewardDataContainsPrizes(const EventRewardData& reward) const;

    // ---- Its requests (event_manager_requests.cpp). Any callback may be empty. Tickets, cards, prize boards and the
    // leaderboard of an answer are updated before it is called.
    void RequestStartMatchRegistration(const EventGL& event, const Hand& hand,
                                       OnAnswer<EventRegistrationResponseDto> success);
    void RequestStartMatchmaking(const EventGL& event, const Hand& hand, OnAnswer<EventMatchmakeResponseDto> success);
    void RequestResolveEventMatch(const std::shared_ptr<EventGL>& event, const Hand& hand,
                                  OnAnswer<ResolveEventMatchResponseDto> success);
    void RequestLeaderboard(const std::shared_ptr<EventGL>& event, std::function<void()> success,
                            FailureAction failure = nullptr);
    /// Without an event, it quits whatever match is open, and the player notices nothing.
    void RequestQuitMatch(const std::shared_ptr<EventGL>& event, std::function<void()> success, FailureAction failure);
    void QuitOpenMatch() override { RequestQuitMatch(nullptr, nullptr, nullptr); }

    Reply<EventSyncV3ResponseDto> SyncEvents(bool isQuiet = false) override;
    bool NetworkEventsSyncRequested() const { return m_player.sync.IsPending(); }
    bool NetworkEventsSyncReceived() const { return static_cast<bool>(m_player.sync); }
    bool NetworkClaimPrizesRequested() const;

    void ForgetPlayer() override;

protected:
    bool CanExitFromTopBarBackButton(const ScreenBase* topScreen) const override;
    void OnAwake() override;
    void OnEnter() override;
    void OnExit() override;
    std::string GetEventHandMemoryName() const override;
    void OnFrame() override;

private:
    enum class Announcements { On, Off };

    TimeSpan TimeUntilTickets(const GUID& event, int tickets) const;
    void TickEvents(Announcements announcements);
    void TickTickets();
    void DisposeController();

    void OnRequestEventsSync(const Param& isQuiet) { SyncEvents(isQuiet.ValueOr(false)); }
    /// Does nothing while the player is in an event, because a sync makes all events anew.
    void AskAgain();
    void ApplySync(const EventSyncV3ResponseDto& answer);
    void ReadRecords(const EventSyncV3ResponseDto& answer);
    bool IsValid(const EventGL& event) const;
    void TryUpdatePlayerData(const std::shared_ptr<EventPlayerDataDto>& record);
    void OnRequestLeaderboard(const GUID& event);
    void OnBuyTickets(const GUID& event);
    void OnClaimPrizes(const GUID& event) { ClaimPrizes(event); }
    void ApplyClaim(const ClaimEventPrizeRequest& claim, const ClaimEventPrizeV2ResponseDto& answer,
                    int trophiesBefore);

    Use<IScreenManager> m_screenManager;
    Use<IPlayerLevelService> m_playerLevelService;
    Use<IPlayerDeckService> m_playerDeckService;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IInventoryService> m_inventoryService;
    Use<IFlexibleCardPacksManager> m_flexibleCardPacksManager;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    Use<IFtueManager> m_ftueManager;
    Use<IInputService> m_inputService;

    // These lists are in the server's order.
    struct OfPlayer {
        std::vector<std::shared_ptr<EventGL>> events{};
        std::vector<std::shared_ptr<EventPlayerData>> playerData{};
        std::vector<std::shared_ptr<EventRewardData>> eventRewards{};
        Reply<EventSyncV3ResponseDto> sync{};
        std::unordered_map<GUID, Reply<ClaimEventPrizeV2ResponseDto>> claims{};  // the last one of each event
        bool isReady = false;  // true from the player's first sync on
        int playableEvents = -1;
    };
    OfPlayer m_player;
    std::vector<std::shared_ptr<TieredEventPrizeData>> m_prizes;

    bool m_hasListedEvents = false;  // for the analytics, which expect one list in each run
    Freshness m_freshness{this, &EventManager::AskAgain};
    float m_timeSinceLastTicketSimulationTick = 0;

    GUID m_currentEventGUID;
    std::shared_ptr<EventController> m_eventController;  // a new one for each entry
    std::shared_ptr<PrizeDisplayPoolManager> m_prizeDisplayPoolManager;
};

}  // namespace gridlane

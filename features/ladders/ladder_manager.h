// The challenges: ladders of matches against fixed hands, climbed rung by rung for prizes.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/ladders/i_ladder_mode_manager.h"
#include "contracts/player/i_inventory_service.h"
#include "features/ladders/ladder_eligibility_caches.h"
#include "features/ladders/ladder_red_dots.h"
#include "features/match_flow/modes/game_mode_manager.h"
#include "match/ladders/ladder_category_data.h"
#include "match/ladders/ladder_gl.h"
#include "network/requests/ladder_requests.h"

namespace gridlane {

class IAnalyticsService;
class IDependencyInjector;
class IFlexibleCardPacksManagerRuntime;
class IGenericNetworkRequestHandler;
class IPlayerLevelService;
class LadderController;
class PrizeDisplayPoolManager;
class ScreenTransitionTimeAnalyticsService;
struct RequestOptions;

/// Holds all ladders that the server has listed, from the start of the game, and sends the mode's requests. Once a
/// second it drops the ladders that have ended and refills the attempts when that is due. Entering the mode syncs and
/// then makes the LadderController; with a ladder as the CurrentMatchGUID of its asset the player lands on that one.
///
/// A failed request leaves the mode. A ladder whose record makes no sense is dropped, and the others play.
class LadderManager : public GameModeManager, public ILadderModeManager, public IGamePart {
    DESCRIBE(LadderManager, GameModeManager, m_playerLevel, m_cardFilteringManager, m_playerDeck, m_dependencyInjector,
             m_inventoryService, m_analyticsService, m_flexibleCardPacksManagerRuntime, m_networkRequestHandler)
public:
    static constexpr const char* kGameMode = "LadderMode";
    using Categories = std::vector<std::shared_ptr<LadderCategoryData>>;

    /// What the last win has brought, until it is shown.
    struct PendingPrizes {
        LadderPrizes prizes{};
        CardRecordList cards{};
    };

    LadderManager();

    /// Of those that run, the one that ends first, unless the player is on another; of the others, the first to start.
    std::shared_ptr<LadderGL> CurrentLadder() const override { return m_currentLadder; }
    std::shared_ptr<LadderGL> NextLadder() const override { return m_nextLadder; }
    int SelectedRoundNumber() const override;
    std::shared_ptr<LadderGL> GetLadder(const GUID& ladder) const override;
    std::shared_ptr<LadderCategoryData> GetCategoryData(const LadderGL& ladder) const override;
    bool LadderHasStarted(const LadderData& ladder) const override;
    bool LadderHasFinished(const LadderData& ladder) const override;
    bool IsEligibleForLadder(const GUID& ladder) const override;
    bool NetworkLadderSyncAllRequested() const override { return m_syncsUnderWay > 0; }
    std::vector<std::shared_ptr<LadderGL>> Ladders() const override { return m_ladders; }
    DateTime NextAttemptsRefreshDateTime() const override { return m_nextAttemptsRefreshDateTime; }

    /// Those that any ladder names, the highest priority first.
    const Categories& GetCategories() const { return m_categories; }
    /// The ladder on which the player is to land, once; null without one.
    std::shared_ptr<LadderGL> ConvertNavigationData();
    /// Null outside the mode.
    const std::shared_ptr<LadderController>& Controller() const { return m_ladderController; }

    // ---- What the screens share
    const IInventoryService& Inventory() const { return *m_inventoryService; }
    IEligibilityFilterResultsCache& CardCounts();
    ChallengeSurfaceLabelCache& SurfaceLabels() { return m_challengeSurfaceLabelCache; }
    LadderRedDotManager& RedDots() { return m_ladderRedDotManager; }
    const std::shared_ptr<PrizeDisplayPoolManager>& PrizeDisplays();

    // ---- Requests (ladder_manager_requests.cpp). The actions run only after a success.
    void NetworkRequestLadderSyncAll(const RequestOptions& options, std::function<void()> onSynced = nullptr);
    void RequestLadderSync(const LadderGL& ladder, std::function<void()> onSynced);
    /// On the rung being played.
    void RequestResolveMatch(const std::shared_ptr<LadderGL>& ladder, std::vector<GUID> cardsByRace,
                             std::function<void(const LadderResolveMatchResponseDto&)> onResolved);
    void NetworkAttemptsRefresh(const GUID& ladder);

    bool HasPendingPrizes() const { return !m_pending.prizes.empty(); }
    PendingPrizes TakePendingPrizes();

    /// What becomes of the ladders that aren't among the records.
    enum class Unlisted { Stay, Go };
    void RefreshLadderData(const RecordList<LadderDto>& records, Unlisted unlisted);

    void ForgetPlayer() override;

protected:
    bool CanExitFromTopBarBackButton(const ScreenBase* topScreen) const override;
    void OnAwake() override;
    void OnFrame() override;
    void OnEnter() override;
    void OnExit() override;
    /// Each ladder remembers its own hand.
    std::string GetEventHandMemoryName() const override;

private:
    void OnInitialSyncRequested();
    /// A new level or a prize car may bring ladders, or take them away.
    void OnWhatPlayerSeesChanged();
    void MakeController();
    void DisposeController();

    void ReceiveSyncAll(const LadderSyncAllResponseDto& answer);
    void ReceiveSync(const LadderSyncResponseDto& answer);
    void ReceiveMatch(const LadderGL& ladder, int rung, const LadderResolveMatchResponseDto& answer);
    void RefreshLadder(const GUID& id, const LadderDto& record);
    void RefreshCategories(const RecordList<LadderCategoryDto>& records);
    void RefreshPlayerData(const RecordList<LadderPlayerDataDto>& records);
    /// Null for a game without replays, which doesn't count playable rounds.
    const IInventoryService* InventoryForCounting() const;

    void RemoveLadder(std::shared_ptr<LadderGL> ladder);
    void RefreshAttemptsWhenDue();
    void CountPlayableRounds();
    void ChooseCurrentAndNext();
    void SetCurrentLadder(std::shared_ptr<LadderGL> ladder);

    Use<IPlayerLevelService> m_playerLevel;
    Use<ICardFilteringManager> m_cardFilteringManager;
    Use<IPlayerDeckService> m_playerDeck;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IInventoryService> m_inventoryService;
    Use<IAnalyticsService> m_analyticsService;
    Use<IFlexibleCardPacksManagerRuntime> m_flexibleCardPacksManagerRuntime;
    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;

    std::vector<std::shared_ptr<LadderGL>> m_ladders;  // in the order in which they were first listed
    Categories m_categories;
    std::shared_ptr<LadderGL> m_currentLadder, m_nextLadder;
    PendingPrizes m_pending;
    bool m_isReady = false;  // ladders have come
    int m_syncsUnderWay = 0;
    float m_timeSinceLastLadderSimulationTick = 0;
    DateTime m_nextAttemptsRefreshDateTime;

    std::shared_ptr<LadderController> m_ladderController;
    std::shared_ptr<ScreenTransitionTimeAnalyticsService> m_enteringTimer;
    std::shared_ptr<IEligibilityFilterResultsCache> m_eligibilityResultsCache;
    ChallengeSurfaceLabelCache m_challengeSurfaceLabelCache;
    LadderRedDotManager m_ladderRedDotManager{*this};
    std::shared_ptr<PrizeDisplayPoolManager> m_prizeDisplayPoolManager;
};

}  // namespace gridlane

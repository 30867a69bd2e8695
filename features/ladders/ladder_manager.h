// The challenges: ladders of matches against fixed hands, climbed rung by rung for prizes.
#pragma once

#include "contracts/game/freshness.h"
#include "contracts/game/i_game_part.h"
#include "contracts/ladders/i_ladder_mode_manager.h"
#include "contracts/network/i_network_request_handler.h"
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
class IPlayerLevelService;
class LadderController;
class PrizeDisplayPoolManager;
class ScreenTransitionTimeAnalyticsService;

/// It knows all ladders in the server's list from the start of the game, and sends the requests of the mode. Once a
/// second it removes the ladders that have ended, and refills the attempts when it is time. When the player enters the
/// mode, it syncs first, and then makes the LadderController. If the CurrentMatchGUID of the mode's asset names a
/// ladder, the player lands there.
///
/// If a request fails, the player leaves the mode. A ladder with invalid data is dropped; the others can still be
/// played.
class LadderManager : public GameModeManager, public ILadderModeManager, public IGamePart {
    DESCRIBE(LadderManager, GameModeManager, m_playerLevel, m_cardFilteringManager, m_playerDeck, m_dependencyInjector,
             m_inventoryService, m_analyticsService, m_flexibleCardPacksManagerRuntime, m_networkRequestHandler)
public:
    static constexpr const char* kGameMode = "LadderMode";
    using Categories = std::vector<std::shared_ptr<LadderCategoryData>>;

    /// The prizes of the last win, until they are shown.
    struct PendingPrizes {
        LadderPrizes prizes{};
        CardRecordList cards{};
    };

    LadderManager();

    /// The current ladder is the running one that ends first, unless the player is on another. The next ladder is the
    /// first to start.
    std::shared_ptr<LadderGL> CurrentLadder() const override { return m_currentLadder; }
    std::shared_ptr<LadderGL> NextLadder() const override { return m_nextLadder; }
    int SelectedRoundNumber() const override;
    std::shared_ptr<LadderGL> GetLadder(const GUID& ladder) const override;
    std::shared_ptr<LadderCategoryData> GetCategoryData(const LadderGL& ladder) const override;
    bool LadderHasStarted(const LadderData& ladder) const override;
    bool LadderHasFinished(const LadderData& ladder) const override;
    bool IsEligibleForLadder(const GUID& ladder) const override;
    bool NetworkLadderSyncAllRequested() const override { return m_sync.IsPending(); }
    std::vector<std::shared_ptr<LadderGL>> Ladders() const override { return m_ladders; }
    DateTime NextAttemptsRefreshDateTime() const override { return m_nextAttemptsRefreshDateTime; }

    /// The categories that have ladders, the highest priority first.
    const Categories& GetCategories() const { return m_categories; }
    /// Returns the ladder on which the player should land, and forgets it. Null if there is none.
    std::shared_ptr<LadderGL> ConvertNavigationData();
    /// Null unless the player is in the mode.
    const std::shared_ptr<LadderController>& Controller() const { return m_ladderController; }

    // ---- What the screens share
    const IInventoryService& Inventory() const { return *m_inventoryService; }
    IEligibilityFilterResultsCache& CardCounts();
    ChallengeSurfaceLabelCache& SurfaceLabels() { return m_challengeSurfaceLabelCache; }
    LadderRedDotManager& RedDots() { return m_ladderRedDotManager; }
    const std::shared_ptr<PrizeDisplayPoolManager>& PrizeDisplays();

    // ---- Requests (ladder_manager_requests.cpp). The callbacks are only called after a success.
    Reply<LadderSyncAllResponseDto> NetworkRequestLadderSyncAll(const RequestOptions& options = {});
    void RequestLadderSync(const LadderGL& ladder, std::function<void()> onSynced);
    /// Asks the server to decide the match on the rung that is being played.
    void RequestResolveMatch(const std::shared_ptr<LadderGL>& ladder, std::vector<GUID> cardsByRace,
                             std::function<void(const LadderResolveMatchResponseDto&)> onResolved);
    void NetworkAttemptsRefresh(const GUID& ladder);

    bool HasPendingPrizes() const { return !m_pending.prizes.empty(); }
    PendingPrizes TakePendingPrizes();

    /// What happens to the ladders that are missing in the records.
    enum class Unlisted { Stay, Go };
    void RefreshLadderData(const RecordList<LadderDto>& records, Unlisted unlisted);

    void ForgetPlayer() override;

protected:
    bool CanExitFromTopBarBackButton(const ScreenBase* topScreen) const override;
    void OnAwake() override;
    void OnFrame() override;
    void OnEnter() override;
    void OnExit() override;
    /// The game remembers one hand for each ladder.
    std::string GetEventHandMemoryName() const override;

private:
    void OnInitialSyncRequested();
    /// Does nothing while the player is on a ladder, which may not change under their feet.
    void AskAgain();
    /// A new level or a prize car may change which ladders the player sees.
    void OnWhatPlayerSeesChanged();
    Routine Land();
    void DisposeController();

    void ReceiveSyncAll(const LadderSyncAllResponseDto& answer);
    void ReceiveSync(const LadderSyncResponseDto& answer);
    void ReceiveMatch(const LadderGL& ladder, int rung, const LadderResolveMatchResponseDto& answer);
    void RefreshLadder(const GUID& id, const LadderDto& record);
    void RefreshCategories(const RecordList<LadderCategoryDto>& records);
    void RefreshPlayerData(const RecordList<LadderPlayerDataDto>& records);
    /// Null if the game has no replays. Playable rounds aren't counted then.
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

    std::vector<std::shared_ptr<LadderGL>> m_ladders;  // in the order in which they first came
    Categories m_categories;
    std::shared_ptr<LadderGL> m_currentLadder, m_nextLadder;
    PendingPrizes m_pending;
    bool m_isReady = false;  // true once the ladders have come
    Reply<LadderSyncAllResponseDto> m_sync;
    Freshness m_freshness{this, &LadderManager::AskAgain};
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

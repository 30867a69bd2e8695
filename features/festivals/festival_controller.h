// Leads the player through a festival: its areas, an area's matches, a match, and the prize.
#pragma once

#include "features/festivals/festival_data.h"
#include "features/festivals/screens/ui_festival_screens.h"
#include "features/festivals/tiles/festival_tile_controllers.h"
#include "features/garage/ui_card_deck_options.h"
#include "features/match_flow/modes/game_mode_controller.h"

namespace gridlane {

class FestivalModeManager;
class ICardPackPopups;
class ICarWishlistService;
struct MatchResultDto;

/// A match costs nothing until the last card is set: only then is the server asked. Whatever follows ends on the area's
/// matches. The steps of a match stand in festival_controller_match.cpp.
class FestivalController : public GameModeController,
                           public IUIFestivalOverviewScreenController,
                           public IUIFestivalAreasScreenController,
                           public IUIFestivalLevelSelectScreenController,
                           public IUICardDeckOptionsController {
    DESCRIBE(FestivalController, GameModeController, m_wishlistService, m_cardPackPopups, m_dependencyInjector)
public:
    FestivalController(FestivalModeManager& modeManager, IDependencyInjector& injector);
    void Dispose() override;

    /// Each part stays as it was chosen last.
    const FestivalMatchPlace& Current() const { return m_current; }

    /// Each logs a missing row, and then returns false and leaves the screen as it is.
    bool RequestShowFestivalAreasScreen(const FestivalData* festival);
    bool RequestShowLevelSelectScreen(const FestivalAreaData* area);
    bool GotoPickPlayerDeckScreenForMatch(const FestivalMatchData* match);

    // ---- What the festival's screens ask
    using GameModeController::RefreshUI;
    const OverviewTiles& OverviewTileControllers() const override { return m_overviewTileControllers; }
    const AreaTiles& AreaTileControllers() const override { return m_areaTileControllers; }
    std::shared_ptr<IUIFestivalAreaBossTileController> BossTileController() const override {
        return m_areaBossTileController;
    }
    void RefreshUI(UIFestivalAreasScreen& screen) override;
    const LevelTiles& LevelSelectTileControllers() const override { return m_levelSelectTileControllers; }
    int LastLevelWonTileIndex() const override { return m_lastLevelWonTileIndex; }
    void RefreshUI(UIFestivalLevelSelectScreen& screen) override;

    // ---- What the hand screen asks
    void RefreshUI(IPickPlayerDeckScreen& screen) override;
    void RefreshUI(UICardDeckOptions& options) override;

    // ---- What the manager tells
    void OnSuccessResolveMatch(const MatchResultDto& result);
    void OnFailResolveMatch();
    void OnSuccessClaimPrize(const std::shared_ptr<CardRecord>& card);
    void OnSuccessClaimPrize(const CardRecordList& cardsOfPack);
    void OnNoPrizeAwarded() { ReturnToLevels(); }
    void OnFailClaimPrize();

protected:
    int HandRatingLimit() const override;
    bool OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen& screen) override;
    void SetupMatch(IMatchEngine& matchEngine) override;
    void OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) override;
    void OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase& screen) override;
    void DoResolveMatch(UIQuickChallengeCardPickScreen& screen) override;
    StarPoints GetStartPoints(const IPlayerPrizeService& prizes) const override;
    int GetStarAwardForScore(const IPlayerPrizeService& prizes, int scoreDifference) const override;
    void SendMatchResultAnalytic(MatchResolver& matchResolver) override;
    void OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen& screen) override;

private:
    void ConstructAreaTileControllers(const FestivalPlayerData& progress);
    void ConstructLevelSelectTileControllers(const FestivalAreaData& area);
    /// Reports how long that screen takes to come, in place of any wait before.
    void TimeScreen(const std::string& transitionType, const std::type_info& screen);
    void ReturnToLevels();
    void ReturnToLevelsAfter(const std::string& messageKey);

    Use<ICarWishlistService> m_wishlistService;
    Use<ICardPackPopups> m_cardPackPopups;
    Use<IDependencyInjector> m_dependencyInjector;
    Ref<FestivalModeManager> m_festivals;
    std::shared_ptr<const FestivalMainPlayerData> m_progress;  // which the tiles point into

    FestivalMatchPlace m_current;
    OverviewTiles m_overviewTileControllers;
    AreaTiles m_areaTileControllers;
    std::shared_ptr<IUIFestivalAreaBossTileController> m_areaBossTileController;
    LevelTiles m_levelSelectTileControllers;
    int m_lastLevelWonTileIndex = 0;
    std::shared_ptr<ScreenTransitionTimeAnalyticsService> m_screenTimer;
};

}  // namespace gridlane

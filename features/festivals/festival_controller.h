// Leads the player through a festival: from its areas to the matches of one area, through a match, and to the prize.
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

/// A match costs nothing until the player has set the last card, because only then is the request sent. However a match
/// ends, the player comes back to the matches of the area. The steps of a match are in festival_controller_match.cpp.
class FestivalController : public GameModeController,
                           public IUIFestivalOverviewScreenController,
                           public IUIFestivalAreasScreenController,
                           public IUIFestivalLevelSelectScreenController,
                           public IUICardDeckOptionsController {
    DESCRIBE(FestivalController, GameModeController, m_wishlistService, m_cardPackPopups, m_dependencyInjector)
public:
    FestivalController(FestivalModeManager& modeManager, IDependencyInjector& injector);
    void Dispose() override;

    /// Festival, area and match that the player has chosen last.
    const FestivalMatchPlace& Current() const { return m_current; }

    /// If the data is missing, each of these logs an error, returns false, and leaves the screen as it is.
    bool RequestShowFestivalAreasScreen(const FestivalData* festival);
    bool RequestShowLevelSelectScreen(const FestivalAreaData* area);
    bool GotoPickPlayerDeckScreenForMatch(const FestivalMatchData* match);

    // ---- For the screens of the festival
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

    // ---- For the screen on which the player picks a hand
    void RefreshUI(IPickPlayerDeckScreen& screen) override;
    void RefreshUI(UICardDeckOptions& options) override;

    // ---- Called by the manager
    void OnSuccessResolveMatch(const MatchResultDto& result);
    void OnFailResolveMatch();
    void OnSuccessClaimPrize(const std::shared_ptr<CardRecord>& card);
    void OnSuccessClaimPrize(const CardRecordList& cardsOfPack);
    void OnNoPrizeAwarded() { ReturnToLevels(); }
    void OnFailClaimPrize();

protected:
    bool OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen& screen) override;
    void SetupMatch(IMatchEngine& matchEngine) override;
    void OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) override;
    void OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase& screen) override;
    void DoResolveMatch(UIQuickChallengeCardPickScreen& screen) override;
    StarPoints GetStartPoints() const override;
    int GetStarAwardForScore(int scoreDifference) const override;
    void SendMatchResultAnalytic(MatchResolver& matchResolver) override;
    void OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen& screen) override;

private:
    void ConstructAreaTileControllers(const FestivalPlayerData& progress);
    void ConstructLevelSelectTileControllers(const FestivalAreaData& area);
    /// Reports how long it takes until that screen is shown. A wait that is still being measured is dropped.
    void TimeScreen(const std::string& transitionType, const std::type_info& screen);
    void ReturnToLevels();
    void ReturnToLevelsAfter(const std::string& messageKey);

    Use<ICarWishlistService> m_wishlistService;
    Use<ICardPackPopups> m_cardPackPopups;
    Use<IDependencyInjector> m_dependencyInjector;
    Ref<FestivalModeManager> m_festivals;
    std::shared_ptr<const FestivalMainPlayerData> m_progress;  // the tiles point into this data

    FestivalMatchPlace m_current;
    OverviewTiles m_overviewTileControllers;
    AreaTiles m_areaTileControllers;
    std::shared_ptr<IUIFestivalAreaBossTileController> m_areaBossTileController;
    LevelTiles m_levelSelectTileControllers;
    int m_lastLevelWonTileIndex = 0;
    std::shared_ptr<ScreenTransitionTimeAnalyticsService> m_screenTimer;
};

}  // namespace gridlane

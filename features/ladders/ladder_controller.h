// Leads the player through the ladders: from the categories to a ladder, to its rungs, through a match, and to the
// prizes.
#pragma once

#include "features/garage/ui_card_deck_options.h"
#include "features/ladders/lists/ui_challenge_select_screen.h"
#include "features/ladders/lists/ui_challenge_select_tile.h"
#include "features/ladders/lists/ui_ladder_category_select_screen.h"
#include "features/match_flow/modes/game_mode_controller.h"
#include "match/ladders/ladder_category_data.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

class DungeonLadderMatchScreenController;
class ICardFilteringManager;
class LadderManager;
class LadderRequirementData;
struct LadderResolveMatchResponseDto;

/// Both lists get new tiles whenever they are refreshed, so they always show the present state of each ladder. A match
/// costs nothing until the player has set the last card, because only then is the request sent. However it ends, the
/// player comes back to the rungs. The steps of a match are in ladder_controller_match.cpp.
class LadderController : public GameModeController,
                         public IUIScreenController<UILadderCategorySelectScreen>,
                         public IUIGenericGridController<UILadderCategorySelectTile>,
                         public IUIScreenController<UIChallengeSelectScreen>,
                         public IUIGenericGridController<UIChallengeSelectTile>,
                         public IUICardDeckOptionsController {
    DESCRIBE(LadderController, GameModeController, m_dependencyInjector, m_cardFilteringManager)
public:
    LadderController(LadderManager& manager, IDependencyInjector& injector);
    void Dispose() override;

    /// Shows the rungs of the ladder that was opened last. If none was, it shows the ladder that the mode names, or
    /// else the categories.
    void ShowLandingScreen();
    /// Null until the player opens a ladder.
    const std::shared_ptr<LadderGL>& CurrentLadderGl() const { return m_currentLadderGL; }

    // ---- For the tiles and the screen with the rungs
    void OnCategorySelectTileButtonClick(const LadderCategoryData& category);
    void OnChallengeSelectTileButtonClick(const std::shared_ptr<LadderGL>& ladder);
    /// Call it when a ladder has started or ended, or when there may be others. The list on the screen is refreshed in
    /// a later frame, so never during a tile's own update.
    void RefreshScreenContent();
    void TryJumpToLadder(const LadderRequirementData& requirement);
    void PickHandForRound(int round);

    // ---- For the screens
    using GameModeController::RefreshUI;
    void RefreshUI(UILadderCategorySelectScreen& screen) override;
    const TileControllers<UILadderCategorySelectTile>& ElementControllers(
        TilesOf<UILadderCategorySelectTile>) const override {
        return m_ladderCategorySelectTileControllers;
    }
    void RefreshUI(UIChallengeSelectScreen& screen) override;
    const TileControllers<UIChallengeSelectTile>& ElementControllers(TilesOf<UIChallengeSelectTile>) const override {
        return m_ladderSelectTileControllers;
    }
    void RefreshUI(UICardDeckOptions& options) override;

    // Only needed if the server's ladders have prize boards.
    void RefreshUI(UICardAwardScreen& screen) override;
    void OnSwitchToPrevScreen(UICardAwardScreen&) override { ShowLandingScreen(); }

protected:
    bool OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen& screen) override;
    void SetupMatch(IMatchEngine& matchEngine) override;
    void OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) override;
    void OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase& screen) override;
    void DoResolveMatch(UIQuickChallengeCardPickScreen& screen) override;
    GUID GetBonusGroupId() const override { return m_currentLadderGL->m_ladderData.m_bonusPointGroup; }
    int GetBonusPointMultiplier() const override { return m_currentLadderGL->m_ladderData.m_bonusPointMultiplier; }
    void SendMatchResultAnalytic(MatchResolver& matchResolver) override;
    void OnChallengeExitMatchScreenRefreshUI(UIChallengeExitMatchScreen& screen) override;
    void OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen& screen) override;

private:
    /// False once the player has left the mode. Screens may still hold the controller then.
    bool IsInCharge() const;
    void ShowBars(ScreenBase& screen, const std::string& previousScreen) const;
    /// Lists the running ladders first, sorted by priority, and then the coming ones, sorted by their start.
    void ListVisibleLadders(LadderCategoryData& category) const;
    void ConstructLadderCategoryTileControllers();
    void ConstructLadderSelectTileControllers();
    Routine RefreshWhenAtRest();
    /// The ladder that the mode names; null if there is none, or if the player can't play it. The back button then
    /// leads to its category.
    std::shared_ptr<LadderGL> SetupNavigation();
    void SyncLadderAndShowMatchScreen(const std::shared_ptr<LadderGL>& ladder);
    void ShowMatchScreen(const std::shared_ptr<LadderGL>& ladder);

    /// The requirements of the zone in which the player is; null if there are none.
    std::shared_ptr<MatchEligibilityGroup> ZoneRules() const;
    bool IsHandAboveMaxRating(int rating) const;
    void ProcessResolveMatchSuccess(const LadderResolveMatchResponseDto& answer,
                                    const std::optional<InventoryRequirementData>& entryCost);

    Use<IDependencyInjector> m_dependencyInjector;
    Use<ICardFilteringManager> m_cardFilteringManager;
    Ref<LadderManager> m_ladderManager;

    TileControllers<UILadderCategorySelectTile> m_ladderCategorySelectTileControllers;
    TileControllers<UIChallengeSelectTile> m_ladderSelectTileControllers;
    GUID m_lastSelectedCategoryID;
    Started m_refreshing;
    std::shared_ptr<LadderGL> m_currentLadderGL;
    std::shared_ptr<DungeonLadderMatchScreenController> m_dungeonLadderMatchScreenController;
    std::shared_ptr<ScreenTransitionTimeAnalyticsService> m_tapGoScreenTimeAnalyticsService;
};

}  // namespace gridlane

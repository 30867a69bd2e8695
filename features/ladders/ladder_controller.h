// Leads the player through one stay with the ladders: categories, their ladders, a ladder's rungs, a match, its prizes.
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

/// The two lists get new tiles whenever they are refreshed, so they always show what has been unlocked, revealed or has
/// ended since. A match costs nothing until the last card is set: only then is the server asked. Whatever follows ends
/// on the rungs. The steps of a match stand in ladder_controller_match.cpp.
class LadderController : public GameModeController,
                         public IUIScreenController<UILadderCategorySelectScreen>,
                         public IUIGenericGridController<UILadderCategorySelectTile>,
                         public IUIScreenController<UIChallengeSelectScreen>,
                         public IUIGenericGridController<UIChallengeSelectTile>,
                         public IUICardAwardScreenController,
                         public IUICardDeckOptionsController {
    DESCRIBE(LadderController, GameModeController, m_dependencyInjector, m_cardFilteringManager)
public:
    LadderController(LadderManager& manager, IDependencyInjector& injector);
    void Dispose() override;

    /// The rungs of the ladder that was opened last; before that the categories, or the ladder that the mode names.
    void ShowLandingScreen();
    /// Null until one is opened.
    const std::shared_ptr<LadderGL>& CurrentLadderGl() const { return m_currentLadderGL; }

    // ---- What the tiles and the rung screen ask for
    void OnCategorySelectTileButtonClick(const LadderCategoryData& category);
    void OnChallengeSelectTileButtonClick(const std::shared_ptr<LadderGL>& ladder);
    /// A listed ladder has started or finished. The list follows in a later frame, never inside a tile's own update.
    void RefreshScreenContent();
    void TryJumpToLadder(const LadderRequirementData& requirement);
    void PickHandForRound(int round);

    // ---- What the screens ask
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

    // For a server whose ladders have boards to pick from.
    void RefreshUI(UICardAwardScreen& screen) override;
    void OnSwitchToPrevScreen(UICardAwardScreen&) override { ShowLandingScreen(); }
    int GetNumberOfPicks() override;
    int GetNumberOfPrizesUnclaimed() override;
    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord() override;

protected:
    int HandRatingLimit() const override;
    bool OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen& screen) override;
    void SetupMatch(IMatchEngine& matchEngine) override;
    void OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) override;
    void OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase& screen) override;
    void DoResolveMatch(UIQuickChallengeCardPickScreen& screen) override;
    StarPoints GetStartPoints(const IPlayerPrizeService& prizes) const override;
    int GetStarAwardForScore(const IPlayerPrizeService& prizes, int scoreDifference) const override;
    GUID GetBonusGroupId() const override { return m_currentLadderGL->m_ladderData.m_bonusPointGroup; }
    int GetBonusPointMultiplier() const override { return m_currentLadderGL->m_ladderData.m_bonusPointMultiplier; }
    void SendMatchResultAnalytic(MatchResolver& matchResolver) override;
    void OnChallengeExitMatchScreenRefreshUI(UIChallengeExitMatchScreen& screen) override;
    void OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen& screen) override;

private:
    /// False once the mode has been left, while screens still hold this.
    bool IsInCharge() const;
    void ShowBars(ScreenBase& screen, const std::string& previousScreen) const;
    /// Those that run first, by their priority; then those to come, by their start.
    void ListVisibleLadders(LadderCategoryData& category) const;
    void ConstructLadderCategoryTileControllers();
    void ConstructLadderSelectTileControllers();
    Routine RefreshWhenAtRest();
    /// Null unless the mode names a ladder that runs for the player; then its category is the way back.
    std::shared_ptr<LadderGL> SetupNavigation();
    void SyncLadderAndShowMatchScreen(const std::shared_ptr<LadderGL>& ladder);
    void ShowMatchScreen(const std::shared_ptr<LadderGL>& ladder);

    /// Of the zone being played; null when it asks for nothing.
    std::shared_ptr<MatchEligibilityGroup> ZoneRules() const;
    void SayThatLadderHasEnded();
    bool IsHandAboveMaxRating(int rating) const;
    void ShowHandAboveMaxRatingReason(int rating) const;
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

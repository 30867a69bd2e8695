// Controls the screen of one ladder and its three popups: the boss, the requirements, and new attempts.
#pragma once

#include "engine/core/describe.h"
#include "features/ladders/popups/ui_challenge_attempts_buy_confirmation_popup.h"
#include "features/ladders/popups/ui_ladder_boss_popup.h"
#include "features/ladders/rungs/ui_dungeon_ladder_match_screen.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

class IAnalyticsService;
class IBossDataProvider;
class ICurrencyService;
class IInterruptions;
class LadderController;
class LadderManager;

/// A new one is made each time that the player opens a ladder. One rung is always highlighted, and the play button
/// belongs to it.
class DungeonLadderMatchScreenController : public Object,
                                           public IUIGenericGridController<UIDungeonLadderPrizeGridEntry>,
                                           public IUIChallengeAttemptsBuyConfirmationPopupController,
                                           public IUIGenericPopupController<UILadderBossPopup> {
    DESCRIBE(DungeonLadderMatchScreenController, Object, m_screenManager, m_currencyService, m_analyticsService,
             m_bossDataProvider, m_interruptions)
public:
    DungeonLadderMatchScreenController(std::shared_ptr<LadderGL> ladder, LadderController& controller,
                                       LadderManager& manager);

    const std::shared_ptr<LadderGL>& Ladder() const { return m_ladderGL; }
    int HighlightedRound() const { return m_highlightedRoundIndex; }
    LadderViewMode ViewMode() const { return m_ladderViewMode; }

    // ---- The screen
    void OnRefreshContent(UIDungeonLadderMatchScreen& screen);
    /// Called when the screen has come in. Shows the requirements if the ladder is locked, and otherwise the boss if he
    /// has something to say.
    void Greet();
    void OnUpdate();
    void TrySetHighlightedGridEntry(int round);
    void OnQuickScrollerJump(int round);
    void SetGridEntryViewModes(LadderViewMode mode);
    void OnPlayHighlightedRoundClicked();
    void ProcessOnUpsellOfferButtonClicked();

    using Tile = UIDungeonLadderPrizeGridEntry;
    const TileControllers<Tile>& ElementControllers(TilesOf<Tile>) const override { return m_prizeGridEntries; }
    TileController<Tile> FocusedElement(TilesOf<Tile>) const override;

    // ---- The popups
    void OpenAttemptsRebuyPopup();
    void OnRefreshContent(Popup& popup) override;
    void UpdateCallback(Popup& popup) override;
    void OnWaitButtonClicked(Popup& popup) override { popup.ClosePopup(); }
    void OnBuyButtonClicked(Popup& popup) override;
    void RefreshUI(UILadderBossPopup& popup) override;

private:
    /// The reason why the player can't play the highlighted rung at once.
    enum class UniversalPlayButtonFlag {
        None,
        AllPrizesClaimed,
        RequiresPreviousRound,
        MissingInventory,
        MissingRequirements
    };

    void ConstructPrizeGridEntries();
    /// The rung that the player has just repeated, if it has prizes left. Otherwise the highest rung that they can
    /// play.
    int RoundToHighlight() const;
    void TellGridEntries() const;
    void ShowFinalPrize() const;
    UniversalPlayButtonFlag PlayButtonFlag() const;
    void SetScreenPlayButton() const;
    bool TryFireChallengeRequirementsPopup();
    void TryCheckForKickOutTimer();
    std::shared_ptr<CardPackData> UpsellPack() const;
    std::string BossName() const;

    Use<IScreenManager> m_screenManager;
    Use<ICurrencyService> m_currencyService;
    Use<IAnalyticsService> m_analyticsService;
    Use<IBossDataProvider> m_bossDataProvider;
    Use<IInterruptions> m_interruptions;

    std::shared_ptr<LadderGL> m_ladderGL;
    Ref<LadderController> m_ladderController;
    Ref<LadderManager> m_ladderManager;
    Ref<UIDungeonLadderMatchScreen> m_dungeonLadderMatchScreen;
    TileControllers<Tile> m_prizeGridEntries;  // indexed by rung
    int m_highlightedRoundIndex = LadderGL::kNoRound;
    LadderViewMode m_ladderViewMode;
    bool m_hasShownIntroDialogue, m_hasShownOutroDialogue;
};

}  // namespace gridlane

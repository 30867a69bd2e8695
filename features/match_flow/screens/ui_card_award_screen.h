// After a win: the prize board, and how many of its cards the player may turn.
#pragma once

#include "contracts/match/i_match_engine.h"
#include "contracts/match/prize_type.h"
#include "engine/ui/label.h"
#include "features/match_flow/match_screen_controllers.h"
#include "platform/variables/game_mode_enum.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class ICarWishlistService;
class ITutorialManager;
class PrizeEntryRecord;

/// Each card that is turned is presented, then a new level if it brought one, and then it counts as picked. With no
/// pick left the screen leaves by itself: it has no way back.
///
/// Its parameter is a mode's controller; or a MatchPrizeRecord whose picks were left over; or nothing, for the match
/// that was just played.
class UICardAwardScreen : public ScreenBase {
    DESCRIBE(UICardAwardScreen, ScreenBase, m_eventGameModeEnum, m_matchLabel, m_pickCountLabel, m_topPrizeLabel,
             m_prizes, m_starsController, m_refreshPrizeBoardButton, m_cardTurnTime,
             m_levelUpPopupWaitForVFXToFinishDelay, m_tutorialManager, m_matchEngine, m_wishlistService,
             OnRefreshPrizeBoardClicked)
public:
    /// The sign of a kind of prize, which is lit while the board has one, and says how many.
    struct PrizeData {
        PrizeType m_prizeType = PrizeType::NULL_;
        OptionalRef<Animator> m_prizeController{};
        OptionalRef<Label> m_countLabel{};
        MEMBERS(PrizeData, m_prizeType, m_prizeController, m_countLabel)
    };

    void SetMatchLabelText(const std::string& text) { m_matchLabel->SetText(text); }
    void SetIsOutstandingPrizePicks(bool isOutstanding) { m_outstandingPrizePicks = isOutstanding; }
    /// The top bar without a way back, no bottom bar, the backdrop.
    void ShowBars() const;
    /// -1 without a board.
    int NumPicksToMake() const { return m_numPicksToMake; }
    void OnRefreshPrizeBoardClicked();

    BackKeyAction OnBackKey() const override { return BackKeyAction::Ignore; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedOut() override;

private:
    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord() const;
    void CalculateNumPrizePicksFromMatchScore();
    void ShowSelectionName();
    void UpdateStars();
    void UpdatePrizes(const MatchPrizeRecord& board);
    void UpdateLabels();
    Routine DelayedSetTopPrizeLabel(CardDataList cars);

    void OnPrizeEntryClaimed(const Param& claimed);
    void OnPlayerLevelChanged() { m_showLevelUpPopup = true; }
    Routine PresentPrize(std::shared_ptr<PrizeEntryRecord> entry);
    /// Ends when the popup has closed.
    Routine ShowPopup(std::string name, Param parameter);
    void UpdateCardAward();
    void FinishCardAward();
    void SwitchToPrevScreen();
    void ShowScreenOfSelection();

    std::shared_ptr<GameModeEnum> m_eventGameModeEnum;
    Ref<Label> m_matchLabel, m_pickCountLabel, m_topPrizeLabel;
    std::vector<PrizeData> m_prizes;
    Ref<Animator> m_starsController;
    OptionalRef<SceneObject> m_refreshPrizeBoardButton;
    float m_cardTurnTime = 0.5f;  // seconds in which the player sees the card turn
    float m_levelUpPopupWaitForVFXToFinishDelay = 2;
    Use<ITutorialManager> m_tutorialManager;
    Use<IMatchEngine> m_matchEngine;
    Use<ICarWishlistService> m_wishlistService;

    Use<IUICardAwardScreenController> m_controller;
    int m_numPicksToMake = -1;  // worked out once for each visit
    /// The board of a visit that the player broke off, for instance to see the options. Coming back, they have only the
    /// picks that were left.
    std::shared_ptr<MatchPrizeRecord> m_unfinishedBoard;
    bool m_outstandingPrizePicks = false;
    bool m_showLevelUpPopup = false;
    bool m_isSwitchingToPreviousScreen = false;
};

}  // namespace gridlane

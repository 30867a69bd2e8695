// The prize board that follows a win, and how many of its cards the player may still turn.
#pragma once

#include "contracts/match/prize_type.h"
#include "engine/ui/label.h"
#include "features/match_flow/match_screen_controllers.h"
#include "platform/variables/game_mode_enum.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class ICarWishlistService;
class ITutorialManager;
class PrizeEntryRecord;
struct PrizeEntryClaimedData;

/// For each card that is turned, the prize is presented, then the new level if there is one; only then does the pick
/// count as made. When no pick is left the screen moves on by itself. It has no way back.
///
/// The parameter is the controller of a game mode, or a MatchPrizeRecord with picks left over from earlier, or nothing,
/// which means the match that was just played.
class UICardAwardScreen : public ScreenBase {
    DESCRIBE(UICardAwardScreen, ScreenBase, m_eventGameModeEnum, m_matchLabel, m_pickCountLabel, m_topPrizeLabel,
             m_prizes, m_starsController, m_refreshPrizeBoardButton, m_cardTurnTime,
             m_levelUpPopupWaitForVFXToFinishDelay, m_tutorialManager, m_wishlistService, OnRefreshPrizeBoardClicked)
public:
    /// The symbol for one kind of prize. It is lit while the board has such prizes, and shows how many.
    struct PrizeData {
        PrizeType m_prizeType = PrizeType::NULL_;
        OptionalRef<Animator> m_prizeController{};
        OptionalRef<Label> m_countLabel{};
        MEMBERS(PrizeData, m_prizeType, m_prizeController, m_countLabel)
    };

    void SetMatchLabelText(const std::string& text) { m_matchLabel->SetText(text); }
    /// Whether the picks are left over from earlier.
    bool IsOutstandingPrizePicks() const { return m_outstandingPrizePicks; }
    void SetIsOutstandingPrizePicks(bool isOutstanding) { m_outstandingPrizePicks = isOutstanding; }
    /// Shows the top bar without a way back and the backdrop, and hides the bottom bar.
    void ShowBars() const;
    /// Returns -1 when there is no board.
    int NumPicksToMake() const { return m_numPicksToMake; }
    /// Leads back to the page of that event.
    void EnterEventMode(const GUID& event) const;
    void OnRefreshPrizeBoardClicked();

    BackKeyAction OnBackKey() const override { return BackKeyAction::Ignore; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedOut() override;

private:
    void CalculateNumPrizePicksFromMatchScore();
    void UpdateStars();
    void UpdatePrizes(const MatchPrizeRecord& board);
    void UpdateLabels();
    void HideCounts();
    Routine DelayedSetTopPrizeLabel(CardDataList cars);

    /// The bank shows the back button, which this screen doesn't have.
    void OnPopupClosed();
    void OnPrizeEntryClaimed(const PrizeEntryClaimedData& data);
    void OnPlayerLevelChanged() { m_showLevelUpPopup = true; }
    Routine PresentPrize(std::shared_ptr<PrizeEntryRecord> entry);
    /// Waits until the popup has been closed.
    Routine ShowPopup(std::string name, Param parameter);
    void UpdateCardAward();
    void FinishCardAward();
    void SwitchToPrevScreen();

    std::shared_ptr<GameModeEnum> m_eventGameModeEnum;
    Ref<Label> m_matchLabel, m_pickCountLabel, m_topPrizeLabel;
    std::vector<PrizeData> m_prizes;
    Ref<Animator> m_starsController;
    OptionalRef<SceneObject> m_refreshPrizeBoardButton;
    float m_cardTurnTime = 0.5f;  // in seconds; the time in which the player sees the card turn
    float m_levelUpPopupWaitForVFXToFinishDelay = 2;
    Use<ITutorialManager> m_tutorialManager;
    Use<ICarWishlistService> m_wishlistService;

    Use<IUICardAwardScreenController> m_controller;
    int m_numPicksToMake = -1;  // set once in each visit
    /// The board of a visit that the player interrupted, for instance to open the options. When they return they have
    /// only the picks that were left.
    std::shared_ptr<MatchPrizeRecord> m_unfinishedBoard;
    bool m_outstandingPrizePicks = false;
    bool m_showLevelUpPopup = false;
    bool m_isSwitchingToPreviousScreen = false;
};

}  // namespace gridlane

// The screen of one ladder: a row of rungs, the attempts and the time left above them, and the top prize and a pack
// beside them.
#pragma once

#include "contracts/store/i_card_pack_view.h"
#include "contracts/ui/i_card_showcase.h"
#include "features/ladders/rungs/ui_dungeon_ladder_prize_grid_entry.h"
#include "features/ladders/rungs/ui_dungeon_universal_play_button.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class ChallengeRungQuickScroller;
class DungeonLadderMatchScreenController;
class UICard;
class UILadderPrizeClaimedAndRemaingPanel;
class UILoadedImage;

/// It only displays. Its parameter, a DungeonLadderMatchScreenController, decides everything.
class UIDungeonLadderMatchScreen : public ScreenBase, public ICardShowcase {
    DESCRIBE(UIDungeonLadderMatchScreen, ScreenBase, m_backdrop, m_ladderGrid, m_quickScroller, m_viewButtons,
             m_onRequirementsButtonPanel, m_onRewardsButtonPanel, m_finalPrizePanel, m_finalPrize,
             m_roundsToTopPrizeText, m_multiplePrizesClaimedAndRemainingPanel, m_upsellPanel, m_cardPack,
             m_endDateCountdown, m_attemptsRefreshCountdown, m_attemptsCounter, m_attemptSigns, m_universalPlayButton,
             OnUpsellOfferButtonClicked, OnRequirementsButtonPressed, OnRewardsButtonPressed,
             OnPlayHighlightedRoundClicked)
public:
    void SetBackdrop(const std::string& imageName);
    /// The two buttons switch between requirements and rewards. They are hidden if the tiles show both.
    void SetButtonStatus(LadderViewMode mode);
    /// Null hides the offer.
    void SetCardPackData(const std::shared_ptr<CardPackData>& pack);
    /// Null hides the panel of the top prize.
    void SetFinalLadderPrize(const LadderPrize* prize, int timesWon, int roundsToGo);
    void SetLadderCountdownText(const std::string& text) { m_endDateCountdown->SetText(text); }
    void SetAttemptsRefreshTimerText(const std::string& text) { m_attemptsRefreshCountdown->SetText(text); }
    void SetAttemptsCounter(int attempts, int maximum);
    UIDungeonUniversalPlayButton& PlayButton() const { return *m_universalPlayButton; }
    /// Scrolls to the tile that the controller names.
    void SetGridDetectChanges() { m_ladderGrid->ForceRefreshGridFocus(); }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;

protected:
    void UpdateCallback() override;

private:
    void OnCardSelected(UICard& face);
    void OnUpsellOfferButtonClicked();
    void OnRequirementsButtonPressed();
    void OnRewardsButtonPressed();
    void OnPlayHighlightedRoundClicked();

    Ref<UILoadedImage> m_backdrop;
    Ref<UIDungeonLadderGrid> m_ladderGrid;
    Ref<ChallengeRungQuickScroller> m_quickScroller;
    Ref<SceneObject> m_viewButtons, m_onRequirementsButtonPanel, m_onRewardsButtonPanel;
    Ref<SceneObject> m_finalPrizePanel, m_upsellPanel;
    Ref<UILadderPrizes> m_finalPrize;
    Ref<UILadderPrizeClaimedAndRemaingPanel> m_multiplePrizesClaimedAndRemainingPanel;
    Ref<ICardPackView> m_cardPack;
    Ref<Label> m_roundsToTopPrizeText, m_endDateCountdown, m_attemptsRefreshCountdown, m_attemptsCounter;
    std::vector<Ref<Image>> m_attemptSigns;  // one for each attempt, lit while the player still has it
    Ref<UIDungeonUniversalPlayButton> m_universalPlayButton;

    std::shared_ptr<DungeonLadderMatchScreenController> m_controller;
};

}  // namespace gridlane

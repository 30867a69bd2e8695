// The controllers that fill the tiles of categories and ladders, and handle the taps on them.
#pragma once

#include "contracts/home/i_red_dot.h"
#include "features/ladders/lists/ui_challenge_select_tile.h"
#include "features/ladders/lists/ui_ladder_category_select_screen.h"
#include "match/ladders/ladder_category_data.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

class LadderController;
class LadderManager;

/// A text like "Starts in 2d 4h" or "Ends in 5h 10m", or one that says that the ladder is open all year.
std::string LadderCountdownText(const LadderData& ladder, DateTime now);

class LadderCategorySelectTileController : public Object, public IUIElementController<UILadderCategorySelectTile> {
public:
    LadderCategorySelectTileController(LadderController& controller, LadderManager& manager,
                                       std::shared_ptr<LadderCategoryData> category);

    void RefreshUI(UILadderCategorySelectTile& tile) override;
    void UpdateUI(UILadderCategorySelectTile& tile);
    void OnButtonClick();

private:
    /// The running ladder that ends first. If none is running, the one that starts first; null if all are over.
    std::shared_ptr<LadderGL> EstablishLadderToTime(DateTime now) const;

    Ref<LadderController> m_ladderController;
    Ref<LadderManager> m_ladderManager;
    std::shared_ptr<LadderCategoryData> m_ladderCategoryData;
    std::shared_ptr<IRedDot> m_redDot;
};

class LadderChallengeSelectTileController : public Object, public IChallengeSelectTileController {
public:
    /// `redDot` may be null.
    LadderChallengeSelectTileController(LadderController& controller, std::shared_ptr<LadderGL> ladder,
                                        std::shared_ptr<IRedDot> redDot);

    void RefreshUI(UIChallengeSelectTile& tile) override;
    void UpdateUI(UIChallengeSelectTile& tile) override;
    void OnButtonClick(UIChallengeSelectTile& tile) override;

private:
    int CalculateStarsWon() const;
    int RoundsPlayableAdjustedRedDotValue() const;

    Ref<LadderController> m_ladderController;
    std::shared_ptr<LadderGL> m_ladderGL;
    std::shared_ptr<IRedDot> m_redDot;
    bool m_hasLadderStartedFlag;
};

}  // namespace gridlane

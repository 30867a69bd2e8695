// Fills the tile of one rung.
#pragma once

#include "features/card_care/notices/ui_needed_items_popup.h"
#include "features/ladders/rungs/ui_dungeon_ladder_prize_grid_entry.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

class DungeonLadderMatchScreenController;
class LadderManager;

/// It has a tile only while its rung is visible.
class DungeonLadderMatchPrizeGridEntryController : public Object,
                                                   public IUIElementController<UIDungeonLadderPrizeGridEntry>,
                                                   public IUINeededItemsPopupController {
public:
    DungeonLadderMatchPrizeGridEntryController(DungeonLadderMatchScreenController& screen, LadderManager& manager,
                                               int round);

    void RefreshUI(UIDungeonLadderPrizeGridEntry& tile) override;
    void OffScreenCallback(const UIDungeonLadderPrizeGridEntry& tile);
    /// Updates the tile when the screen has highlighted another rung, or shows another view.
    void FollowScreen();

    void OnTileSelected();
    void OnPlayButtonClicked();
    void OnRequiredItemClicked();
    void RefreshUI(UINeededItemsPopup& popup) override;

private:
    void ShowRequirements(UIDungeonLadderPrizeGridEntry& tile) const;
    void ShowPrizes(UIDungeonLadderPrizeGridEntry& tile) const;

    Ref<DungeonLadderMatchScreenController> m_dungeonLadderMatchScreenController;
    Ref<LadderManager> m_ladderManager;
    std::shared_ptr<LadderGL> m_ladderGl;
    int m_roundNumber;
    Ref<UIDungeonLadderPrizeGridEntry> m_uiGridEntry;
};

}  // namespace gridlane

// The prizes on the tile of a rung: those for the first win, and beside them those that can be won again.
#pragma once

#include "features/ladders/rungs/dungeon_multiple_prize_and_panel_group.h"

namespace gridlane {

/// It takes its displays from the pool, and returns them when it shows other prizes. If they don't fit, the whole row
/// is made smaller.
class UIDungeonPrizeDisplayHolder : public UIElement {
    DESCRIBE(UIDungeonPrizeDisplayHolder, UIElement, m_row, m_firstPrizeRoot, m_firstLargeEntries, m_firstSmallEntries,
             m_firstPrizeClaimedPanel, m_replayPrizesRoot, m_replayLargeEntries, m_replaySmallEntries, m_prizesThatFit)
public:
    void PopulatePrizePanels(const LadderPrizes& prizes, int timesWon,
                             const std::shared_ptr<PrizeDisplayPoolManager>& pool);

private:
    void ClearPrizePanelsAndData();
    /// Distributes the prizes over the four groups. Cars, packs and items are shown large, and so is a prize that is
    /// alone.
    void PopulatePrizes(const LadderPrizes& prizes);
    void PopulatePanels();
    std::array<DungeonMultiplePrizeAndPanelGroup*, 4> Groups();

    Ref<RectTransform> m_row;
    Ref<SceneObject> m_firstPrizeRoot, m_firstPrizeClaimedPanel, m_replayPrizesRoot;
    Ref<RectTransform> m_firstLargeEntries, m_firstSmallEntries, m_replayLargeEntries, m_replaySmallEntries;
    int m_prizesThatFit = 2;

    std::shared_ptr<PrizeDisplayPoolManager> m_pool;
    DungeonMultiplePrizeAndPanelGroup m_firstLargePrizesPanelGroup, m_firstSmallPrizesPanelGroup;
    DungeonMultiplePrizeAndPanelGroup m_replayLargePrizesPanelGroup, m_replaySmallPrizesPanelGroup;
};

}  // namespace gridlane

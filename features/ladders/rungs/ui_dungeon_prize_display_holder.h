// The prizes on the tile of a rung: what its first win gives, and beside that what can be won again.
#pragma once

#include "features/prizes/prize_display_pool_manager.h"
#include "match/ladders/ladder_prize.h"

namespace gridlane {

/// Its displays are borrowed from the pool until it shows other prizes. The row shrinks when they don't fit.
class UIDungeonPrizeDisplayHolder : public UIElement {
    DESCRIBE(UIDungeonPrizeDisplayHolder, UIElement, m_row, m_firstPrizeRoot, m_firstPrizeEntries, m_replayPrizesRoot,
             m_replayPrizeEntries, m_prizesThatFit)
public:
    void PopulatePrizePanels(const LadderPrizes& prizes, int timesWon,
                             const std::shared_ptr<PrizeDisplayPoolManager>& pool);
    void ClearPrizePanelsAndData();

private:
    Ref<RectTransform> m_row;
    Ref<SceneObject> m_firstPrizeRoot, m_replayPrizesRoot;
    Ref<RectTransform> m_firstPrizeEntries, m_replayPrizeEntries;
    int m_prizesThatFit = 2;

    std::shared_ptr<PrizeDisplayPoolManager> m_pool;
    std::vector<Ref<UIPooledPrizeDisplayEntry>> m_panels;
};

}  // namespace gridlane

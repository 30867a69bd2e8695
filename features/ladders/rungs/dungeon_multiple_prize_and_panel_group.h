// A part of a rung's prizes, which are shown side by side, and the displays from the pool that show them.
#pragma once

#include "features/prizes/prize_display_pool_manager.h"
#include "match/ladders/ladder_prize.h"

namespace gridlane {

class DungeonMultiplePrizeAndPanelGroup {
public:
    using Size = PrizeDisplayPoolManager::Size;

    void Add(std::shared_ptr<LadderPrize> prize) { m_prizes.push_back(std::move(prize)); }
    /// Items, which share one display.
    void SetMultipleItemPrizeList(EventPrizes items) { m_multiItemPrizes = std::move(items); }
    /// The number of displays.
    int Count() const { return static_cast<int>(m_prizes.size()) + !m_multiItemPrizes.empty(); }

    /// The displays are scaled to the height of `place`. That must have a LayoutElement, which gets the width of all
    /// displays. If there is only one prize, it gets the largest kind of display, provided that `isUltraAllowed`.
    void PopulatePanelGroup(PrizeDisplayPoolManager& pool, RectTransform& place, Size size, bool isUltraAllowed);
    void PaintPrizePanels(int timesWon, bool useClaimedPanel) const;
    void ClearAll(PrizeDisplayPoolManager& pool);

private:
    LadderPrizes m_prizes;
    EventPrizes m_multiItemPrizes;
    std::vector<Ref<UIPooledPrizeDisplayEntry>> m_panels;  // one for each prize
    Ref<UIPooledPrizeDisplayEntryUltra> m_multiItemPanel;
};

}  // namespace gridlane

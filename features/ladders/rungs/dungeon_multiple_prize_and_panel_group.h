// Some of a rung's prizes that stand side by side, and the displays that they have borrowed.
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

    /// The displays are scaled to the height of the place, which needs a LayoutElement and becomes as wide as they are.
    /// A prize that is alone gets the largest display, where that is allowed.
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

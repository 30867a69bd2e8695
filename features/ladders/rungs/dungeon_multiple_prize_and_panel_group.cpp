/*
 * Shows prizes in a row with displays borrowed from a pool. PopulatePanelGroup borrows and places
 * them, PaintPrizePanels fills them, and ClearAll gives them back. Panels and prizes are matched
 * by index, so prizes must be added before the panels are made.
 */
#include "features/ladders/rungs/dungeon_multiple_prize_and_panel_group.h"

#include "engine/ui/layout.h"

namespace gridlane {

void DungeonMultiplePrizeAndPanelGroup::PopulatePanelGroup(PrizeDisplayPoolManager& pool, RectTransform& place,
                                                           Size size, bool isUltraAllowed) {
    constexpr float kGap = 8;
    auto& room = *place.Owner().Find<LayoutElement>();
    float left = 0;
    auto append = [&](UIPooledPrizeDisplayEntry& display) {
        display.SetParent(place);
        auto& rect = *display.Owner().Find<RectTransform>();
        // If the place is 60 high and a display 200 by 120, the scale is 0.5 and the width 100.
        // Its centre lies at 50, and the next display starts at 108.
        float scale = room.PreferredSize().y / rect.Size().y;
        float width = rect.Size().x * scale;
        rect.SetLocalScale(scale);
        rect.SetAnchors({0, 0.5f}, {0, 0.5f});
        rect.SetAnchoredPosition({left + width / 2, 0});
        // Set before the gap is added, so the row has no gap at its end.
        room.SetPreferredWidth(left + width);
        left += width + kGap;
    };
    place.Owner().SetActive(Count() > 0);
    while (m_panels.size() < m_prizes.size()) {
        if (isUltraAllowed && m_prizes.size() == 1) {
            m_panels.push_back(pool.GetUltraPrizeDisplay());
        } else {
            m_panels.push_back(pool.GetPooledPrizeDisplay(size));
        }
        append(*m_panels.back());
    }
    if (!m_multiItemPrizes.empty()) {
        m_multiItemPanel = pool.GetUltraPrizeDisplay();
        append(*m_multiItemPanel);
    }
}

void DungeonMultiplePrizeAndPanelGroup::PaintPrizePanels(int timesWon, bool useClaimedPanel) const {
    for (size_t index = 0; index < m_panels.size(); ++index) {
        m_panels[index]->Setup(*m_prizes[index], timesWon, useClaimedPanel);
    }
    if (m_multiItemPanel) {
        m_multiItemPanel->Setup(m_multiItemPrizes);
    }
}

void DungeonMultiplePrizeAndPanelGroup::ClearAll(PrizeDisplayPoolManager& pool) {
    // The displays must go back first, because the reset below drops the references to them.
    for (const Ref<UIPooledPrizeDisplayEntry>& display : m_panels) {
        pool.Free(display);
    }
    pool.Free(m_multiItemPanel);
    *this = {};
}

}  // namespace gridlane

/*
 * Sorts a rung's prizes into four groups, by first win or replay and by large or small, and lets
 * each group fill its panels from the shared pool. The order matters: old displays go back first,
 * then the prizes are sorted, and only then are the panels made, because their layout depends on
 * the counts of the groups.
 */
#include "features/ladders/rungs/ui_dungeon_prize_display_holder.h"

namespace gridlane {

DESCRIBED(UIDungeonPrizeDisplayHolder)

void UIDungeonPrizeDisplayHolder::PopulatePrizePanels(const LadderPrizes& prizes, int timesWon,
                                                      const std::shared_ptr<PrizeDisplayPoolManager>& pool) {
    // Must come before m_pool is replaced, since the old displays belong to the old pool.
    ClearPrizePanelsAndData();
    m_pool = pool;
    PopulatePrizes(prizes);
    PopulatePanels();
    int displays = 0;
    for (DungeonMultiplePrizeAndPanelGroup* group : Groups()) {
        bool isReplay = group == &m_replayLargePrizesPanelGroup || group == &m_replaySmallPrizesPanelGroup;
        // Only the replay groups are asked to use claimed panels; the first-win prizes have one
        // panel in common, switched below.
        group->PaintPrizePanels(timesWon, /*useClaimedPanel=*/isReplay);
        displays += group->Count();
    }
    m_firstPrizeClaimedPanel->SetActive(timesWon > 0);
    // With room for 2, three displays give a scale of 2/3, while one or two give 1: the row
    // shrinks but never grows.
    m_row->SetLocalScale(static_cast<float>(m_prizesThatFit) / std::max<float>(m_prizesThatFit, displays));
}

void UIDungeonPrizeDisplayHolder::ClearPrizePanelsAndData() {
    // Without a pool nothing has been shown yet, so there is nothing to return.
    if (m_pool) {
        for (DungeonMultiplePrizeAndPanelGroup* group : Groups()) {
            group->ClearAll(*m_pool);
        }
    }
}

void UIDungeonPrizeDisplayHolder::PopulatePrizes(const LadderPrizes& prizes) {
    auto isFirstWinItem = [](const std::shared_ptr<LadderPrize>& prize) {
        return prize->MaxClaims() == 1 && prize->Type() == PrizeType::InventoryItems;
    };
    // Two or more item prizes that can be claimed once are gathered in one list for the large
    // first-win group. A single one is added like other prizes.
    bool doItemsShare = std::ranges::count_if(prizes, isFirstWinItem) > 1;
    EventPrizes items;
    for (const std::shared_ptr<LadderPrize>& prize : prizes) {
        bool isLarge = prizes.size() == 1 || PrizeUtils::IsBigPrize(prize->Type());
        if (doItemsShare && isFirstWinItem(prize)) {
            items.push_back(prize);
        } else if (prize->MaxClaims() == 1) {
            (isLarge ? m_firstLargePrizesPanelGroup : m_firstSmallPrizesPanelGroup).Add(prize);
        } else {
            (isLarge ? m_replayLargePrizesPanelGroup : m_replaySmallPrizesPanelGroup).Add(prize);
        }
    }
    m_firstLargePrizesPanelGroup.SetMultipleItemPrizeList(std::move(items));
}

void UIDungeonPrizeDisplayHolder::PopulatePanels() {
    using enum PrizeDisplayPoolManager::Size;
    auto [firstLarge, firstSmall, replayLarge, replaySmall] = Groups();
    bool hasFirst = firstLarge->Count() + firstSmall->Count() > 0;
    m_firstPrizeRoot->SetActive(hasFirst);
    m_replayPrizesRoot->SetActive(replayLarge->Count() + replaySmall->Count() > 0);
    firstLarge->PopulatePanelGroup(*m_pool, *m_firstLargeEntries, Large, firstSmall->Count() == 0);
    firstSmall->PopulatePanelGroup(*m_pool, *m_firstSmallEntries, Small, false);
    // The flag needs an otherwise empty row here: no first-win prizes and no small replay prizes.
    // The large first-win group above only looks at its small neighbours.
    replayLarge->PopulatePanelGroup(*m_pool, *m_replayLargeEntries, Large, !hasFirst && replaySmall->Count() == 0);
    replaySmall->PopulatePanelGroup(*m_pool, *m_replaySmallEntries, Small, false);
}

// PopulatePanels unpacks this array by position, so the order must stay the same in both.
std::array<DungeonMultiplePrizeAndPanelGroup*, 4> UIDungeonPrizeDisplayHolder::Groups() {
    return {&m_firstLargePrizesPanelGroup, &m_firstSmallPrizesPanelGroup, &m_replayLargePrizesPanelGroup,
            &m_replaySmallPrizesPanelGroup};
}

}  // namespace gridlane

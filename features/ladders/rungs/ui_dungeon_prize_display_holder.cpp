#include "features/ladders/rungs/ui_dungeon_prize_display_holder.h"

namespace gridlane {

DESCRIBED(UIDungeonPrizeDisplayHolder)

void UIDungeonPrizeDisplayHolder::PopulatePrizePanels(const LadderPrizes& prizes, int timesWon,
                                                      const std::shared_ptr<PrizeDisplayPoolManager>& pool) {
    ClearPrizePanelsAndData();
    m_pool = pool;
    for (const std::shared_ptr<LadderPrize>& prize : prizes) {
        bool isForFirstWin = prize->MaxClaims() == 1;
        (isForFirstWin ? m_firstPrizeRoot : m_replayPrizesRoot)->SetActive(true);
        Ref display = m_panels.emplace_back(pool->GetPooledPrizeDisplay(PrizeDisplayPoolManager::Size::Small));
        display->SetParent(isForFirstWin ? *m_firstPrizeEntries : *m_replayPrizeEntries);
        display->Setup(*prize, timesWon, /*useClaimedPanel=*/true);
    }
    float scale = static_cast<float>(m_prizesThatFit) / std::max<float>(m_prizesThatFit, prizes.size());
    m_row->SetLocalScale(scale);
}

void UIDungeonPrizeDisplayHolder::ClearPrizePanelsAndData() {
    for (const Ref<UIPooledPrizeDisplayEntry>& display : std::exchange(m_panels, {})) {
        m_pool->Free(display);
    }
    m_firstPrizeRoot->SetActive(false);
    m_replayPrizesRoot->SetActive(false);
}

}  // namespace gridlane

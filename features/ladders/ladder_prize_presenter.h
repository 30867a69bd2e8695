// Shows the player what the win of a rung has brought: single prizes first, one after the other, then the pack.
#pragma once

#include "contracts/analytics/plain_analytic.h"
#include "engine/core/describe.h"
#include "features/ladders/ladder_manager.h"

namespace gridlane {

class ICarWishlistService;

/// Made and injected for one win; it keeps itself until its popups have gone.
class LadderPrizePresenter : public Object {
    DESCRIBE(LadderPrizePresenter, Object, m_wishlistService, m_inventoryService)
public:
    LadderPrizePresenter(std::shared_ptr<LadderGL> ladder, LadderManager::PendingPrizes won);

    /// `finish` runs once, however the popups go, and at once when there is nothing to show. By then all cards are in
    /// the deck.
    void Present(std::function<void()> finish);

private:
    void PresentPack(const std::function<void()>& finish) const;
    void SendPrizeAnalytics() const;
    void SendPackAnalytics() const;
    GenericAnalyticDataPackage Origin() const { return {{"ID", m_ladder->GetCategoryAndLadderAnalyticNameString()}}; }

    Use<ICarWishlistService> m_wishlistService;
    Use<IInventoryService> m_inventoryService;

    std::shared_ptr<LadderGL> m_ladder;
    LadderPrizes m_singlePrizes;
    CardRecordList m_singleCards;
    std::shared_ptr<LadderPrize> m_packPrize;
    std::shared_ptr<CardPackData> m_pack;  // null also when the game doesn't know it
    CardRecordList m_packCards;
};

}  // namespace gridlane

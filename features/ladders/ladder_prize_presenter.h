// Shows the player the prizes for winning on a rung: first the single prizes, one after the other, and then the pack.
#pragma once

#include "contracts/analytics/plain_analytic.h"
#include "engine/core/describe.h"
#include "features/ladders/ladder_manager.h"

namespace gridlane {

class ICarWishlistService;

/// Create and inject it for each win. It lives until its popups have closed.
class LadderPrizePresenter : public Object {
    DESCRIBE(LadderPrizePresenter, Object, m_wishlistService, m_inventoryService)
public:
    LadderPrizePresenter(std::shared_ptr<LadderGL> ladder, LadderManager::PendingPrizes won);

    /// `finish` is called once, in whatever way the popups close, and at once if there is nothing to show. All cards
    /// are in the deck by then.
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
    std::shared_ptr<CardPackData> m_pack;  // also null if the game doesn't know the pack
    CardRecordList m_packCards;
};

}  // namespace gridlane

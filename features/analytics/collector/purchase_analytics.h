// Reports each step of a purchase for real money, and how much the player has spent.
#pragma once

#include "contracts/player/i_player_service.h"
#include "contracts/player/i_products_service.h"
#include "features/analytics/collector/analytics_handlers.h"

namespace gridlane {

struct StorePurchaseValidateFailedData;
struct SupportMetadata;

class PurchaseAnalytics : public AnalyticsHandlers {
    DESCRIBE(PurchaseAnalytics, AnalyticsHandlers, m_productsService, m_playerService)
protected:
    void OnCreated() override;

private:
    void OnIAPSelected(std::string productId);
    void OnIAPStarted(std::string productId);
    void OnIAPCancelled(std::string productId);
    void OnIAPDeferred(std::string productId);
    void OnIAPComplete(std::string productId);
    void OnIAPValidationFailed(const StorePurchaseValidateFailedData& failed);
    void UpdateSupportMetadata(SupportMetadata& metadata);
    /// Null for a product that the game doesn't know.
    std::shared_ptr<ProductData> ProductOf(const Param& productId) const;

    Use<IProductsService> m_productsService;
    Use<IPlayerService> m_playerService;
};

}  // namespace gridlane

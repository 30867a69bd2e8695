// Products of the shop that come with a gift for a limited time.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "contracts/match/prize_type.h"
#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "engine/core/param.h"
#include "engine/scene/component.h"
#include "features/store/currency/product_data.h"
#include "foundation/events/router_subscription.h"
#include "network/records/store_records.h"

namespace gridlane {

/// Adds a gift tag to the tile of the product with the same id. The product's own controller sells it.
class PeriodicIapData : public Object, public IUIProductController {
public:
    explicit PeriodicIapData(const PeriodicIapDto& record);

    void SetupUI(UIProduct& tile) override;
    void HandleOnProductSelected(UIProduct& /*tile*/) override {}
    const std::string& ProductId() const override { return m_productId; }
    void HandleOnOfferSelected() const;
    /// Empty when the currency store doesn't show the product.
    std::string FormattedPrice() const;
    /// The digits of that price: 499 for "$4.99".
    int IAPPrice() const;

    PrizeType Type{};
    GUID PrizeGuid;  // the id of a card, a group or a pack
    int IntValue = 0;
    std::string Name;  // either a text or its language key
    DateTime StartDate, ExpiryDate;

private:
    std::string m_productId;
};

using PeriodicIaps = std::vector<std::shared_ptr<PeriodicIapData>>;

/// Takes the products from Network_ReceivedPeriodicIaps, and announces them by PeriodicIAP_ReceivedProduct.
class PeriodicIapManager : public Component {
    DESCRIBE(PeriodicIapManager, Component)
public:
    /// Without those whose time is over.
    PeriodicIaps CurrentPeriodicIAPs() const;
    bool IsPeriodicIapAvailable() const;
    /// Updates the products without announcing them.
    void OnNetworkRefreshPeriodicIAPData(const RecordList<PeriodicIapDto>& records);

protected:
    void OnCreated() override;

private:
    void OnPeriodicIapDataReceived(const RecordList<PeriodicIapDto>& list);

    PeriodicIaps m_periodicIapData;
    RouterSubscription m_subscription;
};

}  // namespace gridlane

// Counts the player's tokens by kind and tier. They are items of the inventory.
#pragma once

#include <array>

#include "cards/tables/card_tier_list.h"
#include "engine/core/guid.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

class IAnalyticsService;
class IInventoryService;
class IServerDateTimeService;

/// After a change the tokens are counted when a count is next asked for. Tokens that have expired or have no date don't
/// count. There are none for tiers outside 1 to 7.
class FuseAndUpgradeTokensDataCollection : public Object {
    DESCRIBE(FuseAndUpgradeTokensDataCollection, Object, m_inventoryService, m_serverDateTimeService,
             m_analyticsService)
public:
    enum class Kind { Upgrade, Fuse };

    FuseAndUpgradeTokensDataCollection();

    /// The items of that kind and tier, whether or not the player has any.
    std::vector<GUID> TokenGuids(Kind kind, int tier) const;
    int Count(Kind kind, int tier);
    /// Whether the player has a token of any kind and tier.
    bool HasTokens();
    /// "T1_0, T2_3, ..."; empty until the player's inventory has arrived.
    std::string AnalyticsString(Kind kind);

private:
    struct Held {
        std::array<int, kNumTiers> counts{};
        std::string analyticsString{};
    };

    const Held& HeldOf(Kind kind);
    void PopulateTokensHeldDetails();
    int CountNow(Kind kind, int tier) const;
    void MarkDirty() { m_isInventoryDirty = true; }

    Use<IInventoryService> m_inventoryService;
    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IAnalyticsService> m_analyticsService;
    RouterSubscription m_subscription;
    std::array<Held, 2> m_held;  // one entry for each kind
    bool m_isInventoryDirty = true;
};

}  // namespace gridlane

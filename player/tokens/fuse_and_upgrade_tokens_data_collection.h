// The player's tokens by kind and tier, read from the inventory.
#pragma once

#include <array>

#include "cards/tables/card_tier_list.h"
#include "engine/core/guid.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

class IAnalyticsService;
class IInventoryService;
class IServerDateTimeService;

/// Counts are made when they are first asked for after a change. Tokens that have expired, or have no date, don't
/// count. A tier outside 1 to 7 has none.
class FuseAndUpgradeTokensDataCollection : public Object {
    DESCRIBE(FuseAndUpgradeTokensDataCollection, Object, m_inventoryService, m_serverDateTimeService,
             m_analyticsService)
public:
    enum class Kind { Upgrade, Fuse };

    FuseAndUpgradeTokensDataCollection();

    /// Whether or not the player holds any.
    std::vector<GUID> TokenGuids(Kind kind, int tier) const;
    int Count(Kind kind, int tier);
    /// Of any kind and tier.
    bool HasTokens();
    /// "T1_0, T2_3, ..."; empty before there is a catalogue.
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
    std::array<Held, 2> m_held;  // by kind
    bool m_isInventoryDirty = true;
};

}  // namespace gridlane

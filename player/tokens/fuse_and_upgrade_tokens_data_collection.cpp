/*
 * Tells how many upgrade and fuse tokens the player holds in each tier, from counts that are kept
 * until the inventory changes. The events only set a flag. The next question about counts goes
 * through HeldOf, which then counts both kinds anew and reports them as user properties.
 * TokenGuids uses no stored counts and asks the inventory each time.
 */
#include "player/tokens/fuse_and_upgrade_tokens_data_collection.h"

#include <algorithm>

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/player/i_inventory_service.h"
#include "foundation/events/event_router.h"
#include "player/inventory/inventory_item.h"

namespace gridlane {

DESCRIBED(FuseAndUpgradeTokensDataCollection)

namespace {

bool IsValidTier(int tier) {
    return tier >= 1 && tier <= kNumTiers;
}

}  // namespace

FuseAndUpgradeTokensDataCollection::FuseAndUpgradeTokensDataCollection()
    : m_subscription(EventRouter::Global().Subscribe(
          this, {GameEventCode::Inventory_UpdatedPlayerInventory, GameEventCode::Inventory_ItemCatalogueReceived},
          &FuseAndUpgradeTokensDataCollection::MarkDirty)) {}

std::vector<GUID> FuseAndUpgradeTokensDataCollection::TokenGuids(Kind kind, int tier) const {
    std::vector<GUID> tokens =
        m_inventoryService->GetAllInventoryItemGuidsOfType(kind == Kind::Fuse ? kFuseTokenType : kUpgradeTokenType);
    std::erase_if(tokens, [&](const GUID& token) {
        // The tier is tested first, so an invalid one removes all the items without looking up any
        // definition.
        return !IsValidTier(tier) || m_inventoryService->GetItemDefinition(token)->Tier() != tier;
    });
    return tokens;
}

int FuseAndUpgradeTokensDataCollection::Count(Kind kind, int tier) {
    return IsValidTier(tier) ? HeldOf(kind).counts[static_cast<size_t>(tier - 1)] : 0;
}

bool FuseAndUpgradeTokensDataCollection::HasTokens() {
    return std::ranges::max(HeldOf(Kind::Upgrade).counts) > 0 || std::ranges::max(HeldOf(Kind::Fuse).counts) > 0;
}

std::string FuseAndUpgradeTokensDataCollection::AnalyticsString(Kind kind) {
    return HeldOf(kind).analyticsString;
}

const FuseAndUpgradeTokensDataCollection::Held& FuseAndUpgradeTokensDataCollection::HeldOf(Kind kind) {
    // While the inventory isn't populated the flag stays set, so the count is tried again at the
    // next question. Until then the previous counts are returned, which are zeros at first.
    if (m_isInventoryDirty && m_inventoryService->IsPopulated()) {
        // Cleared before counting, so that a change reported during the count marks the result as
        // stale again.
        m_isInventoryDirty = false;
        PopulateTokensHeldDetails();
    }
    return m_held[static_cast<size_t>(kind)];
}

void FuseAndUpgradeTokensDataCollection::PopulateTokensHeldDetails() {
    for (auto [kind, property] : {std::pair(Kind::Upgrade, "Tokens_Upgrade"), std::pair(Kind::Fuse, "Tokens_Fuse")}) {
        // The old entry must be emptied first because the text is built by appending. Otherwise a
        // second count would continue the old text, as in "T7_0T1_0".
        Held& held = m_held[static_cast<size_t>(kind)] = {};
        for (int tier = 1; tier <= kNumTiers; ++tier) {
            int count = held.counts[static_cast<size_t>(tier - 1)] = CountNow(kind, tier);
            held.analyticsString += fmt::format("{}T{}_{}", tier > 1 ? ", " : "", tier, count);
        }
        m_analyticsService->UpdateUserProperty(property, held.analyticsString);
    }
}

int FuseAndUpgradeTokensDataCollection::CountNow(Kind kind, int tier) const {
    int count = 0;
    for (const GUID& token : TokenGuids(kind, tier)) {
        std::shared_ptr<VirtualItem> stack = m_inventoryService->GetItem(token);
        // The list also names items that the player doesn't have, so a missing stack is normal.
        // Valid stacks of one tier add up: 2 and 3 give 5.
        if (stack && stack->ItemExpiryDate() > m_serverDateTimeService->GetServerDateTime()) {
            count += stack->ItemCount();
        }
    }
    return count;
}

}  // namespace gridlane

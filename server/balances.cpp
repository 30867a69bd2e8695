/*
 * Takes a price out of the profile field that holds its currency. Negative and free prices are
 * settled before BalanceOf looks for the field, so something free passes even in a currency
 * without a balance. Spent cash and gold then count towards the player's goals.
 */
#include "server/balances.h"

#include "server/features.h"
#include "server/progression/goal_counter.h"

namespace gridlane {

namespace {

std::optional<int32_t>& BalanceOf(UserDto& profile, CurrencyType type) {
    switch (type) {
        case CurrencyType::Cash:
            return profile.softCurrency1;
        case CurrencyType::Gold:
            return profile.hardCurrency1;
        case CurrencyType::FestivalPasses:
            return profile.hardCurrency2;
        default:
            throw std::invalid_argument(ToText(type) + " has no balance");
    }
}

}  // namespace

void Charge(ServerPlayer& player, const CurrencyAmount& price) {
    if (price.quantity < 0) {
        throw std::invalid_argument("A price below zero");
    }
    if (price.IsFree()) {
        return;
    }
    std::optional<int32_t>& balance = BalanceOf(player.Change<UserDto>(), price.type);
    // A missing balance counts as 0 and can't cover a price above 0, so past this check there is a
    // value to subtract from.
    if (balance.value_or(0) < price.quantity) {
        throw Refusal(400, "You can't afford that");
    }
    *balance -= price.quantity;
    if (price.type == CurrencyType::Cash) {
        CountDeed(player, {ObjectiveType::SpendCashAnywhere, price.quantity});
    } else if (price.type == CurrencyType::Gold) {
        CountDeed(player, {ObjectiveType::SpendGoldAnywhere, price.quantity});
    }
}

}  // namespace gridlane

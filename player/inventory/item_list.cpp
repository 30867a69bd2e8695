/*
 * Loads the rows of the "Items" sheet and finds single rows by type and tier or by analytics name.
 * Both searches go through the rows in order, return the first match and throw
 * std::invalid_argument if there is none.
 */
#include "player/inventory/item_list.h"

#include <algorithm>

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(ItemList)

namespace {

const bool s_sheet = RegisterSheet<ItemList>("Items");

}  // namespace

void ItemList::SetEntries(const Sheet& sheet) {
    Take(ReadRows<ItemRow>(sheet), sheet);
}

// Type and tier must both match, as in "fuseToken" with tier 3. The result refers to a row inside
// the table, so don't keep it while SetEntries loads the sheet anew.
const ItemRow& ItemList::Token(std::string_view type, int tier) const {
    auto row =
        std::ranges::find_if(Data(), [&](const ItemRow& item) { return item.type == type && item.tier == tier; });
    if (row == Data().end()) {
        throw std::invalid_argument(fmt::format("There is no {} of tier {}", type, tier));
    }
    return *row;
}

const ItemRow& ItemList::Named(std::string_view analyticsName) const {
    auto row = std::ranges::find(Data(), analyticsName, &ItemRow::analyticsName);
    if (row == Data().end()) {
        throw std::invalid_argument(fmt::format("There is no item {}", analyticsName));
    }
    return *row;
}

}  // namespace gridlane

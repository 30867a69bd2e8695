// All items that the server knows. It sends them to the game as the catalogue.
#pragma once

#include <string>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/guid_table.h"
#include "player/inventory/item_types.h"

namespace gridlane {

/// A row of the sheet "Items".
struct ItemRow {
    GUID id{};
    std::string type{};
    std::string name{};  // key of a text, like the description
    std::string description{};
    std::string analyticsName{};
    std::string picture{};
    int tier = 0;         // the tier of the cards that a token is for
    int maxQuantity = 0;  // below 0 when there is no limit
    std::string expires{};
    std::string madeFor{};  // for a blueprint, the GUID of the tuned car; for a component, its kind

    const GUID& Guid() const { return id; }

    COLUMNS(ItemRow, ("Item GUID", id), ("Type", type), ("Name", name), ("Description", description),
            ("Analytics Name", analyticsName), ("Picture", picture), ("Tier", tier), ("Max Quantity", maxQuantity),
            ("Expires", expires), ("Made For", madeFor))
};

class ItemList : public GuidTable<ItemRow> {
    DESCRIBE(ItemList, Object)
public:
    void SetEntries(const Sheet& sheet) override;

    /// Both throw when the sheet has no such item.
    const ItemRow& Token(std::string_view type, int tier) const;
    /// Finds an item by its analytics name, which is the same in all languages: "FuseToken3", "ComponentEngine".
    const ItemRow& Named(std::string_view analyticsName) const;
};

}  // namespace gridlane

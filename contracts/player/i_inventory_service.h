// The player's items, and the catalogue of all items that exist.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/guid.h"
#include "foundation/injectable.h"

namespace gridlane {

class InventoryItem;
class VirtualItem;

class IInventoryService : public IInjectable {
public:
    virtual bool DoesOwnItem(const GUID& item) const = 0;
    virtual std::shared_ptr<VirtualItem> GetItem(const GUID& item) const = 0;
    virtual bool HasEnoughItems(const GUID& item, int count) const = 0;
    virtual void AddItem(const GUID& item, int defaultCount) = 0;
    /// What the catalogue says of an item; null for an item that it lacks.
    virtual std::shared_ptr<InventoryItem> GetItemDefinition(const GUID& item) const = 0;
    /// The same as a certain kind of item, or null when it is of another kind:
    /// GetItemDefinition<BlueprintInventoryItem>(item).
    template <class T>
    std::shared_ptr<T> GetItemDefinition(const GUID& item) const {
        return std::dynamic_pointer_cast<T>(GetItemDefinition(item));
    }
    virtual std::string GetCatalogueChecksum() const = 0;
    /// All items of that type in the order of the catalogue, whether or not the player has any.
    virtual std::vector<GUID> GetAllInventoryItemGuidsOfType(const std::string& itemType) const = 0;
    virtual bool IsPopulated() const = 0;
};

}  // namespace gridlane

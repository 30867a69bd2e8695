/*
 * Turns the server's item records into catalogue objects. DefaultInventoryItemFactory picks the
 * class by the type text; the base constructor copies the common fields, and the blueprint and
 * component constructors then read their own details from the nested metaData. Details that can't
 * be used end in a FormatError, so no half-filled item comes into being.
 */
#include "player/inventory/inventory_item.h"

#include "network/formatters/record_formatter.h"
#include "network/records/inventory_records.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"

namespace gridlane {

namespace {

/// Reads the details that only items of one type have. Throws when there are none.
template <class Details>
std::shared_ptr<Details> ReadDetails(const InventoryItemDto& item) {
    auto details = ReadRecord<Details>(*item.metaData);
    if (!details) {
        throw FormatError("The item " + *item.id + " has no details");
    }
    return details;
}

// The lookup is done on each call rather than in the constructor, so the raw text stays stored. A
// text that is no known key is returned as it is.
std::string LocaliseIfKey(const std::string& text) {
    return Localisation::LocaliseKeyExists(text) ? Localisation::Localise(text) : text;
}

}  // namespace

// An empty analytics name falls back to the raw name, not the localised one. A missing maxQuantity
// becomes 0, which is not the same as "no limit": that takes a negative number.
InventoryItem::InventoryItem(const InventoryItemDto& item)
    : m_guid(*item.id),
      m_type(*item.itemType),
      m_itemName(*item.name),
      m_analyticsName(item.analyticsName->empty() ? *item.name : *item.analyticsName),
      m_imageName(*item.iconLink),
      m_description(*item.unlockDescription),
      m_expiryDate(TimeUtils::ParseJavaScriptISODateTimeString(*item.expirationDate)),
      m_isActive(item.isActive),
      m_isVisible(item.isVisible),
      m_isImportant(item.isImportant),
      m_maxCapacity(item.maxQuantity.value_or(0)),
      m_tier(item.tokenRarity.value_or(0)) {}

std::string InventoryItem::ItemName() const {
    return LocaliseIfKey(m_itemName);
}

std::string InventoryItem::Description() const {
    return LocaliseIfKey(m_description);
}

BlueprintInventoryItem::BlueprintInventoryItem(const InventoryItemDto& item) : InventoryItem(item) {
    auto details = ReadDetails<BlueprintInventoryItemDto>(item);
    m_stockCard = GUID(*details->stockCarId);
    m_completedCard = GUID(*details->completedCarId);
}

ComponentInventoryItem::ComponentInventoryItem(const InventoryItemDto& item) : InventoryItem(item) {
    const std::string type = *ReadDetails<ComponentInventoryItemDto>(item)->componentType;
    std::optional<DualLicenceComponentType> component = EnumFromText<DualLicenceComponentType>(type);
    if (!component) {
        throw FormatError("'" + type + "' is no component");
    }
    m_componentType = *component;
}

// Types without a class of their own, including unknown ones, become a plain InventoryItem.
std::shared_ptr<InventoryItem> DefaultInventoryItemFactory::Create(const InventoryItemDto& item) {
    bool isBlueprint = *item.itemType == kBlueprintTypeName;
    if (!isBlueprint && *item.itemType != kComponentTypeName) {
        return std::make_shared<InventoryItem>(item);
    }
    // Has to come before the constructors below, because ReadDetails throws when it gets no
    // details, whereas here the item is quietly left out.
    if (!FeatureSetManager::DualLicenceCards() || item.metaData->empty()) {
        return nullptr;
    }
    if (isBlueprint) {
        return std::make_shared<BlueprintInventoryItem>(item);
    }
    return std::make_shared<ComponentInventoryItem>(item);
}

}  // namespace gridlane

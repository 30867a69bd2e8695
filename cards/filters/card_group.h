// Groups of cards that designers define: what a match admits, what a pack holds, how the garage is sorted.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "cards/filters/card_filtering.h"
#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/guid_table.h"

namespace gridlane {

/// A row of the sheet "CarGroups". It has one cell for each property that matters, as CardFilterImportUtils reads them.
class CardGroupData : public Object {
    DESCRIBE(CardGroupData, Object)
    COLUMNS(CardGroupData, (m_guid), (m_combiner), ("IsFilter", m_isFilter), ("IsSorter", m_isSorter),
            ("Group Name", m_groupName), ("Display Name", m_displayName), ("Tier", m_tier),
            ("Manufacturer GUID", m_manufacturerGuid), ("Car Type", m_carType), ("Year", m_year),
            ("Collection", m_collection), ("Country", m_country), ("Sale Value", m_saleValue),
            ("Hand Rating", m_handRating), ("0-60", m_0to60time), ("Top Speed", m_topSpeed), ("Handling", m_handling),
            ("Tyres", m_tyreType), ("Drive Type", m_driveType), ("Is Upgraded", m_isUpgraded), ("Mass", m_mass),
            ("Width", m_width), ("Height", m_height), ("Engine Position", m_enginePosition),
            ("Body Style", m_bodyStyle), ("Is Open Top", m_isOpenTop), ("Fuel", m_fuel), ("Seats", m_seats),
            ("Tags", m_tags), ("Group GUID", SetGuid), ("Combiner", SetCombinerType))
public:
    const GUID& Guid() const { return m_guid; }
    CombinerType Combiner() const { return m_combiner; }
    bool IsFilter() const { return m_isFilter; }
    bool IsSorter() const { return m_isSorter; }
    const std::string& Name() const { return m_groupName; }
    /// The name in the player's language, or the plain name when there is no such text.
    std::string DisplayName() const;

    // The cells as they were written.
    const std::string& Tier() const { return m_tier; }
    const std::string& ManufacturerGuid() const { return m_manufacturerGuid; }
    const std::string& CarType() const { return m_carType; }
    const std::string& Year() const { return m_year; }
    const std::string& Collection() const { return m_collection; }
    const std::string& Country() const { return m_country; }
    const std::string& SaleValue() const { return m_saleValue; }
    const std::string& HandRating() const { return m_handRating; }
    const std::string& ZeroToSixtyTime() const { return m_0to60time; }
    const std::string& TopSpeed() const { return m_topSpeed; }
    const std::string& Handling() const { return m_handling; }
    const std::string& TyreType() const { return m_tyreType; }
    const std::string& DriveType() const { return m_driveType; }
    const std::string& IsUpgraded() const { return m_isUpgraded; }
    const std::string& Mass() const { return m_mass; }
    const std::string& Width() const { return m_width; }
    const std::string& Height() const { return m_height; }
    const std::string& EnginePosition() const { return m_enginePosition; }
    const std::string& BodyStyle() const { return m_bodyStyle; }
    const std::string& IsOpenTop() const { return m_isOpenTop; }
    const std::string& Fuel() const { return m_fuel; }
    const std::string& Seats() const { return m_seats; }

    /// The filters that the group stands for. They judge a player's cards by their own, upgraded figures.
    const std::vector<CardFilterParams>& GetCardDataFilterParams() const;
    const std::vector<CardFilterParams>& GetCardRecordFilterParams() const;

private:
    void SetGuid(std::string_view cell) { m_guid.Set(cell); }
    void SetCombinerType(std::string_view cell);
    std::vector<CardFilterParams> BuildFilterParams(bool forRecords) const;

    GUID m_guid;
    CombinerType m_combiner = CombinerType::AND;
    bool m_isFilter = false;
    bool m_isSorter = false;
    std::string m_groupName;
    std::string m_displayName;
    std::string m_tier;
    std::string m_manufacturerGuid;
    std::string m_carType;
    std::string m_year;
    std::string m_collection;
    std::string m_country;
    std::string m_saleValue;
    std::string m_handRating;
    std::string m_0to60time;
    std::string m_topSpeed;
    std::string m_handling;
    std::string m_tyreType;
    std::string m_driveType;
    std::string m_isUpgraded;
    std::string m_mass;
    std::string m_width;
    std::string m_height;
    std::string m_enginePosition;
    std::string m_bodyStyle;
    std::string m_isOpenTop;
    std::string m_fuel;
    std::string m_seats;
    std::string m_tags;
    mutable std::optional<std::vector<CardFilterParams>> m_cardDataFilterParams;
    mutable std::optional<std::vector<CardFilterParams>> m_cardRecordFilterParams;
};

class CardGroupList : public GuidTable<CardGroupData> {
    DESCRIBE(CardGroupList, Object)
public:
    /// Raises DataImportException for a group whose cells can't be read.
    void SetEntries(const Sheet& sheet) override;
    const std::vector<CardGroupData>& CardGroups() const { return Data(); }
};

struct CardGroupDataUtils {
    using Groups = std::vector<const CardGroupData*>;
    /// The names of all groups, with commas between them.
    static std::string DisplayNameStringFromJaggedArray(std::span<const Groups> groups);
};

}  // namespace gridlane

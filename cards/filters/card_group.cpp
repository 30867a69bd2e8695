/*
 * Turns the cells of card groups into lists of filters, and joins the names of groups for display.
 * A group builds its filters on first use and keeps them, in one list for bare cars and another
 * for a player's cards; BuildFilterParams makes both from the same cells. SetEntries builds the
 * list for cars as soon as the rows are read, so a cell that can't be read is reported with its
 * row and column during the import.
 */
#include "cards/filters/card_group.h"

#include "cards/filters/card_filter_import.h"
#include "contracts/cards/car_types.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(CardGroupData)
DESCRIBED(CardGroupList)
static const bool s_sheet = RegisterSheet<CardGroupList>("CarGroups", {"Cars"});

std::string CardGroupData::DisplayName() const {
    return m_displayName.empty() ? m_groupName : Localisation::Localise(m_displayName);
}

void CardGroupData::SetCombinerType(std::string_view cell) {
    if (std::optional<CombinerType> combiner = EnumFromText<CombinerType>(cell)) {
        m_combiner = *combiner;
    } else {
        // The combiner keeps the value it had, which is AND in a new group, and the import goes
        // on.
        DebugUtils::LogError(this, fmt::format("Unknown combiner type: {}", cell));
    }
}

const std::vector<CardFilterParams>& CardGroupData::GetCardDataFilterParams() const {
    if (!m_cardDataFilterParams) {
        // If building throws, nothing is assigned and the next call tries again. Once built, the
        // list isn't renewed, so the cells must be filled in before the first call.
        m_cardDataFilterParams = BuildFilterParams(false);
    }
    return *m_cardDataFilterParams;
}

const std::vector<CardFilterParams>& CardGroupData::GetCardRecordFilterParams() const {
    if (!m_cardRecordFilterParams) {
        m_cardRecordFilterParams = BuildFilterParams(true);
    }
    return *m_cardRecordFilterParams;
}

std::vector<CardFilterParams> CardGroupData::BuildFilterParams(bool forRecords) const {
    using Import = CardFilterImportUtils;
    // The prefix sends a lookup to the car behind the card: the tier cell becomes "CardData.Tier"
    // for cards and "Tier" for bare cars. Paths without the prefix, such as "SaleValue", read the
    // card's own figure, so both property tables must know those names.
    const std::string ofCar = forRecords ? "CardData." : "";
    std::vector<CardFilterParams> filters;
    Import::AddIntParam(m_tier, ofCar + "Tier", filters);
    Import::AddIntParam(m_year, ofCar + "Year", filters);
    Import::AddIntParam(m_collection, ofCar + "Collection", filters);
    Import::AddIntParam(m_saleValue, "SaleValue", filters);
    Import::AddIntParam(m_handRating, ofCar + "HandRating", filters);
    Import::AddIntParam(m_seats, ofCar + "Seats", filters);
    Import::AddBoolParam(m_isUpgraded, "IsUpgraded", filters);
    Import::AddBoolParam(m_isOpenTop, ofCar + "IsOpenTopBody", filters);
    Import::AddGUIDParam(m_manufacturerGuid, ofCar + "ManufacturerGuid", filters);
    Import::AddFloatParam(m_0to60time, "ZeroTo60Time", filters);
    Import::AddFloatParam(m_topSpeed, "TopSpeed", filters);
    Import::AddFloatParam(m_handling, "Handling", filters);
    Import::AddFloatParam(m_mass, "Mass", filters);
    Import::AddFloatParam(m_width, ofCar + "Width", filters);
    Import::AddFloatParam(m_height, ofCar + "Height", filters);
    Import::AddStringParam(m_tyreType, "TyreType", filters);
    // The namespace is needed because the class has a method named CarType, which hides the type
    // here; DriveType below is the same case.
    Import::AddEnumParam<gridlane::CarType>(m_carType, ofCar + "Car", filters);
    Import::AddEnumParam<CountryType>(m_country, ofCar + "Country", filters);
    Import::AddEnumParam<gridlane::DriveType>(m_driveType, ofCar + "DriveTractionType", filters);
    Import::AddEnumParam<EnginePositionType>(m_enginePosition, ofCar + "EnginePosition", filters);
    Import::AddEnumParam<BodyStyleType>(m_bodyStyle, ofCar + "PrimaryBody", filters);
    Import::AddEnumParam<FuelType>(m_fuel, ofCar + "Fuel", filters);
    Import::AddBitMaskParam(m_tags, "Tags", filters);
    return filters;
}

/// Tries each column alone, in a group of its own, to name the one that can't be read.
static std::string_view FirstRefusedColumn(const CardGroupData& group) {
    std::string_view refused;
    CardGroupData::Columns([&](std::string_view header, std::string_view, auto member) {
        // Only text columns can feed a filter, so flags and columns with a setter are passed over.
        // The group's names are text too, but no filter reads them.
        if constexpr (std::same_as<decltype(member), std::string CardGroupData::*>) {
            // A new group has every other cell empty and no filters built yet, so an exception can
            // only come from the cell copied into it.
            CardGroupData alone;
            alone.*member = group.*member;
            try {
                alone.GetCardDataFilterParams();
            } catch (const std::exception&) {
                // The walk goes on after a refusal, so the first header found is kept and later
                // ones are ignored.
                refused = refused.empty() ? header : refused;
            }
        }
    });
    return refused;
}

void CardGroupList::SetEntries(const Sheet& sheet) {
    // The rows are stored before they are checked, because the loop works on the stored groups;
    // the filters it builds then stay with them for later calls.
    Take(ReadRows<CardGroupData>(sheet), sheet);
    for (size_t row = 0; row < CardGroups().size(); ++row) {
        try {
            CardGroups()[row].GetCardDataFilterParams();
        } catch (const std::exception& refused) {
            RefuseCell(sheet, row, FirstRefusedColumn(CardGroups()[row]), refused.what());
        }
    }
}

std::string CardGroupDataUtils::DisplayNameStringFromJaggedArray(std::span<const Groups> groups) {
    std::string names;
    for (const Groups& inner : groups) {
        for (const CardGroupData* group : inner) {
            // The nesting leaves no trace in the text: the groups A and B in one list and C in the
            // next give "A,B,C". No pointer may be null.
            names += (names.empty() ? "" : ",") + group->DisplayName();
        }
    }
    return names;
}

}  // namespace gridlane

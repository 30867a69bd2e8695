/*
 * Fills the table of car makers from its sheet and finds makers by name or by whether they have
 * cars. A row doesn't hold its number of cars: NumModels asks the CardList table on each call, so
 * the answers follow that table.
 */
#include "cards/tables/card_manufacturer_list.h"

#include "cards/card_list.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(CardManufacturerData)
DESCRIBED(CardManufacturerList)
static const bool s_sheet = RegisterSheet<CardManufacturerList>("CarManufacturers");

int CardManufacturerData::NumModels() const {
    auto* cars = DesignTable<CardList>();
    // Without a car table each maker counts as having no cars, and CardManufacturersWithModels
    // returns an empty list.
    return cars ? cars->GetNumCardsForManufacturer(m_guid) : 0;
}

void CardManufacturerData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    // COLUMNS gives m_guid no header, so it is filled here. Other headers are ignored.
    if (header == "Manufacturer GUID") {
        m_guid.Set(cell);
    }
}

CardManufacturerPrizeData::Prize CardManufacturerPrizeData::PrizeTypeFromString(std::string_view text) {
    std::optional prize = EnumFromText<Prize>(text);
    return prize ? *prize : throw FormatError("'" + std::string(text) + "' is no prize");
}

void CardManufacturerList::SetEntries(const Sheet& sheet) {
    Take(ReadRows<CardManufacturerData>(sheet), sheet);
}

std::vector<const CardManufacturerData*> CardManufacturerList::CardManufacturersWithModels() const {
    std::vector<const CardManufacturerData*> found;
    for (const CardManufacturerData& maker : Data()) {
        if (maker.NumModels() > 0) {
            found.push_back(&maker);
        }
    }
    return found;
}

const CardManufacturerData* CardManufacturerList::GetEntryByName(std::string_view name) const {
    auto at = std::ranges::find(Data(), name, &CardManufacturerData::Name);
    // The search alone would return a row without a name for an empty name.
    return name.empty() || at == Data().end() ? nullptr : &*at;
}

}  // namespace gridlane

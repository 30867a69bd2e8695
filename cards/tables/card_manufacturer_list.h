// The makers of the cars.
#pragma once

#include <string>
#include <vector>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/guid_table.h"

namespace gridlane {

/// A row of the sheet "CarManufacturers".
class CardManufacturerData : public Object {
    DESCRIBE(CardManufacturerData, Object)
    COLUMNS(CardManufacturerData, (m_guid), ("Manufacturer Name", m_name), ("Image Name", m_imageName),
            (DefaultColumnMethod))
public:
    const GUID& Guid() const { return m_guid; }
    const std::string& Name() const { return m_name; }
    const std::string& ImageName() const { return m_imageName; }
    const std::string& GetImagePath() const { return m_imageName; }
    std::string GetLargeImagePath() const { return m_imageName + "_Large"; }
    /// How many cars of this maker the game has.
    int NumModels() const;

private:
    void DefaultColumnMethod(std::string_view header, std::string_view cell);

    GUID m_guid;
    std::string m_name;
    std::string m_imageName;
};

/// What a player wins for collecting all cars of one maker.
struct CardManufacturerPrizeData {
    NAMED_ENUM_IN_CLASS(Prize, int, None, Cash, Gold, Card)

    Prize PrizeType = Prize::None;
    int PrizeValue = 0;

    /// Raises FormatError for a text that isn't the exact name of a prize.
    static Prize PrizeTypeFromString(std::string_view text);
};

class CardManufacturerList : public GuidTable<CardManufacturerData> {
    DESCRIBE(CardManufacturerList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<CardManufacturerData>& AllCardManufacturers() const { return Data(); }
    /// The makers that have cars, in the order of the sheet.
    std::vector<const CardManufacturerData*> CardManufacturersWithModels() const;
    /// Null when there is no such maker, and for an empty name.
    const CardManufacturerData* GetEntryByName(std::string_view name) const;
};

}  // namespace gridlane

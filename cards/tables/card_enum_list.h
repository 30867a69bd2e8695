// The names that the designers use for drives, countries and fuels. They are kept so that changes can be reported.
#pragma once

#include <string>
#include <vector>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A row of the sheet "CarEnums". Its columns are three separate lists of different lengths.
struct CardEnumData {
    std::string m_countryType;
    std::string m_driveType;
    std::string m_fuelType;

    COLUMNS(CardEnumData, ("Countries", m_countryType), ("Drive Types", m_driveType), ("Fuel", m_fuelType))
};

class CardEnumList : public Object, public IGoogleWorksheet {
    DESCRIBE(CardEnumList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<std::string>& DriveTypes() const { return m_driveTypes; }
    const std::vector<std::string>& CountryTypes() const { return m_countryTypes; }
    const std::vector<std::string>& FuelTypes() const { return m_fuelTypes; }

private:
    std::vector<std::string> m_driveTypes;
    std::vector<std::string> m_countryTypes;
    std::vector<std::string> m_fuelTypes;
};

}  // namespace gridlane

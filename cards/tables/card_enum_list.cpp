/*
 * Splits the rows of the sheet into three independent lists, which replace the former ones.
 */
#include "cards/tables/card_enum_list.h"

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(CardEnumList)
static const bool s_sheet = RegisterSheet<CardEnumList>("CarEnums");

void CardEnumList::SetEntries(const Sheet& sheet) {
    std::vector rows = ReadRows<CardEnumData>(sheet);
    auto collect = [&](std::string CardEnumData::* column) {
        std::vector<std::string> texts;
        for (const CardEnumData& row : rows) {
            // Blank cells are dropped, so an entry's position no longer tells its row, and equal
            // positions in two lists are unrelated.
            if (!(row.*column).empty()) {
                texts.push_back(row.*column);
            }
        }
        return texts;
    };
    m_driveTypes = collect(&CardEnumData::m_driveType);
    m_countryTypes = collect(&CardEnumData::m_countryType);
    m_fuelTypes = collect(&CardEnumData::m_fuelType);
}

}  // namespace gridlane

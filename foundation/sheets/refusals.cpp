/*
 * Turns a rejected cell or a repeated GUID into a DataImportException whose text names the sheet,
 * the spreadsheet's row number and the column.
 */
#include "foundation/sheets/refusals.h"

#include "foundation/data_import_exception.h"
#include "foundation/text/compare.h"

namespace gridlane {

void RefuseCell(const Sheet& sheet, size_t row, std::string_view header, std::string_view reason) {
    throw DataImportException(
        fmt::format("{}, row {}, column \"{}\": {}", sheet.Name(), sheet.RowNumber(row), header, reason));
}

// Searches the row for the GUID's text to name its column. If no cell contains it in that form,
// the first header is named instead.
void RefuseSecondRowOf(const GUID& guid, const Sheet& sheet, size_t row) {
    std::span cells = sheet.Row(row);
    auto cell = std::ranges::find_if(cells, [&](auto text) { return ContainsIgnoreCase(text, guid.ToString()); });
    size_t column = cell == cells.end() ? 0 : static_cast<size_t>(cell - cells.begin());
    RefuseCell(sheet, row, sheet.Headers()[column], "Two rows have the GUID " + guid.ToString());
}

}  // namespace gridlane

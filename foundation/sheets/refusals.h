// How a table rejects a sheet: it raises a DataImportException that says where to look.
#pragma once

#include <string_view>

#include "engine/core/guid.h"
#include "foundation/sheets/sheet.h"

namespace gridlane {

/// `row` counts from 0, like the table's rows.
[[noreturn]] void RefuseCell(const Sheet& sheet, size_t row, std::string_view header, std::string_view reason);
[[noreturn]] void RefuseSecondRowOf(const GUID& guid, const Sheet& sheet, size_t row);

}  // namespace gridlane

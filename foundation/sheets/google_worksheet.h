// The interface through which a table of design data gets its rows.
#pragma once

namespace gridlane {

class Sheet;

/// A table that one worksheet fills.
class IGoogleWorksheet {
public:
    virtual ~IGoogleWorksheet() = default;
    /// Replaces the table's rows by those of the sheet, in their order, and rebuilds its indexes. Raises
    /// DataImportException when a cell or a row isn't accepted.
    virtual void SetEntries(const Sheet& sheet) = 0;
};

}  // namespace gridlane

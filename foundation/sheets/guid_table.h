// A table of design data whose rows are found by their GUID.
#pragma once

#include <unordered_map>
#include <vector>

#include "engine/core/guid.h"
#include "engine/core/object.h"
#include "foundation/data_import_exception.h"
#include "foundation/sheets/google_worksheet.h"
#include "foundation/sheets/refusals.h"

namespace gridlane {

/// The base of such tables, whose SetEntries hands the rows to Take. Each row has its identifier in Guid().
template <class Row>
class GuidTable : public Object, public IGoogleWorksheet {
public:
    GuidTable() = default;
    GuidTable(GuidTable&&) = default;  // no copies: the look-up points to the rows
    GuidTable& operator=(GuidTable&&) = default;

    /// All rows in the order of the sheet.
    const std::vector<Row>& Data() const { return m_data; }
    /// The row with that GUID, or null. Rows live for the whole run.
    const Row* GetEntryByGuid(const GUID& guid) const {
        auto at = m_dataDict.find(guid);
        return at == m_dataDict.end() ? nullptr : at->second;
    }

protected:
    /// Takes over new rows. Raises DataImportException when two of them have the same GUID, and keeps the old rows
    /// then.
    void Take(std::vector<Row> rows, const Sheet& sheet) {
        std::unordered_map<GUID, const Row*> byGuid;
        byGuid.reserve(rows.size());
        for (const Row& row : rows) {
            if (!byGuid.emplace(row.Guid(), &row).second) {
                RefuseSecondRowOf(row.Guid(), sheet, byGuid.size());
            }
        }
        m_data = std::move(rows);
        m_dataDict = std::move(byGuid);
    }

private:
    std::vector<Row> m_data;
    std::unordered_map<GUID, const Row*> m_dataDict;
};

}  // namespace gridlane

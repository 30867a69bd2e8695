// A design sheet: a header line and rows of text cells.
#pragma once

#include <filesystem>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace gridlane {

/// The file has comma-separated values in UTF-8. Cells with commas, quotes or line ends stand in quotes. Empty rows are
/// skipped.
class Sheet {
public:
    /// Raises DataImportException for a text that is no sheet: an open quote, a row longer than the header line.
    Sheet(std::string name, std::string_view text);
    Sheet(Sheet&&) = default;  // no copies: the cells point into the text
    Sheet& operator=(Sheet&&) = default;
    /// Reads a sheet, whose name is "Cars" for ".../Cars.csv".
    static Sheet FromFile(const std::filesystem::path& file);

    const std::string& Name() const { return m_name; }
    std::span<const std::string_view> Headers() const { return {m_cells.data(), m_numColumns}; }
    size_t NumRows() const { return m_rowNumbers.size(); }
    /// The cells of a row, as many as there are headers; those that are missing at the row's end are empty.
    std::span<const std::string_view> Row(size_t row) const {
        return {m_cells.data() + (row + 1) * m_numColumns, m_numColumns};
    }
    /// The row's number as a spreadsheet counts: the header line is row 1.
    int RowNumber(size_t row) const { return m_rowNumbers[row]; }

private:
    std::string m_name;
    std::vector<char> m_text;  // the file's text, into which the cells point
    size_t m_numColumns = 0;
    std::vector<std::string_view> m_cells;  // the headers, then row after row
    std::vector<int> m_rowNumbers;
};

}  // namespace gridlane

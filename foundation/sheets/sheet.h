// A design sheet: a header line and rows of text cells.
#pragma once

#include <filesystem>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace gridlane {

/// Comma-separated values in UTF-8, cells with commas, quotes or line ends in quotes. Empty rows are skipped.
class Sheet {
public:
    /// Raises DataImportException for a text that is no sheet: an open quote, a row longer than the header line.
    Sheet(std::string name, std::string_view text);
    Sheet(Sheet&&) = default;  // no copies: the cells look at the text
    Sheet& operator=(Sheet&&) = default;
    /// "Cars" for ".../Cars.csv".
    static Sheet FromFile(const std::filesystem::path& file);

    const std::string& Name() const { return m_name; }
    std::span<const std::string_view> Headers() const { return {m_cells.data(), m_numColumns}; }
    size_t NumRows() const { return m_rowNumbers.size(); }
    /// As many cells as there are headers; those missing at the row's end are empty.
    std::span<const std::string_view> Row(size_t row) const {
        return {m_cells.data() + (row + 1) * m_numColumns, m_numColumns};
    }
    /// As a spreadsheet counts: the header line is row 1.
    int RowNumber(size_t row) const { return m_rowNumbers[row]; }

private:
    std::string m_name;
    std::vector<char> m_text;  // what the cells look at
    size_t m_numColumns = 0;
    std::vector<std::string_view> m_cells;  // headers, then row after row
    std::vector<int> m_rowNumbers;
};

}  // namespace gridlane

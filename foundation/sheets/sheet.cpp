/*
 * Cuts comma-separated text into one flat list of cells, the headers first. The constructor copies
 * the text into the sheet's own buffer, and CellReader walks over it once and hands out views into
 * it. The constructor then drops, refuses or pads each row, so that every stored row is exactly as
 * wide as the header line. Row() relies on this width, since it finds a row by multiplication. The
 * buffer must not change once it is read, or the cells would show other text.
 */
#include "foundation/sheets/sheet.h"

#include <algorithm>

#include "engine/core/file.h"
#include "foundation/data_import_exception.h"

namespace gridlane {

namespace {

constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";

/// Cuts a text into cells without copying it: a quoted cell is written back without its quotes, which only makes it
/// shorter.
class CellReader {
public:
    // A byte-order mark is skipped, or it would become part of the first header's name.
    explicit CellReader(std::vector<char>& text) : m_at(text.data()), m_end(text.data() + text.size()) {
        if (std::string_view(m_at, m_end).starts_with(kByteOrderMark)) {
            m_at += kByteOrderMark.size();
        }
    }

    bool AtEnd() const { return m_at == m_end; }

    /// Adds the cells of the next row.
    void ReadRow(std::vector<std::string_view>& cells) {
        do {
            // The loop's condition also steps over the separator: a comma goes on with the row, a
            // line end stops it. With "a," at the end of the text, the comma is consumed and a
            // second, empty cell follows.
            cells.push_back(ReadCell());
        } while (m_at != m_end && *m_at++ == ',');
    }

private:
    /// Leaves `m_at` on the comma or line end behind the cell.
    std::string_view ReadCell() {
        if (m_at != m_end && *m_at == '"') {
            return ReadQuotedCell();
        }
        const char* begin = m_at;
        m_at = std::find_if(m_at, m_end, [](char c) { return c == ',' || c == '\n'; });
        std::string_view cell(begin, m_at);
        // With "\r\n" line ends, the '\r' still hangs on the row's last cell.
        if (cell.ends_with('\r')) {
            cell.remove_suffix(1);
        }
        return cell;
    }

    // Each pass moves the text up to the next quote. A doubled quote adds one quote and goes on, a
    // single one ends the cell: "a""b" gives a"b. Commas and line ends in between are plain text,
    // because only quotes are searched for.
    std::string_view ReadQuotedCell() {
        char* begin = ++m_at;
        char* written = begin;
        while (true) {
            char* quote = std::find(m_at, m_end, '"');
            if (quote == m_end) {
                throw DataImportException("a quote is never closed");
            }
            written = std::copy(m_at, quote, written);
            m_at = quote + 1;
            if (m_at == m_end || *m_at != '"') {
                break;
            }
            *written++ = '"';
            ++m_at;
        }
        if (m_at != m_end && *m_at == '\r') {
            ++m_at;
        }
        if (m_at != m_end && *m_at != ',' && *m_at != '\n') {
            throw DataImportException("there is text behind a closing quote");
        }
        return {begin, written};
    }

    char* m_at;
    char* m_end;
};

}  // namespace

Sheet::Sheet(std::string name, std::string_view text) : m_name(std::move(name)), m_text(text.begin(), text.end()) {
    CellReader reader(m_text);
    // A quoted cell with line ends inside still belongs to one row, and skipped rows are counted
    // too, so the number matches what a spreadsheet shows.
    for (int row = 1; !reader.AtEnd(); ++row) {
        size_t first = m_cells.size();
        try {
            reader.ReadRow(m_cells);
        } catch (const DataImportException& error) {
            // The reader knows neither the sheet nor the row, so both are put before its message
            // here.
            throw DataImportException(m_name + ", row " + std::to_string(row) + ": " + error.what());
        }
        auto cellsOfRow = std::ranges::subrange(m_cells.begin() + first, m_cells.end());
        if (row == 1) {
            m_numColumns = m_cells.size();
        } else if (std::ranges::all_of(cellsOfRow, &std::string_view::empty)) {
            // Takes the empty row's cells back out; `m_rowNumbers` gets no entry and so has a gap
            // there.
            m_cells.resize(first);
        } else if (cellsOfRow.size() > m_numColumns) {
            throw DataImportException(m_name + ", row " + std::to_string(row) + ": more cells than headers");
        } else {
            // Adds empty cells to a short row: with 4 headers, "a,b" gets two more.
            m_cells.resize(first + m_numColumns);
            m_rowNumbers.push_back(row);
        }
    }
}

Sheet Sheet::FromFile(const std::filesystem::path& file) {
    std::optional text = File::Read(file);
    if (!text) {
        throw DataImportException("The sheet " + file.string() + " can't be read");
    }
    return {file.stem().string(), *text};
}

}  // namespace gridlane

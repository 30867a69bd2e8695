// Turns the rows of a design sheet into a table's row objects.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/guid.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/sheet.h"

namespace gridlane {

namespace detail {

/// The columns of one row type, with its members reached through untyped rows.
struct RowColumns {
    struct Column {
        std::string_view header;
        std::function<void(void* row, std::string_view cell)> read;
    };
    std::vector<Column> named;
    std::function<void(void* row, std::string_view header, std::string_view cell)> other;
};

void ReadCell(std::string_view cell, std::string& field);
void ReadCell(std::string_view cell, int& field);
void ReadCell(std::string_view cell, float& field);
void ReadCell(std::string_view cell, bool& field);
void ReadCell(std::string_view cell, GUID& field);

template <class Row>
struct ColumnCollector {
    RowColumns& columns;

    template <class C, class T>
        requires(!std::is_function_v<T>)
    void operator()(std::string_view header, std::string_view, T C::* field) {
        if constexpr (requires(T value) { ReadCell({}, value); }) {
            if (!header.empty()) {
                columns.named.push_back({header, [field](void* row, std::string_view cell) {
                                             ReadCell(cell, static_cast<Row*>(row)->*field);
                                         }});
            }
        }
    }
    template <class C>
    void operator()(std::string_view header, std::string_view, void (C::*setter)(std::string_view)) {
        columns.named.push_back(
            {header, [setter](void* row, std::string_view cell) { (static_cast<Row*>(row)->*setter)(cell); }});
    }
    template <class C>
    void operator()(std::string_view, std::string_view, void (C::*method)(std::string_view, std::string_view)) {
        columns.other = [method](void* row, std::string_view header, std::string_view cell) {
            (static_cast<Row*>(row)->*method)(header, cell);
        };
    }
};

template <class Row>
const RowColumns& ColumnsOf() {
    static const RowColumns columns = [] {
        RowColumns collected;
        Row::Columns(ColumnCollector<Row>{collected});
        return collected;
    }();
    return columns;
}

void ReadRows(const Sheet& sheet, const RowColumns& columns, void* firstRow, size_t rowSize);

}  // namespace detail

/// The number in the header of a numbered column, such as the 2 of "Hand 2 Upgrades". No result for a header with other
/// words around its number.
std::optional<size_t> ColumnNumber(std::string_view header, std::string_view before, std::string_view after = "");

/// Fills a list from columns such as "Match GUID 1", "Match GUID 2"... They must come in order: a number that comes too
/// late is ignored, and one that is left out gets an invalid GUID.
void ReadNumberedGuid(std::string_view header, std::string_view before, std::string_view cell, std::vector<GUID>& list);

/// Makes the row objects from a sheet; the cells are read in the order of the columns. Raises DataImportException with
/// sheet, row, column and reason for the first cell that isn't accepted. Moving the vector doesn't move the rows in
/// memory.
template <class Row>
std::vector<Row> ReadRows(const Sheet& sheet) {
    std::vector<Row> rows(sheet.NumRows());
    detail::ReadRows(sheet, detail::ColumnsOf<Row>(), rows.data(), sizeof(Row));
    return rows;
}

}  // namespace gridlane

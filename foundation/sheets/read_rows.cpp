#include "foundation/sheets/read_rows.h"

#include <algorithm>

#include "foundation/data_import_exception.h"
#include "foundation/sheets/refusals.h"
#include "foundation/text/parse.h"

namespace gridlane::detail {

namespace {

template <class T>
void ReadValue(std::string_view cell, T& field, std::string_view kind) {
    if (cell.empty()) {
        return;
    }
    std::optional<T> value = Parse<T>(cell);
    if (!value) {
        throw DataImportException(fmt::format("'{}' is no {}", cell, kind));
    }
    field = *value;
}

}  // namespace

void ReadCell(std::string_view cell, std::string& field) {
    if (!cell.empty()) {
        field = cell;
    }
}
void ReadCell(std::string_view cell, int& field) {
    ReadValue(cell, field, "whole number");
}
void ReadCell(std::string_view cell, float& field) {
    ReadValue(cell, field, "number");
}
void ReadCell(std::string_view cell, bool& field) {
    ReadValue(cell, field, "TRUE or FALSE");
}
void ReadCell(std::string_view cell, GUID& field) {
    if (!cell.empty()) {
        field.Set(cell);
    }
}

void ReadRows(const Sheet& sheet, const RowColumns& columns, void* firstRow, size_t rowSize) {
    std::span headers = sheet.Headers();
    std::vector<const RowColumns::Column*> byPosition;
    for (std::string_view header : headers) {
        auto column = std::ranges::find(columns.named, header, &RowColumns::Column::header);
        byPosition.push_back(column == columns.named.end() ? nullptr : &*column);
    }
    for (size_t row = 0; row < sheet.NumRows(); ++row) {
        void* target = static_cast<std::byte*>(firstRow) + row * rowSize;
        std::span cells = sheet.Row(row);
        for (size_t i = 0; i < cells.size(); ++i) {
            try {
                if (byPosition[i]) {
                    byPosition[i]->read(target, cells[i]);
                } else if (columns.other) {
                    columns.other(target, headers[i], cells[i]);
                }
            } catch (const std::exception& error) {
                RefuseCell(sheet, row, headers[i], error.what());
            }
        }
    }
}

}  // namespace gridlane::detail

std::optional<size_t> gridlane::ColumnNumber(std::string_view header, std::string_view before, std::string_view after) {
    size_t at = header.find(before);
    if (at == header.npos || !header.substr(at + before.size()).ends_with(after)) {
        return std::nullopt;
    }
    header.remove_prefix(at + before.size());
    header.remove_suffix(after.size());
    std::optional<int32_t> number = Parse<int32_t>(header);
    return number >= 0 ? std::optional(static_cast<size_t>(*number)) : std::nullopt;
}

void gridlane::ReadNumberedGuid(std::string_view header, std::string_view before, std::string_view cell,
                                std::vector<GUID>& list) {
    std::optional<size_t> number = ColumnNumber(header, before);
    if (number && *number > list.size() && !cell.empty()) {
        list.resize(*number);
        list.back().Set(cell);
    }
}

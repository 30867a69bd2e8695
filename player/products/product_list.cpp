/*
 * Reads the products from their sheet and finds them by id.
 */
#include "player/products/product_list.h"

#include <algorithm>

#include "foundation/data_import_exception.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(ProductRow)
DESCRIBED(ProductList)

namespace {

const bool s_sheet = RegisterSheet<ProductList>("Products");

}  // namespace

void ProductRow::SetType(std::string_view cell) {
    type = EnumFromText<ProductType>(cell).value_or(ProductType::None);
    // Text that matches no kind and text that names None are both rejected, so no imported row
    // passes this with None.
    if (type == ProductType::None) {
        throw DataImportException("There is no such kind of product");
    }
}

void ProductList::SetEntries(const Sheet& sheet) {
    m_rows = ReadRows<ProductRow>(sheet);
}

const ProductRow* ProductList::Find(const std::string& id) const {
    // If an id occurs twice, the first row is returned. The pointer leads into m_rows and must not
    // outlive the next SetEntries.
    auto row = std::ranges::find(m_rows, id, &ProductRow::id);
    return row == m_rows.end() ? nullptr : &*row;
}

}  // namespace gridlane

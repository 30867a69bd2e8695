// The sheet "Products": everything that is sold for real money. The game shows these rows, and the server grants by
// them.
#pragma once

#include <string>
#include <vector>

#include "contracts/player/product_type.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"
#include "foundation/sheets/sheet.h"

namespace gridlane {

class ProductRow : public Object {
    DESCRIBE(ProductRow, Object)
    COLUMNS(ProductRow, ("ID", id), ("Type", SetType), (type), ("Quantity", quantity),
            ("ReferencePrice", referencePrice), ("ImageName", imageName), ("MostPopular", isMostPopular),
            ("Gift", gift))
public:
    std::string id;
    ProductType type = ProductType::None;  // Other means the product code under which an offer is sold
    int quantity = 1;
    std::string referencePrice;
    std::string imageName;
    bool isMostPopular = false;
    int gift = 0;  // the extra amount when the product is the gift of the weekend

private:
    void SetType(std::string_view cell);
};

class ProductList : public Object, public IGoogleWorksheet {
    DESCRIBE(ProductList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<ProductRow>& Rows() const { return m_rows; }
    /// Null when there is no such product.
    const ProductRow* Find(const std::string& id) const;

private:
    std::vector<ProductRow> m_rows;
};

}  // namespace gridlane

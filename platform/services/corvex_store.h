#pragma once

#include <map>

#include "platform/corvex_singleton.h"

namespace gridlane {

/// The front of the platform's shop. It has a catalogue, but sells nothing yet.
class CorvexStore : public CorvexSingleton<CorvexStore> {
    DESCRIBE(CorvexStore, CorvexSingleton<CorvexStore>)
public:
    struct Product {
        std::string m_sProductIdentifier{};
        int m_nQuantity = 1;
        std::string m_sGameItem{};     // what it grants: the name of a currency or a bundle
        bool m_bIsConsumable = false;  // can be bought again and again
        std::string m_sReferencePrice{};

        MEMBERS(Product, m_sProductIdentifier, m_nQuantity, m_sGameItem, m_bIsConsumable, m_sReferencePrice)
    };

    /// False when there is one with that identifier already, which stays.
    bool AddProduct(std::shared_ptr<Product> product) {
        return m_products.try_emplace(product->m_sProductIdentifier, product).second;
    }
    /// Null when there is none.
    std::shared_ptr<Product> GetProduct(const std::string& productId) const {
        auto at = m_products.find(productId);
        return at == m_products.end() ? nullptr : at->second;
    }

private:
    std::map<std::string, std::shared_ptr<Product>> m_products;
};

}  // namespace gridlane

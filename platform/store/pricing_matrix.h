// A shop's table of prices and what it pays out for them, with a pair of columns for each country.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace gridlane {

/// What is left of a price without tax when the shop has taken its share.
constexpr float kMakersShare = 0.7f;

/// "1,234.50". None for a text that is no price.
std::optional<float> ReadPrice(std::string text);

class PricingMatrix {
public:
    /// Takes the columns of one country, such as "DE". Without any there are no prices.
    void Read(std::string_view matrix, const std::string& country);

    /// By price, both as the table writes them.
    const std::map<std::string, std::string>& Proceeds() const { return m_proceeds; }
    /// As a share; below 0 until a table has told it.
    float SalesTaxRate() const { return m_salesTaxRate; }

private:
    void Add(const std::string& price, const std::string& proceeds);

    std::map<std::string, std::string> m_proceeds;
    float m_salesTaxRate = -1;
};

}  // namespace gridlane

// A shop's table of prices and what it pays out for them, with a pair of columns for each country.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace gridlane {

/// The share of a price without tax that the maker gets from the shop.
constexpr float kMakersShare = 0.7f;

/// Reads a price such as "1,234.50". No result for any other text.
std::optional<float> ReadPrice(std::string text);

class PricingMatrix {
public:
    /// Reads the columns of one country, such as "DE". If the table has none for it, there are no prices.
    void Read(std::string_view matrix, const std::string& country);

    /// What the shop pays out for each price, both as the table writes them.
    const std::map<std::string, std::string>& Proceeds() const { return m_proceeds; }
    /// The sales tax as a share; below 0 until a table was read that shows it.
    float SalesTaxRate() const { return m_salesTaxRate; }

private:
    void Add(const std::string& price, const std::string& proceeds);

    std::map<std::string, std::string> m_proceeds;
    float m_salesTaxRate = -1;
};

}  // namespace gridlane

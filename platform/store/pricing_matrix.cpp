/*
 * Reads a table of store prices and keeps, for one country, what the maker gets from each price.
 * Read cuts the text into rows and cells, finds the country's pair of columns in the first row and
 * passes each pair of cells to Add. Add fills m_proceeds, from price to proceeds, both as text,
 * and works out the sales tax rate from one of the later prices. A negative m_salesTaxRate means
 * that the rate isn't known yet.
 */
#include "platform/store/pricing_matrix.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/core/trimmed.h"
#include "foundation/text/parse.h"

namespace gridlane {

namespace {

using Row = std::vector<std::string>;

/// The tax rate is calculated from a high price, because rounding to cents distorts it for low ones.
constexpr size_t kFirstPriceThatTellsTax = 60;
// The first row names the countries. The second is skipped as well, so prices start at the third
// row that isn't blank.
constexpr size_t kHeadRows = 2;

// The names must be spelled as the headings of the matrix begin, since Read compares them with
// starts_with. Some contain a comma, as in "Korea, Republic Of", which is why ReadRow doesn't
// split at every comma. A country whose code is missing here gets no prices.
const std::map<std::string, std::string> AppleCountryCodeName{{"AE", "United Arab Emirates"},
                                                              {"AL", "Albania"},
                                                              {"AM", "Armenia"},
                                                              {"AR", "Argentina"},
                                                              {"AT", "Austria"},
                                                              {"AU", "Australia"},
                                                              {"BE", "Belgium"},
                                                              {"BG", "Bulgaria"},
                                                              {"BH", "Bahrain"},
                                                              {"BO", "Bolivia"},
                                                              {"BR", "Brazil"},
                                                              {"BY", "Belarus"},
                                                              {"CA", "Canada"},
                                                              {"CH", "Switzerland"},
                                                              {"CL", "Chile"},
                                                              {"CN", "China"},
                                                              {"CO", "Colombia"},
                                                              {"CR", "Costa Rica"},
                                                              {"CY", "Cyprus"},
                                                              {"CZ", "Czech Republic"},
                                                              {"DE", "Germany"},
                                                              {"DK", "Denmark"},
                                                              {"DO", "Dominican Republic"},
                                                              {"EC", "Ecuador"},
                                                              {"EE", "Estonia"},
                                                              {"EG", "Egypt"},
                                                              {"ES", "Spain"},
                                                              {"FI", "Finland"},
                                                              {"FR", "France"},
                                                              {"GB", "United Kingdom"},
                                                              {"GR", "Greece"},
                                                              {"GT", "Guatemala"},
                                                              {"HK", "Hong Kong"},
                                                              {"HN", "Honduras"},
                                                              {"HR", "Croatia"},
                                                              {"HU", "Hungary"},
                                                              {"ID", "Indonesia"},
                                                              {"IE", "Ireland"},
                                                              {"IL", "Israel"},
                                                              {"IN", "India"},
                                                              {"IS", "Iceland"},
                                                              {"IT", "Italy"},
                                                              {"JP", "Japan"},
                                                              {"KZ", "Kazakhstan"},
                                                              {"KR", "Korea, Republic Of"},
                                                              {"LT", "Lithuania"},
                                                              {"LU", "Luxembourg"},
                                                              {"LV", "Latvia"},
                                                              {"MT", "Malta"},
                                                              {"MX", "Mexico"},
                                                              {"MY", "Malaysia"},
                                                              {"NG", "Nigeria"},
                                                              {"NI", "Nicaragua"},
                                                              {"NL", "Netherlands"},
                                                              {"NO", "Norway"},
                                                              {"NZ", "New Zealand"},
                                                              {"PA", "Panama"},
                                                              {"PE", "Peru"},
                                                              {"PH", "Philippines"},
                                                              {"PK", "Pakistan"},
                                                              {"PL", "Poland"},
                                                              {"PT", "Portugal"},
                                                              {"PY", "Paraguay"},
                                                              {"QA", "Qatar"},
                                                              {"RO", "Romania"},
                                                              {"RU", "Russia"},
                                                              {"SA", "Saudi Arabia"},
                                                              {"SE", "Sweden"},
                                                              {"SG", "Singapore"},
                                                              {"SI", "Slovenia"},
                                                              {"SK", "Slovakia"},
                                                              {"SV", "El Salvador"},
                                                              {"TH", "Thailand"},
                                                              {"TR", "Turkey"},
                                                              {"TW", "Taiwan"},
                                                              {"TZ", "Tanzania, United Republic Of"},
                                                              {"UA", "Ukraine"},
                                                              {"US", "United States"},
                                                              {"VN", "Vietnam"},
                                                              {"ZA", "South Africa"}};

/// Splits a line into cells. Only a comma beside a quotation mark ends a cell.
Row ReadRow(std::string_view line) {
    // The longest separator must stay first. At the quotation mark in 0.99","0.70 both the first
    // and the last would match, and the last would leave a quotation mark at the start of the next
    // cell. For example, Tier,"Korea, Republic Of",1.19 gives three cells: the comma after Korea
    // touches no quotation mark. By the same rule, 1.19,0.83 without quotation marks stays one
    // cell.
    constexpr std::string_view kSeparators[] = {R"(",")", R"(,")", R"(",)"};
    Row cells;
    size_t begin = 0;
    for (size_t at = 0; at < line.size();) {
        auto separator =
            std::ranges::find_if(kSeparators, [&](auto each) { return line.substr(at).starts_with(each); });
        if (separator == std::end(kSeparators)) {
            ++at;
            continue;
        }
        cells.emplace_back(Trimmed(line.substr(begin, at - begin)));
        // The next cell and the search both go on behind the separator, so its characters belong
        // to no cell and can't match twice.
        begin = at += separator->size();
    }
    // What follows the last separator is a cell too, even if empty. A line without separators is
    // thus a row of one cell.
    cells.emplace_back(Trimmed(line.substr(begin)));
    return cells;
}

std::vector<Row> ReadRows(std::string_view text) {
    std::vector<Row> rows;
    while (!text.empty()) {
        // Without another line break, find_first_of gives npos and the minimum takes the rest of
        // the text. A break of "\r\n" leaves an empty line between its two characters; it is
        // dropped like any blank line, so it doesn't shift the count of head rows.
        size_t length = std::min(text.find_first_of("\r\n"), text.size());
        if (length > 0) {
            rows.push_back(ReadRow(text.substr(0, length)));
        }
        // Removes the line and one character of its break. The last line may have no break, and
        // remove_prefix must not go beyond the end.
        text.remove_prefix(std::min(length + 1, text.size()));
    }
    return rows;
}

}  // namespace

std::optional<float> ReadPrice(std::string text) {
    // Commas are taken as marks between thousands: "1,299.00" is read as 1299. The decimals must
    // therefore follow a point, as "4,99" would become 499. The text is passed by value, so the
    // caller's stays unchanged.
    std::erase(text, ',');
    return Parse<float>(text);
}

void PricingMatrix::Read(std::string_view matrix, const std::string& country) {
    // Cleared before the checks, so an empty matrix or an unknown country leaves no prices of an
    // earlier one behind.
    m_proceeds.clear();
    std::vector<Row> rows = ReadRows(matrix);
    if (rows.empty() || !AppleCountryCodeName.contains(country)) {
        return;
    }
    // Column 0 belongs to no country. After it, each country has two columns, the price and then
    // the proceeds, with its name over the price: the first is at 1, the second at 3, the third at
    // 5. The heading may go on after the name.
    size_t column = 1;
    while (column < rows[0].size() && !rows[0][column].starts_with(AppleCountryCodeName.at(country))) {
        column += 2;
    }
    // If no heading matched, `column` is past the first row and the loop doesn't run.
    for (size_t row = kHeadRows; column < rows[0].size() && row < rows.size(); ++row) {
        // A row that is too short to have both cells is left out.
        if (column + 1 < rows[row].size()) {
            Add(rows[row][column], rows[row][column + 1]);
        }
    }
}

void PricingMatrix::Add(const std::string& price, const std::string& proceeds) {
    // try_emplace has to be the first condition, because it stores the price even when the rate is
    // known already. A price that occurs twice keeps its first proceeds and doesn't count again.
    if (!m_proceeds.try_emplace(price, proceeds).second || m_salesTaxRate >= 0 ||
        m_proceeds.size() < kFirstPriceThatTellsTax) {
        return;
    }
    // Reached from the 60th different price on, which is a high one if the rows rise. If its cells
    // can't be used, the next new price is tried.
    std::optional<float> gross = ReadPrice(price);
    std::optional<float> net = ReadPrice(proceeds);
    // An empty `net` compares as not greater than 0, so this rules out both a missing number and a
    // division by zero. Dividing the proceeds by the maker's share gives the price before tax. If
    // the share were 0.7, a price of 119 with proceeds of 70 would give 70 / 0.7 = 100, and 119 /
    // 100 - 1 = 0.19. The rounding keeps whole percents.
    if (gross && net > 0) {
        m_salesTaxRate = std::nearbyint((*gross / (*net / kMakersShare) - 1) * 100) / 100;
    }
}

}  // namespace gridlane

/*
 * Holds the server key, icon and colours of each currency in one table, which all the getters read
 * through LookOf.
 */
#include "contracts/player/currency_type.h"

namespace gridlane {

namespace {

struct CurrencyLook {
    std::string serverName;
    std::string symbol;
    uint32_t colour;
    std::string colourHex;
};

const CurrencyLook& LookOf(CurrencyType type) {
    // Built on the first call and never changed, so the getters can return references into it.
    // Free and Cash share a server key, so that key alone can't tell them apart.
    static const std::map<CurrencyType, CurrencyLook> looks = {
        {CurrencyType::Free, {"softCurrency1", "", 0x323232, "323232FF"}},
        {CurrencyType::Cash, {"softCurrency1", "[", 0x37EBAC, "37EBACFF"}},
        {CurrencyType::Gold, {"hardCurrency1", "]", 0xFAAD17, "FAAD17FF"}},
        {CurrencyType::FestivalPasses, {"hardCurrency2", "^", 0xAE99F8, "AE99F8"}},
        {CurrencyType::InventoryItem, {"inventoryItem", "", 0, ""}},
    };
    // Throws std::out_of_range for a type without a row, so a new CurrencyType needs one above.
    return looks.at(type);
}

}  // namespace

const std::string& GetCurrencyServerName(CurrencyType type) {
    return LookOf(type).serverName;
}

const std::string& GetCurrencySymbol(CurrencyType type) {
    return LookOf(type).symbol;
}

uint32_t GetCurrencyColour(CurrencyType type) {
    return LookOf(type).colour;
}

const std::string& GetCurrencyColourHex(CurrencyType type) {
    return LookOf(type).colourHex;
}

}  // namespace gridlane

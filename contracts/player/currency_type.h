// What the player pays with.
#pragma once

#include <cstdint>
#include <string>

#include "engine/core/enum_type.h"

namespace gridlane {

/// A currency is stored and sent as its number. Its name is that of the balance.
NAMED_ENUM(CurrencyType, int, Free, Cash, Gold, FestivalPasses, InventoryItem)

/// The key of the balance in the server's records.
const std::string& GetCurrencyServerName(CurrencyType type);
/// The character that the game's fonts draw as the currency's icon; empty when it has none.
const std::string& GetCurrencySymbol(CurrencyType type);
/// The currency's colour as 0xRRGGBB, and as text for coloured parts of labels.
uint32_t GetCurrencyColour(CurrencyType type);
const std::string& GetCurrencyColourHex(CurrencyType type);

}  // namespace gridlane

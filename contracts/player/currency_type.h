// What the player pays with.
#pragma once

#include <cstdint>
#include <string>

#include "engine/core/enum_type.h"

namespace gridlane {

/// Stored and sent as its number; the name is that of the balance.
NAMED_ENUM(CurrencyType, int, Free, Cash, Gold, FestivalPasses, InventoryItem)

/// The key of the balance in the server's records.
const std::string& GetCurrencyServerName(CurrencyType type);
/// The character that the game's fonts draw as the currency's icon; empty when it has none.
const std::string& GetCurrencySymbol(CurrencyType type);
/// 0xRRGGBB, and the same as text for coloured parts of labels.
uint32_t GetCurrencyColour(CurrencyType type);
const std::string& GetCurrencyColourHex(CurrencyType type);

}  // namespace gridlane

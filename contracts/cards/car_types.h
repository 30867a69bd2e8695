// What a car is: the words of its definition, of its card and of its packs. Design sheets name the values; the
// numbers are stored and sent.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(CardType, int, Unknown = -1, Normal, Prize)
NAMED_ENUM(CarType, int, Unknown = -1, Standard, Special, Ultimate)
NAMED_ENUM(LicenceType, int, Single, StockDual, CompletedDual)
NAMED_ENUM(DriveType, int, Unknown = -1, FWD, RWD, FourWD)
NAMED_ENUM(GroundClearanceType, int, Unknown = -1, Low, Medium, High, VeryLow)
NAMED_ENUM(BodyStyleType, int, None = -1, Saloon, Hatchback, Estate, Coupe, Convertible, Roadster, Spyder, SUV, MPV,
           Pickup, Cabriolet, Van)
NAMED_ENUM(EnginePositionType, int, Unknown = -1, Front, Mid, Rear, Mixed, MidRear)
NAMED_ENUM(FuelType, int, Unknown = -1, Petrol, Diesel, Electric, Hybrid, Hydrogen, Bioethanol, Miscellaneous)
NAMED_ENUM(EngineType, int, Unknown = -1, Electric, V4, V6, V8, Motorsport)
NAMED_ENUM(CountryType, int, Unknown = -1, GreatBritain, Germany, Italy, France, USA, Australia, Japan, Switzerland,
           CzechRepublic, Spain, Austria, Sweden, SouthAfrica, China, Brazil, Netherlands, Croatia, Lebanon, SouthKorea,
           UAE, NewZealand, Malaysia, Mexico, Argentina, Denmark)

/// The parts of a car that can be upgraded. Every card stores one upgrade level for each of them.
NAMED_ENUM(CardUpgradeType, int, Engine, Weight, Chassis, Gearing)
inline constexpr int kNumCardUpgradeTypes = 4;

/// Where the server holds a card. A held card was won, and waits for the player to keep or sell it.
NAMED_ENUM(CardServerState, int, kNone = -1, kHeld, kKept, kSold, kFused)

NAMED_ENUM(CardPackType, int, Starter, Regular, Tutorial)
NAMED_ENUM(UpsellCardPackType, int, Standard, Flexible)

}  // namespace gridlane

// Something that a player has done and that goals may ask for.
#pragma once

#include <string>

#include "contracts/progression/objective_type.h"

namespace gridlane {

class CardData;

struct Deed {
    ObjectiveType type = ObjectiveType::None;
    int amount = 1;
    std::string subject{};          // the id of the match, event, ladder, lesson or item
    const CardData* car = nullptr;  // the car that was won, upgraded, fused or sold
};

}  // namespace gridlane

// The signs for the weather of a match.
#pragma once

#include "contracts/match/race_types.h"
#include "engine/view/sprite.h"

namespace gridlane {

/// Changeable is for a match in which only some races are wet.
std::shared_ptr<Sprite> WeatherSprite(WeatherType weather);

}  // namespace gridlane

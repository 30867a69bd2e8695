// The icons for the weather of a match.
#pragma once

#include "contracts/match/race_types.h"
#include "engine/ui/image.h"
#include "engine/view/sprite.h"

namespace gridlane {

/// "Changeable" is for matches in which only some of the races are wet.
std::shared_ptr<Sprite> WeatherSprite(WeatherType weather);
/// Shows the icon, and rain over all of the picture or half of it.
void ShowWeather(WeatherType weather, const Ref<Image>& sign, const Ref<Image>& rain);

}  // namespace gridlane

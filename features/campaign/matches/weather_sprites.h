// The signs for the weather of a match.
#pragma once

#include "contracts/match/race_types.h"
#include "engine/ui/image.h"
#include "engine/view/sprite.h"

namespace gridlane {

/// Changeable is for a match in which only some races are wet.
std::shared_ptr<Sprite> WeatherSprite(WeatherType weather);
/// The sign, and rain over all or half of a picture.
void ShowWeather(WeatherType weather, const Ref<Image>& sign, const Ref<Image>& rain);

}  // namespace gridlane

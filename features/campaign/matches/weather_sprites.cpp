/*
 * Finds the icon for a weather value by its asset name and applies it together with the rain.
 */
#include "features/campaign/matches/weather_sprites.h"

#include "engine/assets/assets.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

std::shared_ptr<Sprite> WeatherSprite(WeatherType weather) {
    return Assets::Get<Sprite>("IconWeather" + ToText(weather));
}

void ShowWeather(WeatherType weather, const Ref<Image>& sign, const Ref<Image>& rain) {
    UIUtils::SetSprite(sign, WeatherSprite(weather));
    UIUtils::SetGameObjectActive(rain, weather != WeatherType::Dry);
    // Wet fills the whole picture and other values half. For Dry the image is hidden anyway.
    UIUtils::SetImageFillAmount(rain, weather == WeatherType::Wet ? 1 : 0.5f);
}

}  // namespace gridlane

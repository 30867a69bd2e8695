#include "features/campaign/matches/weather_sprites.h"

#include "engine/assets/assets.h"

namespace gridlane {

std::shared_ptr<Sprite> WeatherSprite(WeatherType weather) {
    return Assets::Get<Sprite>("IconWeather" + ToText(weather));
}

}  // namespace gridlane

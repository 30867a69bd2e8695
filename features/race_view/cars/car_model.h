// A card's car, made ready for a race.
#pragma once

#include "engine/assets/object_template.h"
#include "features/race_view/playback/playback.h"
#include "features/race_view/tracks/track_data.h"

namespace gridlane {

class CardData;

/// "Coupe": the model that the car names, or else its body. Its meshes and its livery begin so.
std::string CarModelName(const CardData& car);
/// "Car_Coupe"
std::string CarTemplateName(const CardData& car);

/// It takes the place of the track's placeholder, or of the last race's car: in its card's colour and size, and with
/// the lights that track and weather call for.
void SetupCarModel(const ObjectTemplate& model, Racer racer, TrackData& track, const Playback& playback);

}  // namespace gridlane

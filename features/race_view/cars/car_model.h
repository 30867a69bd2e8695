// Turns the car on a card into a model for the race.
#pragma once

#include "engine/assets/object_template.h"
#include "features/race_view/playback/playback.h"
#include "features/race_view/tracks/track_data.h"

namespace gridlane {

class CardData;

/// The model that the card names, "Pellworth_Dabchick_1961", else its body: "Coupe". The names of its meshes and livery
/// begin with this.
std::string CarModelName(const CardData& car);
/// The name of the model's template: "Car_Coupe". tools/cars makes those of all cars.
std::string CarTemplateName(const CardData& car);

/// Replaces the track's placeholder, or the car of the last race. The car gets the colour and size that its card says,
/// and lights that suit the track and the weather.
void SetupCarModel(const ObjectTemplate& model, Racer racer, TrackData& track, const Playback& playback);

}  // namespace gridlane

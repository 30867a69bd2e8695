/*
 * Swaps the object that stands for a racer on the track for a freshly made car. SetupCarModel
 * works on the track's own reference, copies the place and rotation of the old object, and
 * destroys it only after that. Paint and lights come last, because they go through the CarMarker
 * of the new car. SetupLights chooses the lights from the track's baked light, its
 * SpotlightManager and the weather.
 */
#include "features/race_view/cars/car_model.h"

#include "cards/card_record.h"
#include "engine/view/graphics.h"
#include "features/race_view/cars/car_marker.h"
#include "features/race_view/lighting/prefab_lightmap_data.h"
#include "features/race_view/rendering/shader_lods.h"

namespace gridlane {

static bool AreHeadlightsShaderSupported() {
    return Graphics::IsKeywordEnabled(ShaderLods::GetLodKeyword(ShaderLods::HighLod)) ||
           Graphics::IsKeywordEnabled(ShaderLods::GetLodKeyword(ShaderLods::MidLod));
}

static void SetupLights(CarMarker& marker, const TrackData& track, const ChallengeData& challenge) {
    Ref<PrefabLightmapData> bakedLight = track.Owner().FindBelow<PrefabLightmapData>(Inactive::Include);
    marker.SetBlendProbes(bakedLight && bakedLight->m_probes);
    Ref<SpotlightManager> manager = track.Owner().FindBelow<SpotlightManager>(Inactive::Include);
    bool hasBeams = manager && AreHeadlightsShaderSupported();
    if (manager) {
        manager->SetEnabled(hasBeams);
    }
    marker.SetSpotlightsEnabled(hasBeams, manager);
    // Only night tracks have a manager. There the headlights are on even if their beams can't be drawn.
    marker.EnableHeadlights(track.m_headlightsOn || challenge.GetWeatherType() == WeatherType::Wet || manager);
}

std::string CarModelName(const CardData& car) {
    return car.GameCarModel().empty() ? ToText(car.PrimaryBody()) : car.GameCarModel();
}

std::string CarTemplateName(const CardData& car) {
    return "Car_" + CarModelName(car);
}

void SetupCarModel(const ObjectTemplate& model, Racer racer, TrackData& track, const Playback& playback) {
    Ref<SceneObject>& place = racer == Racer::Player ? track.m_player : track.m_opponent;
    // The old car's lamps leave the manager's list before the car is destroyed, along with entries
    // that are already empty. Lamps that aren't below the old car stay in the list.
    if (Ref<SpotlightManager> manager = track.Owner().FindBelow<SpotlightManager>(Inactive::Include)) {
        std::erase_if(manager->m_spotlights,
                      [&](const Ref<Light>& light) { return !light || light->Owner().IsBelow(*place); });
    }
    const CardData& card = playback.CardOf(racer).CardData();
    SceneObject& car = model.Instantiate(&track.Owner());
    car.GetTransform().SetPosition(place->GetTransform().Position());
    car.GetTransform().SetRotation(place->GetTransform().Rotation());
    // The factors multiply: a card with scale 1.1 on a track with scale 2 gives 2.2.
    car.GetTransform().SetLocalScale(card.ModelScale() * track.m_carMeshScale);
    if (!car.Children().empty()) {
        car.Children()[0]->GetTransform().SetLocalAngles({0, 0, 0});
    }
    // `place` is a reference, so this also updates the track. The next race finds this car there
    // and replaces it in the same way.
    std::exchange(place, car)->Destroy();
    if (Ref<CarMarker> marker = car.Find<CarMarker>()) {
        marker->Tint(card.Color());
        SetupLights(*marker, track, *playback.challenge);
    }
}

}  // namespace gridlane

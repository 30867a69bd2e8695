/*
 * Builds the track of a race in steps that rely on each other. AsyncLoadTrackObject instantiates
 * the template and passes it to Prepare, which stores the challenge and the track's data and makes
 * the lines; a track that is already in the scene starts at Prepare. The materials need that
 * challenge, and the scenery needs the data and the object. ApplySurfaceTags comes after the
 * materials, because it hands them out by index. Destroy removes the object and returns everything
 * to the empty state.
 */
#include "features/race_view/tracks/loaded_track.h"

#include "engine/assets/object_template.h"
#include "engine/view/light.h"
#include "engine/view/static_batch.h"
#include "features/race_view/lighting/track_render_settings.h"
#include "features/race_view/scenery/scenery.h"
#include "features/race_view/sound/environment_track.h"
#include "features/race_view/tracks/challenge_variant_object_enabler.h"
#include "foundation/log/debug_utils.h"
#include "platform/assets/resource_manager.h"

namespace gridlane {

namespace {

bool IsFrozen(SurfaceType surface) {
    return surface == SurfaceType::Snow || surface == SurfaceType::Ice;
}

// Changes only the first occurrence, and returns the text as it is if there is none: with "Wet"
// and "Dry", "DirtWet" becomes "DirtDry", while "DirtDry" stays.
std::string WithFirstReplaced(std::string text, std::string_view part, std::string_view other) {
    size_t place = text.find(part);
    return place == std::string::npos ? text : text.replace(place, part.size(), other);
}

// The callback writes into the caller's variable by reference, so that variable has to outlive the
// load. The callers here await the routine and then test the variable for null.
template <class T>
Routine LoadInto(std::shared_ptr<T>& asset, const std::string& name) {
    return ResourceManager::LoadResourceAsync<T>(name, false, [&asset](const std::shared_ptr<T>& it) { asset = it; });
}

// The words are tried in this order, and the first one found in the tag decides. A tag with none
// of them belongs on every surface. Ice doesn't count as snow here.
bool BelongsOn(SurfaceType surface, const std::string& tag) {
    auto has = [&](const char* word) { return tag.find(word) != std::string::npos; };
    return has("TrackRoadMarks") ? IsTarmac(surface)
           : has("DirtOnly")     ? surface == SurfaceType::DirtDry || surface == SurfaceType::DirtWet
                                 : !has("SnowOnly") || surface == SurfaceType::Snow;
}

}  // namespace

// Only Temperate and Alpine are adapted to the conditions; any other variant is returned
// unchanged. The first surface of the race decides about snow, so Alpine on ice in wet weather
// gives AlpineSnow, not AlpineWet.
TrackModelVariant LoadedTrack::GetTrackVariantType(const ChallengeData& challenge) {
    using enum TrackModelVariant;
    TrackModelVariant variant = challenge.m_variant;
    if (variant != Temperate && variant != Alpine) {
        return variant;
    }
    if (IsFrozen(challenge.GetSurface(0))) {
        return variant == Temperate ? TemperateSnow : AlpineSnow;
    }
    if (challenge.GetWeatherType() == WeatherType::Wet) {
        return variant == Temperate ? TemperateWet : AlpineWet;
    }
    return variant;
}

// An entry without a resource name is passed over as if it weren't listed. The name of the first
// entry may be empty too, which AsyncLoadTrackVariant treats like having no scenery.
std::string LoadedTrack::GetTrackVariantPrefabName(TrackModelVariant variant) const {
    if (!m_trackData || m_trackData->m_trackVariants.empty()) {
        return "";
    }
    for (const TrackVariant& entry : m_trackData->m_trackVariants) {
        if (entry.m_variantType == variant && !entry.m_resourceName.empty()) {
            return entry.m_resourceName;
        }
    }
    return m_trackData->m_trackVariants[0].m_resourceName;
}

// The challenge is taken by value, so the routine keeps it alive while it waits for the template.
Routine LoadedTrack::AsyncLoadTrackObject(std::shared_ptr<ChallengeData> challenge) {
    const std::string name = challenge->m_trackTemplateFilename;
    std::shared_ptr<ObjectTemplate> trackTemplate;
    AWAIT(LoadInto(trackTemplate, name));
    if (!trackTemplate) {
        DebugUtils::LogError(this, "Failed to load track prefab: " + name);
        co_return;
    }
    m_trackObject = trackTemplate->Instantiate();
    if (Ref<TrackData> data = m_trackObject->Find<TrackData>()) {
        Prepare(challenge, *data);
    } else {
        DebugUtils::LogError(this, name + " does not contain TrackData!");
        // Takes the instance out of the scene again, so that no track without data is left behind.
        Destroy();
    }
}

// Needs no earlier step, as it takes the track object from the owner of the data. The challenge
// and the data must be stored before DressForWeather, which reads both.
void LoadedTrack::Prepare(std::shared_ptr<ChallengeData> challenge, TrackData& data) {
    m_challenge = std::move(challenge);
    m_trackData = data;
    m_trackObject = data.Owner();
    data.m_player->SetActive(false);
    data.m_opponent->SetActive(false);
    // The simulation keeps its own reference to the curve, which stays valid when this track is unloaded.
    if (!m_challenge->m_isSplineLoaded) {
        m_challenge->LoadTrackSplineNow();
    }
    // Cleared first, because a curve that can't make a line would otherwise leave the line of the
    // previous track in place.
    m_line.reset();
    m_cameraLine.reset();
    if (TrackLine::CanBeMadeOf(data.m_trackSpline)) {
        m_line.emplace(data.m_trackSpline, m_challenge->m_doesTrackLoop, data);
    }
    // The camera's line never loops, even on a track that does.
    if (TrackLine::CanBeMadeOf(data.m_cameraSpline)) {
        m_cameraLine.emplace(data.m_cameraSpline, false, data);
    }
    DressForWeather();
    m_specialTrackCams = m_trackObject->FindAllBelow<SpecialTrackCam>(Inactive::Include);
}

void LoadedTrack::DressForWeather() const {
    SurfaceType surface = m_challenge->GetSurface(0);
    if (IsFrozen(surface)) {
        m_trackData->ApplySnowMaterials();
    }
    if (!IsTarmac(surface)) {
        m_trackData->HideRoadMarkings();
    }
    if (m_challenge->GetWeatherType() == WeatherType::Wet) {
        m_trackData->ApplyWetMaterials();
    } else {
        // The ambient colour isn't part of the track, and ApplyWetMaterials tints it. Without this
        // reset, a dry race after a wet one would keep the tint.
        Surroundings::SetAmbient(Color(1, 1, 1));
    }
}

// Sets one empty place for each surface before loading, so that a material's index equals that of
// its surface. The materials are loaded one after another.
Routine LoadedTrack::AsyncLoadTrackMaterials() {
    m_trackMaterials.assign(m_challenge->NumSurfaces(), nullptr);
    for (size_t i = 0; i < m_trackMaterials.size(); ++i) {
        AWAIT(LoadMaterial(i));
    }
}

/// Tries the materials from the most specific to the most general: for this scenery, for this track, the dry one of
/// this track, and the dry one for all tracks.
Routine LoadedTrack::LoadMaterial(size_t index) {
    // For the template "TrackHill", the surface DirtWet and the variant Alpine, the names tried
    // are HillDirtWetAlpineMat, HillDirtWetMat, HillDirtDryMat and DirtDryMat. The variant is the
    // one stored in the challenge, not the result of GetTrackVariantType.
    const std::string track = WithFirstReplaced(m_challenge->m_trackTemplateFilename, "Track", "");
    const std::string surface(ToText(m_challenge->GetSurface(static_cast<int>(index))));
    const std::string dry = WithFirstReplaced(surface, "Wet", "Dry");
    std::shared_ptr<Material> material;
    AWAIT(LoadInto(material, track + surface + ToText(m_challenge->m_variant) + "Mat"));
    if (!material) {
        AWAIT(LoadInto(material, track + surface + "Mat"));
    }
    if (!material) {
        AWAIT(LoadInto(material, track + dry + "Mat"));
        // A dry material that stands in for a wet one is copied before it is renamed, so that the
        // loaded asset keeps its name. If the surface has no "Wet" in its name, both names are
        // equal and no copy is made.
        if (material && dry != surface) {
            material = material->Copy();
            material->name += "WET";
        }
    }
    if (!material) {
        Log::Warning(fmt::format("Couldn't find track material '{}' ... Falling back on generic version '{}' instead",
                                 track + dry + "Mat", dry + "Mat"));
        AWAIT(LoadInto(material, dry + "Mat"));
    }
    m_trackMaterials[index] = material;
}

Routine LoadedTrack::AsyncLoadTrackVariant(TrackModelVariant variant) {
    const std::string name = GetTrackVariantPrefabName(variant);
    // Comes before the checks, so the fog is off even if no scenery can be loaded.
    Surroundings::SwitchFogOff();
    if (name.empty()) {
        DebugUtils::LogError(
            this,
            fmt::format("ChallengeRenderer:AsyncLoadTrackVariant - NO track variant to load for {}", ToText(variant)));
        co_return;
    }
    std::shared_ptr<ObjectTemplate> sceneryTemplate;
    AWAIT(LoadInto(sceneryTemplate, name));
    // The track is tested again after the wait, since Destroy clears m_trackObject.
    if (!sceneryTemplate || !m_trackObject) {
        co_return;
    }
    // Runs before the new scenery is instantiated, so it reaches the track's own parts and not
    // those of that scenery. Inactive ones are included, or a part that was hidden once could not
    // be shown again.
    for (const auto& enabler : m_trackObject->FindAllBelow<ChallengeVariantObjectEnabler>(Inactive::Include)) {
        enabler->SetEnabledForVariant(variant);
    }
    Ref<SceneObject> scenery = sceneryTemplate->Instantiate(m_trackObject.Get());
    if (Ref<Scenery> builder = scenery->Find<Scenery>()) {
        // The scenery has to be built before its objects are combined below.
        AWAIT(builder->Building());
    }
    Ref<TrackRenderSettings> settings = TrackRenderSettings::Instance();
    bool isOverridden = settings && settings->m_staticBatchingRootObjectOverride;
    StaticBatch::Combine(isOverridden ? *settings->m_staticBatchingRootObjectOverride : *scenery);
}

// Reaches only what is below the track object at the time of the call. Pieces that are added later
// keep their material and stay visible.
void LoadedTrack::ApplySurfaceTags() const {
    for (const Ref<MeshRenderer>& renderer : m_trackObject->FindAllBelow<MeshRenderer>(Inactive::Include)) {
        const std::string& tag = renderer->Owner().Tag();
        if (tag.find("TrackSurface") == std::string::npos) {
            if (!BelongsOn(m_challenge->GetSurface(0), tag)) {
                renderer->Owner().SetActive(false);
            }
            continue;
        }
        // Only the last character counts: "TrackSurface2" gives 2, and a tag that doesn't end in a
        // digit gives 0. The tag can't be empty here, as it contains "TrackSurface". The cast is
        // needed because std::isdigit is undefined for negative characters.
        size_t index = std::isdigit(static_cast<unsigned char>(tag.back())) ? tag.back() - '0' : 0;
        if (index < m_trackMaterials.size()) {
            renderer->material = m_trackMaterials[index];
        } else {
            DebugUtils::LogError(this,
                                 fmt::format("Track surface index {} is out of range!  Challenge Name: {}, Variant: {}",
                                             index, m_challenge->Name(), ToText(m_challenge->m_variant)),
                                 "AsyncLoadTrack");
        }
    }
}

bool LoadedTrack::Destroy() {
    // Kept in a local variable, because the next line clears all members, m_trackObject among
    // them.
    Ref<SceneObject> object = m_trackObject;
    *this = {};
    if (object) {
        object->Destroy();
    }
    return static_cast<bool>(object);
}

Ref<SceneObject> LoadedTrack::CarOf(Racer racer) const {
    return !m_trackData ? nullptr : racer == Racer::Player ? m_trackData->m_player : m_trackData->m_opponent;
}

void LoadedTrack::SetSpecialCameraScriptsEnabled(bool enabled) const {
    for (const Ref<SpecialTrackCam>& camera : m_specialTrackCams) {
        if (camera) {
            // Done for both values of the flag, and before the camera is switched on or off.
            camera->HandBack();
            camera->SetEnabled(enabled);
        }
    }
}

void LoadedTrack::SetPlaceHeard(bool isHeard) const {
    if (m_trackObject) {
        for (const Ref<EnvironmentTrack>& place : m_trackObject->FindAllBelow<EnvironmentTrack>(Inactive::Include)) {
            // Starts the sounds through the same call that tells them that the music has stopped.
            // WindNoise also looks up the race view in it.
            isHeard ? place->OnMusicStopped() : place->FadeOut();
        }
    }
}

}  // namespace gridlane

/*
 * Runs two chains of routines, one for the track and one for each race on it. An event starts
 * AsyncLoadTrack, which ends with Track_Loaded. SetupPlayback then starts one LoadCar for each
 * racer, and TransitionTrackCamera, which waits for both. From then on the caller's clock drives
 * the cars, the sound and the camera. The methods share m_playback: once it is emptied, HasCars is
 * false and the frame methods leave the cars alone. The routines read it too, so they are stopped
 * before it is replaced.
 */
#include "features/race_view/challenge_renderer.h"

#include "cards/card_record.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/assets/object_template.h"
#include "engine/view/baked_light.h"
#include "engine/view/graphics.h"
#include "engine/view/large_texture.h"
#include "engine/view/window.h"
#include "features/race_view/cars/car_model.h"
#include "features/race_view/lighting/track_render_settings.h"
#include "foundation/log/debug_utils.h"
#include "foundation/maths/curve_utils.h"
#include "platform/assets/resource_manager.h"
#include "platform/audio/audio_manager.h"
#include "platform/corvex_core.h"
#include "platform/services/corvex_analytics.h"

namespace gridlane {

DESCRIBED(ChallengeRenderer)

namespace {

const bool s_registered = ModuleTable::Register<ChallengeRenderer>();

/// Draws the line as a narrow band.
void DrawSpline(const TrackLine* line, const Ref<MeshRenderer>& renderer) {
    if (!line || !renderer) {
        return;
    }
    std::vector<MeshVertex> vertices;
    std::vector<uint32_t> triangles;
    // There is one pair of vertices for each whole number up to the end: a line whose LastPoint()
    // is 2.5 is sampled at 0, 1 and 2.
    for (float point = 0; point <= line->LastPoint(); ++point) {
        // `next` is the index that the first vertex of the new pair will get. At the second point
        // it is 2, so the triangles are 0, 2, 1 and 1, 2, 3, which fill the band between the last
        // pair and this one. The first point has nothing to join.
        if (auto next = static_cast<uint32_t>(vertices.size()); next > 0) {
            triangles.insert(triangles.end(), {next - 2, next, next - 1, next - 1, next, next + 1});
        }
        glm::vec3 left = 0.05f * glm::cross(line->DirectionAt(point), glm::vec3(0, 1, 0));
        glm::vec3 middle = line->PointAt(point).m_pos;
        vertices.insert(vertices.end(), {{.position = middle + left}, {.position = middle - left}});
    }
    renderer->mesh = std::make_shared<Mesh>(std::move(vertices), std::move(triangles));
}

}  // namespace

void ChallengeRenderer::OnFirstFrame() {
    m_subscriptions.Listen(this, {UIEventCode::Track_Load}, &ChallengeRenderer::OnTrackLoad);
    m_subscriptions.Listen(this, {UIEventCode::Track_Load_Info}, &ChallengeRenderer::OnTrackLoadInfo);
    m_subscriptions.Listen(this, {UIEventCode::Track_Unload}, &ChallengeRenderer::DestroyTrack);
}

void ChallengeRenderer::OnDestroyed() {
    DestroyTrack();
    m_subscriptions.clear();
}

// ---- The track

void ChallengeRenderer::OnTrackLoad(const std::shared_ptr<ChallengeData>& challenge) {
    if (m_trackLoading) {
        DebugUtils::LogError(this,
                             fmt::format("Request to load {} whilst {} is loading is not allowed!",
                                         challenge->m_trackTemplateFilename, m_challenge->m_trackTemplateFilename));
    } else {
        DestroyTrack();
        m_load = StartRoutine(AsyncLoadTrack(challenge));
    }
}

Routine ChallengeRenderer::AsyncLoadTrack(std::shared_ptr<ChallengeData> challenge) {
    m_trackLoading = true;
    m_challenge = challenge;
    BakedLight::Get().lightmaps.clear();
    Assets::ReleaseUnused();
    LargeTexture::KeepWithin(0);  // the track needs the room that the menus took
    // Hides the track while it is incomplete. A load that is cancelled after this never reaches
    // the line that shows it again, so DestroyTrack does that too.
    m_trackCamera->ShowTrack(false);
    AWAIT(m_track.AsyncLoadTrackObject(challenge));
    // A failed load leaves no data and skips only this block. The camera still has to be switched
    // back on below.
    if (m_track.Data()) {
        m_camera.ShowEstablishingView();
        m_trackCamera->EnablePostEffects(m_track.Data()->Owner());
        AWAIT(m_track.AsyncLoadTrackMaterials());
        AWAIT(m_track.AsyncLoadTrackVariant(LoadedTrack::GetTrackVariantType(*challenge)));
        m_track.ApplySurfaceTags();
        m_track.SetSpecialCameraScriptsEnabled(false);
    }
    m_trackCamera->ShowTrack(true);
    AWAIT(NextFrame);
    AWAIT(Until(&Graphics::IsComplete));
    HandOverRig();
    // Listeners may unload the track and start to load another one. That load then has nothing to do with this one.
    m_load = {};
    Route(UIEventCode::Track_Loaded, challenge);
    // m_trackLoading has stayed true while the listeners ran, so a Track_Load without a
    // Track_Unload before it was refused. If a listener sent both, m_load holds the new routine
    // and the flag stays true. Otherwise m_load is still empty and the flag becomes false.
    m_trackLoading = m_load.IsRunning();
}

// Takes a track whose data the sender already has. It starts no routine, and sends no Track_Loaded
// itself.
void ChallengeRenderer::OnTrackLoadInfo(const LoadTrackInfoData& info) {
    if (!info.challengeData || !info.trackData) {
        DebugUtils::LogError(this,
                             "ChallengeRenderer.OnTrackLoadInfo expected to receive a ChallengeData and TrackData!");
    } else {
        m_challenge = info.challengeData;
        m_track.Prepare(m_challenge, *info.trackData);
        m_camera.ShowEstablishingView();
        HandOverRig();
    }
}

// Both callers set m_challenge first, since the log line reads it.
void ChallengeRenderer::HandOverRig() const {
    if (m_track.Data() && m_track.Data()->m_dollyRigCameraController) {
        m_trackCamera->SetDollyRigController(m_track.Data()->m_dollyRigCameraController);
    } else {
        m_trackCamera->ResetDollyRigDollyPath();
    }
    CorvexCore::Log(fmt::format("Using DollyRig Track Camera: {}  -  Track: {}",
                                UsingDollyRigTrackCam() ? "True" : "False", m_challenge->m_trackTemplateFilename));
}

// Works at any stage of a load. The routines stop before m_playback is emptied, because LoadCar
// keeps using a card from it across its waits. Track_Unloaded is sent only when m_track.Destroy()
// returns true.
void ChallengeRenderer::DestroyTrack() {
    m_trackLoading = false;
    StopRoutine(m_load);
    StopSettingUp();
    m_playback = {};
    if (m_trackCamera) {
        m_trackCamera->ShowTrack(true);
    }
    if (m_track.Destroy()) {
        StopWeatherEffects();
        Window::KeepDisplayAwake(false);
        Route(UIEventCode::Track_Unloaded);
    }
}

void ChallengeRenderer::StopWeatherEffects() const {
    if (m_vfxCamera) {
        m_vfxCamera->EnableVFX(VFXCamera::VFXType::Rain, false);
        m_vfxCamera->EnableVFX(VFXCamera::VFXType::Snow, false);
    }
}

// ---- The playback

void ChallengeRenderer::RaceViewStarted() {
    if (!m_vfxCamera || !m_challenge) {
        return;
    }
    bool isWet = m_challenge->GetWeatherType() == WeatherType::Wet;
    bool snows = m_challenge->GetSurface(0) == SurfaceType::Snow;
    // Rain wins over snow: a wet race whose first surface is snow gets rain.
    m_trackCamera->SetCurrentWeather(isWet ? WeatherEffect::Rain : snows ? WeatherEffect::Snow : WeatherEffect::None);
    if (Ref<TrackRenderSettings> settings = TrackRenderSettings::Instance()) {
        settings->m_cloudCover = settings->m_trackWetness = isWet ? 1 : 0;
        settings->m_globalDarken = isWet ? 0.8f : 1;
        settings->PublishWeather();
    }
    m_track.SetPlaceHeard(true);
}

void ChallengeRenderer::RaceViewEnded() {
    StopSettingUp();  // otherwise an engine would start after the race, and idle until the track goes
    m_track.SetPlaceHeard(false);
    StopWeatherEffects();
    m_playerSound.Kill();
    m_track.SetSpecialCameraScriptsEnabled(false);
    if (RecordCamCurve) {
        m_camera.WriteRecordedCurve();
    }
    CameraFollowCarMode = false;
}

void ChallengeRenderer::StopSettingUp() {
    for (const Started& routine : {m_carLoads[0], m_carLoads[1], m_transition}) {
        StopRoutine(routine);
    }
}

// Can be called again for another race on the same track, since it first stops what the last call
// started. Whatever isn't named in the new m_playback goes back to its default, the speed
// included, so a speed that was set earlier is lost.
void ChallengeRenderer::SetupPlayback(std::shared_ptr<ChallengeData> challenge, std::shared_ptr<ChallengeResult> result,
                                      float currentTime, float animDuration) {
    StopSettingUp();
    m_challenge = challenge;
    m_playback = {.challenge = std::move(challenge), .result = std::move(result), .animDuration = animDuration};
    m_player.Reset();
    m_opponent.Reset();
    if (!HasCars()) {
        return;
    }
    Window::KeepDisplayAwake(true);
    if (!std::exchange(m_shadersPrewarmed, true)) {
        std::ranges::for_each(m_shaderVariants, &Shader::WarmUp);
    }
    // These handles must be in place before the camera routine starts, since it waits for exactly
    // these two.
    m_carLoads = {StartRoutine(LoadCar(Racer::Player)), StartRoutine(LoadCar(Racer::Opponent))};
    m_camera.ResetTrackCameraState();
    m_transition = StartRoutine(TransitionTrackCamera());
    DrawSpline(m_track.Line(), m_trackSplineRenderer);
    DrawSpline(m_track.CameraLine(), m_cameraSplineRenderer);
    UpdatePlayback(currentTime);
    m_track.SetSpecialCameraScriptsEnabled(true);
}

// The sounds are requested first, so that they can load while the car does. The volume is read
// once: a player who turns it up later gets no engine in this race. `card` is still used after the
// first wait, so m_playback may change only after StopSettingUp.
Routine ChallengeRenderer::LoadCar(Racer racer) {
    const CardData& card = m_playback.CardOf(racer).CardData();
    bool hasVoice = racer == Racer::Player && AudioManager::SFXVolume() > 0;
    if (hasVoice && m_carSounds.IsEmpty()) {
        for (const char* sounds : {"V8", "Tyre", "Gravel"}) {
            m_carSounds.Add<SoundClip>(sounds);
        }
    }
    AssetsAhead parts;
    // A card without a model name whose body is "Coupe" asks for cars/Coupe and race_cars/Coupe
    // here, and for the template Car_Coupe after that.
    parts.Add<Mesh>("cars/" + CarModelName(card));
    parts.Add<Texture>("race_cars/" + CarModelName(card));
    AWAIT(parts.AllLoaded());
    std::shared_ptr<ObjectTemplate> model;
    AWAIT(LoadCarModel(card, model));
    PlaceCar(racer, model);
    if (hasVoice) {
        AWAIT(GivePlayerVoice());
    }
}

/// `model` stays empty when there isn't even the default one.
Routine ChallengeRenderer::LoadCarModel(const CardData& card, std::shared_ptr<ObjectTemplate>& model) {
    auto keep = [&model](const std::shared_ptr<ObjectTemplate>& loaded) { model = loaded; };
    AWAIT(ResourceManager::LoadResourceAsync<ObjectTemplate>(CarTemplateName(card), false, keep));
    if (!model) {
        AWAIT(ResourceManager::LoadResourceAsync<ObjectTemplate>(kDefaultCar, false, keep));
    }
}

// If no model was loaded, the object that stood there stays, and the race goes on with it. The
// steps after the error apply to it as well: it is hidden before a rolling start, and becomes the
// target of the rigs.
void ChallengeRenderer::PlaceCar(Racer racer, const std::shared_ptr<ObjectTemplate>& model) {
    bool isPlayer = racer == Racer::Player;
    if (model) {
        SetupCarModel(*model, racer, *m_track.Data(), m_playback);
        FadeOpponentCarOnOverlap();  // from its first picture on, not only once the race has begun
    } else {
        const CardRecord& card = m_playback.CardOf(racer);
        CorvexAnalytics::LogToCrashlytics(fmt::format("Failed to load {} car for: {}-{}",
                                                      isPlayer ? "player" : "opponent",
                                                      card.CardData().FullDisplayName(), card.Guid().ToString()));
        DebugUtils::LogError(this, "Unable to load car model prefab!", "SetupCarModel");
    }
    if (m_playback.StartsRolling()) {
        m_track.CarOf(racer)->SetActive(false);  // it would be seen waiting far behind the line
    }
    if (TrackCamera::AreRigsWanted()) {
        Route(EnumValue(isPlayer ? GameEventCode::DollyRig_SetRaceVirtualCameraTargetPlayer
                                 : GameEventCode::DollyRig_SetRaceVirtualCameraTargetOpponent),
              CarOf(racer).Marker());
    }
}

// The engine is a V8 whatever the card says. As this runs within LoadCar, the wait in
// TransitionTrackCamera covers the sound too.
Routine ChallengeRenderer::GivePlayerVoice() {
    AWAIT(m_carSounds.AllLoaded());
    AWAIT(ResourceManager::LoadResourceAsync<ObjectTemplate>(
        fmt::format("CarSFX_{}", ToText(EngineType::V8)), false,
        [this](const std::shared_ptr<ObjectTemplate>& sounds) { m_playerSound.SetupCarSFX(sounds); }));
}

// The cars load during the flight, so the slower of the two decides how long the race screen
// waits. Cars that PlaceCar has hidden for a rolling start appear at the end, both at the same
// moment.
Routine ChallengeRenderer::TransitionTrackCamera() {
    AWAIT(m_camera.FlyToTheStart());
    AWAIT(Until([this] { return std::ranges::none_of(m_carLoads, &Started::IsRunning); }));
    AWAIT(Until(&Graphics::IsComplete));
    if (HasCars() && m_playback.StartsRolling()) {
        m_player.Marker()->Owner().SetActive(true);
        m_opponent.Marker()->Owner().SetActive(true);
    }
}

// The order matters: the fade is set from the distance before this move, while
// ShowPlayerBehindOpponent needs the new positions of both cars.
void ChallengeRenderer::UpdatePlayback(float currentTime) {
    m_playback.time = currentTime;
    if (HasCars()) {
        FadeOpponentCarOnOverlap();
        m_player.UpdateCar(currentTime);
        m_opponent.UpdateCar(currentTime);
        ShowPlayerBehindOpponent();
    }
}

void ChallengeRenderer::SkipPlayback(float skipTime) {
    if (HasCars()) {
        FadeOpponentCarOnOverlap();
        m_player.SkipTo(skipTime);
        m_opponent.SkipTo(skipTime);
    }
}

void ChallengeRenderer::UpdateSFX(float currentTime) {
    if (HasCars()) {
        m_playerSound.UpdateCarSFX(currentTime);
    }
}

// The camera comes after the cars, because it needs the distances that they have reached in this
// frame. On a track that lacks either line, this leaves the camera alone.
void ChallengeRenderer::LateUpdatePlayback(float currentTime) {
    if (HasCars() && m_track.Line() && m_track.CameraLine()) {
        m_camera.UpdateCamera(currentTime, m_player.Distance(), CarSeparation());
    }
}

// With the usual sine easing, the fade is 1 when the gap is 0, and 0.5 when it is 5. From 10 on,
// `min` holds the input at 1, so the fade is 0 and the car is solid. Only the opponent fades; the
// player's car stays as it is.
void ChallengeRenderer::FadeOpponentCarOnOverlap() const {
    constexpr float k_overlapFadeDist = 10;
    if (Ref<CarMarker> opponent = m_opponent.MarkerScript()) {
        float gap = glm::distance(m_player.Marker()->Position(), m_opponent.Marker()->Position());
        opponent->m_fade = 1 - CurveUtils::SineInOut(std::min(gap / k_overlapFadeDist, 1.f));
    }
}

void ChallengeRenderer::ShowPlayerBehindOpponent() const {
    Ref<CarMarker> player = m_player.MarkerScript();
    Ref<CarMarker> opponent = m_opponent.MarkerScript();
    if (player && opponent) {
        opponent->ShowBehind(*player);
    }
}

glm::vec3 ChallengeRenderer::MarkerPosition(const RacingCar& car) {
    Ref<CarMarker> script = car.MarkerScript();
    // A car that is hidden until a rolling start counts as not shown, so its name tag stays away
    // until then.
    return script && script->Owner().IsActiveInHierarchy() ? script->Position() : glm::vec3(-10000, -10000, 0);
}

void ChallengeRenderer::SetTextureOnPuck(const std::shared_ptr<Texture>& texture) const {
    Ref<CarMarker> opponent = m_opponent.MarkerScript();
    if (opponent && opponent->SetCarImage(texture)) {
        return;
    }
    if (Ref<RawImage> image = Owner().FindBelow<RawImage>(Inactive::Skip)) {
        image->SetTexture(texture);
    }
}

}  // namespace gridlane

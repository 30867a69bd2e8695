/*
 * Changes how a car looks by setting values on the materials of its parts, and runs the particles
 * and skid trails at its wheels. OnCreated gathers the parts that have a material, and the paint,
 * light and fade methods go through that list. Trails and particles are loaded from the first
 * frame on and may arrive later, so the methods that use them accept that they aren't there yet.
 * OnFrame passes on a changed fade and keeps the trails at the wheels.
 */
#include "features/race_view/cars/car_marker.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/call_later.h"
#include "features/race_view/rendering/shader_utils.h"
#include "platform/assets/resource_manager.h"

namespace gridlane {

DESCRIBED(CarMarker)

namespace {

const ValueId DISTANCE_TRAVELLED_SHADER_PROPERTY_ID = "_DistanceTravelled";
const ValueId WHEEL_RADIUS_SHADER_PROPERTY_ID = "_WheelRadius";
const ValueId STEERING_SHADER_PROPERTY_ID = "_Steering";
const ValueId kHiddenCar = "_HiddenCar";

// On a surface that isn't listed here, StartWheelParticles stops all the effects.
constexpr std::pair<SurfaceType, const char*> kSurfaceEffects[] = {{SurfaceType::DirtDry, "ParticleDirtSmoke"},
                                                                   {SurfaceType::DirtWet, "ParticleMudSmoke"},
                                                                   {SurfaceType::Sand, "ParticleSandSmoke"},
                                                                   {SurfaceType::Snow, "ParticleSnowSmoke"},
                                                                   {SurfaceType::Gravel, "ParticleGravelSmoke"},
                                                                   {SurfaceType::Ice, "ParticleIceSmoke"},
                                                                   {SurfaceType::AsphaltWet, "ParticleAsphaltWetSmoke"},
                                                                   {SurfaceType::Water, "ParticleWaterSmoke"}};

bool IsDrawnBy(const Material& material, std::string_view shader) {
    // Part of the name is enough, so a shader with a longer name matches too; a material without a
    // shader never does.
    return material.GetShader() && material.GetShader()->name.find(shader) != std::string::npos;
}

// Solid overwrites what is behind the car (One, Zero); blended mixes with it by opacity. In the
// target, blending only lowers alpha: an opacity of 0.25 over an alpha of 1 leaves 0 + 0.75 * 1 =
// 0.75.
void SetBlendMode(Material& material, bool blends) {
    using enum BlendFactor;
    auto set = [&](const char* name, BlendFactor blended, BlendFactor solid) {
        material.Set(name, static_cast<float>(blends ? blended : solid));
    };
    set("_SrcColourBlend", SourceAlpha, One);
    set("_DstColourBlend", OneMinusSourceAlpha, Zero);
    set("_SrcAlphaBlend", Zero, One);
    set("_DstAlphaBlend", OneMinusSourceAlpha, Zero);
    material.EnableKeyword("ALPHA_BLEND", blends);
    material.queue = blends ? 3000 : Material::kShadersQueue;
}

void ShowMeshesBelow(const Ref<SceneObject>& holder, bool show) {
    if (holder) {
        for (const Ref<MeshRenderer>& renderer : holder->FindAllBelow<MeshRenderer>(Inactive::Include)) {
            renderer->SetEnabled(show);
        }
    }
}

Ref<ParticleEmitter> SmokeOf(const Ref<Transform>& skidTrail) {
    return skidTrail ? skidTrail->Owner().FindBelow<ParticleEmitter>(Inactive::Skip) : nullptr;
}

}  // namespace

void CarMarker::OnCreated() {
    m_meshRenderers = Owner().FindAllBelow<MeshRenderer>(Inactive::Include);
    // The other methods use renderer->material without a check, so parts without one must not stay
    // in the list.
    std::erase_if(m_meshRenderers, [](const Ref<MeshRenderer>& renderer) { return !renderer->material; });
    for (const Ref<MeshRenderer>& renderer : m_meshRenderers) {
        // Tint, fade and lamps are set on these materials, and must not show on other cars that
        // use the same ones.
        renderer->OwnMaterial();
    }
    // Remembered before LayShadow first moves the blob, since each new position is worked out from
    // this offset.
    m_shadowBlobOffset = m_shadowBlob ? m_shadowBlob->LocalPosition() : glm::vec3(0);
    PutOnLivery();
    EnableBrakeLights(false);
}

void CarMarker::PutOnLivery() {
    if (m_livery) {
        m_livery->SetFilter(TextureFilter::Anisotropic);
        SetOnParts("_Livery", m_livery);
    }
    if (Ref<MeshRenderer> shell = Shell(); shell && shell->mesh) {
        const Bounds& body = shell->mesh->GetBounds();
        // The extent to the side and upwards, half the length, and the middle along z. A body from
        // z = -2 to z = 2.4 gives 2.2 and 0.2 for the last two.
        SetOnParts("_Size", glm::vec4(body.max.x, body.max.y, body.Size().z / 2, body.Center().z));  // of the shadow
        if (m_shellDepth) {
            m_shellDepth->mesh = shell->mesh;
        }
    }
}

Ref<MeshRenderer> CarMarker::Shell() const {
    // The first part with this name, or null; callers check for both a missing part and a missing
    // mesh.
    auto shell = std::ranges::find(m_meshRenderers, "Shell",
                                   [](const Ref<MeshRenderer>& renderer) { return renderer->Owner().Name(); });
    return shell == m_meshRenderers.end() ? nullptr : *shell;
}

void CarMarker::SetOnParts(ValueId value, const ShaderValue& to) const {
    for (const Ref<MeshRenderer>& renderer : m_meshRenderers) {
        // Parts whose material doesn't have this value are passed over, so callers needn't know
        // which parts use it.
        if (renderer->material->Has(value)) {
            renderer->material->Set(value, to);
        }
    }
}

void CarMarker::OnFirstFrame() {
    ShareTyreMaterial();
    LoadEffects();
}

void CarMarker::ShareTyreMaterial() {
    for (const Ref<MeshRenderer>& renderer : m_meshRenderers) {
        if (IsDrawnBy(*renderer->material, "Car Detail") && renderer->material->IsKeywordEnabled("WHEEL_SPINNING")) {
            // The first tyre's material serves all the tyres, so UpdateWheelSpin and Steer need to
            // set a value only once.
            m_tyreSharedMaterial = m_tyreSharedMaterial ? m_tyreSharedMaterial : renderer->material;
            m_tyreSharedMaterial->Set(WHEEL_RADIUS_SHADER_PROPERTY_ID, GetTransform().LocalScale().x);
            renderer->material = m_tyreSharedMaterial;
        }
    }
}

void CarMarker::LoadEffects() {
    using Template = std::shared_ptr<ObjectTemplate>;
    if (!m_skidTrailPositions.empty()) {
        StartRoutine(ResourceManager::LoadResourceAsync<ObjectTemplate>(
            "SkidTrail", true, [this](const Template& trail) { m_skidTrailPrefab = trail; }));
    }
    for (auto [surface, name] : kSurfaceEffects) {
        StartRoutine(
            ResourceManager::LoadResourceAsync<ObjectTemplate>(name, true, [this, surface](const Template& effect) {
                // An effect that can't be loaded gets no entry, and its surface then simply has no
                // particles.
                if (effect) {
                    SceneObject& holder = m_particlePosition ? m_particlePosition->Owner() : Owner();
                    m_particles[surface] = effect->Instantiate(&holder).FindBelow<ParticleEmitter>(Inactive::Include);
                }
            }));
    }
}

void CarMarker::OnFrame() {
    // The materials are touched only when the fade differs from the one last shown.
    if (std::exchange(m_shownFade, m_fade) != m_fade) {
        ShowFade();
    }
    UpdateSkidPosition();
}

void CarMarker::ShowBehind(const CarMarker& other) const {
    Ref<MeshRenderer> shell = other.Shell();
    if (m_fade > 0 && shell && shell->mesh) {
        const Bounds& body = shell->mesh->GetBounds();
        glm::mat4 box = glm::scale(glm::translate(glm::mat4(1), body.Center()), body.Size() / 2.f);
        // The box runs from -1 to 1 on each axis and is stretched to the other car's body. Its
        // inverse takes a point in the world into that box: with a body 4 long, a point 2 ahead of
        // its middle comes out at 1, and anything beyond 1 is outside. It is set only while this
        // car fades, and has to be set again whenever the other one moves.
        SetOnParts(kHiddenCar, glm::inverse(shell->GetTransform().ToWorld() * box));
    }
}

void CarMarker::ShowFade() {
    if (m_shellDepth) {
        // This copy of the shell, which got its mesh in PutOnLivery, is there only while the car
        // fades.
        m_shellDepth->Owner().SetActive(m_fade > 0);
    }
    for (const Ref<MeshRenderer>& renderer : m_meshRenderers) {
        Material& material = *renderer->material;
        if (IsDrawnBy(material, "Car Paint") || IsDrawnBy(material, "Car Detail")) {
            SetBlendMode(material, m_fade > 0);
            // No fade gives 1, a full fade k_minimumFade, and 0.5 the value halfway between. The
            // clamp catches a fade outside 0 to 1.
            material.Set("_Opacity", std::clamp(glm::mix(1.f, k_minimumFade, m_fade), 0.f, 1.f));
        } else {
            // Other shaders get both shares ready made: a fade of 0.25 gives 0.25 and 0.75.
            material.Set("_Fade", m_fade);
            material.Set("_OneMinusFade", 1 - m_fade);
        }
    }
}

// ---- Paint and lights

void CarMarker::Tint(const Color& colour) const {
    for (const Ref<MeshRenderer>& renderer : m_meshRenderers) {
        // Colours every part with this name, whereas Shell() finds only the first.
        if (renderer->Owner().Name() == "Shell") {
            renderer->material->Set("_Tint", colour);
            ShaderUtils::SetCarPaintGlossColour(*renderer->material, colour);
        }
    }
}

bool CarMarker::SetCarImage(const std::shared_ptr<Texture>& texture) const {
    bool hasOne = false;
    for (const Ref<MeshRenderer>& renderer : m_meshRenderers) {
        if (renderer->Owner().Name().find("CarImage") != std::string::npos) {
            renderer->material->Set("_MainTex", texture);
            hasOne = true;
        }
    }
    // False tells the caller that this car has no part to show an image on.
    return hasOne;
}

void CarMarker::ReplaceShader(const std::shared_ptr<Shader>& shader) const {
    for (const Ref<MeshRenderer>& renderer : m_meshRenderers) {
        // ShowFade and ShareTyreMaterial go by the name of the shader, so a new one can change
        // which parts they treat as paint or tyres.
        renderer->material->SetShader(shader);
    }
}

void CarMarker::SetBlendProbes(bool on) const {
    for (const Ref<MeshRenderer>& renderer : m_meshRenderers) {
        renderer->usesProbes = on;
    }
}

void CarMarker::SetSpotlightsEnabled(bool on, const Ref<SpotlightManager>& manager) const {
    if (!m_headlights) {
        return;
    }
    for (const Ref<Light>& light : m_headlights->FindAllBelow<Light>(Inactive::Include)) {
        light->SetEnabled(on);
        if (on) {
            // The manager is used only when switching on, and must not be null then.
            manager->AddSpotlight(*light);
        }
    }
}

void CarMarker::EnableBrakeLights(bool on) const {
    // Lamps can be meshes of their own, a value in the material of a part, or both; whichever a
    // car lacks is passed over.
    ShowMeshesBelow(m_brakeLights, on);
    SetOnParts("_BrakeLamps", on ? 1.f : 0.f);
}

void CarMarker::EnableHeadlights(bool on) const {
    ShowMeshesBelow(m_headlights, on);
    SetOnParts("_Headlamps", on ? 1.f : 0.f);
    if (m_headlightGroundGlow) {
        m_headlightGroundGlow->SetActive(on);
    }
}

void CarMarker::UpdateWheelSpin(float distanceTravelled) const {
    // There is no shared material until the first frame, nor on a car without spinning tyres, and
    // then nothing happens.
    if (m_tyreSharedMaterial) {
        m_tyreSharedMaterial->Set(DISTANCE_TRAVELLED_SHADER_PROPERTY_ID, distanceTravelled);
    }
}

void CarMarker::Steer(float angle) const {
    if (m_tyreSharedMaterial) {
        m_tyreSharedMaterial->Set(STEERING_SHADER_PROPERTY_ID, angle);
    }
}

void CarMarker::LayShadow(float yaw, float waterDepth) const {
    if (m_shadowBlob) {
        const Transform& car = GetTransform();
        // Measured in the car's own axes and always from the first offset, so nothing adds up over
        // the frames. With a fade of 0.5, a delta of 0.02 and water 0.1 deep, the blob lies 0.01 +
        // 0.1 = 0.11 higher than at first.
        glm::vec3 above = m_shadowBlobOffset + glm::vec3(0, m_fade * m_shadowBlobDelta + waterDepth, 0);
        m_shadowBlob->SetPosition(car.Position() + car.Rotation() * above);
        m_shadowBlob->SetRotation(car.Rotation() * RotationFromAngles({90, yaw, 0}));
        SetOnParts("_WaterDepth", waterDepth);
    }
}

// ---- What it leaves behind

void CarMarker::SetSurfaceType(SurfaceType surface) {
    // Has to be set first, because StartWheelParticles compares each effect with it.
    m_surfaceType = surface;
    StartWheelParticles();
}

void CarMarker::StartWheelParticles() const {
    for (const auto& [surface, effect] : m_particles) {
        // Only effects in the wrong state are touched, so one that is already playing isn't
        // started again.
        if (effect && effect->IsPlaying() != (surface == m_surfaceType)) {
            surface == m_surfaceType ? effect->Play() : effect->Stop();
        }
    }
}

// Leaves m_surfaceType alone, so StartWheelParticles can later resume the right effect.
void CarMarker::StopWheelParticles() const {
    for (const auto& [surface, effect] : m_particles) {
        if (effect) {
            effect->Stop();
        }
    }
}

void CarMarker::StartSkid() {
    // A second call during a skid adds no trails, and without the loaded template or a parent for
    // them there is no skid at all.
    if (IsSkidding() || !m_skidTrailPrefab || !Owner().Parent()) {
        return;
    }
    for (size_t i = 0; i < m_skidTrailPositions.size(); ++i) {
        // The trails belong to the car's parent, so that they don't move along with the car by
        // themselves. There is one for each position, in the same order, which UpdateSkidPosition
        // relies on.
        m_skidTrails.push_back(m_skidTrailPrefab->Instantiate(Owner().Parent().Get()).GetTransform());
    }
    // Puts them at the wheels at once, not only in the next frame.
    UpdateSkidPosition();
}

// Ends the smoke alone: the trails stay in the list and go on following the wheels until StopSkid.
void CarMarker::EndTyreSmoke() const {
    for (const Ref<Transform>& trail : m_skidTrails) {
        if (Ref<ParticleEmitter> smoke = SmokeOf(trail)) {
            smoke->Stop();
        }
    }
}

void CarMarker::StopSkid() {
    constexpr double kSmokeSeconds = 2;
    EndTyreSmoke();
    // The list is emptied at once, so the old trails stop following the car and a new skid can
    // begin while their smoke is still in the air.
    for (const Ref<Transform>& trail : std::exchange(m_skidTrails, {})) {
        if (Ref<ParticleEmitter> smoke = SmokeOf(trail)) {
            // Waits two seconds before the smoke's object goes, so that what has already been
            // given off doesn't vanish at once.
            CallLater(*smoke, kSmokeSeconds, [&object = smoke->Owner()] { object.Destroy(); });
        }
    }
}

void CarMarker::UpdateSkidPosition() {
    // The trails belong to the parent and can be destroyed without the car's doing. If the first
    // is gone, the skid is over; the loop below checks each of the others for itself.
    if (IsSkidding() && !m_skidTrails[0]) {
        StopSkid();
    }
    for (size_t i = 0; i < m_skidTrails.size(); ++i) {
        if (m_skidTrails[i] && m_skidTrailPositions[i]) {
            m_skidTrails[i]->SetPosition(m_skidTrailPositions[i]->Position());
            m_skidTrails[i]->SetRotation(m_skidTrailPositions[i]->Rotation());
        }
    }
}

}  // namespace gridlane

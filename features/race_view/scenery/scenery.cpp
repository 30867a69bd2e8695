/*
 * Builds the world around a track over several frames, then keeps the mirror on the road near the
 * player. Build loads the supplies, has a worker fill m_landscape, and shows the result step by
 * step. Crowds, glows and batches must be created before ShowBakedLight, which looks for their
 * renderers. HeightAt and Hides read m_landscape and throw while it is empty, so CastShadows also
 * has to wait for the worker.
 */
#include "features/race_view/scenery/scenery.h"

#include "engine/program/workers.h"
#include "engine/view/graphics.h"
#include "features/race_view/rendering/shader_utils.h"
#include "foundation/graphics/mesh_utils.h"

namespace gridlane {

DESCRIBED(Scenery)

namespace {

/// The colour that paint and glass reflect in a direction: sky, a dark line of trees and roofs, or the road.
Color Surrounding(glm::vec3 direction, const Season& season, const Color& haze) {
    // The small addition keeps normalize from dividing by zero when the direction is straight up
    // or down.
    float skyline = 0.05f + 0.045f * Patches(glm::normalize(OnMap(direction) + 0.0001f), 0.3f, 0);
    if (direction.y > skyline) {
        // Haze at the horizon soon gives way to the zenith's colour: at a height of 0.5, the mix
        // is already 1 - 0.125 = 0.875.
        Color sky = Mix(haze, season.zenith, 1 - std::pow(1 - direction.y, 3.f));
        // Dividing by the height spreads the clouds on a flat layer, so they look smaller towards
        // the horizon. The 0.3 limits this where the height is near zero.
        float cloud = glm::smoothstep(
            0.f, 0.5f, Patches(OnMap(direction) / (direction.y + 0.3f), 0.9f, 1) + season.cloudiness - 0.6f);
        return Mix(sky, season.clouds.to, cloud * 0.8f);
    }
    Color land = season.hasSnow ? Season::kSnow.from
                                : Mix(season.needles.from, 0x45474C_rgb, glm::smoothstep(0.f, 0.25f, -direction.y));
    return Mix(land * Mix(season.skyLight, season.clouds.to, 0.6f), haze, 0.12f);
}

}  // namespace

void Scenery::OnCreated() {
    m_road = Owner().FindAbove<Road>(Inactive::Include);
    m_track = Owner().FindAbove<TrackData>(Inactive::Include);
    m_building = StartRoutine(Build());
}

Routine Scenery::Build() {
    AWAIT(m_supplies.Load(m_road->m_plan.get(), m_season.Get()));
    // The worker gets references, not copies, and reads m_supplies, so loading must be finished
    // before this line.
    m_work = Workers::Run([this, &course = m_road->GetCourse(), &plan = *m_road->m_plan, &season = *m_season] {
        m_landscape.emplace(course, plan, season, m_supplies);
    });
    AWAIT(NextFrame);
    AWAIT(Until([this] { return Workers::IsDone(m_work); }));
    // The work is done, so this doesn't block. It throws again whatever the worker threw, and
    // leaves m_work invalid, which tells OnDestroyed that there is nothing to wait for.
    m_work.get();

    AWAIT(m_landscape->props.Finish(Owner()));
    AWAIT(m_landscape->near.BuildAndSend(Owner()));
    AWAIT(m_landscape->far.BuildAndSend(Owner()));
    Graphics::SetGlobal("_VergeColor", ToVector(m_landscape->vergeColor));
    ShowBakedLight();
    ShowSky();
    AWAIT(NextFrame);
    CastShadows();
}

void Scenery::ShowBakedLight() {
    const Lamplight lamplight = std::move(m_landscape->lamplight);  // nobody needs it afterwards
    std::vector<Ref<MeshRenderer>> lit = Owner().FindAllBelow<MeshRenderer>(Inactive::Include);
    lit.insert(lit.end(), m_road->Pieces().begin(), m_road->Pieces().end());
    for (const Ref<MeshRenderer>& renderer : lit) {
        // One lightmap serves the whole world, so the renderers all have index 0 and the same
        // scale and offset.
        m_lightmapData->m_RendererInfo.push_back({renderer, 0, lamplight.ScaleOffset()});
    }
    // The image is moved out, as the lamplight was, so this function can run only once for a
    // Landscape.
    m_lightmapData->m_Lightmaps = {std::make_shared<Texture>(std::move(m_landscape->lightmap), Texture::Content::Data)};
    m_lightmapData->m_probes = m_season->isNight ? lamplight.Probes(m_track->m_lightProbes) : nullptr;
    m_lightmapData->Init();
    // Set by day too, so that the keyword doesn't stay on after a night scenery.
    Graphics::EnableKeyword("LAMPLIGHT", m_season->isNight);
}

void Scenery::CastShadows() {
    constexpr float kShadowsBeside = 70;
    constexpr std::array kPixelsByQuality{2 << 20, 10 << 20, 32 << 20};
    const Course& course = m_road->GetCourse();
    std::vector<glm::vec3> places;
    for (float along = course.Begin(); along <= course.End(); along += 10) {
        // The middle of the road and 70 m to each side, at the height of the ground, mark the area
        // that needs shadows.
        for (float across : {-kShadowsBeside, 0.f, kShadowsBeside}) {
            glm::vec2 place = OnMap(course.At(along, across));
            places.emplace_back(place.x, HeightAt(place), place.y);
        }
    }
    // At night or under full cloud, the sun casts no shadows, and the places aren't used.
    if (!m_season->isNight && m_season->cloudiness < 1) {
        m_sun->CastShadowsOn(std::move(places), kPixelsByQuality[std::clamp(Graphics::QualityLevel(), 0, 2)]);
    }
}

void Scenery::ShowSky() {
    const Season& season = *m_season;
    Graphics::SetGlobal("_SkyZenith", ToVector(season.zenith));
    Graphics::SetGlobal("_SunGlow", ToVector(season.sunGlow));
    // The alpha carries the cloudiness to the shader.
    Graphics::SetGlobal("_CloudShade", ToVector(season.clouds.from.WithAlpha(season.cloudiness)));
    Graphics::SetGlobal("_CloudLight", ToVector(season.clouds.to));
    Graphics::SetGlobal("_SkyLight", ToVector(ShaderUtils::ToLinear(season.skyLight)));
    Graphics::SetGlobal("_GroundLight", ToVector(ShaderUtils::ToLinear(season.groundLight)));
    m_sky->mesh = MeshUtils::GetSphere(1);
    m_sky->mesh->WidenBounds(TrackPlan::kAllTheWay);  // the shader moves the sky with the camera

    m_cubemap->Cubemap = std::make_shared<CubeMap>(m_cubemap->CubemapSize, [&](glm::vec3 direction) {
        return Surrounding(direction, season, m_settings->m_fogColour);
    });
    m_cubemap->SetShaderPropertiesGlobal(ReflectionCubemapPropertyIDs());
}

void Scenery::OnLateFrame() {
    // The player is tested here because the lines below use it without asking again.
    bool mirrors = !m_building.IsRunning() && m_track->m_player &&
                   (m_settings->m_trackWetness > 0 || m_road->m_plan->road.mirrors);
    m_mirror->SetActive(mirrors);
    if (mirrors) {
        const Course& course = m_road->GetCourse();
        float along = course.NearestTo(OnMap(m_track->m_player->GetTransform().Position())).along;
        m_mirror->GetTransform().SetPosition(course.At(along));
        // The points 2 m behind and ahead give the slope, so the mirror tilts with the road.
        m_mirror->GetTransform().SetRotation(RotationTowards(course.At(along + 2) - course.At(along - 2)));
    }
}

void Scenery::OnDestroyed() {
    if (m_work.valid()) {
        m_work.wait();  // the worker reads the road and the season, which are destroyed with this track
    }
}

bool Scenery::Hides(glm::vec3 eye, glm::vec3 target) const {
    float length = glm::distance(eye, target);
    // Looks once per metre, from the eye up to but not at the target: over 10.5 m, at 0 to 10. If
    // both places are the same, nothing is hidden.
    for (float gone = 0; gone < length; ++gone) {
        glm::vec3 place = glm::mix(eye, target, gone / length);
        const Plot* plot = m_landscape.value().plots.Find(OnMap(place));
        if (place.y < HeightAt(OnMap(place)) || (plot && place.y < plot->top)) {
            return true;
        }
    }
    return false;
}

}  // namespace gridlane

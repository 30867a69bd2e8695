// The world around a track in one of its sceneries: the ground, the sky, the light, and everything beside the road.
#pragma once

#include <future>
#include <optional>

#include "features/race_view/lighting/prefab_lightmap_data.h"
#include "features/race_view/lighting/track_render_settings.h"
#include "features/race_view/rendering/reflection_cubemap.h"
#include "features/race_view/scenery/landscape.h"
#include "features/race_view/scenery/road.h"

namespace gridlane {

/// Belongs to the root of a scenery's template, which must be instantiated below a track. When it is created, it builds
/// the track's plan in the style of the Season on the same object. So every scenery can be used with every track, and
/// the same two always give the same world. The game isn't interrupted: a worker thread creates the Landscape, which is
/// then shown piece by piece over a few frames.
class Scenery : public Component {
    DESCRIBE(Scenery, Component, m_season, m_settings, m_sun, m_sky, m_lightmapData, m_cubemap, m_mirror)
public:
    /// Ends when everything has been built, or has failed. Call the functions below only after that.
    const Started& Building() const { return m_building; }
    /// The height of the ground or the road.
    float HeightAt(glm::vec2 place) const { return m_landscape.value().ground.At(place).height; }
    /// Whether the ground, a building or a tree is between the two places. Rails, poles and gantries don't count.
    bool Hides(glm::vec3 eye, glm::vec3 target) const;

protected:
    void OnCreated() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    Routine Build();
    void ShowBakedLight();
    void CastShadows();
    void ShowSky();

    Ref<Season> m_season;
    Ref<TrackRenderSettings> m_settings;
    Ref<Light> m_sun;
    Ref<MeshRenderer> m_sky;
    Ref<PrefabLightmapData> m_lightmapData;
    Ref<ReflectionCubemap> m_cubemap;
    Ref<SceneObject> m_mirror;  // lies on the road below the player's car while the road reflects

    Ref<Road> m_road;
    Ref<TrackData> m_track;
    Supplies m_supplies;
    std::optional<Landscape> m_landscape;  // used only by the worker while it is running
    std::future<void> m_work;
    Started m_building;
};

}  // namespace gridlane

// The world around a track, in one of its sceneries: ground, sky, light, and all that stands beside the road.
#pragma once

#include <future>
#include <optional>

#include "features/race_view/lighting/prefab_lightmap_data.h"
#include "features/race_view/lighting/track_render_settings.h"
#include "features/race_view/rendering/reflection_cubemap.h"
#include "features/race_view/scenery/landscape.h"
#include "features/race_view/scenery/road.h"

namespace gridlane {

/// The root of a scenery's template, which must be instantiated below a track. Once created it builds what the
/// track's plan says, as the Season beside it wants it; so each scenery fits each track. The same two always give the
/// same world. The game goes on meanwhile: a worker makes the Landscape, which is then put up over a few frames.
class Scenery : public Component {
    DESCRIBE(Scenery, Component, m_season, m_settings, m_sun, m_sky, m_lightmapData, m_cubemap, m_mirror)
public:
    /// Ends when all stands, or has failed. The questions below are for afterwards.
    const Started& Building() const { return m_building; }
    /// Of the ground or the road.
    float HeightAt(glm::vec2 place) const { return m_landscape.value().ground.At(place).height; }
    /// Whether ground, a building or a tree lies between two places. Rails, poles and gantries don't count.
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
    Ref<SceneObject> m_mirror;  // lies on the road under the player's car, while the road mirrors

    Ref<Road> m_road;
    Ref<TrackData> m_track;
    Supplies m_supplies;
    std::optional<Landscape> m_landscape;  // the worker's, while it works
    std::future<void> m_work;
    Started m_building;
};

}  // namespace gridlane

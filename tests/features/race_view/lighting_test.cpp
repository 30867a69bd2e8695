/*
 * Checks what the lighting components hand to the shaders, by reading global values and keywords
 * back from Graphics. A test adds components to objects of their own, changes fields, then
 * publishes by a direct call or by running a frame. Globals, fog and baked light outlive a test's
 * objects, so several tests also check or do the tidying up. The quality level matters too:
 * DrawnScene starts on the middle one, which limits the highlights.
 */
#include <glm/gtc/matrix_access.hpp>

#include "features/race_view/lighting/light_glow.h"
#include "features/race_view/lighting/prefab_lightmap_data.h"
#include "features/race_view/lighting/spline_lighting.h"
#include "features/race_view/lighting/spotlight_manager.h"
#include "features/race_view/lighting/track_render_settings.h"
#include "tests/features/race_view/drawn_scene.h"

namespace gridlane {

namespace {

class LightingTest : public DrawnScene {
protected:
    // Gives each component an object of its own, so destroying its owner takes nothing else along.
    template <class T>
    static T& Add() {
        return SceneObject::Create("Thing").AddComponent<T>();
    }
};

TEST_F(LightingTest, TheWeatherOfARaceReachesTheShadersWithoutTouchingTheFog) {
    Surroundings::SetFog({.isOn = true});
    TrackRenderSettings& settings = Add<TrackRenderSettings>();
    // The settings were added while the fog was on and it is switched off behind their back, which
    // tells the two calls apart: PublishWeather must leave it off, UpdateShaderVars must bring it
    // back.
    Surroundings::SwitchFogOff();
    settings.m_trackWetness = 1;
    settings.m_globalDarken = 0.75f;
    settings.PublishWeather();
    EXPECT_EQ(Global<float>("_TrackWetness"), 1);
    // The shaders get the brightness that is left: 1 - 0.75 = 0.25.
    EXPECT_EQ(Global<float>("_GlobalDarken"), 0.25f);
    EXPECT_FALSE(Surroundings::GetFog().isOn);

    settings.UpdateShaderVars();
    EXPECT_TRUE(Surroundings::GetFog().isOn) << "a full push brings back the fog that it found";
    Surroundings::SwitchFogOff();
}

TEST_F(LightingTest, OnlyTheNewestSettingsTidyUp) {
    TrackRenderSettings& old = Add<TrackRenderSettings>();
    TrackRenderSettings& newest = Add<TrackRenderSettings>();
    newest.m_enableBloom = true;
    newest.UpdateShaderVars();
    // The older settings go first. If they cleaned up as well, they would take the instance away
    // from the newer ones, which are still in use.
    old.Owner().Destroy();
    RunFrames(1);
    EXPECT_EQ(TrackRenderSettings::Instance().Get(), &newest);

    newest.UpdateWavesAnimation(10);
    EXPECT_NEAR(Global<float>("_WaveCOffset"), 0.166f, 0.001f);
    newest.Owner().Destroy();
    RunFrames(1);
    EXPECT_FALSE(TrackRenderSettings::HasInstance());
    // 1 means nothing is darkened, so a later track starts with full brightness.
    EXPECT_EQ(Global<float>("_GlobalDarken"), 1);
}

TEST_F(LightingTest, LightsWithAHighlightComeFirstAndTheLevelLimitsThem) {
    // Created inactive so that the three lights are in place before the node wakes up and
    // publishes them.
    SplineLightingNode& node = SceneObject::CreateInactive("Node").AddComponent<SplineLightingNode>();
    node.m_light1 = Add<SplineLight>();
    node.m_light2 = Add<SplineLight>();
    node.m_light3 = Add<SplineLight>();
    node.m_light1->Specular = false;
    node.m_light2->Intensity = 2;
    node.Owner().SetActive(true);
    // The fourth number marks a highlight. The first light has none and moves to the last row, so
    // the second one leads; its intensity of 2 arrives as 4. Two lights want a highlight, but the
    // middle level grants one and the high level both.
    EXPECT_EQ(glm::row(Global<glm::mat4>("_LightColors"), 0), glm::vec4(4, 4, 4, 1));
    EXPECT_EQ(glm::row(Global<glm::mat4>("_LightColors"), 2), glm::vec4(1, 1, 1, 0));
    EXPECT_TRUE(Graphics::IsKeywordEnabled("ONE_SPEC_LIGHT"));
    SetQuality(ShaderLods::HighLod);
    RunFrames(1);
    EXPECT_TRUE(Graphics::IsKeywordEnabled("TWO_SPEC_LIGHTS"));

    node.m_light2->Type = SplineLight::LightType::Point;
    EXPECT_EQ(InterpolatedSplineLighting::GetLights(&node, {5, 0, 0}).Light2.Colour.r, 0.5f);
}

TEST_F(LightingTest, FourSpotlightsCountAndOneThatIsGoneMakesRoom) {
    SpotlightManager& manager = Add<SpotlightManager>();
    for (int i = 0; i < 5; ++i) {
        manager.AddSpotlight(Add<Light>());
    }
    // Marks the second light, so that it can be recognised after it has moved up.
    manager.m_spotlights[1]->spotAngle = 180;
    RunFrames(1);
    EXPECT_EQ(Global<float>("_SpotlightCount"), 4);
    manager.m_spotlights[0]->Owner().Destroy();
    RunFrames(2);
    // Three and not four: the fifth light was turned away when it was added and doesn't wait for a
    // free place. The marked light is now first, with its 180 degrees given in radians.
    EXPECT_EQ(Global<float>("_SpotlightCount"), 3);
    EXPECT_FLOAT_EQ(Global<std::vector<float>>("_SpotlightAngles")[0], glm::pi<float>());
    manager.Owner().Destroy();
    RunFrames(1);
    EXPECT_EQ(Global<float>("_SpotlightCount"), 0);
}

TEST_F(LightingTest, AGlowShrinksAsTheCameraLeavesItsBeam) {
    Ref<LightGlow> glow = Instantiate("LampGlow").Find<LightGlow>();
    glow->m_scaleSizeWithAngle = true;
    Camera& camera = Add<Camera>();
    // The camera circles the lamp at 10 m. At 60 degrees the cosine is 0.5 and the size 1 - 0.5³ =
    // 0.875, so the glow hardly shrinks at first and vanishes at 90 degrees.
    for (auto [degrees, size] : {std::pair(0.f, 1.f), std::pair(60.f, 0.875f), std::pair(90.f, 0.f)}) {
        camera.GetTransform().SetPosition(RotationFromAngles({0, degrees, 0}) * glm::vec3(0, 0, 10));
        glow->OnSeen(camera);
        EXPECT_NEAR(glow->GetTransform().LocalScale().x, size, 0.001f);
        // The camera is 10 m from the origin, so -10 means that the glow's forward direction
        // points straight away from it.
        EXPECT_NEAR(glm::dot(glow->GetTransform().Forward(), camera.GetTransform().Position()), -10, 0.001f);
    }
}

TEST_F(LightingTest, LightmapsJoinThoseOfTheSceneOnce) {
    BakedLight::Get() = {};
    BakedLight::Get().lightmaps.push_back({std::make_shared<Texture>()});
    MeshRenderer& renderer = Add<MeshRenderer>();
    PrefabLightmapData& data = Add<PrefabLightmapData>();
    data.m_Lightmaps = {std::make_shared<Texture>()};
    data.m_RendererInfo = {{renderer, 0, {2, 2, 1, 1}}};
    data.Init();
    // An empty entry makes the second Init report an error, while the lightmaps must not be added
    // again. The scene had one, so the renderer's index 0 becomes 1. The expected line may be set
    // afterwards, since the log is compared when the fixture is destroyed.
    data.m_RendererInfo.emplace_back();
    data.Init();
    m_expectedLog = {"Some renderers are missing. You may need to rebake the scene."};
    EXPECT_EQ(BakedLight::Get().lightmaps.size(), 2u);
    EXPECT_EQ(renderer.lightmapIndex, 1);
    EXPECT_EQ(renderer.lightmapScaleOffset, glm::vec4(2, 2, 1, 1));
    BakedLight::Get() = {};
}

}  // namespace

}  // namespace gridlane

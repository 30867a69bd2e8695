/*
 * Checks what the race view puts on the screen and into the shaders' globals, mostly with scenes
 * of a few coloured squares. AddSquare and AddCamera build a scene around the origin, seen along
 * the z axis; Seen then gives the colour at a point of the picture, and RunFrames lets components
 * act where no pixel is asked for. Keywords and globals belong to no object of the scene, so they
 * are read straight from Graphics and ShaderLods.
 */
#include "features/race_view/lighting/track_render_settings.h"
#include "features/race_view/race_layers.h"
#include "features/race_view/rendering/realtime_reflection.h"
#include "features/race_view/rendering/reflection_cubemap.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/device_power.h"
#include "tests/features/race_view/drawn_scene.h"

namespace gridlane {

namespace {

class RenderingTest : public DrawnScene {
protected:
    /// Adds an unlit square at a right angle to the z axis.
    static MeshRenderer& AddSquare(glm::vec3 position, float size, Color color, const char* shader = "particle") {
        MeshRenderer& square = SceneObject::Create("Square").AddComponent<MeshRenderer>();
        square.GetTransform().SetPosition(position);
        square.GetTransform().SetLocalScale(size);
        square.mesh = Assets::Get<Mesh>("Quad");
        // Each square gets a material of its own, so a colour or queue set on one doesn't reach
        // the others.
        square.material = std::make_shared<Material>(Assets::Get<Shader>(shader));
        square.material->Set("_Color", color);
        square.material->Set("_Softness", 0.f);
        return square;
    }
    static Camera& AddCamera() {
        Camera& camera = AddRaceCamera({0, 0, -10}, {0, 0, 0});
        camera.background = Color(0, 0, 0);
        return camera;
    }
    // Looks among inactive objects too, so that an emitter which has been switched off can still
    // be counted as zero. The name has to exist below the camera, as the result is used without a
    // check.
    static size_t Falling(const Camera& camera, const char* emitter) {
        return camera.Owner().FindDescendant(emitter, Inactive::Include)->Find<ParticleEmitter>()->Particles().size();
    }
};

TEST_F(RenderingTest, GraphicsCardsGetTheHighestLevelAndSoftwareTheMiddleOne) {
    auto tables = ObjectFileSerialiser<DevicePowerTables>::LoadData("data/settings/device_power.json").value();
    // The table's index is one above the shader level, hence the 1 taken off.
    auto levelOf = [&](const char* device) { return tables.IndexOf({"", "", device, 8, 8192}) - 1; };
    EXPECT_EQ(levelOf("NVIDIA GeForce 1000/PCIe"), ShaderLods::HighLod);
    EXPECT_EQ(levelOf("Mesa Intel(R) Graphics"), ShaderLods::HighLod);
    EXPECT_EQ(levelOf("llvmpipe (LLVM 15.0.6, 256 bits)"), ShaderLods::MidLod);
}

TEST_F(RenderingTest, ALevelBringsItsKeywordAndItsResolutions) {
    // Each case holds the level, the scale of the main picture, the scale of the particles and the
    // number of highlights. Level 5 doesn't exist: it gets the scales of level 0, and none of the
    // three level keywords is on.
    const std::tuple<int, float, float, int> cases[] = {
        {2, 1, 1, 2}, {1, 1, 0.5f, 1}, {0, 0.65f, 0.25f, 1}, {5, 0.65f, 0.25f, 1}};
    for (auto [lod, main, particles, highlights] : cases) {
        ShaderLods::SetLod(lod);
        for (int level : {0, 1, 2}) {
            EXPECT_EQ(Graphics::IsKeywordEnabled(ShaderLods::GetLodKeyword(level)), level == lod);
        }
        EXPECT_EQ(Graphics::IsKeywordEnabled("PARTICLE_SHADING"), lod == 2);
        EXPECT_EQ(ShaderLods::MainResolutionScaleFloat(), main);
        EXPECT_EQ(ShaderLods::ParticleResolutionScaleFloat(), particles);
        EXPECT_EQ(ShaderLods::NumSpecularLights, highlights);
    }
}

TEST_F(RenderingTest, TheSceneReachesTheScreenInTheFirstFrameOnEveryLevel) {
    AddSquare({0, 0, 0}, 2, Color(0, 1, 0));
    for (int level : {0, 1, 2}) {
        SetQuality(level);
        Graphics::SetTarget(nullptr);
        // Red on the window, black behind the camera and green on the square tell the failures
        // apart: red means that nothing arrived, black that the square was not drawn.
        Graphics::Clear(Color(1, 0, 0));
        Camera& camera = AddCamera();
        EXPECT_EQ(Seen(), (Color32{0, 255, 0, 255})) << level;
        EXPECT_EQ(camera.Target(), nullptr);
        // The camera of this level must be out of the list before the next one is added, or two
        // would draw to the same window.
        camera.SetEnabled(false);
        RunFrames(1);
        EXPECT_THAT(Camera::All(), testing::IsEmpty());
    }
}

TEST_F(RenderingTest, BloomSpreadsWhatIsBrightOnlyWhereTrackAndLevelAllowIt) {
    constexpr glm::vec2 kBesideIt{0.6f, 0.5f};
    AddSquare({0, 0, 0}, 2, Color(1, 1, 1));
    Graphics::SetGlobal("_BloomIntensity", 1.5f);
    Camera& camera = AddCamera();
    // Black here proves that the point lies off the square, so any light measured later has spread
    // there. The intensity alone brings no bloom, nor do settings that leave it switched off.
    EXPECT_EQ(Seen(kBesideIt).g, 0);
    TrackRenderSettings& mood = SceneObject::Create("Mood").AddComponent<TrackRenderSettings>();
    EXPECT_EQ(Seen(kBesideIt).g, 0);
    mood.m_enableBloom = true;
    mood.m_bloomThreshold = 0.8f;
    EXPECT_GT(Seen(kBesideIt).g, 10);

    camera.Owner().SetActive(false);
    SetQuality(0);
    AddCamera();
    EXPECT_EQ(Seen(kBesideIt).g, 0);

    // Both numbers fit the longer side: log2(960) is 9.907, and 9.907 + 7 - 10 = 6.907. The whole
    // part gives 6 iterations, the fraction plus 0.5 gives 1.407.
    Bloom::Steps steps = Bloom::StepsFor({960, 540}, 7);
    EXPECT_EQ(steps.iterations, 6);
    EXPECT_NEAR(steps.sampleScale, 1.407f, 0.001f);
}

TEST_F(RenderingTest, ParticlesAtALowerResolutionAreStillHiddenByWhatStandsBeforeThem) {
    // The blue dust is larger and stands 2 behind the red square as the camera sees it. At the
    // centre the red one must hide it, while at 0.7 the view passes the red one and meets only
    // dust.
    MeshRenderer& dust = AddSquare({0, 0, 2}, 8, Color(0, 0, 1));
    dust.Owner().SetLayer(RaceLayers::kParticles);
    dust.material->queue = 3000;
    AddSquare({0, 0, 0}, 2, Color(1, 0, 0), "surface");
    Camera& camera = AddCamera();
    uint32_t layers = camera.layers;
    camera.Owner().Find<CameraSettings>()->m_enableDepth = true;
    EXPECT_EQ(Seen().b, 0);
    EXPECT_GT(Seen({0.7f, 0.5f}).b, 240);
    EXPECT_TRUE(camera.Owner().FindChild("OffScreenParticlesCamera"));
    // The particles go through a child camera, yet the main camera must have its own layer mask
    // back after the frame, and the depth keyword must not stay on for whatever is drawn next.
    EXPECT_EQ(camera.layers, layers);
    EXPECT_FALSE(Graphics::IsKeywordEnabled("DEPTH_RENDERED"));
}

TEST_F(RenderingTest, TheWeatherShowsThroughACameraThatTakesOver) {
    SceneObject::Create("Mood").AddComponent<TrackRenderSettings>();
    // Set before any camera exists, so the new camera has to pick up weather that is already
    // there. The change to snow then reaches a camera that is running, and must also clear the
    // drops still in the air.
    CameraSettings::SetCurrentWeather(WeatherEffect::Rain);
    Camera& camera = AddCamera();
    RunFrames(5);
    EXPECT_GT(Falling(camera, "Rain"), 0u);
    CameraSettings::SetCurrentWeather(WeatherEffect::Snow);
    RunFrames(3);
    EXPECT_EQ(Falling(camera, "Rain"), 0u);
    EXPECT_GT(Falling(camera, "Snow"), 0u);
    camera.Owner().Find<CameraSettings>()->SetPostEffectsActive(false);
    RunFrames(1);
    EXPECT_EQ(Falling(camera, "Snow"), 0u);
}

TEST_F(RenderingTest, TheMirrorShowsWhatIsAboveItAndNotWhatIsBeneath) {
    // In a mirror at height 0 the red square at y = 2 appears at y = -2. The green one at y = -2
    // would appear at (3, 2, 0) if the mirror wrongly drew what lies beneath it, so that spot must
    // have no green.
    AddSquare({0, 2, 0}, 1.5f, Color(1, 0, 0), "surface");
    AddSquare({3, -2, 0}, 1.5f, Color(0, 1, 0), "surface");
    RealtimeReflection& mirror = SceneObject::Create("Mirror").AddComponent<RealtimeReflection>();
    Camera& camera = AddRaceCamera({0, 1, -12}, {0, 0, 0});
    Picture picture;
    // The reflection is read just before this camera draws, while the global texture is the one
    // made for it. For another camera, or without a texture, the picture keeps its last value.
    Camera::BeforeDrawing().Add(&camera, [&](Ref<Camera> drawing) {
        auto texture = Global<std::shared_ptr<Texture>>("_RealtimeReflectionTex");
        picture = drawing == &camera && texture ? texture->Read() : picture;
    });
    for (bool blurred : {false, true}) {
        mirror.m_blurReflection = blurred;
        RunFrames(1);
        EXPECT_EQ(picture.Size(), kSize / (blurred ? 8 : 2));
        EXPECT_GT(picture.Sample(camera.WorldToViewport({0, -2, 0})).r, 0.03f);
        EXPECT_EQ(picture.Sample(camera.WorldToViewport({3, 2, 0})).g, 0);
        EXPECT_EQ(Global<float>("_RealtimeRenderDisabledOffset"), 1);
    }

    // Emptied first, because the callback leaves an old picture alone when there is no texture,
    // and the check below would then see the previous reflection.
    picture = {};
    camera.GetTransform().SetPosition({0, 0, -12});  // the camera lies in the mirror's plane
    RunFrames(1);
    EXPECT_TRUE(picture.IsEmpty());

    // Only one reflection works at a time: the newcomer switches the earlier one off.
    SceneObject::Create("Other").AddComponent<RealtimeReflection>();
    EXPECT_FALSE(mirror.IsEnabled());
}

TEST_F(RenderingTest, ACubeMapTellsOfItsBox) {
    // Created inactive, so that size, offset and texture are all in place when the component first
    // becomes active.
    ReflectionCubemap& map = SceneObject::CreateInactive("Map").AddComponent<ReflectionCubemap>();
    map.GetTransform().SetLocalScale(8);
    map.FullInfluenceSize = glm::vec3(4);
    map.InfluenceOffset = {10, 0, 0};
    map.Cubemap = std::make_shared<CubeMap>(1, [](glm::vec3) { return Color(); });
    map.Owner().SetActive(true);
    // The box reaches 4 to each side of (10, 0, 0), so its lowest corner is at 10 - 4 = 6 in x and
    // at -4 in y and z. The weight runs from -1 in the middle to 1 at a distance of 4, and the
    // object's own position, 10 away, is outside.
    EXPECT_EQ(Global<glm::vec4>("_ReflectionCubemapMin1"), glm::vec4(6, -4, -4, 0));
    EXPECT_EQ(map.CalcInfluenceWeight({10, 0, 0}), -1);
    EXPECT_EQ(map.CalcInfluenceWeight({10, 4, 0}), 1);
    EXPECT_FALSE(map.Influences({0, 0, 0}));
}

}  // namespace

}  // namespace gridlane

/*
 * Checks drawing by pixel: most tests place a few squares in front of the fixture's camera, let
 * RedAt draw them into a 16 by 16 target and compare the red byte that comes back. The camera is
 * disabled, so running frames does not draw it; only an explicit Draw does, or a test that enables
 * it. Fog and gradual shaders are settings outside the fixture, so the tests that turn them on
 * turn them off again for those that follow.
 */
#include "engine/assets/assets.h"
#include "engine/program/test_frame.h"
#include "engine/scene/call_later.h"
#include "engine/scene/transform.h"
#include "engine/view/camera.h"
#include "engine/view/cube_map.h"
#include "engine/view/graphics.h"
#include "engine/view/light.h"
#include "engine/view/markers.h"
#include "engine/view/static_batch.h"
#include "engine/view/window.h"

namespace engine {
namespace {

/// A camera 10 m in front of the origin, which sees 8 m in 16 pixels.
class SpaceTest : public testing::Test, protected TestFrame {
protected:
    SpaceTest() {
        Window::Get();
        // A flat view keeps sizes independent of depth: 8 m over 16 pixels is 2 pixels to the
        // metre at every z, on which the arithmetic in RedAt rests.
        m_camera.isFlat = true;
        m_camera.flatHeight = 8;
        m_camera.clear = Camera::Clear::Color;
        m_camera.background = Color(0, 0, 0);
        m_camera.GetTransform().SetPosition({0, 0, -10});
        m_camera.SetTarget(std::make_shared<RenderTexture>(glm::ivec2(16), TargetKind::ColorsAndDepth));
        m_camera.SetEnabled(false);
    }

    /// `color` is an expression of the shader, which can use `place`.
    static MeshRenderer& AddSquare(glm::vec3 position, float size, const std::string& color = "vec4(1)",
                                   const std::string& head = "") {
        MeshRenderer& square = SceneObject::Create("square").AddComponent<MeshRenderer>();
        square.GetTransform().SetPosition(position);
        square.GetTransform().SetLocalScale(size);
        square.mesh = Assets::Get<Mesh>("Quad");
        // Each square gets a shader and a material of its own, so a test can change one without
        // touching the others. `head` stands before the #ifdef and so belongs to both stages;
        // `place` is the position in the world.
        square.material = std::make_shared<Material>(std::make_shared<Shader>("test", head + R"(
#ifdef VERTEX
out vec3 place;
void main() {
    place = (_ObjectToWorld * vec4(vertexPosition, 1)).xyz;
    gl_Position = _ViewProjection * vec4(place, 1);
}
#else
in vec3 place;
void main() { result = )" + color + "; }\n#endif\n"));
        return square;
    }
    // Draws anew on each call, so a change to the scene shows in the next reading. The column is
    // cut to a whole number: x = 1.25 gives 10.5 and so column 10, which covers 1 to 1.5 m. x must
    // stay from -4 to below 4.
    int RedAt(float x) {
        m_camera.Draw();
        return m_camera.Target()->Read().At(static_cast<int>(8 + 2 * x), 8).r;
    }

    Camera& m_camera = SceneObject::Create("camera").AddComponent<Camera>();
};

TEST_F(SpaceTest, NothingHidesAMarkerUntilItIsCleared) {
    AddSquare({0, 0, 0}, 8, "vec4(0, 0, 0, 1)");
    auto& markers = SceneObject::Create("markers").AddComponent<Markers>();
    // Both markers lie at z = 5, behind the black square at z = 0, so red can only show if markers
    // ignore depth.
    markers.Sphere({-2, 0, 5}, 1, Color(1, 0, 0));
    // The line is as wide as one pixel of this small picture.
    markers.Line({2.25f, -4, 5}, {2.25f, 4, 5}, Color(1, 0, 0), 1080 / 16.f);
    EXPECT_GT(RedAt(-2), 200);
    EXPECT_EQ(RedAt(2), 255);
    // Columns 8, 11 and 13 must be black. The last two are the neighbours of the line in column
    // 12, so the line may not spill over.
    EXPECT_EQ(RedAt(0) + RedAt(1.5f) + RedAt(2.5f), 0);
    markers.Clear();
    EXPECT_EQ(RedAt(-2) + RedAt(2), 0);
}

TEST_F(SpaceTest, SeveralSamplesSmoothAnEdge) {
    AddSquare({0, 0, 0}, 2.5f);  // its edge lies in the middle of a pixel
    m_camera.SetTarget(std::make_shared<RenderTexture>(glm::ivec2(16), TargetKind::SmoothEdges));
    // The square ends at 1.25 m, halfway through column 10 (1 to 1.5 m), so about half of 255 is
    // expected. The wide tolerance leaves room for where the samples lie.
    EXPECT_NEAR(RedAt(1.25f), 128, 40);
    EXPECT_EQ(RedAt(0), 255);
}

TEST_F(SpaceTest, WhatCastsShadowsDarkensWhatLiesBehindItAndNotItself) {
    const std::string lit = "vec4(Sunlit(ShadowPlace(place, vec3(0, 0, -1))))";
    AddSquare({0, 0, 2}, 8, lit, "#include \"shadows\"");
    AddSquare({-1, 0, 0}, 1.5f, lit, "#include \"shadows\"").castsShadows = true;
    Light& sun = SceneObject::Create("sun").AddComponent<Light>();
    // The light moves 1 m to the right for each metre of depth. The caster covers -1.75 to -0.25
    // at z = 0, so its shadow on the wall at z = 2 covers 0.25 to 1.75, and x = 1 lies in it.
    sun.GetTransform().LookAt({1, 0, 1});
    sun.CastShadowsOn({{-2, -2, 2}, {2, 2, 2}, {-2, 2, 2}, {2, -2, 2}}, 128 * 128);
    RunFrames(2);
    EXPECT_EQ(RedAt(1), 0);
    // Here the camera sees the caster itself, which must not be darkened by its own shadow.
    EXPECT_EQ(RedAt(-1), 255);
    EXPECT_EQ(RedAt(3.5f), 255) << "beyond the places";
    sun.SetEnabled(false);
    EXPECT_EQ(RedAt(1), 255);
}

TEST_F(SpaceTest, NewShadersMayAppearLaterButAllDo) {
    constexpr int kSquares = 7;
    for (int i = 0; i < kSquares; ++i) {
        AddSquare({i - 3, 0, 0}, 1);
    }
    // Enabled so that the frames draw the camera, since this test must not force a drawing through
    // RedAt.
    m_camera.SetEnabled(true);
    Window::Get().SetWatched(true);
    Graphics::SetGradual(true);
    int frames = 0;
    do {
        RunFrames(1);
    } while (!Graphics::IsComplete() && ++frames < kSquares);
    Graphics::SetGradual(false);
    // Reads what the last frame left. RedAt would draw again with the gradual setting already off
    // and could hide a missing square.
    Picture seen = m_camera.Target()->Read();
    for (int i = 0; i < kSquares; ++i) {
        EXPECT_EQ(seen.At(2 * i + 2, 8).r, 255) << i;
    }
}

TEST_F(SpaceTest, ACubeMapAnswersForEachDirection) {
    MeshRenderer& square =
        AddSquare({0, 0, 0}, 8, "textureLod(_Map, _Way.xyz, 0)", "uniform samplerCube _Map;\nuniform vec4 _Way;");
    // The weights differ for each axis, so swapped or mirrored faces change the red. They add up
    // to 0.5, which keeps the value between 0 and 1 for every unit vector.
    auto seen = [](glm::vec3 way) { return Color(0.5f + 0.25f * way.x + 0.15f * way.y + 0.1f * way.z, 0, 0); };
    square.material->Set("_Map", std::shared_ptr<Texture>(std::make_shared<CubeMap>(32, seen)));
    // Each way has another largest component or sign, so the six reach all six faces. (3, 1, 2)
    // has the length 3.74 and gives about 0.794, a red of 202.
    for (glm::vec3 way : {glm::vec3(3, 1, 2), {-3, 1, 2}, {1, 3, 2}, {1, -3, 2}, {1, 2, 3}, {1, 2, -3}}) {
        square.material->Set("_Way", glm::vec4(way, 0));
        EXPECT_NEAR(RedAt(0), seen(glm::normalize(way)).ToBytes().r, 2);
    }
}

TEST_F(SpaceTest, FogThickensByItsMode) {
    AddSquare({0, 0, 0}, 8, "vec4(vec3(FogShare(50.0)), 1)", "#include \"fog\"");
    // For a distance of 50: linear is 50 / 200 = 0.25, exponential is 1 - exp(-0.5) = 0.393, and
    // squared is 1 - exp(-0.25) = 0.221.
    for (auto [mode, share] :
         {std::pair(FogMode::Linear, 0.25), {FogMode::Exponential, 0.393}, {FogMode::ExponentialSquared, 0.221}}) {
        Surroundings::SetFog({.isOn = true, .mode = mode, .density = 0.01f, .start = 0, .end = 200});
        EXPECT_NEAR(RedAt(0), 255 * share, 1);
    }
    Surroundings::SwitchFogOff();
    EXPECT_EQ(RedAt(0), 0);
}

TEST_F(SpaceTest, AMaterialMaySayHowItBlends) {
    m_camera.background = Color(1, 0, 0);
    Material& material = *AddSquare({0, 0, 0}, 8, "vec4(0, 0, 0, 0.25)", "#pragma blend material").material;
    // Until factors are set, the black replaces the red background despite its alpha of 0.25.
    EXPECT_EQ(RedAt(0), 0);
    material.Set("_SrcColourBlend", static_cast<float>(BlendFactor::SourceAlpha));
    material.Set("_DstColourBlend", static_cast<float>(BlendFactor::OneMinusSourceAlpha));
    material.Set("_SrcAlphaBlend", static_cast<float>(BlendFactor::Zero));
    material.Set("_DstAlphaBlend", static_cast<float>(BlendFactor::One));
    // A quarter of black over three quarters of red: 255 * 0.75 = 191.25.
    EXPECT_NEAR(RedAt(0), 191, 1);
}

TEST_F(SpaceTest, ALayerEndsAtItsOwnDistance) {
    AddSquare({0, 0, 0}, 8).Owner().SetLayer(30);
    // The square is 10 m from the camera, so a limit of 11 keeps it and one of 9 drops it.
    m_camera.layerDistances[30] = 11;
    EXPECT_EQ(RedAt(0), 255);
    m_camera.layerDistances[30] = 9;
    EXPECT_EQ(RedAt(0), 0);
}

TEST_F(SpaceTest, ACameraMayDrawInTheMidstOfAnother) {
    AddSquare({0, 0, 0}, 2);
    Camera& other = SceneObject::Create("other").AddComponent<Camera>();
    Camera::BeforeDrawing().Add(&other, [&](Ref<Camera> drawing) {
        // Answers only to the fixture's camera, so that the drawing of `other` cannot set off
        // another one in here.
        if (drawing == &m_camera) {
            other.Draw();
        }
    });
    EXPECT_EQ(RedAt(0), 255);
}

TEST_F(SpaceTest, StaticThingsThatLookAlikeAreDrawnAsOneAndStayWhereTheyWere) {
    SceneObject& root = SceneObject::Create("root");
    root.GetTransform().SetPosition({0, 0, 5});
    std::shared_ptr<Material> shared;
    for (float x : {1.f, 3.f, -3.f}) {
        MeshRenderer& square = AddSquare({x, 0, 0}, 1);
        // Keeps the squares at z = 0 although the root stands at z = 5, so combining has to allow
        // for the transform of the root.
        square.Owner().SetParent(&root, Keep::World);
        // All take the material of the first square, because each one from AddSquare has its own
        // and would not look alike.
        square.material = shared = shared ? shared : square.material;
        square.isStatic = x > 0;
    }
    StaticBatch::Combine(root);
    // The two static squares have become one renderer; the one at x = -3 is not static and stays
    // by itself.
    EXPECT_EQ(Renderer::All().size(), 2u);
    EXPECT_EQ((std::array{RedAt(-3), RedAt(1), RedAt(2), RedAt(3)}), (std::array{255, 255, 0, 255}));
}

TEST_F(SpaceTest, ALaterCallComesOnceUnlessItsHostIsGone) {
    int calls = 0;
    CallLater(m_camera, 0.5, [&] { ++calls; });
    CallLater(m_camera, 2, [&] { ++calls; });
    RunSeconds(0.4);
    EXPECT_EQ(calls, 0);
    RunSeconds(1);
    // By now 1.4 s have passed and the first call has come. The second is due at 2 s, within the
    // next second, but its host is gone.
    m_camera.Owner().Destroy();
    RunSeconds(1);
    EXPECT_EQ(calls, 1);
}

}  // namespace
}  // namespace engine

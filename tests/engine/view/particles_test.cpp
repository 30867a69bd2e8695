/*
 * Checks how particles are born, move, age and are drawn, and how a trail fades. Emitters are
 * described in JSON, as authored data would be, and frames of chosen length move time on. Numbers
 * and places are read from the emitter itself, and looks are judged by single pixels of the window
 * seen through a passing camera.
 */
#include "engine/assets/authored.h"
#include "engine/core/json.h"
#include "engine/program/test_frame.h"
#include "engine/scene/transform.h"
#include "engine/view/camera.h"
#include "engine/view/particle_emitter.h"
#include "engine/view/particle_renderer.h"
#include "engine/view/trail.h"
#include "engine/view/window.h"

namespace engine {
namespace {

class ParticleTest : public testing::Test, protected TestFrame {
protected:
    /// Adds an emitter ten metres in front of the camera, in the middle of the picture.
    static SceneObject& Add(std::string_view emitter) {
        // The object stays inactive until its fields are read, so the emitter starts with the
        // values from the text and not with its defaults.
        SceneObject& object = SceneObject::CreateInactive("Effect");
        object.GetTransform().SetPosition({0, 0, 10});
        AuthoredReader("emitter").ReadFields(object.AddComponent<ParticleEmitter>(), ParseJson(emitter));
        object.AddComponent<ParticleRenderer>();
        object.SetActive(true);
        return object;
    }
    static Color32 PixelAt(int x, int y) {
        static bool once = false;
        // Opens the window on the first call, before the frame that is to be read is drawn.
        if (!std::exchange(once, true)) {
            Window::Get();
        }
        Camera& camera = SceneObject::Create("Camera").AddComponent<Camera>();
        camera.clear = Camera::Clear::Color;
        camera.background = Color(0, 0, 0);
        // The frame is short enough to draw the particles without ageing them noticeably.
        RunFrames(1, 1e-6);
        Color32 pixel = Window::Get().Read().At(x, y);
        // Each call brings its own camera, so the old one must not stay behind and draw too.
        camera.Owner().Destroy();
        return pixel;
    }
};

TEST_F(ParticleTest, ComeAtTheirRateAndGoWhenTheyAreOld) {
    ParticleEmitter& emitter =
        *Add(R"({"rate": 20, "lifetime": [0.5, 0.5], "speed": [2, 2], "pull": [0, -1, 0]})").Find<ParticleEmitter>();
    RunSeconds(2);
    // At 20 a second and half a second of life, 20 * 0.5 = 10 are alive once births and deaths
    // balance.
    EXPECT_NEAR(static_cast<double>(emitter.Particles().size()), 10, 1);
    const Particle& oldest = emitter.Particles().front();
    // Particles leave along z at 2 metres a second from z = 10, so one that is 0.4 seconds old is
    // near 10.8.
    EXPECT_NEAR(oldest.position.z, 10 + 2 * oldest.age, 0.1);
    EXPECT_LT(oldest.velocity.y, -0.3f);
    emitter.Stop();
    EXPECT_FALSE(emitter.IsPlaying());
    RunSeconds(0.25);
    // Nobody is born after the stop, and 0.25 of 0.5 seconds takes about half of the ten.
    EXPECT_NEAR(static_cast<double>(emitter.Particles().size()), 5, 1) << "those that are there live on";
}

TEST_F(ParticleTest, AFrameOfDaysBringsNoMoreThanThereIsRoomFor) {
    SceneObject& effect = Add(R"({"rate": 200, "perMetre": 10, "most": 50, "lifetime": [3, 3], "inWorld": true})");
    ParticleEmitter& emitter = *effect.Find<ParticleEmitter>();
    RunFrames(2);
    effect.GetTransform().SetPosition({3e6, 0, 0});
    constexpr float kThreeDays = 3 * 24 * 3600;
    // Three days at 200 a second would be 51,840,000 particles, and the jump of 3,000,000 metres
    // at 10 a metre would add some 30,000,000. The limit of 50 must hold for both.
    emitter.Advance(kThreeDays);
    EXPECT_EQ(emitter.Particles().size(), 50u);
    // Four seconds outlast the lifetime of three, so the old ones are gone and these 50 are new.
    emitter.Advance(4);
    EXPECT_EQ(emitter.Particles().size(), 50u) << "it goes on at its rate";
}

TEST_F(ParticleTest, BurstPlaysUntilItsLastParticleHasGone) {
    SceneObject& effect =
        Add(R"({"loops": false, "seconds": 0, "burst": 30, "rate": 0, "most": 20, "playsAtOnce": false})");
    ParticleEmitter& emitter = *effect.Find<ParticleEmitter>();
    RunFrames(2);
    EXPECT_TRUE(emitter.Particles().empty());
    emitter.Play();
    RunFrames(2);
    // The burst asks for 30, but `most` allows 20.
    EXPECT_EQ(emitter.Particles().size(), 20u);
    EXPECT_TRUE(emitter.IsPlaying());
    // The emitter has zero seconds to run, yet it counts as playing while its particles live.
    RunSeconds(1.1);
    EXPECT_FALSE(emitter.IsPlaying());
    emitter.Play();
    RunFrames(2);
    EXPECT_EQ(emitter.Particles().size(), 20u) << "it can be played again";
    effect.SetActive(false);
    effect.SetActive(true);
    // Switching the object off clears the particles, and it doesn't start by itself because
    // `playsAtOnce` is false.
    EXPECT_TRUE(emitter.Particles().empty() && !emitter.IsPlaying());
}

TEST_F(ParticleTest, FollowTheEmitterOrStayInTheWorldAndHeedTheWind) {
    for (bool inWorld : {true, false}) {
        SceneObject& effect =
            Add(inWorld ? R"({"burst": 1, "rate": 0, "speed": [0, 0], "lifetime": [9, 9], "wind": 1})"
                        : R"({"burst": 1, "rate": 0, "speed": [0, 0], "lifetime": [9, 9], "inWorld": false})");
        RunFrames(1);
        effect.GetTransform().SetPosition({50, 0, 10});
        RunFrames(1);
        Bounds seen = effect.Find<ParticleRenderer>()->WorldBounds();
        // The particle was born at x = 0 before the emitter moved to 50. In the world it stays
        // near 0, otherwise it moves along. The first text leaves `inWorld` out, so true is the
        // default.
        EXPECT_EQ(seen.min.x < 1, inWorld);
        if (inWorld) {
            SceneObject::Create("Wind").AddComponent<Wind>().strength = 5;
            RunSeconds(1);
            EXPECT_GT(effect.Find<ParticleEmitter>()->Particles()[0].velocity.z, 4.5f);
        }
    }
}

TEST_F(ParticleTest, FaceTheCameraAndFade) {
    SceneObject& effect = Add(R"({"burst": 1, "rate": 0, "speed": [0, 0], "size": [2, 2], "lifetime": [1, 1]})");
    // Turned by 90 degrees, a flat square that kept the emitter's direction would be seen edge-on
    // and leave the middle black.
    effect.GetTransform().SetLocalAngles({0, 90, 0});
    effect.Find<ParticleRenderer>()->colors = {Color(1, 0, 0), Color(1, 0, 0, 0)};
    RunFrames(1);
    EXPECT_GT(PixelAt(960, 540).r, 240);
    EXPECT_EQ(PixelAt(960, 700).r, 0);
    RunFrames(1, 0.5);
    // Half of its one second has passed, so alpha is about 0.5 and red over black about 127.
    EXPECT_NEAR(PixelAt(960, 540).r, 127, 3);
}

TEST_F(ParticleTest, TrailStaysWhereItWasLaidUntilItIsOld) {
    SceneObject& object = SceneObject::Create("Wheel");
    Trail& trail = object.AddComponent<Trail>();
    trail.width = 1;
    // An opaque end colour keeps the trail from fading along its length, so the middle stays
    // bright.
    trail.endColor = Color(1, 1, 1);
    // The object runs from x = -5 to 5 and is at the middle in the sixth frame, so the pixel read
    // later shows what was left behind there.
    for (int i = 0; i <= 10; ++i) {
        object.GetTransform().SetPosition({i - 5, 0, 10});
        RunFrames(1, 0.01);
    }
    EXPECT_GT(PixelAt(960, 540).r, 240);
    EXPECT_EQ(PixelAt(960, 700).r, 0);
    // Two frames of 0.6 seconds make the trail older than its lifetime, though the object itself
    // still exists.
    RunFrames(2, 0.6);
    EXPECT_EQ(PixelAt(960, 540).r, 0);
}

}  // namespace
}  // namespace engine

/*
 * Runs small scenes for a few frames to check helpers that depend on time or layout: the
 * connection check, an object that switches itself off, and the mapping from world to canvas. The
 * last test needs no scene and covers how one variable takes its value from another.
 */
#include "engine/program/test_frame.h"
#include "engine/scene/scene_object.h"
#include "foundation/scene/world_to_canvas.h"
#include "platform/connection_quality.h"
#include "platform/phone.h"
#include "platform/variables/variable.h"
#include "spare/foundation/deactivate_on_play.h"

namespace gridlane {
namespace {

class SceneHelpers : public testing::Test, protected TestFrame {};

TEST_F(SceneHelpers, ConnectionQualityLooksFromTimeToTime) {
    auto& quality = SceneObject::Create("Quality").AddComponent<ConnectionQuality>();
    RunFrames(2);
    Phone::Current().isConnected = false;
    RunFrames(2);
    // The last answer is kept between checks, so two frames after the loss it is still true.
    EXPECT_TRUE(quality.IsInternetAvailable());
    RunSeconds(0.6);
    EXPECT_FALSE(quality.IsInternetAvailable());
    // The phone's state is reached through a static call and outlives this test, so it is put
    // back.
    Phone::Current().isConnected = true;
}

TEST_F(SceneHelpers, DeactivateOnPlaySwitchesItsObjectOff) {
    SceneObject& object = SceneObject::Create("Hint");
    object.AddComponent<DeactivateOnPlay>();
    RunFrames(1);
    EXPECT_FALSE(object.IsActiveSelf());
}

TEST_F(SceneHelpers, WorldToCanvasCountsFromTheCentre) {
    auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    camera.isFlat = true;  // shows 10 metres from bottom to top
    auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
    RunFrames(1);
    float height = canvas.GetRectTransform().Size().y;
    EXPECT_EQ(WorldToCanvas(canvas, {0, 0, 5}), glm::vec2(0));
    // The canvas height stands for 10 metres, so 2.5 metres are a quarter of it.
    EXPECT_NEAR(WorldToCanvas(canvas, {0, 2.5f, 5}, &camera).y, height / 4, 0.01);
    // No camera is passed here, and the point lies behind it. Both still work, and x uses the same
    // scale as y: 5 of 10 metres are half the height.
    EXPECT_NEAR(WorldToCanvas(canvas, {-5, 0, -5}).x, -height / 2, 0.01);
}

TEST(Variable, KeepsItsValueWithoutAnotherVariable) {
    IntVariable level;
    level.SetValue(3);
    // An empty reference is ignored and the 3 stays.
    level.SetValue(Ref<GenericVariable<int>>());
    EXPECT_EQ(level.Value(), 3);
    auto other = std::make_shared<IntVariable>();
    other->SetValue(5);
    level.SetValue(Ref<GenericVariable<int>>(other));
    EXPECT_EQ(level.Value(), 5);
}

}  // namespace
}  // namespace gridlane

/*
 * Runs frames with a real camera, steered by its CameraBrain, and virtual cameras that compete by
 * priority. In each frame the brain takes position, direction and field of view from the best
 * virtual camera, blending when the choice changes, and the tests read the outcome from the real
 * object. A smooth path and a target group feed the last test, where a dolly sets the position and
 * the group sets the aim and the zoom.
 */
#include "engine/cameras/virtual_camera.h"

#include "engine/program/test_frame.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

class VirtualCameraTest : public testing::Test, protected TestFrame {
protected:
    static VirtualCamera& Add(glm::vec3 position, int priority) {
        VirtualCamera& camera = SceneObject::Create("Virtual").AddComponent<VirtualCamera>();
        camera.GetTransform().SetPosition(position);
        camera.priority = priority;
        return camera;
    }
    static void ExpectNear(glm::vec3 a, glm::vec3 b, float distance = 0.01f) {
        EXPECT_LT(glm::distance(a, b), distance) << a.x << " " << a.y << " " << a.z;
    }

    // The camera and the brain are added to this object, so it has to be declared before them.
    SceneObject& real = SceneObject::Create("Real");
    Camera& camera = real.AddComponent<Camera>();
    CameraBrain& brain = real.AddComponent<CameraBrain>();
};

TEST_F(VirtualCameraTest, PathIsSmoothAndEvenlyMeasured) {
    SmoothPath& path = SceneObject::Create("Path").AddComponent<SmoothPath>();
    path.GetTransform().SetPosition({0, 5, 0});
    // Without waypoints the path is just the position of its object.
    ExpectNear(path.At(0.5f).position, {0, 5, 0});
    // Waypoints are relative to the object, hence the 5 in y. At takes a share of the length, not
    // of the number of waypoints: a quarter of 40 is 10, although that waypoint is the middle one
    // of three.
    path.SetWaypoints({{{0, 0, 0}}, {{0, 0, 10}}, {{0, 0, 40}, 30}});
    EXPECT_NEAR(path.Length(), 40, 0.1);
    ExpectNear(path.At(0.25f).position, {0, 5, 10}, 0.1f);
    ExpectNear(path.At(0.5f).position, {0, 5, 20}, 0.1f);
    // An open path stops at its end, whereas the closed one below wraps round, so that -0.125 is
    // the same place as 0.875.
    ExpectNear(path.At(2).position, {0, 5, 40});
    ExpectNear(path.At(1).forward, {0, 0, 1});
    EXPECT_FLOAT_EQ(path.At(1).roll, 30);
    path.SetWaypoints({{{-10, 0, -10}}, {{-10, 0, 10}}, {{10, 0, 10}}, {{10, 0, -10}}});
    path.SetClosed(true);
    ExpectNear(path.At(1).position, path.At(0).position);
    ExpectNear(path.At(0.875f).position, path.At(-0.125f).position);
    ExpectNear(path.At(0.5f).position, {10, 5, 10}, 0.1f);
}

TEST_F(VirtualCameraTest, BestOneMovesTheRealCameraAndTheNextIsBlendedIn) {
    VirtualCamera& low = Add({0, 0, 0}, 1);
    RunFrames(1);
    EXPECT_EQ(brain.Active(), &low);
    VirtualCamera& high = Add({8, 0, 0}, 2);
    high.fieldOfView = 20;
    RunFrames(1);
    // The frame that notices the new camera only starts the blend. After 0.5 more the position is
    // halfway, 4 of 8, and after 1.1 the blend is over.
    ExpectNear(real.GetTransform().Position(), {0, 0, 0});
    RunFrames(1, 0.5);
    ExpectNear(real.GetTransform().Position(), {4, 0, 0});
    EXPECT_NEAR(camera.fieldOfView, 30, 0.1);
    RunFrames(1, 0.6);
    ExpectNear(real.GetTransform().Position(), {8, 0, 0});
    high.SetEnabled(false);
    // With no blend time the return to the lower camera is a cut within a single frame.
    brain.blendSeconds = 0;
    RunFrames(1);
    ExpectNear(real.GetTransform().Position(), {0, 0, 0});
}

TEST_F(VirtualCameraTest, DollyFollowsItsPathAndKeepsAGroupInView) {
    SmoothPath& path = SceneObject::Create("Path").AddComponent<SmoothPath>();
    path.SetWaypoints({{{0, 0, -20}}, {{0, 0, 0}}});
    SceneObject& group = SceneObject::Create("Group");
    auto& targets = group.AddComponent<TargetGroup>().targets;
    for (float x : {-3.f, 3.f}) {
        SceneObject& car = SceneObject::Create("Car");
        // The cars stand 3 to each side and have a radius of 2, so the group reaches 5 from its
        // middle. At distance 10 and a fill of 0.5 half the view's height must be 10, which is an
        // angle of 45 degrees and a field of view of 90.
        car.GetTransform().SetPosition({x, 0, 10});
        targets.push_back({car, 1, 2});
    }
    // The 99 is there to be overruled: the dolly puts the camera at the end of the path.
    VirtualCamera& follower = Add({99, 0, 0}, 0);
    follower.target = &group;
    follower.fill = 0.5f;
    follower.fieldOfView = 120;
    TrackedDolly& dolly = follower.Owner().AddComponent<TrackedDolly>();
    dolly.path = &path;
    dolly.position = 1;
    bool told = false;
    CameraBrain::Updated().Add(&brain, [&](Ref<CameraBrain> updated) { told = updated->OutputCamera() == &camera; });
    RunFrames(1);
    EXPECT_TRUE(told);
    ExpectNear(real.GetTransform().Position(), {0, 0, 0});
    ExpectNear(real.GetTransform().Forward(), {0, 0, 1});
    EXPECT_NEAR(camera.fieldOfView, 90, 0.1) << "five metres around the middle fill half the height";
    targets[0].object->Destroy();
    RunFrames(2);
    // Only the car at (3, 0, 10) remains, and 3 / sqrt(109) is 0.287.
    EXPECT_NEAR(real.GetTransform().Forward().x, 0.287, 0.01) << "the other one is left";
}

}  // namespace
}  // namespace engine

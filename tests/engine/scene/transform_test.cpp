/*
 * Checks rotations, coordinates and layout rectangles against values worked out by hand. Angles
 * are given in degrees, and the space is left-handed: a quarter turn about y takes forward from z
 * to x. Rectangles take their size from anchors and offsets in their parent, so they change along
 * with it.
 */
#include "engine/scene/transform.h"

#include "engine/program/test_frame.h"

namespace engine {
namespace {

class TransformTest : public testing::Test, protected TestFrame {
protected:
    static void ExpectNear(glm::vec3 a, glm::vec3 b) {
        EXPECT_NEAR(glm::distance(a, b), 0, 1e-3) << a.x << " " << a.y << " " << a.z;
    }
};

TEST_F(TransformTest, TurnsAboutItsAxesInALeftHandedSpace) {
    Transform& place = SceneObject::Create("place").GetTransform();
    place.SetAngles({0, 90, 0});
    ExpectNear(place.Forward(), {1, 0, 0});
    place.SetAngles({90, 0, 0});
    ExpectNear(place.Forward(), {0, -1, 0});
    place.SetAngles({0, 0, 90});
    ExpectNear(place.Right(), {0, 1, 0});
    // At 90 and 270 degrees about x, the turns about y and z fall together, so many angles
    // describe one rotation. Those cases have z = 0, the form that is expected back.
    for (glm::vec3 angles : {glm::vec3(20, 130, 250), glm::vec3(90, 40, 0), glm::vec3(270, 10, 0), glm::vec3(0)}) {
        ExpectNear(AnglesFromRotation(RotationFromAngles(angles)), angles);
    }
    place.SetPosition({1, 1, 1});
    // Two of these directions are straight up and straight down, where the up axis gives no help
    // in finding the right one. A determinant of 1 shows that the result is neither mirrored nor
    // scaled.
    for (glm::vec3 direction : {glm::vec3(3, 2, -1), glm::vec3(0, 1, 0), glm::vec3(0, -2, 0), glm::vec3(0, 0, -1)}) {
        place.LookAt(place.Position() + direction);
        ExpectNear(place.Forward(), glm::normalize(direction));
        EXPECT_NEAR(glm::determinant(glm::mat3(place.ToWorld())), 1, 1e-4);
    }
    // No direction gives no rotation; the quaternion is written with w first.
    EXPECT_EQ(RotationTowards({0, 0, 0}), glm::quat(1, 0, 0, 0));
}

TEST_F(TransformTest, RectanglesFollowTheirParents) {
    SceneObject& canvas = SceneObject::Create("canvas");
    canvas.MakeRect().SetSize({200, 100});
    SceneObject& child = SceneObject::Create("child", &canvas);
    RectTransform& rect = *child.GetRect();
    rect.SetAnchors({0, 0}, {1, 0.5f});
    // The anchors span -100 to 100 and -50 to 0 in the canvas. The offsets make that -90 to 80 and
    // -45 to 0, so the size is 170 by 45, and from the pivot in the middle the rectangle begins at
    // (-85, -22.5).
    rect.SetOffsets({10, 5}, {-20, 0});
    EXPECT_EQ(rect.GetRect(), (Rect{{-85, -22.5f}, {170, 45}}));
    ExpectNear(rect.WorldCorners()[0], {-90, -45, 0});
    ExpectNear(rect.WorldCorners()[2], {80, 0, 0});
    EXPECT_EQ(rect.OffsetMax(), glm::vec2(-20, 0));

    uint32_t version = rect.Version();
    canvas.GetRect()->SetSize({400, 100});
    EXPECT_EQ(rect.Size(), glm::vec2(370, 45));
    // The version changes although only the parent was resized, so whoever stored results by
    // version notices it.
    EXPECT_NE(rect.Version(), version);

    rect.SetPivot({0, 1});
    rect.SetLocalPosition({-100, 0, 7});
    EXPECT_EQ(rect.LocalPosition(), glm::vec3(-100, 0, 7));
    rect.SetSize({50, 60});
    // The pivot is now the upper left corner, so the lower right one is at -100 + 50 and 0 - 60.
    ExpectNear(rect.WorldCorners()[3], {-50, -60, 7});
    rect.Stretch();
    EXPECT_EQ(rect.Size(), glm::vec2(400, 100));
}

TEST_F(TransformTest, BecomesARectangleWithoutLosingItsPlace) {
    SceneObject& object = SceneObject::Create("object");
    SceneObject& child = SceneObject::Create("child", &object);
    child.GetTransform().SetLocalPosition({0, 0, 1});
    object.GetTransform().SetLocalAngles({0, 90, 0});
    ExpectNear(child.GetTransform().Position(), {1, 0, 0});
    // The rectangle keeps the turn and the child: (0, 0, 1) still becomes (1, 0, 0), to which the
    // new position is added.
    object.MakeRect().SetPosition({0, 0, 3});
    ExpectNear(child.GetTransform().Position(), {1, 0, 3});
}

}  // namespace
}  // namespace engine

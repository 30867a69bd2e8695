/*
 * Checks that a new field of view reaches the popup camera, 60 arriving there as 33.75, and that
 * restoring twice still ends at the camera's default.
 */
#include "ui/framework/screen_cameras.h"

#include "tests/ui/framework/screen_manager_fixture.h"

namespace gridlane {
namespace {

using ScreenCamerasTest = ScreenManagerFixture;

TEST_F(ScreenCamerasTest, TheViewBeforeTheFirstChangeComesBack) {
    cameras.SetFieldOfView(60);
    EXPECT_FLOAT_EQ(cameras.PopupLayers()->fieldOfView, 33.75f);
    cameras.SetFieldOfView(90);
    cameras.RestoreFieldOfView();
    cameras.RestoreFieldOfView();
    EXPECT_EQ(cameras.PopupLayers()->fieldOfView, Camera().fieldOfView);
}

}  // namespace
}  // namespace gridlane

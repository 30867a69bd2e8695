/*
 * Checks that the badge animator writes its curve into the material's _RingScale and starts the
 * curve again after the last key.
 */
#include "spare/features/ui_notification_badge_animator.h"

#include <cmath>

#include "engine/program/clock.h"
#include "engine/program/test_frame.h"
#include "engine/scene/scene_object.h"

namespace gridlane {
namespace {

class BadgeTest : public testing::Test, protected TestFrame {};

TEST_F(BadgeTest, FollowsItsCurveCycleAfterCycle) {
    auto material = std::make_shared<Material>();
    auto& badge = SceneObject::Create("Badge").AddComponent<UINotificationBadgeAnimator>();
    badge.Class().FindField("m_notificationMaterial")->In<std::shared_ptr<Material>>(badge) = material;
    // The curve climbs from 0 to 30 in 3 seconds, so the scale is ten times the time within the
    // cycle: at 4.4 seconds that is 1.4, giving 14.
    badge.Class().FindField("m_ringScale")->In<Curve>(badge) = {{{0, 0}, {3, 30}}};
    for (int second = 0; second < 5; ++second) {
        RunSeconds(1.1);
        EXPECT_NEAR(material->Get<float>("_RingScale"), 10 * std::fmod(Clock::GameTime(), 3), 0.01);
    }
}

}  // namespace
}  // namespace gridlane

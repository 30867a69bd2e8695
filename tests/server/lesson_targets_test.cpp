/*
 * Puts two screens of a started game on show and checks that each listed target can be found there
 * as one active object with an area above zero. The table gives each screen its targets and
 * parameter, and a single test walks it in order within the same game, so the second screen is
 * reached from the first.
 */
#include "contracts/onboarding/lesson_targets.h"

#include "contracts/ui/hand_mode.h"
#include "tests/server/started_game.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {
namespace {

struct ScreenWithTargets {
    std::string screen;
    std::vector<std::string_view> targets;
    Param parameter{};
};

/// The screens in the order in which the test shows them, each with the targets that lessons must find there.
const ScreenWithTargets kScreensWithTargets[] = {
    {"HomeScreen", {LessonTarget::kCampaignTile, LessonTarget::kMyCarsButton}},
    {"PickPlayerDeckScreen",
     {LessonTarget::kHeldCarsButton, LessonTarget::kGoButton, LessonTarget::kRequiredButton},
     PickPlayerDeckMode::PickingForMatch},
};

using LessonTargetsTest = GameTest;

TEST_F(LessonTargetsTest, EachIsOnItsScreenOnce) {
    StartGame();
    ASSERT_TRUE(RunFramesUntil([] { return Game::ScreenManager() && Game::ScreenManager()->HasScreen("HomeScreen"); }));
    RunSeconds(5);
    for (const auto& [screen, targets, parameter] : kScreensWithTargets) {
        Game::ScreenManager()->ShowScreen(screen, parameter);
        RunSeconds(1);
        for (std::string_view target : targets) {
            SCOPED_TRACE(target);
            Ref<SceneObject> found = Scene::FindObject(target, Inactive::Skip);
            ASSERT_TRUE(found);
            EXPECT_GT(found->GetRect()->Size().x * found->GetRect()->Size().y, 0);

            // Renaming the found object hides it from its own name, so a second lookup can only
            // return another one. The name is put back because the game goes on.
            std::string name = found->Name();
            found->SetName("Found");
            EXPECT_FALSE(Scene::FindObject(target, Inactive::Skip)) << "there is another one";
            found->SetName(name);
        }
    }
}

}  // namespace
}  // namespace gridlane

/*
 * Routes level, XP and score events through the global EventRouter to a PlayerLevel component and
 * checks what it tells in return, then asks two lookup tables about levels that they have no row
 * for. The fixture instantiates the "Player" template so that a component is there to receive the
 * events, while a HeardPlayerEvents object gathers the replies until a test takes them. The table
 * test fills fresh lists from small sheets and routes nothing.
 */
#include "player/player_level.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/test_frame.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/sheet.h"
#include "player/player_level_list.h"
#include "player/player_level_scaling_conversion_list.h"
#include "tests/support/heard_log.h"
#include "tests/support/heard_player_events.h"

namespace gridlane {
namespace {

using testing::SizeIs;
using enum GameEventCode;

class PlayerLevelTest : public testing::Test, protected TestFrame {
protected:
    static void SetUpTestSuite() { LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets"); }
    Ref<PlayerLevel> level = Assets::Get<ObjectTemplate>("Player")->Instantiate().Find<PlayerLevel>();
    std::shared_ptr<HeardPlayerEvents> events = std::make_shared<HeardPlayerEvents>();
};

TEST_F(PlayerLevelTest, TellsOfEachChangeOnce) {
    struct Step {
        GameEventCode code;
        Param value;
        std::vector<std::string> events;
    };
    // The steps share one component, so their order matters: the second 100 is silent because the
    // level is 100 already. The first accepted level tells LevelSet alone, and later ones tell
    // LevelChanged before it.
    const Step steps[] = {
        {PlayerLevel_SetLevel, 99, {}},  // below the first level
        {PlayerLevel_SetLevel, 100, {"LevelSet 100"}},
        {PlayerLevel_SetLevel, 100, {}},
        {PlayerLevel_SetLevel, 110, {"LevelChanged", "LevelSet 110"}},
        {PlayerLevel_SetLevel, 600, {"LevelChanged", "LevelSet 600"}},
        {PlayerLevel_SetXP, 0, {}},
        {PlayerLevel_SetXP, 40, {"XPChanged 40"}},
        {PlayerLevel_SetEloScore, 1500, {"EloScoreChanged 1500"}},
        {PlayerLevel_SetEloScore, 1500, {}},
        {PlayerLevel_SetEloScore, 1480, {"EloScoreChanged 1480"}},
        {PlayerLevel_SetEloScore, "1500", {}},
    };
    // Has to stand before the loop, since the last step sends a text where an int is expected.
    // That step tells nothing and leaves the score at 1480.
    ExpectException("Expected int, and got 1500");
    for (const Step& step : steps) {
        EventRouter::Global().RouteEvent(step.code, step.value);
        EXPECT_EQ(events->Take(), step.events) << ToText(step.code) << " " << step.value.ToString();
    }
    EXPECT_EQ(Assets::Get<IntVariable>("PlayerLevel")->Value(), 600);
    EXPECT_EQ(Assets::Get<IntVariable>("PlayerTrophies")->Value(), 1480);
}

TEST_F(PlayerLevelTest, KnowsTheLevelBeforeAndTheWayToTheNext) {
    EventRouter::Global().RouteEvent(PlayerLevel_SetLevel, 140);
    EXPECT_EQ(level->PreviousLevel(), 135);
    EventRouter::Global().RouteEvent(PlayerLevel_SetLevel, 200);
    EXPECT_EQ(level->PreviousLevel(), 140);
    EXPECT_EQ(level->XPRequiredToLevelUp(), 400);
    EXPECT_EQ(level->LevelScaledToV1(), 110);
}

TEST_F(PlayerLevelTest, TablesAnswerForLevelsThatTheyLack) {
    PlayerLevelList levels;
    levels.SetEntries(Sheet("PlayerLevels", "Level,XP Required To Level Up\n5,10\n6,20\n8,40\n"));
    // Level 0 lies below the first row and gets that row's 10, and 60 lies above the last and gets
    // its 40.
    EXPECT_EQ(levels.GetPlayerLevelData(0)->XPRequiredToLevelUp(), 10);
    EXPECT_EQ(levels.GetPlayerLevelData(6)->XPRequiredToLevelUp(), 20);
    EXPECT_EQ(levels.GetPlayerLevelData(60)->XPRequiredToLevelUp(), 40);
    HeardLog log;
    // 7 falls into the gap between 6 and 8, which gives null and one line in the log.
    EXPECT_EQ(levels.GetPlayerLevelData(7), nullptr);
    EXPECT_THAT(log.Lines(), SizeIs(1));

    // The same two rows in both orders: v2 level 10 belongs to v1 levels 3 and 5, and the higher
    // one must win wherever it stands. 11 has no row and gives 0.
    for (const char* rows : {"3,10\n5,10\n", "5,10\n3,10\n"}) {
        PlayerLevelScalingConversionList scaling;
        scaling.SetEntries(Sheet("PlayerRQScalingTable", std::string("Level_v1,Level_v2\n") + rows));
        EXPECT_EQ(scaling.GetLevelv1FromLevelv2(10), 5);
        EXPECT_EQ(scaling.GetLevelv1FromLevelv2(11), 0);
    }
}

}  // namespace
}  // namespace gridlane

#include "contracts/game/game.h"
#include "features/progression/item_leaderboards/item_leaderboards_context.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/deck.h"

namespace gridlane {
namespace {

class ItemLeaderboardsTest : public JourneyTest {
protected:
    void OpenBoards() {
        Give(gifts::Level(150));
        ReachHome();
        Tap("Leaderboards");
        See("ItemLeaderboardsScreen");
    }
    /// Rank and count, as they stand beside the player's name.
    std::pair<std::string, std::string> OwnRow(const std::string& board) {
        SceneObject& row = *Find(board + "/Player").Parent();
        return {Read(*row.FindChild("Rank")), Read(*row.FindChild("Count"))};
    }
};

TEST_F(ItemLeaderboardsTest, WinningTheItemRaisesThePlayersRow) {
    ReachHome();
    SeeNo("Leaderboards");
    Give(gifts::Item("Laurel", 30), gifts::Level(150));
    Restart();
    TakePictureInAllShapes("home_with_leaderboards");
    OpenBoards();
    auto [rank, count] = OwnRow("EventsBoard");
    EXPECT_EQ(count, "30");
    EXPECT_EQ(OwnRow("ChallengesBoard").first, "-");
    TakePictureInAllShapes("leaderboards");

    Give(gifts::Item("Laurel", 40));
    Tap("EventsBoard/Refresh");
    EXPECT_LT(std::stoi(OwnRow("EventsBoard").first), std::stoi(rank));

    Tap("EventsBoard/Top");
    Tap("EventsBoard/Refresh");
    EXPECT_EQ(Read("EventsBoard/Rank#1"), "1");
    TakePicture("leaderboards_top");
    Tap("EventsBoard/Item");
    See("NeededItemsPopup/Laurel");
}

TEST_F(ItemLeaderboardsTest, TheNextBoardTakesOverOnTheOpenScreen) {
    OpenBoards();
    std::string title = Read("EventsBoard/Title");
    Wait(7 * 24h);
    SeeNo(title);
    See("EventsBoard/Player");

    Wait(7 * 24h);  // the game knows of no third
    See("EventsBoard/NoBoard");
    Back();
    Tap("Leaderboards");
    See(title);
}

TEST_F(ItemLeaderboardsTest, MockBoardsWaitAndThenRun) {
    Give(gifts::Level(150));
    ReachHome();
    Ref<ItemLeaderboardsContext> context = Game::Find<ItemLeaderboardsContext>();
    context->m_useMockDataHandler = true;
    context->m_debugConfig.m_initialState = ItemLeaderboardData::RunState::Pending;
    context->Initialise();
    Wait(1s);
    Tap("Leaderboards");
    See("EventsBoard/Starts in *");
    EXPECT_FALSE(CanTap("EventsBoard/Top"));
    TakePicture("leaderboards_pending");
    Wait(24h);
    See("ChallengesBoard/Player 500");
}

}  // namespace
}  // namespace gridlane

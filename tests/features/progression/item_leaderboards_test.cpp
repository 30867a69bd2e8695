/*
 * Opens the two item leaderboards, one for events and one for challenges, and checks the player's
 * row, the item shown and the change from one board to the next. The counts come from items given
 * on the server or won in a match, and a board shows new ones after a refresh or when it is opened
 * again. Boards last seven days and the rows of the design sheet take turns, so waits in steps of
 * a week lead from one to the next. The last test runs on the context's mock data instead of the
 * server.
 */
#include "contracts/game/game.h"
#include "features/progression/item_leaderboards/item_leaderboards_context.h"
#include "server/progression/progression_sheets.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/deck.h"
#include "tools/play/features/ladders.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {
namespace {

class ItemLeaderboardsTest : public JourneyTest {
protected:
    // Below some level there is no button for the boards, and 150 is enough. Calling this again in
    // the same test is fine and fetches the boards anew.
    void OpenBoards() {
        Give(gifts::Level(150));
        ReachHome();
        Tap("Leaderboards");
        See("ItemLeaderboardsScreen");
    }
    /// The player's rank and count, as the board shows them.
    std::pair<std::string, std::string> OwnRow(const std::string& board) {
        // The player's name begins with Gridlane, and rank and count lie beside it in the same
        // row. The board has to list the player, since the result of Find is used unchecked.
        SceneObject& row = *Find(board + "/Gridlane*").Parent();
        return {Read(*row.FindChild("Rank")), Read(*row.FindChild("Count"))};
    }
};

TEST_F(ItemLeaderboardsTest, ShowsTheRowsAroundThePlayerOrTheTop) {
    ReachHome();
    SeeNo("Leaderboards");
    Give(gifts::Item("Laurel", 30), gifts::Level(150));
    Restart();
    TakePictureInAllShapes("home_with_leaderboards");
    OpenBoards();
    auto [rank, count] = OwnRow("EventsBoard");
    EXPECT_EQ(count, "30");
    // The player has only Laurels, so the other board has no rank for them and shows a dash.
    EXPECT_EQ(OwnRow("ChallengesBoard").first, "-");
    TakePictureInAllShapes("leaderboards");

    Give(gifts::Item("Laurel", 40));
    Tap("EventsBoard/Refresh");
    // More Laurels move the player up, which means a smaller rank.
    EXPECT_LT(std::stoi(OwnRow("EventsBoard").first), std::stoi(rank));

    Tap("EventsBoard/Top");
    Tap("EventsBoard/Refresh");
    // Around the player the first row would hold some rank near theirs; at the top it is 1.
    EXPECT_EQ(Read("EventsBoard/Rank#1"), "1");
    TakePicture("leaderboards_top");
    Tap("EventsBoard/Item");
    See("NeededItemsPopup/Laurel");
}

TEST_F(ItemLeaderboardsTest, WinningTheItemRaisesThePlayersRow) {
    Give(gifts::ReadyForLadders(), gifts::Item("Pennant", 5), gifts::RungsBeaten("FirstGear", 8));
    OpenBoards();
    int rank = std::stoi(OwnRow("ChallengesBoard").first);
    ReachHome();
    ReachLadder(*this, "FirstGear");
    if (Shows("LadderCharacterDialogue")) {
        Tap("@0.5,0.9");
    }
    Tap("PlayRound");
    PlayBestLadderHand(*this);
    CollectLadderPrizes(*this);
    OpenBoards();
    // The 5 Pennants from the start and 30 won in the match.
    EXPECT_EQ(OwnRow("ChallengesBoard").second, "35");
    EXPECT_LT(std::stoi(OwnRow("ChallengesBoard").first), rank);
}

TEST_F(ItemLeaderboardsTest, ANextBoardWithAnotherItemShowsThatItem) {
    OpenBoards();
    // Compares textures, as they tell whether two boards show the same item. Hidden images are
    // skipped because only the one on display counts.
    auto picture = [this](const std::string& board) {
        return Find(board + "/Item")
            .FindAllBelow<UILoadedImage>(Inactive::Skip)
            .front()
            ->InternalImage()
            ->GetSprite()
            ->texture;
    };
    // If both items looked alike from the start, the comparisons below would prove nothing.
    ASSERT_NE(picture("EventsBoard"), picture("ChallengesBoard"));
    Back();

    // The sheet's rows take turns; the one that is pending ranks the challenges' item for once.
    std::vector<ItemLeaderboardRow>& rows = DesignTable<ProgressionSheet<ItemLeaderboardRow>>()->rows;
    // Lends the last row's item to the first row and keeps the old one. The tap fetches the boards
    // with the borrowed item, and right after it the sheet is put back as it was.
    GUID item = std::exchange(rows.front().item, rows.back().item);
    Tap("Leaderboards");
    rows.front().item = item;
    EXPECT_NE(picture("EventsBoard"), picture("ChallengesBoard"));
    Wait(7 * 24h);
    See(rows.front().english);
    EXPECT_EQ(picture("EventsBoard"), picture("ChallengesBoard"));
}

TEST_F(ItemLeaderboardsTest, TheNextBoardTakesOverOnTheOpenScreen) {
    OpenBoards();
    std::string title = Read("EventsBoard/Title");
    Wait(7 * 24h);
    SeeNo(title);
    See("EventsBoard/Gridlane*");

    Wait(7 * 24h);  // the game didn't know of a third board when the screen was opened
    // After two weeks the first title is back, as the rows start over.
    See(title);
}

TEST_F(ItemLeaderboardsTest, TheHomeButtonCountsNewBoardsUntilThePlayerHasLooked) {
    constexpr const char* kDot = "LeaderboardsButton/Dot/Value";
    OpenBoards();
    Back();
    See("Leaderboards");
    SeeNo(kDot);
    Wait(15 * 24h);  // beyond the boards that the game knew of
    ReachHome();
    // Fifteen days hold two changes of seven days each, hence 2.
    EXPECT_EQ(Read(kDot), "2");
    TakePicture("new_boards");
    Tap("Leaderboards");
    Back();
    See("Leaderboards");
    SeeNo(kDot);
}

TEST_F(ItemLeaderboardsTest, ATapWhileTheyAreStillAskedForOpensThem) {
    Give(gifts::Level(150));
    ReachHome();
    // Holds the answer back, so that the tap falls between the request and the boards' arrival.
    Disturb(R"({"path": "api/user/itemleaderboards", "late": 5})");
    Game::Find<ItemLeaderboardsContext>()->Initialise();  // as after each boot sync
    QuickTap("Leaderboards");
    See("ItemLeaderboardsScreen");
}

TEST_F(ItemLeaderboardsTest, MockBoardsWaitAndThenRun) {
    Give(gifts::Level(150));
    ReachHome();
    Ref<ItemLeaderboardsContext> context = Game::Find<ItemLeaderboardsContext>();
    // The switch and the initial state have to be set before Initialise, which builds the boards
    // from them.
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

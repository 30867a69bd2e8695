/*
 * Plays ladders from the home screen to the top rung, with a server beside the game, and checks
 * prizes, attempts, locks and the ladders that take turns. ReachLadder opens a ladder, MeetBoss
 * gets past its dialogue to the rungs, and WinHighlightedRung plays the rung that the PlayRound
 * button names. Progress is granted on the server through gifts, so the game sees it only after it
 * has loaded the ladder anew. Time is measured by the server's clock, since runs begin and end by
 * it.
 */
#include "contracts/game/game.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/scene/scene.h"
#include "features/accounts/new_player.h"
#include "features/ladders/ladder_controller.h"
#include "features/ladders/ladder_manager.h"
#include "features/ladders/ladder_prize_presenter.h"
#include "features/ladders/rungs/ui_dungeon_ladder_prize_grid_entry.h"
#include "foundation/dependency_injector.h"
#include "foundation/sheets/design_table.h"
#include "match/ladders/ladder_utils.h"
#include "match/prizes/match_prize_list.h"
#include "network/requests/match_requests.h"
#include "server/game_server.h"
#include "server/matches/prize_boards.h"
#include "spare/features/claim_missed_ladder_prizes_helper.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/ladders.h"
#include "tools/play/features/match.h"

namespace gridlane {
namespace {

class LadderJourneyTest : public JourneyTest {
protected:
    static constexpr const char* kRungs = "DungeonLadderMatchScreen";

    // Given in the constructor, so it is in place before any test body adds its own gifts or
    // starts the game.
    LadderJourneyTest() { Give(gifts::ReadyForLadders()); }

    void MeetBoss() {
        See("LadderCharacterDialogue");
        // The dialogue is dismissed by a tap at a place on the screen, not on a named button.
        Tap("@0.5,0.9");
        See(kRungs);
    }
    void WinHighlightedRung() {
        Tap("PlayRound");
        PlayBestLadderHand(*this);
        CollectLadderPrizes(*this);
    }
    /// The tile of that rung, which must be in view.
    static SceneObject& Rung(int number) {
        // Rungs count from one and the tiles' data from zero, so Rung(1) looks for index 0.
        const auto& shown = Scene::Find<UIDungeonLadderGrid>(Inactive::Skip)->GridEntriesUsed();
        return (*std::ranges::find(shown, number - 1, [](const auto& tile) { return tile->DataIndex(); }))->Owner();
    }
    // Turns a moment of the server's clock into a length of time to wait.
    void WaitTill(DateTime time) { Wait(Duration((time - Server().Now()).TotalSeconds())); }
    /// The run that is on in a lane of ladders that take turns.
    LadderRun RunOf(const std::string& lane) {
        std::vector<LadderRun> runs = LadderRun::ListedAt(Server().Now());
        // The answer depends on the present time, so a test that needs a run after it has ended
        // keeps its own copy. The lane must have a run listed.
        return *std::ranges::find(runs, lane, [](const LadderRun& run) { return run.design.lane; });
    }
    static int Balance(CurrencyType type) { return Game::Find<ICurrencyService>()->GetBalance(type); }
    static LadderManager& Manager() { return *Game::Find<LadderManager>(); }
};

TEST_F(LadderJourneyTest, ClimbsReplaysAndRunsOutOfAttempts) {
    Give(gifts::Gold(150), gifts::Cash(0));
    ReachHome();
    EXPECT_EQ(Figure("HomeScreen/Modes/Challenges/Dot"), 3);
    Tap("HomeScreen/Modes/Challenges");
    See("Career");
    TakePictureInAllShapes("categories");
    Tap("Career");
    See("First Gear");
    EXPECT_FALSE(Shows("The Summit"));
    TakePictureInAllShapes("ladders");
    Tap("First Gear");
    See("Harriet Vane-Cole");
    TakePictureInAllShapes("boss");
    MeetBoss();
    TakePictureInAllShapes("rungs");

    WinHighlightedRung();
    // From 150 gold and no cash, the first win brings 10 gold and 1450 cash.
    EXPECT_EQ(std::pair(Balance(CurrencyType::Gold), Balance(CurrencyType::Cash)), std::pair(160, 1450));
    EXPECT_EQ(Figure("PlayRound"), 2);
    // Rung 1 is played again by its own tile, since PlayRound already points to rung 2. The replay
    // pays the 1450 cash once more but no gold.
    Tap(*Rung(1).FindChild("Step/PlayThisRound"));
    TakePicture("hand");
    PlayBestLadderHand(*this);
    TakePicture("result");
    CollectLadderPrizes(*this);
    EXPECT_EQ(std::pair(Balance(CurrencyType::Gold), Balance(CurrencyType::Cash)), std::pair(160, 2900));
    EXPECT_EQ(Figure("PlayRound"), 1);  // its prize can be won once more
    // Two attempts are used, and these three matches take the rest of the five. They begin with
    // rung 1, which PlayRound names again.
    for (int match = 0; match < 3; ++match) {
        WinHighlightedRung();
    }
    EXPECT_EQ(Read("AttemptsLeft"), "0/5");
    Wait(5s);  // until the flying notes and the banners are gone
    TakePicture("rungs_climbed");

    Tap("PlayRound");
    // A hand can still be chosen without attempts. The question comes only on setting off.
    Tap("GoButton");
    See("No attempts left");
    TakePictureInAllShapes("attempts");
    Tap("Answers/Yes");
    PlayBestLadderHand(*this);
    CollectLadderPrizes(*this);
    // The refill brings five attempts and the match just played takes one.
    EXPECT_EQ(Read("AttemptsLeft"), "4/5");
    EXPECT_EQ(Balance(CurrencyType::Gold), 60);
    AgreeWithServer();

    Restart();
    ReachLadder(*this, "FirstGear");
    // Six matches were won, three of them on rung 1, so four rungs are beaten and the fifth is
    // next. The restart must not change that.
    EXPECT_EQ(Figure("PlayRound"), 5);
    EXPECT_EQ(Read("AttemptsLeft"), "4/5");
    // The three seconds beyond the refresh leave the game time to notice it.
    WaitTill(LadderAttempts::NextRefresh(Server().Now()) + TimeSpan::FromSeconds(3));
    EXPECT_EQ(Read("AttemptsLeft"), "5/5");
    AgreeWithServer();
}

TEST_F(LadderJourneyTest, FollowsARequirementAndFindsTheLockGone) {
    // Two rungs beaten leave just the third to win, which is what Country Miles asks for.
    Give(gifts::RungsBeaten("FirstGear", 2));
    ReachHome();
    ReachLadder(*this, "GrandTour");
    See("OR");
    TakePictureInAllShapes("requirements");
    Tap("Answers/OK");
    Back();
    Tap("Country Miles");
    // While the ladder is locked, its requirements come up first and have to be dismissed. After
    // the win below, the same tap leads straight to the boss.
    Tap("Answers/OK");
    TakePicture("rungs_locked");
    Tap("Step/PlayThisRound");
    See("Win round 3 of First Gear");
    // Follow leads to the ladder that the requirement names, at the very round that is missing.
    Tap("Follow");
    See("Play round 3");
    WinHighlightedRung();
    Back();
    See("Country Miles");
    TakePicture("ladders_unlocked");
    Tap("Country Miles");
    MeetBoss();
    Tap("PlayRound");
    See("PickPlayerDeckScreen");
}

TEST_F(LadderJourneyTest, ALockedLadderStopsNobodyWhoHasGoneHome) {
    ReachHome();
    ReachLadder(*this, "GrandTour");
    See("OR");
    Route(UIEventCode::Screen_RefreshContent);  // as after a requirement that leads from one ladder to another
    Game::Find<IScreenManager>()->ShowScreen("HomeScreen");
    // Gives a late popup or change of screen time to appear. The player must still be at home
    // afterwards.
    Wait(3s);
    EXPECT_EQ(Place(), "HomeScreen");
}

TEST_F(LadderJourneyTest, ALadderThatEndsLeadsBackToTheListOnceAndAYearLaterOthersRun) {
    ReachHome();
    // Copied while it runs: once it has ended, RunOf would name its successor.
    LadderRun sprint = RunOf("Sprints");
    ReachLadder(*this, sprint.design.key);
    MeetBoss();
    WaitTill(sprint.end + TimeSpan::FromSeconds(5));
    Tap("MessagePopup/OK");
    See("ChallengeSelectScreen");
    // The way back to the list must happen once. Three more seconds would show a second change of
    // screen.
    Wait(3s);
    EXPECT_EQ(Place(), "ChallengeSelectScreen");
    EXPECT_FALSE(Shows(sprint.design.nameEN));
    LadderRun next = RunOf("Sprints");
    Tap(next.design.nameEN);  // it was announced, and has begun
    MeetBoss();

    // A match outlives its ladder by a few minutes only.
    WinHighlightedRung();
    Tap("PlayRound");
    Tap("Search/Toggle");
    // Leaves a trace in the garage's search, so that the return from the match can be checked
    // against it.
    Type("Search/Field", "a");
    Tap("GoButton");
    See("QuickChallengeCardPickScreenWithOpponentHand");
    Back();
    EXPECT_EQ(Read("PickPlayerDeckScreen/Search/Field"), "a") << "the garage is as it was left";
    Tap("GoButton");
    See("QuickChallengeCardPickScreenWithOpponentHand");
    // The match began while the ladder was on and may go on for kLadderGrace after the end. Five
    // seconds past that, placing the cards brings the message and no result.
    WaitTill(next.end + kLadderGrace + TimeSpan::FromSeconds(5));
    PlaceCards(*this);
    See("This challenge has just ended.");
    Tap("MessagePopup/OK");
    See("ChallengeSelectScreen");  // where the next one waits

    std::string before = RunOf("Sprints").design.nameEN;
    // Time passes before the restart, so the game starts with a list in which another Sprint has
    // its turn.
    Wait(365 * 24h);
    Restart();
    Tap("HomeScreen/Modes/Challenges");
    Tap("Sprints");
    See("Coming soon");
    TakePicture("ladders_taking_turns");
    EXPECT_NE(RunOf("Sprints").design.nameEN, before);
    Tap(RunOf("Sprints").design.nameEN);
    MeetBoss();
}

TEST_F(LadderJourneyTest, WhoComesBackToTheListsAMonthLaterFindsTheLaddersOfToday) {
    ReachHome();
    Tap("HomeScreen/Modes/Challenges");
    See("Sprints");
    // The lists stay open in the background for the month, so the game has to renew them on its
    // return and cannot rely on a fresh start.
    Minimise();
    Wait(30 * 24h);
    Restore();
    Wait(5s);
    Tap("Sprints");
    // Asked after the wait, so this names the run of today and not the one that was listed before.
    Tap(RunOf("Sprints").design.nameEN);
    MeetBoss();
}

TEST_F(LadderJourneyTest, TheNextPlayerOnTheDeviceBeginsAtTheFirstRung) {
    Give(gifts::RungsBeaten("FirstGear", 3));
    ReachHome();
    GUID id = LadderRun::Running("FirstGear", Server().Now())->id;
    // Ladders arrive some time after the home screen. The lines below read the entry, so it has to
    // exist first.
    WaitUntil("the climb is known", [&] { return Manager().GetLadder(id) != nullptr; });
    ASSERT_EQ(Manager().GetLadder(id)->m_playerData.m_numOpponentsBeaten, 3);

    // Marks the sync as requested for the old player. The same event after Begin must make the
    // game ask again for the new one.
    Route(GameEventCode::Ladder_RequestInitialLadderSync);
    Game::Find<NewPlayer>()->Begin();
    Tap("TargetedAdsPopup/No");
    Wait(15s);
    Route(GameEventCode::Ladder_RequestInitialLadderSync);
    EXPECT_TRUE(Manager().NetworkLadderSyncAllRequested()) << "the last player's sync still counts";
    ASSERT_TRUE(Manager().GetLadder(id));
    // The run has the same id for both players, so a leftover entry would still show 3 beaten
    // here.
    EXPECT_EQ(Manager().GetLadder(id)->m_playerData.m_numOpponentsBeaten, 0);
    // The third round of First Gear opens Country Miles, so the old player's progress would have
    // left it unlocked.
    EXPECT_FALSE(Manager().GetLadder(LadderRun::Running("CountryMiles", Server().Now())->id)->IsUnlocked());
}

TEST_F(LadderJourneyTest, WithoutReplaysOnlyPlainLaddersAreOffered) {
    // Set before the game reaches home, so the ladders are loaded with replays already off.
    SetFeature("ChallengesV3_Replayability", false);
    ReachHome();
    ReachLadder(*this, RunOf("Sprints").design.key);
    MeetBoss();
    int gold = Balance(CurrencyType::Gold);
    WinHighlightedRung();
    EXPECT_GT(Balance(CurrencyType::Gold), gold);
    EXPECT_EQ(Figure("PlayRound"), 2);
    TakePicture("plain_prizes");
    Tap("Views/Rules");
    See("You need *");
    TakePicture("plain_rules");
    AgreeWithServer();
    EXPECT_FALSE(Manager().IsEligibleForLadder(LadderRun::Running("FirstGear", Server().Now())->id));
}

TEST_F(LadderJourneyTest, WinsAPackAndTheTopPrizeAndHearsTheBossAgain) {
    ReachHome();
    std::string sprint = RunOf("Sprints").design.key;
    // Four rungs beaten make the fifth the next one, and its prize is a pack. The restart brings
    // the gifts from the server into the game.
    Give(gifts::Level(200), gifts::Cards(339), gifts::RungsBeaten(sprint, 4));
    Restart();
    ReachLadder(*this, sprint);
    size_t held = Game::Find<IPlayerDeckService>()->HeldCards().size();
    Tap("PlayRound");
    PlayBestLadderHand(*this);
    Tap("@0.5,0.1");
    See("Tap to tear it open");
    // The number of taps that a pack needs is not fixed, so tapping goes on until its room has
    // closed.
    while (Shows("Room")) {
        Tap("TapCatcher");
    }
    See(kRungs);
    // The cards of the pack go on hold, so the held cards must have grown.
    EXPECT_GT(Game::Find<IPlayerDeckService>()->HeldCards().size(), held);

    // With nine beaten, one round is left. Leaving and entering the ladder fetches this progress,
    // without a restart.
    Give(gifts::RungsBeaten(sprint, 9));
    Back();
    Tap(RunOf("Sprints").design.nameEN);
    See("One round to go");
    WinHighlightedRung();
    See(RunOf("Sprints").design.farewellEN);
    // The farewell is a dialogue like the greeting, so the same helper gets past it to the rungs.
    MeetBoss();
    TakePicture("rungs_finished");
    EXPECT_TRUE(Shows("TopPrize/Won"));
    AgreeWithServer();
}

TEST_F(LadderJourneyTest, TheBossOfALadderThatNeverRunsOutOfPrizesSaysFarewellAtTheTop) {
    ReachHome();
    const LadderDesign& design = RunOf("Specialists").design;
    Give(gifts::RungsBeaten(design.key, design.NumRungs() - 1));
    Restart();
    ReachLadder(*this, design.key);
    EXPECT_FALSE(Shows(design.farewellEN));
    // The count is raised only in the game's own copy, not on the server. The refresh then makes
    // the screen read it as the climb to the top.
    Manager().Controller()->CurrentLadderGl()->m_playerData.m_numOpponentsBeaten = design.NumRungs();
    Route(UIEventCode::Screen_RefreshContent);
    See(design.farewellEN);
}

TEST_F(LadderJourneyTest, ALinkToALadderThatIsOnlyAnnouncedLeadsToTheCategories) {
    ReachHome();
    // The mode's current match decides which ladder opens. This one has not begun, so the ordinary
    // way to the categories must be taken.
    Assets::Get<GameModeEnum>(LadderManager::kGameMode)->CurrentMatchGUID = Manager().NextLadder()->Id();
    Tap("HomeScreen/Modes/Challenges");
    See("LadderCategorySelectScreen");
}

TEST_F(LadderJourneyTest, TheItemsOfAFirstWinShareOneDisplay) {
    ReachHome();
    ReachLadder(*this, "FirstGear");
    MeetBoss();
    std::vector<LadderPrizes>& prizes = Manager().Controller()->CurrentLadderGl()->m_ladderData.m_rungMultiplePrizes;
    // The braces copy all four entries before the assignment, so prizes[0][1] is still the old
    // cash prize. Rung 2 is changed afterwards because its first prize is read here.
    prizes[0] = {prizes[2][0], prizes[2][0], prizes[1][0], prizes[0][1]};  // two items, experience, and cash again
    prizes[1] = {prizes[2][1]};
    Route(UIEventCode::Screen_RefreshContent);
    Wait(1s);
    TakePicture("many_prizes");
    for (const char* group : {"First/Entries/Large", "First/Entries/Small", "Replay/Entries/Small"}) {
        // Each group may hold one child, however many prizes were put into it.
        EXPECT_EQ(Rung(1).FindChild(std::string("Step/Prizes/Row/") + group)->Children().size(), 1u) << group;
    }
}

TEST_F(LadderJourneyTest, APackThatTheGameDoesNotKnowLeadsOnAllTheSame) {
    ReachHome();
    PrizeDto pack;
    pack.prizeType = static_cast<int>(PrizeType::CardPack);
    // A freshly made id matches no pack in the design, so there is nothing to open.
    pack.prizeValue = GUID::Generate().ToString();
    LadderPrizePresenter presenter(Manager().CurrentLadder(), {{std::make_shared<LadderPrize>(pack)}});
    // The presenter is made by hand here, so its services have to be injected before Present.
    Game::Get()->DependencyInjector().Inject(presenter);
    bool isFinished = false;
    presenter.Present([&] { isFinished = true; });
    // Read directly after Present with no wait, so the callback has to run within that call.
    EXPECT_TRUE(isFinished);
}

TEST_F(LadderJourneyTest, PicksThatWereLeftOverAreOfferedOnTheirBoard) {
    ReachHome();
    ReachLadder(*this, "FirstGear");
    MeetBoss();
    // The name joins a prefix and the ladder's id. The server's board and the one handed to the
    // game must both use it.
    std::string board = kLadderMatchPrizePrefix + Manager().Controller()->CurrentLadderGl()->Id().ToString();
    // A gift can be a function that works on the server's player: this one lays out a board and
    // leaves two picks on it.
    Give([&](ServerPlayer& player, GameServer&) {
        const MatchPrizeData& design = DesignTable<MatchPrizeList>()->Data().front();
        LayOutPrizeBoard(player, board, design.Guid(), design);
        SetPrizePicks(player, board, 2);
    });
    // The board was laid out on the server behind the game's back, so this event hands it over
    // before the helper looks for picks.
    Route(GameEventCode::Network_ReceivedLadderPrizeboard, FindPrizeBoard(PlayerOnServer(), board));
    auto helper = std::make_shared<ClaimMissedLadderPrizesHelper>(Manager().Ladders(), *Manager().Controller());
    Game::Get()->DependencyInjector().Inject(*helper);
    helper->TryShowPendingPrizePickPopup(nullptr);
    See("You still have 2 prizes to pick. You won them in First Gear.");
    // Leaving the message leads on to the board, where the two picks are made.
    Back();
    PickPrizes(*this);
    See(kRungs);
    AgreeWithServer();
}

TEST_F(LadderJourneyTest, ThirtyRungsCanBeJumpedAlongAndAskForAnInvitation) {
    // These rungs meet what the Summit asks for, so the boss appears at once. The invitation is
    // asked for only on playing.
    Give(gifts::RungsBeaten("CountryMiles", 15), gifts::RungsBeaten("GrandTour", 10));
    ReachHome();
    ReachLadder(*this, "Summit");
    MeetBoss();
    TakePicture("summit");
    Tap("PlayRound");
    See("LadderRequirementsPopup/Invitation");
    TakePicture("requirements_with_item");
    Tap("Answers/OK");
    DragBy("Quick/Handle", {0.7f, 0});
    See("Round 30");
    // The index counts from zero, so round 30 is 29. Anything above 25 shows that the drag reached
    // the last few rungs.
    EXPECT_GT(Scene::Find<UIDungeonLadderGrid>(Inactive::Skip)->GetZeroIndexedCurrentTileHighlighted(30), 25);
    TakePicture("summit_top");
    Tap("TopPrize/Car");
    See("CardInfoPopup");
    Back();
    Tap("Page/Offer");
    TakePicture("offer");
    EXPECT_NE(Place(), kRungs);
}

TEST_F(LadderJourneyTest, AFailedMatchLeavesTheModeAndABrokenLadderIsDropped) {
    ReachHome();
    ReachLadder(*this, "FirstGear");
    MeetBoss();
    Tap("PlayRound");
    // Only one answer is spoiled, so later requests go through again.
    Disturb(R"({"path": "api/game/resolveladdermatch_v2", "times": 1, "status": 400})");
    // The hand cannot be played to its end, so patience is cut to 5 seconds to let the expected
    // failure come soon, and is put back afterwards.
    FailureOf([this] { SetPatience(5s), PlayBestLadderHand(*this); });
    SetPatience(60s);
    EXPECT_FALSE(Manager().IsEntered());
    Tap("NetworkRequestScreen/Touch");
    ReachHome();

    // Kept alive by this pointer, so that it can be compared after the manager has dropped it.
    std::shared_ptr<LadderGL> current = Manager().CurrentLadder();
    auto broken = std::make_shared<LadderDto>();
    broken->id = current->Id().ToString();
    // The id is that of the current ladder, but its four opponents are blank, so this one cannot
    // take its place.
    broken->opponents = RecordList<StrippedCardRecordDto>(4);
    // The error is announced before the call that raises it.
    ExpectError("Ladder will be removed from player view");
    // Ladders that the list does not name are to stay, so only the broken one goes.
    Manager().RefreshLadderData({broken}, LadderManager::Unlisted::Stay);
    EXPECT_NE(Manager().CurrentLadder(), current);
    EXPECT_EQ(Manager().RedDots().GetHomeScreenRedDot().GetRedDotValue(), 2);

    // Goals and links open a ladder in this way.
    Assets::Get<GameModeEnum>(LadderManager::kGameMode)->CurrentMatchGUID =
        LadderRun::Running("FirstGear", Server().Now())->id;
    // First Gear was dropped above and is to be found again. With its id set as the current match,
    // this tap goes straight to the boss, past both lists.
    Tap("HomeScreen/Modes/Challenges");
    MeetBoss();
    // The failed match has cost no attempt.
    EXPECT_EQ(Read("AttemptsLeft"), "5/5");
    // The lists were skipped on the way in, yet Back passes through both, and the mode is left
    // only at home.
    for (const char* screen : {"ChallengeSelectScreen", "LadderCategorySelectScreen", "HomeScreen"}) {
        Back();
        See(screen);
    }
    EXPECT_FALSE(Manager().IsEntered());
}

}  // namespace
}  // namespace gridlane

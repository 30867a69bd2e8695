// Playing in a club, by taps.
#include "tools/play/features/club_screens.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/i_interruptions.h"
#include "engine/ui/canvas.h"
#include "features/accounts/new_player.h"
#include "features/clubs/battle/ui_clubs_balance_of_power.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/factions/ui_club_event_faction_select_screen.h"
#include "features/clubs/map_screen/ui_clubs_map_tile.h"
#include "features/clubs/side_panels/club_event_cooldown_side_panel.h"
#include "server/clubs/wars.h"
#include "server/players.h"
#include "tests/support/ear.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/clubs.h"
#include "tools/play/features/events.h"
#include "tools/play/second_game.h"
#include "ui/framework/screen_manager.h"
#include "ui/widgets/numbers/ui_countdown_timer.h"

namespace gridlane {

namespace {

using enum UIClubsMapTile::AnimState;

// Fixture for journeys through the clubs. Its state is the name of the sector to fight over, which
// Prepare picks and which Tile and most battles depend on, so a test must go through Prepare or
// ReachMapAsRed before it uses them. Red is faction 0 throughout.
class ClubScreensTest : public JourneyTest {
protected:
    static ClubsManager& Clubs() { return *Game::ClubsManager(); }
    // Worked out anew at each call from the running season, which has to exist. Tests add two
    // seconds to the result to land just beyond the end.
    static Duration UntilSeasonEnds() {
        return Duration(WarState::GetTimeLeftForSeason(*Clubs().War().ActiveSeason()).TotalSeconds());
    }

    /// Brings the player to the home screen, with cars for a sector that the red faction can attack.
    void Prepare() {
        // The gold is chosen to be traceable: a reward multiplier costs 50 of it, which leaves the
        // 30 checked after the purchase.
        Give(gifts::Level(500), gifts::Gold(80));
        ReachHome();
        // The sector is picked before the cars because they have to suit it. The restart then lets
        // the game begin with these cars in the garage.
        target = CalmBorderSector(Server(), 0);
        Give(gifts::CarsForSector(target));
        Restart();
    }

    // Gives the faction directly, so the screen for choosing one is skipped and the way into the
    // clubs ends on the map.
    void ReachMapAsRed() {
        Prepare();
        Give(gifts::Faction(0));
        EnterClubs(*this);
        See("ClubsMapScreen");
    }

    // Starts where the battle can be joined and ends on the battle's page, so calls can follow one
    // another.
    void PlayOneMatch() {
        JoinBattle(*this);
        RaceOpponent(*this);
        LeaveLeaderboard(*this);
        See("QuickEventMatchScreen");
    }

    // Has the server refuse a sync that the player did not ask for. The second of waiting lets the
    // refusal arrive before the test goes on, so that it falls into the step under test.
    void FailQuietly() {
        Disturb(R"({"path": "api/game/factions/sync", "status": 400})");
        Route(GameEventCode::Network_RequestFactionSync);
        Wait(1s);
    }

    // Tiles are named after their place on the map, so the sector's name is first turned into its
    // coordinates. The map has to be open for the tile to be found.
    Ref<UIClubsMapTile> Tile() {
        const ClubsWarMapSector& sector = SectorNamed(target);
        return Find(fmt::format("TileX{}Y{}", sector.m_x, sector.m_y)).Find<UIClubsMapTile>();
    }

    std::string target;
};

// One long journey in which each part needs the one before: the choice of a faction, a battle, its
// reward, the sector's rest and the change of season. A step that is moved or left out changes the
// state that the later ones expect.
TEST_F(ClubScreensTest, LeadsFromTheChoiceOfAFactionOverABattleToTheNextSeason) {
    Prepare();
    Tap("Modes/Events");
    See("ClubTile");
    TakePicture("01_tile");
    EnterClubs(*this);
    See("ClubEventFactionSelectScreen");
    TakePictureInAllShapes("02_factions");
    Tap("Choice/Blue");
    See("Ines Halvorsen");
    Back();
    See("ClubEventFactionSelectScreen/Choice/Blue");
    Tap("Choice/Red");
    TakePicture("03_faction");
    Tap("About/Join");
    See("PlayersInformationPanel/Redline");
    TakePictureInAllShapes("04_map");

    // The first match of a battle.
    Ref<UIClubsMapTile> tile = Tile();
    EXPECT_EQ(tile->AnimHelperState(), PLAYABLE);
    // Noted while the sector still belongs to its defenders, as the battle will change the owner.
    // The second player joins this faction.
    int defenders = war_rules::FactionOf(tile->OwnerId());
    Tap(tile->Owner());
    TakePicture("05_calm_sector");
    Tap("EventInformationPanel/Go");
    TakePicture("06_calm_battle");
    JoinBattle(*this);
    EXPECT_FALSE(Shows("QUIT_MATCH"));
    RaceOpponent(*this);
    TakePicture("07_leaderboard");
    LeaveLeaderboard(*this);
    See("QuickEventMatchScreen");

    // Another person defends the sector, and computer drivers join.
    Second().Play(fmt::format("give level 500\ngive faction {0}\ngive cars for {1}\nhome\nplay club match {1}",
                              defenders, target));
    // Shared ownership keeps the battle alive for the checks below, whatever the map does with its
    // sector in the meantime.
    std::shared_ptr<ClubEvent> battle = SectorNamed(target).m_clubEvent;
    bool wasPersonOffered = false;
    // One match need not offer a person, so seven are played and a single hit is enough. An
    // opponent with a valid id is taken for a person.
    for (int match = 0; match < 7; ++match) {
        PlayOneMatch();
        wasPersonOffered |= std::ranges::any_of(battle->EventGL()->m_opponents,
                                                [](const auto& opponent) { return opponent.m_corvexId.IsValid(); });
    }
    EXPECT_TRUE(wasPersonOffered);
    Wait(40s);
    TakePictureInAllShapes("08_battle");
    Tap("Standings/TeamB");
    EXPECT_GT(battle->GetAttackerPlayerCount(), 1) << "computer drivers have joined";
    // Team B is the attackers' side, which has ten places. The header and the number of rows must
    // both agree with the battle's own count.
    EXPECT_EQ(Read("Standings/Players"), fmt::format("{}/10", battle->GetAttackerPlayerCount()));
    EXPECT_EQ(ReadAll("Rows/Position").size(), static_cast<size_t>(battle->GetAttackerPlayerCount()));
    TakePicture("09_one_side");
    Back();
    See("Joined/Preview");
    EXPECT_EQ(tile->AnimHelperState(), CONTESTED);
    TakePicture("10_contested");
    Tap("MyBattle");
    See("EventInformationPanel/Preview");
    TakePicture("11_battle_panel");
    // Reports the countdown as finished instead of waiting for it. The battle panel must then give
    // way to the players' panel.
    Find("EventInformationPanel").FindBelow<UICountdownTimer>(Inactive::Skip)->NotifyCountdownFinished();
    See("PlayersInformationPanel");

    // The battle is won, and pays.
    SetPatience(20min);
    // The long patience set above covers the rest of the battle, which has to run out in game
    // time. It is cut to a minute afterwards, so that a stuck result is noticed soon.
    WaitUntil("the battle is being decided", [&] { return tile->AnimHelperState() == PROCESSING; });
    SetPatience(1min);
    TakePicture("12_processing");
    WaitUntil("the sector changes colour", [&] { return tile->AnimHelperState() == ATTACKER_WON; });
    Wait(1.5s);
    TakePicture("13_taken");

    See("ClubEventRewardScreen/Victory");
    Wait(1s);
    TakePictureInAllShapes("14_reward");
    // The points paid equal the faction's whole total because this is the first battle that the
    // player has fought for it.
    EXPECT_EQ(Figure("Paid/Points/Value"), Clubs().GetClubEventPlayerFaction()->m_factionPoints);
    Tap("AllBadges");
    See("ClubEventRewardsInfoPopup/" + Clubs().CriteriaList(ClubRewardList::EventRank).begin()->RankName());
    Tap("ClubEventRewardsInfoPopup/Performance");
    See("ClubEventRewardsInfoPopup/Champion");
    EXPECT_TRUE(Shows("Performance/Chosen") && !Shows("Rank/Chosen"));
    TakePicture("15_badges");
    Back();
    Tap("Multiplier/Buy");
    Tap("YesNoPopup/Yes");
    See("Multiplier/Held");
    // 80 gold less 50 for the multiplier, read from the server's record and not from the screen.
    EXPECT_EQ(PlayerOnServer().Get<UserDto>().hardCurrency1, 30);
    Tap("ClubEventRewardScreen/Claim");

    // The sector rests.
    See("ClubsMapScreen");
    WaitUntil("the sector rests", [&] { return tile->AnimHelperState() == COOLDOWN; });
    EXPECT_EQ(tile->OwnerId(), war_rules::FactionId(0));
    Wait(90s);
    Tap(tile->Owner());
    See("SectorCoolDownPanel");
    Wait(1s);
    TakePicture("16_resting");
    Back();
    See("ClubsMapScreen/PlayersInformationPanel");
    // Opens the resting panel once more and leaves it open. When the rest ends within the four
    // minutes, the panel must go by itself.
    Tap(tile->Owner());
    Wait(4min);
    See("PlayersInformationPanel");

    // The season ends and pays, and the next one begins.
    GUID season = Clubs().War().ActiveSeason()->m_factionSeasonId;
    // Stops 30 minutes before the end, where the last minutes are announced. The next wait of 30
    // minutes and two seconds then crosses it.
    Wait(UntilSeasonEnds() - 30min);
    See("LastMinutes");
    TakePicture("17_last_minutes");
    Wait(30min + 2s);
    See("CLUB_SEASON_END_POPUP_MESSAGE");
    Back();
    See("PickEventMatchScreen");
    // Time for the next season to begin, whose id is compared with the old one below.
    Wait(2min);
    EnterClubs(*this);
    See("ClubEndofSeasonRewardScreen");
    Wait(1.5s);
    TakePictureInAllShapes("18_season");
    Tap("ClubEndofSeasonRewardScreen/Claim");
    See("ClubsMapScreen");
    EXPECT_NE(Clubs().War().ActiveSeason()->m_factionSeasonId, season);
    TakePicture("19_fresh_map");
    AgreeWithServer();
}

TEST_F(ClubScreensTest, TheTileIsLockedBelowItsLevel) {
    Give(gifts::Level(149));
    ReachHome();
    EnterClubs(*this);
    See("ClubTile/Lock");
    TakePicture("locked");
    EXPECT_FALSE(Clubs().IsEntered());
}

TEST_F(ClubScreensTest, ALostSocketAndAFailedRequestAreToldOnceAndLeadBack) {
    ReachMapAsRed();
    // Enters and leaves ten times before the sockets are cut. If visits left something listening
    // behind, the loss would be told more than once, and the single Back below would not clear it.
    for (int visit = 0; visit < 10; ++visit) {
        Back();
        See("PickEventMatchScreen");
        EnterClubs(*this);
        See("ClubsMapScreen");
    }
    CutSockets();
    See("CLUB_EVENTS_SOCKET_CLOSE_ERROR");
    Back();
    See("PickEventMatchScreen");
    EXPECT_FALSE(Clubs().IsEntered() || Shows("MessagePopup"));

    // Four failures are enough to make the entry give up. They are also used up by then, so the
    // next entry reaches the map.
    Disturb(R"({"path": "api/clubevents/map", "status": 503, "times": 4})");
    EnterClubs(*this);
    See("CLUB_EVENTS_SOCKET_TIMEOUT");
    Back();
    EnterClubs(*this);
    See("ClubsMapScreen");
}

TEST_F(ClubScreensTest, ATileTakesOnlyItsHexagonAndPlaysEachResultByItsOwnBattle) {
    ReachMapAsRed();
    Ref<UIClubsMapTile> tile = Tile();
    const RectTransform& rect = *tile->Owner().GetRect();
    int accepted = 0, inside = 0;
    // Samples every second pixel of a 1280 by 720 screen, row by row: x runs to 1280, then returns
    // to 0 while y goes down by two.
    for (glm::vec2 pixel(0); pixel.y < 720;
         pixel = pixel.x < 1280 ? pixel + glm::vec2(2, 0) : glm::vec2(0, pixel.y + 2)) {
        accepted += tile->AcceptsPointer(pixel, nullptr);
        inside += rect.GetRect().Contains(Canvas::ScreenToLocal(pixel, rect));
    }
    // A regular hexagon fills three quarters of the rectangle around it, so corners that took the
    // pointer would push the share towards 1. The cast keeps the division from being done in whole
    // numbers.
    EXPECT_NEAR(static_cast<double>(accepted) / inside, 0.75, 0.03);

    ClubsWarMapSector& sector = *tile->SectorData();
    // Writes a state straight into the game's own sector, which must have a battle, and has the
    // tile read it. An attacker means contested, and no attacker means dormant.
    auto show = [&](int owner, int attacker) {
        sector.m_ownerId = war_rules::FactionId(owner);
        sector.m_clubEvent->m_attackerId = war_rules::FactionId(attacker);
        sector.m_currentState =
            attacker == war_rules::kNoFaction ? ClubsWarMapSector::State::DORMANT : ClubsWarMapSector::State::CONTESTED;
        tile->Refresh(*Clubs().War().WarMap());
        return tile->AnimHelperState();
    };
    // The columns are owner, attacker, winner and expected result. In the second row faction 0
    // holds the sector against 2 and still owns it afterwards, so the defender has won. In the
    // others the attacker becomes the owner.
    for (auto [owner, attacker, winner, result] :
         {std::tuple(1, 0, 0, ATTACKER_WON), {0, 2, 0, DEFENDER_WON}, {0, 1, 1, ATTACKER_WON}}) {
        EXPECT_EQ(show(owner, attacker), CONTESTED);
        // The tile is not told who won. It has to work that out from the step from contested to
        // dormant and from the owner it now sees.
        EXPECT_EQ(show(winner, war_rules::kNoFaction), result);
        Wait(1s);
        TakePicture(result == DEFENDER_WON ? "defender_won" : "attacker_won");
        Wait(2.5s);
    }

    // A map of one by one has no sector for this tile, which must then let go of its old data.
    tile->Refresh(ClubsWarMap({.width = 1, .height = 1}));
    EXPECT_FALSE(tile->SectorData());
}

TEST_F(ClubScreensTest, TheRewardScreenSellsGoldAndLeadsOnWhenTheSeasonEndsBeneathIt) {
    ReachMapAsRed();
    OpenBattle(*this, target);
    PlayOneMatch();
    Back();
    // Takes away the gold that Prepare gave, so the purchase has to lead to the store.
    Give(gifts::Gold(0));
    Wait(30min);
    Tap("Multiplier/Buy");
    See("StorePopup");
    Back();
    Wait(UntilSeasonEnds() + 2s);
    See("CLUB_SEASON_END_POPUP_MESSAGE");
    Back();
    See("PickEventMatchScreen");
    EnterClubs(*this);
    See("ClubEndofSeasonRewardScreen");
    Back();
    See("ClubsMapScreen");
}

TEST_F(ClubScreensTest, ASeasonThatEndsAfterAMatchIsToldOnTheMapBeforeTheRewards) {
    ReachMapAsRed();
    OpenBattle(*this, target);
    JoinBattle(*this);
    RaceOpponent(*this);
    // The season ends while the leaderboard is still up. The message has to wait for the map, and
    // the battle's reward has to come before the season's on the next entry.
    Wait(UntilSeasonEnds() + 2s);
    LeaveLeaderboard(*this);
    See("CLUB_SEASON_END_POPUP_MESSAGE");
    Wait(1s);
    Back();
    See("PickEventMatchScreen");
    EnterClubs(*this);
    Tap("ClubEventRewardScreen/Claim");
    Tap("ClubEndofSeasonRewardScreen/Claim");
    See("ClubsMapScreen");
}

TEST_F(ClubScreensTest, TheEndOfABattleWaitsForThePackThatThePlayerHasBoughtOnItsPage) {
    ReachMapAsRed();
    Give(gifts::Cash(100000));
    OpenBattle(*this, target);
    PlayOneMatch();
    Tap("QuickEventMatchScreen/Offer");
    Tap("StoreScreenPackPurchaseConfirmationPopup/CashButton");
    See("TapCatcher");
    // Longer than the battle lasts, so it ends while the bought pack is still being opened.
    Wait(21min);
    EXPECT_TRUE(Shows("Room")) << "the pack is still there";
    // Taps until the pack is done, so the test does not depend on how many taps that takes. The
    // message about the battle may follow once the offer to buy again is closed.
    while (Shows("Room")) {
        Tap("TapCatcher");
        Wait(1s);
    }
    Tap("PackRebuyConfirmationPopup/Close");
    See("CLUB_EVENT_DETAIL_SCREEN_ENDED");
    Back();
    See("ClubEventRewardScreen");
}

TEST_F(ClubScreensTest, ABattleIsEndedAlsoWhenTheGameHasRestedBeyondItsSeason) {
    ReachMapAsRed();
    OpenBattle(*this, target);
    PlayOneMatch();
    Minimise();
    // Both the battle and the season end while the game is minimised. On return they must be told
    // one after the other, the battle first.
    Wait(UntilSeasonEnds() + 1h);
    Restore();
    See("CLUB_EVENT_DETAIL_SCREEN_ENDED");
    Back();
    See("CLUB_SEASON_END_POPUP_MESSAGE");
    Wait(1s);
    Back();
    See("PickEventMatchScreen");
}

TEST_F(ClubScreensTest, TheEndOfASeasonIsToldOnceAlsoBehindAnotherMessage) {
    ReachMapAsRed();
    OpenBattle(*this, target);
    PlayOneMatch();
    Tap("QuickEventMatchScreen/PlayButton");
    // Listening has to begin before the season ends, as the count of events at the end of the test
    // is taken from here.
    Ear ends({GameEventCode::ClubEvent_SeasonEnded});
    Wait(21min);
    See("CLUB_EVENT_DETAIL_SCREEN_ENDED");
    // The season ends while the message about the battle is still open. Its own message must wait
    // behind that one and must not be lost or doubled.
    Wait(UntilSeasonEnds() + 2s);
    Back();
    See("CLUB_SEASON_END_POPUP_MESSAGE");
    Wait(1s);
    Back();
    See("PickEventMatchScreen");
    Wait(2s);
    EXPECT_EQ(ends.Take().size(), 1u);
    EXPECT_FALSE(Shows("MessagePopup"));
}

TEST_F(ClubScreensTest, ABattleThatEndsUnderTheHandLeadsToItsRewardWhereARefusalIsTold) {
    ReachMapAsRed();
    OpenBattle(*this, target);
    PlayOneMatch();
    Tap("QuickEventMatchScreen/PlayButton");
    Wait(21min);
    See("CLUB_EVENT_DETAIL_SCREEN_ENDED");
    Back();
    See("ClubEventRewardScreen");

    Disturb(R"({"path": "api/game/clubevents/buy_multiplier", "status": 400})");
    Tap("Multiplier/Buy");
    Tap("YesNoPopup/Yes");
    See("CLUB_EVENT_BUY_REWARD_MULTIPLIER_ERROR");
    Back();
    Tap("ClubEventRewardScreen/Claim");
    // Getting into another battle shows that the refused purchase has not blocked the way on. A
    // calm sector is looked up again because the first one has been fought over.
    OpenBattle(*this, CalmBorderSector(Server(), 0));
    EXPECT_EQ(PlayerOnServer().Get<UserDto>().hardCurrency1, 80);
}

TEST_F(ClubScreensTest, AMatchThatOutlastsItsBattleGainsNothingOnTheLeaderboard) {
    ReachMapAsRed();
    OpenBattle(*this, target);
    JoinBattle(*this);
    RaceOpponent(*this);
    // The counterpart to the last check: a match within the battle does show a gain, so its
    // absence later is due to the late finish.
    EXPECT_TRUE(Shows("Rows/Gain"));
    LeaveLeaderboard(*this);
    JoinBattle(*this);
    // The wait falls after joining and before the race, so the match began in time and ends when
    // the battle is over.
    Wait(21min);
    RaceOpponent(*this);
    EXPECT_FALSE(Shows("Rows/Gain"));
}

TEST_F(ClubScreensTest, AMessageThatComesBeforeAWaitingRewardCanBeClosed) {
    ReachMapAsRed();
    OpenBattle(*this, target);
    PlayOneMatch();
    ReachHome();
    Wait(21min);
    Tap("Modes/Events");
    See("ClubTile");
    Wait(1s);
    // The message takes its turn among the interruptions just before the mode is entered, so it
    // comes ahead of the waiting reward. Closing it must let the reward follow.
    Game::Find<IInterruptions>()->InTurn(Interruption::Popup, [] { Game::ScreenManager()->ShowMessage("News"); });
    Route(GameEventCode::GameMode_RequestEnterGameMode, Clubs().GameModeEnum());
    Tap("MessagePopup/OK");
    Tap("ClubEventRewardScreen/Claim");
    See("ClubsMapScreen");
}

TEST_F(ClubScreensTest, AQuietFailureLeavesNoScreenDeafOrWithoutAWayOn) {
    Prepare();
    EnterClubs(*this);
    Tap("Choice/Red");
    // A refused join is a failure that is shown: it ends the mode and leads back to the splash
    // screen. The refused syncs further down must let the player carry on.
    Disturb(R"({"path": "api/game/factions/join", "status": 400})");
    Tap("About/Join");
    Tap("@0.5,0.5");
    See("BootSplashScreen");
    EXPECT_FALSE(Clubs().IsEntered()) << "a failure that is shown ends the mode";

    ReachHome();
    EnterClubs(*this);
    Tap("Choice/Red");
    FailQuietly();
    Tap("About/Join");
    OpenBattle(*this, target);
    FailQuietly();
    PlayOneMatch();

    JoinBattle(*this);
    // This refusal comes between joining and racing, a point where the match must still lead back
    // to the battle's page.
    FailQuietly();
    RaceOpponent(*this);
    LeaveLeaderboard(*this);
    See("QuickEventMatchScreen");
    Back();
    See("ClubsMapScreen");

    FailQuietly();
    Wait(21min);
    Tap("ClubEventRewardScreen/Claim");
    See("ClubsMapScreen");
    FailQuietly();
    CutSockets();
    See("CLUB_EVENTS_SOCKET_CLOSE_ERROR");
}

TEST_F(ClubScreensTest, ARefusedMultiplierDoesNotStopTheWayFromAWaitingRewardToTheMap) {
    ReachMapAsRed();
    OpenBattle(*this, target);
    PlayOneMatch();
    ReachHome();
    Wait(21min);
    EnterClubs(*this);
    // Without a number of times the refusal applies to one request, so the second purchase below
    // succeeds.
    Disturb(R"({"path": "api/game/clubevents/buy_multiplier", "status": 400})");
    Tap("Multiplier/Buy");
    Tap("YesNoPopup/Yes");
    See("CLUB_EVENT_BUY_REWARD_MULTIPLIER_ERROR");
    Back();
    Tap("Multiplier/Buy");
    Tap("YesNoPopup/Yes");
    See("Multiplier/Held");
    // The multiplier was bought after this battle had been decided, so its cash has no bonus tag.
    // The bonus shows on the next battle.
    SeeNo("Cash/Tag");
    Tap("ClubEventRewardScreen/Claim");
    See("ClubsMapScreen");

    target = CalmBorderSector(Server(), 0);
    Give(gifts::CarsForSector(target));
    Restart();
    EnterClubs(*this);
    OpenBattle(*this, target);
    PlayOneMatch();
    Back();
    // Read before the battle ends, so that the difference afterwards is just what the battle paid,
    // with the bonus of 100% included.
    int cash = *PlayerOnServer().Get<UserDto>().softCurrency1;
    Wait(21min);
    See("Cash/Tag/+100%");
    See("Points/Tag/+100%");
    EXPECT_EQ(Figure("Paid/Cash/Value"), *PlayerOnServer().Get<UserDto>().softCurrency1 - cash);
    TakePicture("multiplied");
}

TEST_F(ClubScreensTest, AFactionThatTheServerDoesNotListCannotBeChosen) {
    Give(gifts::Level(500));
    Json listed;
    // Faction 1, the yellow one, is left out. The answer is replaced nine times, so that repeated
    // syncs do not bring it back.
    for (int faction : {0, 2}) {
        listed.push_back({{"factionId", war_rules::FactionId(faction).ToString()}, {"factionName", "Listed"}});
    }
    Disturb(Json{{"path", "api/game/factions/sync"}, {"times", 9}, {"with", {{"factions", listed}}}}.dump());
    ReachHome();
    EnterClubs(*this);
    See("Yellow/Closed");
    EXPECT_TRUE(CanTap("Choice/Red") && !CanTap("Choice/Yellow") && CanTap("Choice/Blue"));
    TakePicture("faction_closed");

    Game::ScreenManager()->TopScreen().As<UIClubEventFactionSelectScreen>()->RearrangeButtonPositions();
    const RectTransform &red = *Find("Choice/Red").GetRect(), &blue = *Find("Choice/Blue").GetRect();
    // Red's pivot is its left edge and blue's its right, so red ends at -20 and blue begins at 20.
    // That is a gap of 40 around the middle, whatever the width of the buttons.
    EXPECT_FLOAT_EQ(red.LocalPosition().x + red.Size().x, -20) << "its pivot is its left edge";
    EXPECT_FLOAT_EQ(blue.LocalPosition().x - blue.Size().x, 20);
}

TEST_F(ClubScreensTest, AGoalLeadsIntoTheClubsWhereTheBattlesPackIsOffered) {
    auto followGoal = [&] {
        ReachHome();
        Tap("EnterAchievementsButton");
        Tap("Hall of fame");
        Tap("AchievementsScreen/Progress");
        // The goal is found by its text, and the button to follow it is then looked up below the
        // same parent, passing over inactive ones.
        Tap(Find("Goals/Win 10 club matches").Parent()->FindBelow<Button>(Inactive::Skip)->Owner());
    };
    ReachHome();
    // Eight days take the player past the first week, whose closing message has to be dismissed
    // once before the goals can be followed.
    Wait(8 * 24h);
    Tap("EnterAchievementsButton");
    Tap("MessagePopup/OK");  // the message says that the first week is over
    Prepare();
    followGoal();
    See("ClubEventFactionSelectScreen");
    Back();
    See("PickEventMatchScreen");

    followGoal();
    Tap("Choice/Red");
    Tap("About/Join");
    Tap("Right/Buy");
    Tap("Left/BackButtonCircle");
    EXPECT_EQ(Place(), "ClubsMapScreen");
    EXPECT_TRUE(Clubs().IsEntered()) << "the bar's back button has only closed a popup";
    OpenBattle(*this, target);
    Tap("QuickEventMatchScreen/Offer");
    See("StoreScreenPackPurchaseConfirmationPopup");
    TakePicture("offer");
    Back();
    PlayOneMatch();
}

TEST_F(ClubScreensTest, TheOlderStoreOffersTheBattlesPackToo) {
    SetFeature("UpdatedStore", false);
    ReachMapAsRed();
    OpenBattle(*this, target);
    Tap("QuickEventMatchScreen/Offer");
    EXPECT_THAT(Place(), testing::HasSubstr("CardPack"));
    Back();
    EXPECT_TRUE(CanTap("QuickEventMatchScreen/PlayButton"));
}

TEST_F(ClubScreensTest, TheNextPlayerOnTheDeviceBelongsToNoFaction) {
    ReachMapAsRed();
    ReachHome();
    Game::Find<NewPlayer>()->Begin();
    // The faction need not be gone as soon as Begin returns, so the test waits for it.
    WaitUntil("the faction is forgotten", [] { return !Clubs().War().HasJoinedFaction(); });
}

TEST(ClubFiguresTest, TheDialAndTheRestAreReadRight) {
    // The angle is the lead's share of the whole times 90: (80 - 120) / 200 * 90 = -18. A lead
    // beyond the whole stops at 90, and a whole of 0 gives 0 and no division by zero.
    EXPECT_FLOAT_EQ(UIClubsBalanceOfPower::AngleOf(80 - 120, 200), -18);
    EXPECT_FLOAT_EQ(UIClubsBalanceOfPower::AngleOf(900, 200), 90);
    EXPECT_FLOAT_EQ(UIClubsBalanceOfPower::AngleOf(900, 0), 0);
    // 184 seconds are 3 minutes and 4 seconds. The hours run on past 24 and do not turn into days.
    EXPECT_EQ(ClubEventCooldownSidePanel::TimeText(TimeSpan::FromSeconds(26 * 3600 + 184)), "26h 3m 4s");
}

}  // namespace

}  // namespace gridlane

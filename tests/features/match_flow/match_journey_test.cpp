// A match from the hand to the prize, as a player meets it.
#include "cards/card_record.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/lesson_targets.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/scene/scene.h"
#include "features/campaign/campaign_mode_manager.h"
#include "features/garage/grids/ui_card_deck_grid.h"
#include "features/match_flow/picking/ui_quick_challenge_card_pick_slot.h"
#include "features/match_flow/prizes/ui_prize_board_card.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "features/match_flow/screens/ui_challenge_exit_match_screen.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/engine/match.h"
#include "match/prizes/match_prize_record.h"
#include "match/races/challenge_data.h"
#include "match/results/race_result_analyzer.h"
#include "server/matches/campaign_progress.h"
#include "server/matches/matches.h"
#include "server/players.h"
#include "tests/support/ear.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/deck.h"
#include "tools/play/features/match.h"
#include "ui/cards/hands/ui_hand_card.h"
#include "ui/framework/camera_blur.h"
#include "ui/lists/quick_search.h"

namespace gridlane {

namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;

// Plays matches through the screens by taps and drags, and compares what they show with the
// server's result. The helpers of the fixture build on one another: the garage is filled and the
// home screen reached first, then the hand, the pick screen and the prize board. A listener on the
// server stores the result of the last match played, from which the tests take the expected
// points. Other tests let a request fail, leave a screen halfway or tap wildly, and then check
// that no card or pick is lost.
template <class T>
T& The() {
    // Inactive::Skip leaves out objects that are switched off, and the result is dereferenced, so
    // T must sit on an active object at the time of the call.
    return *Scene::Find<T>(Inactive::Skip);
}

/// The server's result of the last match.
std::shared_ptr<MatchResultDto> s_resolved;
// Registered once for all tests, and s_resolved isn't cleared between them. A test may read it
// only after its own match has been resolved.
const MatchListener s_listener([](Call&, const PlayedMatch& played) { s_resolved = played.resultData; });

class MatchJourneyTest : public JourneyTest {
protected:
    // The garage is emptied first, so the player owns just the cars named here. A name may be
    // repeated to get several cards of one car.
    void StartWith(std::initializer_list<const char*> cars) {
        Give(gifts::EmptyGarage());
        for (const char* car : cars) {
            Give(gifts::Card(car));
        }
        ReachHome();
    }
    // The upgrades make the starter cards strong enough to win match one.
    void StartAsAWinner() {
        Give(gifts::StarterCards(), gifts::AllUpgradedAtRandom());
        ReachHome();
    }
    void EnterMatchOne() { ReachMatch(*this, 1); }
    // For a player with prizes left to turn: on the way into the location a message comes up, and
    // its button leads to the board.
    void ReachThePicksThatAreLeft() {
        ReachFirstLocation(*this);
        Tap("MessagePopup/OK");
        See("CardAwardScreen");
    }
    void ReachThePickScreen() {
        EnterMatchOne();
        FillHand(*this);
        Tap("GoButton");
        See("QuickChallengeCardPickScreenWithOpponentHand");
    }
    // The tap near the top edge leaves the result of the match.
    void ReachTheBoard() {
        ReachThePickScreen();
        PlaceCards(*this);
        SkipMatch(*this);
        Tap("@0.5,0.1");
        See("CardAwardScreen");
    }
    // Used after a failed request, when the game asks for a tap and loads anew. That the button
    // can be tapped shows that nothing is left lying over the home screen.
    void LoadTheGameAgain() {
        Tap("NETWORK_REQUEST_TAP_TO_CONTINUE");
        ReachHome();
        EXPECT_TRUE(CanTap("MyCarsButton"));
    }
    static std::shared_ptr<CardRecord> CardOfRace(int race) {
        // The slot that holds the card sits above the object used for dragging. It answers null
        // for a race without a card.
        return RaceSlot(race).FindAbove<UIQuickChallengeCardPickSlot>(Inactive::Skip)->AttachedCard();
    }
    // Returns the prize card for which worth is greatest, and the first of them if several are
    // equal. A yes or no works too, as true counts as 1 and false as 0.
    static SceneObject& PrizeCard(const std::function<int(const PrizeEntryRecord&)>& worth) {
        auto cards = Scene::FindAll<UIPrizeBoardCard>(Inactive::Skip);
        return std::ranges::max(cards, {}, [&](const auto& card) { return worth(*card->PrizeEntry()); })->Owner();
    }
};

// The longest path, in one go: an incomplete hand, cards that change places, a race watched, one
// sped up, one skipped, the rest of the match skipped, and all prizes turned. The steps depend on
// each other, and the pictures are taken on the way.
TEST_F(MatchJourneyTest, PlaysMatchOneFromTheHandToThePrizes) {
    Give(gifts::Level(149));
    StartAsAWinner();
    Tap("My cars");
    See("PickPlayerDeckScreen");
    EXPECT_FALSE(Shows("AutoFill")) << "there is no match to preview";
    Back();
    See("HomeScreen");

    // The hand.
    EnterMatchOne();
    // One card short on purpose: the hand must be reported as incomplete, and the go button must
    // not react.
    FillHand(*this, 4);
    Tap("RacesButton");
    EXPECT_TRUE(Scene::FindObject(LessonTarget::kMatchPreview, Inactive::Skip));
    See(std::string(LessonTarget::kAutoFillButton));
    TakePictureInAllShapes("hand");
    Tap("PREVIEW_CLOSE");
    See("HAND_INCOMPLETE_ONE");
    EXPECT_FALSE(CanTap("GoButton"));
    FillHand(*this);
    Tap("GoButton");

    // A card against each race. Until the last one is set, cards can change places and go back.
    See("QuickChallengeCardPickScreenWithOpponentHand");
    // Noted before the drags, so that later checks can name the cards by their first place in the
    // hand.
    const CardRecordList hand = HandUtils::CreateCardRecordList(*Game::Match()->PlayerHand());
    for (int slot = 0; slot < 4; ++slot) {
        Drag(HandSlot(slot), RaceSlot(slot));
    }
    // Races 0 to 3 hold hand[0] to hand[3]. Dropping race 0 on race 1 swaps the two, and dragging
    // race 2 to the hand empties it, which gives hand[1], hand[0] and null.
    Drag(RaceSlot(0), RaceSlot(1));
    Drag(RaceSlot(2), HandSlot(0));
    EXPECT_THAT((CardRecordList{CardOfRace(0), CardOfRace(1), CardOfRace(2)}), ElementsAre(hand[1], hand[0], nullptr));
    TakePictureInAllShapes("pick");
    // Race 2 gets hand[4], which the check after the third race relies on.
    Drag(HandSlot(4), RaceSlot(2));
    // Fills the last empty race. From here on the cards are set, and the match begins.
    Drag(HandSlot(0), RaceSlot(4));

    // The first race is watched to its end.
    auto& race = The<UIRaceScenarioScreen>();
    See("CHALLENGE_VERSUS");
    Wait(0.6s);
    TakePicture("head_to_head");
    // Waits for a moment after the start, so the picture shows the cars moving.
    WaitUntil("the first race is under way", [&] { return race.IsRacing() && race.PlaybackClock().Time() > 0.4f; });
    TakePicture("race_start");
    WaitUntil("it is half over", [&] { return race.PlaybackClock().Time() > race.PlaybackClock().Duration() / 2; });
    TakePicture("race");
    WaitUntil("it is over", [&] { return race.PlaybackClock().IsOver(); });
    TakePicture("race_finish");
    See("CHALLENGE_RESULT_RACE_WON");
    EXPECT_EQ(race.Result()->PlayerCardRecord(), hand[1]);
    EXPECT_FALSE(race.DidFastForward());
    SeeNo("Player/Gain");
    // After one race the total is that race's points, so it can be compared with the server's
    // first round score.
    EXPECT_EQ(Figure("Player/Score/Points"), s_resolved->roundScores->at(0));
    EXPECT_TRUE(Scene::FindObject(LessonTarget::kSkipMatchButton, Inactive::Skip));
    // The analyzer gets the same result as the screen and must name the same two reasons in the
    // same order.
    RaceResultAnalyzer why;
    why.SetChallengeResult(*race.Result());
    EXPECT_EQ((std::vector{Read("Reasons/First/Text"), Read("Reasons/Second/Text")}), why.DisplayWinReasonStrings());
    EXPECT_FALSE(Shows("Reasons/Third")) << "nothing else counts on a quarter mile";
    TakePictureInAllShapes("result");
    Tap("CHALLENGE_NEXT_RACE");

    // The second is sped up, the third skipped, and then the rest of the match.
    See("CHALLENGE_VERSUS");
    Wait(0.6s);
    TakePicture("head_to_head_2");
    WaitUntil("the second race is under way", [&] { return race.IsRacing(); });
    Hold("@0.5,0.5", 2s);
    // The screen is held for two seconds, yet the playback has passed five, so holding does speed
    // it up.
    EXPECT_GT(race.PlaybackClock().Time(), 5);
    EXPECT_TRUE(race.DidFastForward());
    TakePictureInAllShapes("race_2");
    TapThroughRace(*this);
    Tap("@0.5,0.97");

    TapThroughRace(*this);
    EXPECT_EQ(race.Result()->PlayerCardRecord(), hand[4]);
    Tap("CHALLENGE_ADVICE");
    EXPECT_FALSE(Read("MessagePopup/Message").empty());
    TakePicture("advice");
    Tap("BUTTON_OK");
    Tap("CHALLENGE_SKIP_MATCH");
    // The first answer is no and must leave the match as it is, so that skipping can be asked for
    // again.
    Tap("BUTTON_NO");
    Tap("CHALLENGE_SKIP_MATCH");
    Tap("BUTTON_YES");

    // The match is won.
    See("MATCH_RESULT_PLAYER_WON");
    // The stars on the screen are compared with those the server has stored for the first match of
    // the first location.
    const int stars = The<UIChallengeExitMatchScreen>().StarsWon();
    EXPECT_EQ(stars, CampaignOf(PlayerOnServer()).locations->at(0)->GetMatch(0).stars);
    EXPECT_EQ(Figure("Summary/Scores/PlayerScore/Points"), s_resolved->playerScore);
    TakePictureInAllShapes("exit");
    Tap("@0.5,0.1");

    // Its three stars turn three prizes.
    See("CardAwardScreen");
    // An assertion, because the steps below use up exactly three picks: a card, the XP and one
    // more.
    ASSERT_EQ(The<UICardAwardScreen>().NumPicksToMake(), 3);
    Tap(PrizeCard([](const PrizeEntryRecord& prize) { return prize.IsCardPrize(); }));
    See("CardAwardPopup");
    Tap("@0.5,0.1");
    // Prizes other than XP are worth 0 here, so the largest XP prize is turned. It lifts the
    // player from the level given at the start.
    Tap(PrizeCard(
        [](const PrizeEntryRecord& prize) { return prize.m_prizeType == PrizeType::XP ? prize.m_prizeValue : 0; }));
    See("CardAwardPopup");
    // A quick tap, because the sounds of the level counter are to be heard from the moment its
    // popup appears.
    QuickTap("@0.5,0.1");
    WaitUntil("the new level is shown", [this] { return Shows("LevelUpPopup"); });
    // Starts to listen once the popup is there, so earlier sounds don't count.
    Ear ear({AudioEventCode::Play_OneShotSound});
    Wait(1.5s);
    EXPECT_THAT(ear.Take(), testing::SizeIs(5)) << "it rises with the counter";
    EXPECT_TRUE(Shows("LEVEL_UP_CHALLENGES"));
    TakePicture("level_up");
    See("PICK_ONE_CARD");
    TakePictureInAllShapes("prize_board");
    // Turns the one pick that is left of the three.
    PickPrizes(*this);

    See("PickMatchScreen");
    // The top bar must show the races left as the server counts them.
    See(Format("TopBarScreen/{0}", *PlayerOnServer().Get<UserDto>().raceQuota));
    EXPECT_GE(Game::Find<IPlayerDeckService>()->HeldCards().size(), 1u);
    AgreeWithServer();
}

// Between races the back key asks whether to give up the rest of the match. After the fifth there
// is nothing to give up, so it must lead on without a question.
TEST_F(MatchJourneyTest, AfterTheLastRaceTheBackKeyLeadsOn) {
    StartAsAWinner();
    ReachThePickScreen();
    PlaceCards(*this);
    for (int race = 0; race < 4; ++race) {
        TapThroughRace(*this);
        Tap("CHALLENGE_NEXT_RACE");
    }
    TapThroughRace(*this);
    Back();
    See("ChallengeExitMatchScreen");
}

TEST_F(MatchJourneyTest, ALostMatchLeadsBackWithoutStarsOrPrizes) {
    // Five cards of one weak car, so that the match is lost.
    StartWith({"Toupie (1949)", "Toupie (1949)", "Toupie (1949)", "Toupie (1949)", "Toupie (1949)"});
    ReachThePickScreen();
    PlaceCards(*this);
    TapThroughRace(*this);
    Tap("CHALLENGE_NEXT_RACE");
    TapThroughRace(*this);
    TakePicture("result_lost");
    Back();
    // Confirms leaving after the second race, which skips the other three.
    Tap("BUTTON_YES");
    See("MATCH_RESULT_PLAYER_LOST");
    EXPECT_EQ(The<UIChallengeExitMatchScreen>().StarsWon(), 0);
    // The index of the race with the lowest score, the first one if several are equal. The advice
    // on the screen must name this race.
    auto costliest = std::ranges::min_element(*s_resolved->roundScores) - s_resolved->roundScores->begin();
    EXPECT_THAT(Read("NextTime/Text"),
                HasSubstr(Game::Match()->AllChallenges().at(static_cast<size_t>(costliest))->DisplayName()));
    TakePictureInAllShapes("exit_lost");
    Back();
    See("PickMatchScreen");
    AgreeWithServer();
}

TEST_F(MatchJourneyTest, StartingOverAndQuittingGiveAllCardsBack) {
    StartAsAWinner();
    ReachThePickScreen();
    Drag(HandSlot(0), RaceSlot(3));
    // Race 3 already holds the first card. The second takes its place and the first goes to the
    // slot just emptied, so slot 1 of the hand now shows card 0.
    Drag(HandSlot(1), RaceSlot(3));
    EXPECT_EQ(HandSlot(1).Find<UIHandCard>()->AttachedCard(), Game::Match()->PlayerHand()->GetCardRecord(0));
    Tap("PICK_RESET");
    for (int slot = 0; slot < 5; ++slot) {
        EXPECT_TRUE(HandSlot(slot).Find<UIHandCard>()->HasAttachedCard());
        EXPECT_EQ(CardOfRace(slot), nullptr);
    }
    Back();
    See("PickPlayerDeckScreen");
    // Playing the match after all shows that neither the reset nor the way back has left a card
    // behind.
    PlayMatch(*this);
}

TEST_F(MatchJourneyTest, BackFromTheRacesTheGarageIsAsItWasLeft) {
    Give(gifts::Cards(100), gifts::Level(500));
    ReachHome();
    EnterMatchOne();
    FillHand(*this);  // closes the panel of races
    // The same grid is asked before and after the visit to the races, so its place and its cards
    // can be compared directly.
    auto& grid = The<UICardDeckGrid>();
    Tap("FilterButton");
    Tap("Drive/RWD");
    Tap("OK");
    Tap("Search/Toggle");
    Type("Search/Field", "a");
    Fling("@0.7,0.4", Direction::Left);
    // The list must come to rest before its place is read, or the comparison below would fail.
    Wait(2s);
    const float place = grid.Progress();
    const CardRecordList shown = grid.ShownCards();
    // Without some scrolling and a shortened list, finding the garage unchanged would prove
    // nothing.
    ASSERT_GT(place, 0);
    ASSERT_LT(shown.size(), grid.MasterCardList().size());
    TakePicture("garage_left");

    Tap("GoButton");
    See("QuickChallengeCardPickScreenWithOpponentHand");
    Back();
    See("PickPlayerDeckScreen");
    TakePicture("garage_found_again");
    EXPECT_EQ(grid.ShownCards(), shown);
    EXPECT_NEAR(grid.Progress(), place, 0.001f);
    EXPECT_EQ(The<QuickSearch>().Owner().FindBelow<TextField>(Inactive::Include)->Text(), "a");
    SeeNo("CampaignMatchPreview/Close");

    Back();
    // Coming in by way of the match tile is a new visit: the filter and the search are gone, and
    // the preview is open again.
    Tap(MatchTile(*this, 1));
    See("CampaignMatchPreview/Close");
    EXPECT_EQ(grid.ShownCards(), grid.MasterCardList()) << "the next visit begins anew";
}

TEST_F(MatchJourneyTest, AResolveThatFailsLeadsHomeAndTheMatchCanBePlayedAgain) {
    StartAsAWinner();
    ReachThePickScreen();
    // Only the first resolve is refused. The second attempt at the end of the test gets through.
    Disturb(R"({"path": "api/game/resolvecampaignmatch_v3", "times": 1, "status": 400})");
    PlaceCards(*this);
    LoadTheGameAgain();
    // The mode must have been left, or the match couldn't be entered again from the start.
    EXPECT_FALSE(Game::Find<CampaignModeManager>()->IsEntered());
    ReachTheBoard();
}

TEST_F(MatchJourneyTest, AClaimThatFailsCostsNoPick) {
    StartAsAWinner();
    ReachTheBoard();
    // Read before the claim that fails, since the server must offer the same number afterwards.
    const int picks = The<UICardAwardScreen>().NumPicksToMake();
    Disturb(R"({"path": "api/game/claimprize", "times": 1, "status": 400})");
    ExpectError("NetworkClaimPrizeEntry");
    Tap("PrizeBoardCard#1");
    LoadTheGameAgain();
    ReachThePicksThatAreLeft();
    EXPECT_EQ(The<UICardAwardScreen>().NumPicksToMake(), picks);
    PickPrizes(*this);
    AgreeWithServer();
}

// The claim is sent and the mode left at once, without waiting between the two. The card must
// still arrive in the garage when the answer comes.
TEST_F(MatchJourneyTest, APrizeWhoseAnswerComesAfterTheBoardIsLeftIsInTheGarage) {
    StartAsAWinner();
    ReachTheBoard();
    for (const Ref<UIPrizeBoardCard>& card : Scene::FindAll<UIPrizeBoardCard>(Inactive::Skip)) {
        if (card->PrizeEntry()->IsCardPrize()) {
            Route(UIEventCode::PrizeEntry_Claim, card.Get());
            // One claim is enough: the garage is expected to hold exactly one new card at the end.
            break;
        }
    }
    Route(UIEventCode::GameMode_RequestExit);
    Game::Find<IScreenManager>()->ShowScreen("HomeScreen");
    // Gives the answer time to arrive while the home screen is open.
    Wait(5s);
    AgreeWithServer();
    EXPECT_EQ(Game::Find<IPlayerDeckService>()->HeldCards().size(), 1u);
}

TEST_F(MatchJourneyTest, TheBackButtonStillWorksAfterAVisitToTheBankFromThePrizeBoard) {
    StartAsAWinner();
    ReachTheBoard();
    Tap("TopBarScreen/Buy");
    See("StorePopup");
    Tap("BackButtonCircle");
    PickPrizes(*this);
    See("PickMatchScreen");
    Tap("BackButtonCircle");
    See("PickLocationScreen");
}

// Ends the mode at three moments of a race: the intro, the race itself and its result. The server
// has resolved the match by then, so its prizes must still be waiting.
TEST_F(MatchJourneyTest, EveryScreenLeadsHomeWhenTheModeEndsBeneathIt) {
    StartAsAWinner();
    // Found once, before any race, and asked again in each round of the loop.
    auto& race = The<UIRaceScenarioScreen>();
    for (const char* screen : {"RaceScenarioIntroScreen", "RaceScenarioScreen", "ChallengeResultsScreen"}) {
        SCOPED_TRACE(screen);
        ReachThePickScreen();
        PlaceCards(*this);
        WaitUntil(screen, [&] { return Place() == screen; });
        Route(UIEventCode::GameMode_RequestExit);
        // Keeps tapping until home is reached, whatever is still open on the way there.
        while (Place() != "HomeScreen") {
            QuickTap("@0.5,0.16");
            Wait(0.5s);
        }
        See("HomeScreen");
        EXPECT_FALSE(race.IsRacing());
        EXPECT_FALSE(Shows("PlayerCard"));
        // The picks are used up before the next round, as otherwise the location would open with
        // the prize board again.
        ReachThePicksThatAreLeft();
        PickPrizes(*this);
        ReachHome();
    }
}

TEST_F(MatchJourneyTest, WildTappingShowsEveryResultAndClaimsEachPickOnce) {
    StartAsAWinner();
    ReachThePickScreen();
    PlaceCards(*this);
    // Counts for each race in how many steps of the loop its result was on the screen.
    std::map<int, int> framesOfResult;
    while (Place() != "CardAwardScreen") {
        QuickTap("@0.5,0.5");
        if (Place() == "ChallengeResultsScreen") {
            ++framesOfResult[Game::Match()->CurrentChallengeID()];
        }
    }
    for (int race = 0; race < 5; ++race) {
        // A tap meant for the race must not close the result as well, so it has to be seen for
        // more than two steps. A race whose result was never shown counts 0 here and fails.
        EXPECT_GT(framesOfResult[race], 2) << race;
    }
    EXPECT_EQ(Game::Match()->CurrentMatchResolver()->PlayerScore(), s_resolved->playerScore);

    std::shared_ptr<MatchPrizeRecord> board = Game::Match()->SelectedMatchPrizeRecord();
    // Read before the tapping, and the board is held here so that it can be asked once the screen
    // has closed.
    const int picks = board->GetNumOutstandingPrizePicks();
    for (int tap = 0; Game::Find<IScreenManager>()->TopScreen().As<UICardAwardScreen>(); ++tap) {
        // The taps move across the cards: the horizontal place runs through 0.40, 0.52, 0.64, 0.76
        // and 0.88 and starts over. Taps that come too quickly must not claim more than the picks
        // allow.
        QuickTap(Format("@0.{0},0.6", 40 + tap % 5 * 12));
    }
    EXPECT_EQ(board->GetNumPrizesClaimed(), picks);
    AgreeWithServer();
}

// The match is set up directly and the screens are shown by name, without a mode that hands them a
// controller. They must take what they show from the match itself.
TEST_F(MatchJourneyTest, TheScreensFillThemselvesWithoutAController) {
    StartAsAWinner();
    Match& match = *Game::Match();
    match.SetSelectedMatch(DesignTable<LocationList>()->Locations().at(0).Matches().at(0));
    match.ResetMatch();
    match.SetupMatch(Game::Find<IPlayerDeckService>()->KeptCards());
    // No prize board was made for this match, which is logged when it is asked for.
    ExpectError("MatchPrizeRecord for match");
    Game::Find<IScreenManager>()->ShowScreen("QuickChallengeCardPickScreenWithOpponentHand");
    PlaceCards(*this);
    TapThroughRace(*this);
    SeeNo("Player/Gain");
    EXPECT_EQ(Figure("Player/Score/Points"), match.CurrentMatchResolver()->PlayerScore());
    Tap("CHALLENGE_SKIP_MATCH");
    Tap("BUTTON_YES");
    See("MATCH_RESULT_PLAYER_WON");

    match.SetSelectedMatch(nullptr);
    Game::Find<IScreenManager>()->ShowScreen("CardAwardScreen");
    See("HomeScreen");  // without a match there is no card to pick
}

TEST_F(MatchJourneyTest, OneCardAtATimeIsDroppedOnThePanel) {
    StartAsAWinner();
    Match& match = *Game::Match();
    match.SetSelectedMatch(DesignTable<LocationList>()->Locations().at(0).Matches().at(0));
    match.ResetMatch();
    match.SetupMatch(Game::Find<IPlayerDeckService>()->KeptCards());
    Game::Find<IScreenManager>()->ShowScreen("ChallengeCardPickScreen");
    // No mode is running that would load the track, so the event is sent by hand.
    Route(UIEventCode::Track_Load, match.CurrentChallenge());
    See("PICK_DRAG_ONE");
    TakePicture("pick_one");
    Press(HandSlot(2));
    MoveTo("@0.2,0.6");
    // The card is still held here, so the blur can be checked in the middle of the drag.
    Wait(0.5s);
    TakePicture("pick_one_dragging");
    auto blur = Scene::Find<CameraBlur>(Inactive::Include);
    EXPECT_TRUE(blur->IsEnabled());
    // Dropping the card on the panel starts its race, and the blur must be off again once the race
    // is over.
    Release();
    TapThroughRace(*this);
    EXPECT_FALSE(blur->IsEnabled());
    // The card that raced must be the one dragged from slot 2.
    EXPECT_EQ(match.CurrentChallengeResult()->PlayerCardRecord(), match.PlayerHand()->GetCardRecord(2));
}

}  // namespace

}  // namespace gridlane

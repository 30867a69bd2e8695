// The parts of the match screens, and the screens that no mode opens yet.
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/desktop.h"
#include "engine/scene/scene.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/home/popups/rate_us_popup.h"
#include "features/ladders/lists/ui_challenge_select_screen.h"
#include "features/ladders/lists/ui_challenge_select_tile.h"
#include "features/match_flow/picking/ui_quick_challenge_card_pick_slot.h"
#include "features/match_flow/previews/ui_track_preview_panel.h"
#include "features/match_flow/prizes/ui_prize_board.h"
#include "features/match_flow/prizes/ui_prize_board_card.h"
#include "features/match_flow/rounds/race_clock.h"
#include "features/match_flow/rounds/ui_score.h"
#include "features/match_flow/rounds/ui_star_bar.h"
#include "features/match_flow/rounds/ui_winner_sign.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "features/match_flow/screens/ui_challenge_exit_match_screen.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "features/prizes/ui_pooled_prize_display_entry.h"
#include "features/prizes/ui_prize_display.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/engine/match.h"
#include "match/engine/match_resolver.h"
#include "match/events/event_gl.h"
#include "match/prizes/match_prize_record.h"
#include "match/races/challenge_data.h"
#include "match/races/challenge_list.h"
#include "match/races/challenge_set_list.h"
#include "network/formatters/record_formatter.h"
#include "network/records/prize_records.h"
#include "platform/corvex_player_prefs.h"
#include "platform/languages/localisation.h"
#include "player/inventory/item_list.h"
#include "spare/features/ui_event_generic_prize_row.h"
#include "tests/support/ear.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/match.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/hands/ui_hand_card.h"
#include "ui/widgets/screen_images.h"

namespace gridlane {

namespace {

using ::testing::ElementsAre;
using ::testing::EndsWith;
using Skip = RaceClock::Skip;

// Only the two finishing times are set, and the rest of the race and its result keep their
// defaults. A clock under test therefore depends on nothing but these two numbers.
RaceClock ClockOf(float playerSeconds, float opponentSeconds) {
    ChallengeResult result;
    result.m_car1Stats.m_timeTaken = playerSeconds;
    result.m_car2Stats.m_timeTaken = opponentSeconds;
    return {ChallengeData(), result};
}

TEST(RaceClock, JumpsOnceTowardsEachFinishAndNeverBack) {
    RaceClock clock = ClockOf(10, 20);
    EXPECT_TRUE(clock.CanSkip());
    EXPECT_EQ(clock.TrySkip(), Skip::Jumped);
    EXPECT_EQ(clock.Time(), 8.5f);
    EXPECT_FALSE(clock.CanSkip());
    EXPECT_EQ(clock.TrySkip(), Skip::Refused) << "the player's car is yet to finish";
    clock.Advance(1.5f);
    EXPECT_TRUE(clock.CanSkip());
    EXPECT_EQ(clock.TrySkip(), Skip::Jumped);
    EXPECT_EQ(clock.Time(), 18.5f);
    EXPECT_FALSE(clock.CanSkip());
    EXPECT_EQ(clock.TrySkip(), Skip::Refused);

    // Now the opponent is in first, at 10. At 18.1 the next landing point would be 20 - 1.5 =
    // 18.5, a jump of 0.4 s, which is answered with TooShort rather than Refused.
    clock = ClockOf(20, 10);
    clock.Advance(18.1f);
    EXPECT_FALSE(clock.CanSkip());
    EXPECT_EQ(clock.TrySkip(), Skip::TooShort);
    // This runs far past both finishes. Skips are then refused, and RaceTime stays at the slower
    // car's 20 however far the clock has advanced.
    clock.Advance(100);
    EXPECT_EQ(clock.TrySkip(), Skip::Refused);
    EXPECT_EQ(clock.RaceTime(), 20);
    EXPECT_EQ(ClockOf(0, 0).RaceTime(), 0);
}

// Both times are cut to hundredths before they are subtracted. 35.93 - 32.11 gives 3.82, while the
// raw difference of 3.8158 would be cut to 3.81. Likewise 74.00 - 13.99 gives 60.01, where the raw
// times differ by 60.002.
TEST(RaceClock, TheGapIsTheDifferenceOfTheTimesThatAreShown) {
    EXPECT_EQ(RaceTimeText(RaceGap(35.9349f, 32.1191f), false, 0), RaceTimeText(3.82f, false, 0)) << "35:93 and 32:11";
    EXPECT_EQ(RaceTimeText(RaceGap(74.001f, 13.999f), true, 0), RaceTimeText(60.01f, true, 0)) << "01:14:00 and 13:99";
}

TEST(RaceClock, APressSpeedsUpOnceItIsNoTap) {
    EXPECT_EQ(RaceClock::SpeedWhileHeld(0.3), 1);
    EXPECT_LT(RaceClock::SpeedWhileHeld(0.31), 1);
    EXPECT_EQ(RaceClock::SpeedWhileHeld(0.81), 4);
}

// The id becomes part of an asset path, so one that holds path characters is replaced by the
// general picture. Without that, "../../secret" would lead out of the drivers folder.
TEST(EventOpponent, ItsPictureIsANameAndNeverAPath) {
    EXPECT_EQ((EventOpponentData{.m_socialId = "robin"}).PictureName(), "drivers/robin");
    EXPECT_EQ((EventOpponentData{.m_socialId = "../../secret"}).PictureName(), "Driver");
}

class MatchWidgetsTest : public JourneyTest {
protected:
    // Reaching home in the constructor means the game is already running when the body of a test
    // begins.
    MatchWidgetsTest() { ReachHome(); }
    static IScreenManager& Screens() { return *Game::Find<IScreenManager>(); }

    /// Creates the widget on an empty screen.
    template <class T>
    T& Put(const std::string& name, glm::vec2 place = {}) {
        // The screen has to be shown first, because the next line looks it up as the parent of the
        // new object.
        Screens().ShowScreen("CustomPuckScreen");
        SceneObject& object = Assets::Get<ObjectTemplate>(name)->Instantiate(&Find("CustomPuckScreen"));
        // The place is an offset from where the template already puts itself, not an absolute
        // position. Leaving it out keeps the template's own place.
        object.GetRect()->SetAnchoredPosition(object.GetRect()->AnchoredPosition() + place);
        // The texts are localised here by hand, for an object that has a UIElement. An object
        // without one is left as it was instantiated.
        if (Ref<UIElement> element = object.Find<UIElement>()) {
            element->LocaliseTextComponents();
        }
        // T has to be found on the created object, since the result is dereferenced without a
        // check.
        return *object.Find<T>();
    }
    // The name must be in the design table, because the result of the search is dereferenced
    // directly. The reference points into the table, so a match can keep its address.
    static const ChallengeSetData& Races(std::string_view name) {
        return *std::ranges::find(DesignTable<ChallengeSetList>()->Data(), name, &ChallengeSetData::Name);
    }
    /// Sets up a match without a mode, against the first opponent.
    static Match& SetUpMatch(const ChallengeSetData& races) {
        // The order matters: location match and race set are chosen before the reset, and the
        // number of challenges read afterwards decides how many kept cards are dealt. The deck
        // must hold at least that many, or the range would run past its end.
        Match& match = *Game::Match();
        match.SetSelectedMatch(DesignTable<LocationList>()->Locations().at(0).Matches().at(0));
        match.SetChallengeSetData(&races);
        match.ResetMatch();
        const CardRecordList& kept = Game::Find<IPlayerDeckService>()->KeptCards();
        match.SetupMatch({kept.begin(), kept.begin() + match.NumChallenges()});
        return match;
    }
    // A test may change the scenery or the win condition of what it gets here. Because it is a
    // copy, the entry in the design table keeps its values for later tests.
    static std::shared_ptr<ChallengeData> CopyOfRace(std::string_view name) {
        return std::make_shared<ChallengeData>(
            **std::ranges::find(DesignTable<ChallengeList>()->Challenges(), name, &ChallengeData::Name));
    }
    /// Starts the race with the first card of the hand.
    static void StartRace(Match& match, const std::shared_ptr<ChallengeData>& race) {
        // The given race is put in place before the card is played and the intro screen is shown,
        // so that the race that follows is this one and not one from the match's own set.
        match.SetTestChallenge(race);
        match.PlayerHand()->PlayCard(match.PlayerHand()->GetCardRecord(0), 0);
        match.PlayerHand()->ResetHasBeenPlayedButKeepPlayOrderIndex();
        Screens().ShowScreen("RaceScenarioIntroScreen");
    }
};

/// A tutorial manager for which all stories are over, except the first while a test says so.
struct FirstStory : Object, ITutorialManager {
    bool IsStoryNone(TutorialStory) const override { return false; }
    bool IsStoryStarted(TutorialStory story) const override {
        return isBeingTold && story == TutorialStory::FirstMatch;
    }
    // Completed is the exact opposite of started, so a story is in one of the two states and never
    // in both. While the flag is off, this holds for the first match too.
    bool IsStoryCompleted(TutorialStory story) const override { return !IsStoryStarted(story); }
    void ClearAllCachedStories() override {}
    // The co_return makes this a coroutine that ends without doing anything. With an empty body it
    // would be a plain function that returns no Routine.
    Routine CompleteStory(TutorialStory) override { co_return; }
    bool HasReceivedDataFromServer() const override { return true; }
    Ref<TutorialOverlayBase> ActiveScreenTutorialOverlay() const override { return nullptr; }
    Ref<PopupBase> ActiveParentPopup() const override { return nullptr; }
    bool IsAndroidBackButtonAvailable() const override { return true; }
    // This is off from the start, so the game reaches home as if no story were running. A test
    // switches it on when it needs the refusal.
    bool isBeingTold = false;
};

/// This is a base class so that the story exists before the game starts.
struct WithFirstStory {
    WithFirstStory() { ModuleTable::Register<FirstStory>(); }
};

// Bases are constructed from left to right. WithFirstStory must stay in front, because the
// constructor of MatchWidgetsTest already reaches home and the manager has to be registered by
// then.
class FirstStoryTest : WithFirstStory, public MatchWidgetsTest {};

TEST_F(MatchWidgetsTest, TheStarBarLightsAndPutsOutItsStarsOnTheWay) {
    auto& bar = Put<UIStarBar>("StarBar");
    // A star counts as lit when its animator is in the state for "on". Inactive animators are
    // skipped, so a star that is hidden doesn't count.
    auto lit = [&bar] {
        return std::ranges::count(bar.Owner().FindAllBelow<Animator>(Inactive::Skip), UIStarBar::kResultsStarOn,
                                  [](const Ref<Animator>& star) { return star->State(); });
    };
    // The fill is scaled along x, and with these stars a full bar stands for 650 points. A scale
    // of 200 / 650 therefore reads as 200 again after rounding.
    auto points = [&bar](const char* fill) {
        return RoundToInt(bar.Owner().FindChild(fill)->GetTransform().LocalScale().x * 650);
    };
    const std::vector stars{0, 150, 250};
    // 150 points lie above the first threshold of 0 but only equal the second, so one star is lit.
    bar.Show(stars, 150);
    EXPECT_EQ(lit(), 1) << "a star takes more than its threshold";

    // The bar runs from 150 to 200 and then adds the bonus up to 300. After 0.75 s the main fill
    // has arrived at 200 and the bonus is near 225, still below 250, which makes two stars. The
    // tolerance of 4 allows for the timing of frames.
    bar.Animate({150, 200, 300}, true, stars);
    Wait(0.75s);
    EXPECT_EQ(lit(), 2);
    EXPECT_EQ(points("Trough/Fill"), 200);
    EXPECT_NEAR(points("Trough/Bonus"), 225, 4);
    // Skipping goes straight to the end value of 300, which is above 250 and lights the third
    // star.
    bar.SkipAnimation();
    Wait(0.1s);
    EXPECT_EQ(lit(), 3);

    // The bar can also run downwards. At 100 points only the threshold of 0 is still exceeded, so
    // two stars have to go out again.
    bar.Animate({300, 100}, false, stars);
    Wait(2.1s);
    EXPECT_EQ(lit(), 1);
    EXPECT_EQ(points("Trough/Fill"), 100);

    // With low thresholds the bar ends at less than 650. Here 100 points fill a third of it, so
    // its end stands for 300, and the helper reads 650 / 3, rounded to 217.
    bar.Show({1, 50, 100}, 100);
    EXPECT_EQ(points("Trough/Fill"), 217) << "stars for small leads would overlap";
}

TEST_F(MatchWidgetsTest, AShortMatchShowsOnlyItsRacesAndStartsWithItsLastCard) {
    Match& match = SetUpMatch(Races("Lessons"));
    // The checks below take Race3 to be the last race, so the test stops here if the set has
    // another length.
    ASSERT_EQ(match.NumChallenges(), 3);
    Screens().ShowScreen("QuickChallengeCardPickScreenWithOpponentHand");
    See("Race3");
    EXPECT_FALSE(Shows("Race4"));
    EXPECT_FALSE(Shows("HandRating")) << "the key is in its place";
    TakePicture("pick_short");
    // Nothing is tapped between placing the cards and the intro screen: the last card placed is
    // what starts the match.
    PlaceCards(*this);
    See("RaceScenarioIntroScreen");
}

TEST_F(MatchWidgetsTest, CardsCanBeLookedAtAgainAndAgainBeforeAndAfterARace) {
    SetUpMatch(Races("Lessons"));
    Screens().ShowScreen("QuickChallengeCardPickScreenWithOpponentHand");
    See("Race3");
    SceneObject& opponent = *Scene::FindObject("Race1", Inactive::Skip)->FindChild("Opponent");
    Drag(HandSlot(0), opponent);  // a card may also be dropped on the upper half of a race
    // The three faces lie in different places: a card already in a race, one still in the hand,
    // and one of the opponent's. The records are taken as shared pointers, so the check below is
    // for the same record and not for one with equal values.
    const std::pair<SceneObject*, std::shared_ptr<CardRecord>> cards[] = {
        {&RaceSlot(0), Game::Match()->PlayerHand()->GetCardRecord(0)},
        {&HandSlot(1), Game::Match()->PlayerHand()->GetCardRecord(1)},
        {&opponent, Game::Match()->OpponentHand()->GetCardRecord(0)}};
    for (const auto& [face, card] : cards) {
        Tap(*face);
        See("CardInfoPopup");
        EXPECT_EQ(Find("CardInfoPopup").Find<UICardInfoPopup>()->Card()->CardRecord(), card);
        Back();
        // The popup has to be gone before the next card is tapped, or the next look for it could
        // be met by the one that is still closing.
        SeeNo("CardInfoPopup");
    }
    PlaceCards(*this);
    TapThroughRace(*this);
    // The player's card comes twice, with the opponent's in between, so the popup has to change
    // sides and change back again.
    for (const char* card : {"PlayerCard", "OpponentCard", "PlayerCard"}) {
        Tap(card);
        See("CardSplitScreenInfoPopup");
        // A left anchor of 0 means that the half starts at the left edge. It is read while the
        // popup is open, before Back closes it.
        bool isOnTheLeft = Find("CardSplitScreenInfoPopup/Half").GetRect()->AnchorMin().x == 0;
        EXPECT_EQ(isOnTheLeft, card == std::string_view("PlayerCard")) << "it lies over its own card";
        TakePicture(std::string("result_") + card);
        Back();
        SeeNo("CardSplitScreenInfoPopup");
    }
    Tap("CHALLENGE_NEXT_RACE");
    See("CHALLENGE_VERSUS");
}

TEST_F(FirstStoryTest, ACardThatIsRefusedStaysWhereItWas) {
    SetUpMatch(Races("Lessons"));
    Screens().ShowScreen("QuickChallengeCardPickScreenWithOpponentHand");
    See("Race3");
    // The slot component sits above the card's face in the tree, so it is searched for upwards,
    // starting from the object that can be dragged.
    auto slot = [](int race) { return RaceSlot(race).FindAbove<UIQuickChallengeCardPickSlot>(Inactive::Skip); };
    auto inHand = [](int place) { return HandSlot(place).Find<UIHandCard>()->AttachedCard(); };
    // The first two cards are remembered before anything moves. Both checks below compare with
    // this list.
    const CardRecordList cards{inHand(0), inHand(1)};
    Game::Find<FirstStory>()->isBeingTold = true;  // the story asks for other cars
    Drag(HandSlot(0), RaceSlot(0));
    EXPECT_EQ(inHand(0), cards[0]);

    // With the check off, both slots take cards although the story is still being told. This
    // brings about cards that are placed but wouldn't be accepted now.
    slot(0)->CheckRequiredTutorialCards = slot(1)->CheckRequiredTutorialCards = false;
    Drag(HandSlot(0), RaceSlot(0));
    Drag(HandSlot(1), RaceSlot(1));
    // Only race 0 checks again, and each of the three drags has that slot at one end, as source or
    // as target. The final check demands that neither card has moved after any of them.
    slot(0)->CheckRequiredTutorialCards = true;
    Drag(RaceSlot(0), RaceSlot(1));
    Drag(RaceSlot(1), RaceSlot(0));
    Drag(RaceSlot(0), HandSlot(2));
    EXPECT_EQ((CardRecordList{slot(0)->AttachedCard(), slot(1)->AttachedCard()}), cards);
}

TEST_F(MatchWidgetsTest, ALostMatchAsksForAnUpgradeOnlyWhereThatWouldHaveWon) {
    struct Defeat : Object, IUIChallengeExitMatchScreenController {
        // The screen gets its result from the match's current resolver, so the races have to be
        // recorded there before the screen is shown.
        void RefreshUI(UIChallengeExitMatchScreen& screen) override {
            screen.SetupResult(*Game::Match()->CurrentMatchResolver(), 0, {{1, 150, 350}});
        }
        void OnSwitchPrevScreen(UIChallengeExitMatchScreen&) override {}
    };
    constexpr const char* kOpponent = "Gillie (2018)";
    // The hand's place and the race share one index: the card is put at that place and played from
    // it, which replaces whatever was dealt there.
    auto play = [](Hand& hand, const char* car, int race) {
        hand.SetCard(race, std::make_shared<CardRecord>(gifts::CarNamed(car)));
        hand.PlayCard(hand.GetCardRecord(race), race);
    };
    // Each car is paired with the end of the advice. The first gets no word of upgrades, the
    // opponent's own model needs some upgrade, and the third needs the full one.
    const std::pair<const char*, std::string> cars[] = {{"Dabchick (1961)", "."},  // too low for bumps and rough ground
                                                        {kOpponent, ", or upgrade yours."},
                                                        {"Gillie Diesel (1992)", ", or fully upgrade yours."}};
    // The numbers are the opponent's scores, race by race. One race alone is spoken of as "here".
    // Two equal defeats name the first race without calling it the worst, and with 10 and 50 the
    // second race is named as the one that cost most.
    const std::pair<std::vector<int>, std::string> defeats[] = {
        {{50}, "What counts here: ground clearance. Send a car that is better here"},
        {{50, 50},
         "Old town went to your opponent. What counts there: ground clearance. Send a car that is better there"},
        {{10, 50},
         "Quarry cost you most. What counts there: tyres, ground clearance. Send a car that is better there"}};
    int number = 0;
    for (const auto& [lostBy, advice] : defeats) {
        for (const auto& [car, upgrade] : cars) {
            Match& match = SetUpMatch(Races("Lesson Clearance"));
            // Only as many races are played as there are scores, so the match may end here with
            // races of its set unplayed.
            for (int race = 0; race < std::ssize(lostBy); ++race) {
                play(*match.PlayerHand(), car, race);
                play(*match.OpponentHand(), kOpponent, race);
                ChallengeResult result;
                result.m_winner = ChallengeWinner::Car2;
                result.m_car2Stats.m_score = lostBy[static_cast<size_t>(race)];
                match.CurrentMatchResolver()->AddChallengeResult(race, result);
            }
            Screens().Show<UIChallengeExitMatchScreen>(std::make_shared<Defeat>());
            EXPECT_EQ(Read("NextTime/Text"), advice + upgrade);
            TakePictureInAllShapes(fmt::format("lost_{}", ++number));
            // Going home closes the result screen, so that the next round sets up its match and
            // shows the screen anew.
            Screens().ShowScreen("HomeScreen");
            See("HomeScreen");
        }
    }
    SetLanguage("DE");  // the longest text again, which is longer still
    // Setting the language isn't all: this event tells the screens about it. The match is still
    // the one from the last round, which is why the German text ends with the full upgrade.
    Route(UIEventCode::Language_Switched);
    Screens().Show<UIChallengeExitMatchScreen>(std::make_shared<Defeat>());
    EXPECT_THAT(Read("NextTime/Text"), EndsWith("oder bau deins voll aus."));
    TakePictureInAllShapes("lost_german");
}

TEST_F(MatchWidgetsTest, WithNothingToPickTheBoardIsLeftAndOnlyOnce) {
    struct Mode : Object, IUICardAwardScreenController {
        void RefreshUI(UICardAwardScreen&) override {}
        void OnSwitchToPrevScreen(UICardAwardScreen&) override { ++timesLeft; }
        // No picks are left although ten prizes are unclaimed. It is the picks that decide whether
        // the board has anything to offer.
        int GetNumberOfPicks() override { return 0; }
        int GetNumberOfPrizesUnclaimed() override { return 10; }
        std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord() override { return nullptr; }
        int timesLeft = 0;
    };
    auto mode = std::make_shared<Mode>();
    // The controller returns no prize record, and the error for that must be announced before the
    // screen is shown.
    ExpectError("MatchPrizeRecord for match");
    Screens().ShowScreen("CardAwardScreen", mode);
    WaitUntil("the mode is asked for the way on", [&] { return mode->timesLeft > 0; });
    // The end of an advert could also send the player on. Arriving after the board has been left,
    // it must not count as a second exit, so the counter has to stay at exactly 1.
    Route(GameEventCode::RewardedAd_FlowCompleted);
    EXPECT_EQ(mode->timesLeft, 1);
    Screens().ShowScreen("HomeScreen");
}

TEST_F(MatchWidgetsTest, EveryKindOfRaceIsShownToItsResult) {
    // One screen object serves all three races, so it is looked up once, before the loop.
    Ref<UIRaceScenarioScreen> screen = Scene::Find<UIRaceScenarioScreen>(Inactive::Skip);
    // Each row holds the race, its scenery, a part that the result must show, and how the advice
    // for that race begins.
    for (auto [name, scenery, shows, advised] :
         {std::tuple{"Snow Pass", TrackModelVariant::AlpineSnow, "Player/Outcome", "Snow pass Snow and ice"},
          {"Speed Trap", TrackModelVariant::Nighttime, "Player/Speedo", "Speed trap, Asphalt Long"},
          {"Race to 100", TrackModelVariant::Hot, "Opponent/DNF", "Race to 100 mph, Asphalt First"}}) {
        Match& match = SetUpMatch(Races("Lessons"));
        std::shared_ptr<ChallengeData> race = CopyOfRace(name);
        race->m_variant = scenery;
        StartRace(match, race);
        // The picture waits until 0.3 s of the race have been played, so that it is not taken at
        // the very start.
        WaitUntil("the race is under way", [&] { return screen->IsRacing() && screen->PlaybackClock().Time() > 0.3f; });
        TakePicture("race_" + ToText(scenery));
        TapThroughRace(*this);
        See(shows);
        TakePicture("result_" + ToText(scenery));
        Tap("CHALLENGE_ADVICE");
        EXPECT_THAT(Read("MessagePopup/Message"), testing::StartsWith(advised)) << "the surface, if the name lacks it";
        Tap("BUTTON_OK");
        Screens().ShowScreen("HomeScreen");
        See("HomeScreen");
    }
}

TEST_F(MatchWidgetsTest, AfterAnEventTheScoreShowsTheUsualDriverAlsoOnceTheOpponentsPictureIsReleased) {
    auto event = std::make_shared<EventGL>();
    event->m_opponents = {{.m_socialId = "Man01"}};
    event->m_selectedOpponentIndex = 0;
    SetUpMatch(Races("Lessons")).SetSelectedEvent(event);
    Ref<UIRaceScenarioScreen> screen = Scene::Find<UIRaceScenarioScreen>(Inactive::Include);
    SceneObject& panel = *screen->Owner().FindChild("HUD/OpponentEventScore");
    auto& score = *panel.Find<UIScore>();
    auto& picture = *panel.FindChild("Picture")->Find<Image>();
    std::shared_ptr<Sprite> usual = picture.GetSprite();
    // A missing usual picture must stop the test here. Otherwise the last check could pass by
    // comparing nothing with nothing.
    ASSERT_TRUE(usual);

    score.OnRefreshContent({});
    // Another picture alone is not enough, since the sprite may be empty for a while: it must be
    // both present and different from the usual one.
    WaitUntil("the opponent is shown", [&] { return picture.GetSprite() && picture.GetSprite() != usual; });
    // The score is told that its screen has gone before the cached images are cleared. By then it
    // must have put the usual sprite back, or the picture would be left without one.
    score.OnHasTransitionedOut();
    panel.SetActive(false);  // a picture that can be seen isn't released
    Screens().GetScreenImages()->ClearAllCachedImages(true, false);
    EXPECT_EQ(picture.GetSprite(), usual);
}

TEST_F(MatchWidgetsTest, TwoHundredMilesAnHourAreAnAchievement) {
    // The order counts. The slower race comes first and must leave the stored value at 0; once the
    // second has stored 100, the first check could no longer hold.
    for (auto [race, percent] : {std::pair{"Quarter Mile", 0}, {"Top Speed Run", 100}}) {
        Match& match = SetUpMatch(Races("Lessons"));
        auto fastest = std::make_shared<CardRecord>(gifts::CarNamed("Folgorante Turbo (2022)"));
        // SetUpMatch has already dealt the kept cards, so the match is reset and set up again with
        // the fast car. It is given three times because this set has three races.
        match.ResetMatch();
        match.SetupMatch({fastest, fastest, fastest});
        StartRace(match, CopyOfRace(race));
        TapThroughRace(*this);
        EXPECT_EQ(CorvexPlayerPrefs::GetInt("HIT_200MPH", 0), percent) << race;
        Screens().ShowScreen("HomeScreen");
        See("HomeScreen");
    }
}

TEST_F(MatchWidgetsTest, WhoeverHasFinishedFirstStaysInFront) {
    StartRace(SetUpMatch(Races("Lessons")), CopyOfRace("Quarter Mile"));
    UIRaceScenarioScreen& race = *Scene::Find<UIRaceScenarioScreen>(Inactive::Include);
    WaitUntil("the race is under way", [&] { return race.IsRacing(); });
    // This is a reference to the result that the screen is playing, so the changes below reach the
    // running race.
    ChallengeResult& result = *race.Result();
    // The order at the line is taken from the times and not from the winner. The test therefore
    // works whichever car is faster.
    bool isWon = result.m_car1Stats.m_timeTaken < result.m_car2Stats.m_timeTaken;
    ChallengeStats& first = isWon ? result.m_car1Stats : result.m_car2Stats;
    // The last steps of the slower car lead farther beyond the line.
    std::vector<float>& metres = (isWon ? result.m_car2Stats : result.m_car1Stats).m_distanceGraph;
    // The last five samples of the slower car are set 1 beyond the end of the faster car's graph.
    // Going by distance alone, the sign would now change to the slower car. The graph must have at
    // least five samples.
    std::fill(metres.end() - 5, metres.end(), first.m_distanceGraph.back() + 1);
    const SceneObject& sign = *race.Owner().FindChild("HUD/PlayerScore/InFront");
    int wrongFrames = 0;
    WaitUntil("both cars are in", [&] {
        // The check is part of the wait, so it runs each time the condition is asked. Once the
        // first car is in, the player's sign must be active exactly when the player was faster,
        // and each mismatch adds 1.
        wrongFrames += race.PlaybackClock().RaceTime() > first.m_timeTaken && sign.IsActiveSelf() != isWon;
        return race.PlaybackClock().IsOver();
    });
    EXPECT_EQ(wrongFrames, 0);
}

TEST_F(MatchWidgetsTest, ASignSaysByHowMuchARaceIsWonUntilTheResultComes) {
    StartRace(SetUpMatch(Races("Lessons")), CopyOfRace("Quarter Mile"));
    UIRaceScenarioScreen& race = *Scene::Find<UIRaceScenarioScreen>(Inactive::Include);
    WaitUntil("both cars are in", [&] { return race.IsRacing() && race.PlaybackClock().IsOver(); });
    Wait(0.1s);
    ChallengeResult& result = *race.Result();
    bool isWon = result.m_winner == ChallengeWinner::Car1;
    float first = (isWon ? result.m_car1Stats : result.m_car2Stats).m_timeTaken;
    ChallengeStats& second = isWon ? result.m_car2Stats : result.m_car1Stats;
    // The same 0.1 s is worded by the distance it makes at the second car's final speed. At 30
    // metres a second it is 3 metres and is given in seconds; at 10 it is 1 metre, which counts as
    // a nose.
    for (auto [metresASecond, text] : {std::pair{30.f, "by 0.10 s"}, {10.f, "by a nose"}}) {
        second.m_timeTaken = first + 0.1f;
        second.m_finalSpeed = metresASecond;
        // The sign is filled again by hand for each case. This has to happen before the result
        // comes, because the HUD is hidden then.
        race.Owner().FindChild("HUD/Finish")->Find<UIWinnerSign>()->ShowGap(result, second.m_timeTaken);
        EXPECT_EQ(Read("HUD/Finish/Gap"), text);
    }
    WaitUntil("the result comes", [&] { return !race.IsRacing(); });
    EXPECT_FALSE(Shows("HUD"));
    EXPECT_FALSE(Shows("YouTag"));
}

TEST_F(MatchWidgetsTest, EachWinnerIsCheeredInAnotherWayThanTheLast) {
    StartRace(SetUpMatch(Races("Lessons")), CopyOfRace("Quarter Mile"));
    UIRaceScenarioScreen& race = *Scene::Find<UIRaceScenarioScreen>(Inactive::Include);
    // The race is well under way but need not be over, since the sign is shown by hand below.
    WaitUntil("the race is under way", [&] { return race.IsRacing() && race.PlaybackClock().Time() > 1; });
    for (const char* cheer : {"Cheer1", "Cheer2", "Cheer3"}) {
        // Each cheer must be unheard just before its turn and heard just after it. This proves
        // both the change of sound and its order.
        EXPECT_FALSE(IsHeard(cheer));
        race.Owner().FindChild("HUD/Finish")->Find<UIWinnerSign>()->Show(*race.Result(), "");
        EXPECT_TRUE(IsHeard(cheer));
    }
}

TEST_F(MatchWidgetsTest, WhereSpeedDecidesTheSecondCarAtTheLineCanWinThere) {
    std::shared_ptr<ChallengeData> decidedBySpeed = CopyOfRace("Quarter Mile");
    decidedBySpeed->m_winCondition = WinCondition::TopSpeed;
    StartRace(SetUpMatch(Races("Lessons")), decidedBySpeed);
    UIRaceScenarioScreen& race = *Scene::Find<UIRaceScenarioScreen>(Inactive::Include);
    WaitUntil("the race is under way", [&] { return race.IsRacing(); });
    ChallengeResult& result = *race.Result();
    bool isPlayerFirst = result.m_car1Stats.m_timeTaken < result.m_car2Stats.m_timeTaken;
    const ChallengeStats& first = isPlayerFirst ? result.m_car1Stats : result.m_car2Stats;
    // The winner is set to the car that is second at the line, whichever that is, so the case
    // arises for either outcome of the race.
    result.m_winner = isPlayerFirst ? ChallengeWinner::Car2 : ChallengeWinner::Car1;

    WaitUntil("the first car is in", [&] { return race.PlaybackClock().RaceTime() > first.m_timeTaken; });
    // The first car is in, but speed decides here and the other car is still driving. The sign
    // must not name a winner yet.
    EXPECT_FALSE(Shows("HUD/Finish"));
    WaitUntil("both cars are in", [&] { return race.PlaybackClock().IsOver(); });
    Wait(0.1s);
    EXPECT_THAT(Read("HUD/Finish"), testing::HasSubstr(isPlayerFirst ? "Opponent wins" : "You win!"));
    // The outcome belongs to the car that crossed first, which is the loser here. It shows its own
    // time, and no gap beside it.
    const SceneObject& outcome =
        *race.Owner().FindChild(isPlayerFirst ? "HUD/PlayerCar/Outcome" : "HUD/OpponentCar/Outcome");
    const Label& time = *outcome.FindChild("Time")->Find<Label>();
    // The expected text is made with the label's own font size, because the size is one of the
    // inputs from which the text is formed.
    EXPECT_EQ(time.Text(), RaceTimeText(first.m_timeTaken, true, time.FontSize()));
    EXPECT_FALSE(outcome.FindChild("Gap")->IsActiveSelf());
}

TEST_F(MatchWidgetsTest, ABoardGrowsAndShrinksWithItsPrizes) {
    auto event = std::make_shared<EventGL>();
    event->m_eventData.m_eventId = GUID::Generate();
    // The sizes go up and then down. With 6 after 18, cards left over from the larger board must
    // have been put away, as only active ones are counted.
    for (int prizes : {3, 18, 6}) {
        // Doubled braces in the outer text come out as single ones, because it is a format string.
        // The text of a single prize is only an argument, so its braces are written once.
        auto board = std::make_shared<PrizeBoardDto>(*ReadRecord<PrizeBoardDto>(fmt::format(
            R"({{"userId": "{0}", "matchId": "EVENT{0}", "locationId": "{0}", "prizePicksAwarded": 1, "starPoints": [1], "prizes": [{1}]}})",
            event->m_eventData.m_eventId.ToString(),
            fmt::join(std::vector<std::string>(prizes, R"({"prizeType": 1, "value": "50", "claimed": false})"), ","))));
        // The event is selected before its board arrives, and the prize record for the screen is
        // asked for after both.
        Game::Match()->SetSelectedEvent(event);
        Route(GameEventCode::Network_ReceivedEventPrizeboard, board);
        Screens().ShowScreen("CardAwardScreen", Game::Match()->SelectedMatchPrizeRecord());
        See("PICK_ONE_CARD");
        EXPECT_EQ(std::ssize(Scene::FindAll<UIPrizeBoardCard>(Inactive::Skip)), prizes);
        // The prizes are all of one kind, so the count for cash must equal the size of the whole
        // board.
        EXPECT_EQ(Read("Kinds/Cash/Count"), Localisation::LocaliseFormat("PRIZE_BOARD_CARDS", prizes));
        TakePicture(fmt::format("prize_board_of_{}", prizes));
        Screens().ShowScreen("HomeScreen");
        See("HomeScreen");
    }
}

TEST_F(MatchWidgetsTest, APrizeOfEachKindHasItsFace) {
    const GUID car = DesignTable<CardList>()->AllCards().front()->Guid();
    const GUID pack = DesignTable<CardPackList>()->DesignedCardPacks().front().Guid();
    const GUID item("055d3576-afbc-5d77-b70e-289fea22f0ee");
    // One kind in the list below is not supported by the display, and the error it logs has to be
    // announced first.
    ExpectError("Unsupported prize type: GroupCard");
    int index = 0;
    for (auto [prize, face] : {std::pair{EventPrizeData(PrizeType::Gold, 250, {}), "Amount"},
                               {{PrizeType::Card, -1, car}, "Car"},
                               {{PrizeType::CardPack, -1, pack}, "Pack"},
                               {{PrizeType::InventoryItems, 3, item}, "Item"},
                               {{PrizeType::GroupCard, -1, car}, ""}}) {
        // The displays stand in two columns, 260 apart, with rows 360 apart. Index 3 gives x =
        // -780 + 260 = -520 and, as 3 / 2 is 1, y = 180 - 360 = -180.
        auto& display = Put<UIPrizeDisplay>("PrizeDisplay", {-780 + index % 2 * 260, 180 - index / 2 * 360});
        ++index;
        // The display first shows cash, so the second call must also switch off what the first one
        // switched on. A display used only once would not prove that.
        display.SetupPrize(PrizeType::Cash, 1, {});
        display.SetupPrize(prize);
        for (const SceneObject* child : display.Owner().Children()) {
            EXPECT_EQ(child->IsActiveSelf(), child->Name() == face) << face;
        }
    }
    Put<UIPooledPrizeDisplayEntryUltra>("PooledPrizeDisplayEntryUltra")
        .Setup(EventPrizeData(PrizeType::Cash, 25000, {}));
    // The six entries start as one shared prize, and the first is then replaced by a car. Of the
    // five that remain, four are expected to be read as "x2".
    EventPrizes many(6, std::make_shared<EventPrizeData>(PrizeType::InventoryItems, 2, item));
    many.front() = std::make_shared<EventPrizeData>(PrizeType::Card, -1, car);
    Put<UIPooledPrizeDisplayEntryUltra>("PooledPrizeDisplayEntryUltra", {560, 0}).Setup(many);
    EXPECT_EQ(ReadAll("x2").size(), 4u);

    auto& rows = Put<UIEventGenericPrizeDoubleRow>("EventGenericPrizeDoubleRow", {0, -440});
    rows.SetupForNumEntries(5);
    std::vector<int> widths;
    // The row hands out its entries one by one and returns nothing after the fifth, which ends the
    // loop. The number of widths so far also serves as the index that cycles through three prize
    // types.
    while (Ref<SceneObject> entry = rows.GetNextAvailablePrizeEntry()) {
        entry->Find<UICurrencyPrize>()->Setup(static_cast<PrizeType>(widths.size() % 3), 120);
        widths.push_back(RoundToInt(entry->GetRect()->Size().x));
    }
    // Five entries are split into two wide ones and three narrow ones: 2 x 245 = 490 and 3 x 160 =
    // 480, so both groups take up about the same width.
    EXPECT_THAT(widths, ElementsAre(245, 245, 160, 160, 160));
    TakePicture("prizes");
}

TEST_F(MatchWidgetsTest, TheBackButtonClosesAnEventsRacesBeforeItLeavesTheScreen) {
    auto& panel = Put<UITrackPreviewPanel>("TrackPreviewPanel");
    Route(UIEventCode::TopBar_Show);
    // The panel doesn't open or close itself: it calls these two functions, and they do the
    // switching.
    panel.SetForTrackPreview([](UITrackPreviewPanel& it) { it.ToggleTrackPreviewPanel(true); },
                             [](UITrackPreviewPanel& it) { it.ToggleTrackPreviewPanel(false); });
    panel.SetEventNameTitleText("Winter Cup");
    for (int row = 0; row < 4; ++row) {
        // The rows take the sets at 3, 8, 13 and 18, so the table needs at least 19 of them; at()
        // would throw on a shorter one.
        panel.Row(row).Setup(DesignTable<ChallengeSetList>()->Data().at(row * 5 + 3).Challenges());
    }
    Overlook("CustomPuckScreen/Back");
    Tap("PREVIEW_RACES");
    TakePicture("event_races");
    // The first press closes just the panel and leaves the screen in place. Only the second press,
    // with the panel gone, leads home.
    Tap("BackButtonCircle");
    SeeNo("Winter Cup");
    EXPECT_EQ(Place(), "CustomPuckScreen");
    Tap("BackButtonCircle");
    See("HomeScreen");
}

TEST_F(MatchWidgetsTest, RatingLeadsToTheStoreOrTheHelpDeskAndCanBeSilenced) {
    for (auto [likes, question] : {std::pair{"Yes", "RATE_US_RATE"}, {"No", "RATE_US_SUPPORT"}}) {
        Expect("RateUsPopup");
        Screens().Open<UIRateUsPopup>();
        Tap(std::string("RateUsPopup/") + likes);
        See(question);
        // The default given is the opposite of what is expected, so a missing key would fail the
        // check. In the second round this also shows that the popup has stored true again after
        // the first round left false.
        EXPECT_TRUE(CorvexPlayerPrefs::GetBool(UIRateUsPopup::kShowAgainKey, false));
        Tap("DontAsk");
        TakePicture("rate_us");
        Tap("RateUsPopup/No");
        SeeNo("RateUsPopup");
        EXPECT_FALSE(CorvexPlayerPrefs::GetBool(UIRateUsPopup::kShowAgainKey, true));
    }
}

struct LadderTile : Object, IChallengeSelectTileController {
    LadderTile(std::string ladder, bool running, bool locked) : name(ladder), isRunning(running), isLocked(locked) {}
    void RefreshUI(UIChallengeSelectTile& tile) override {
        tile.SetUIElementsToIsRunningMode(isRunning);
        tile.SetNameTexts(name);
        tile.SetRunningBGImage("ModeCampaign");
        tile.SetComingSoonBGImage("ModeEvents");
        tile.SetLockedPanelActive(isLocked);
        // A locked ladder has its stars switched off, although a count is still set on the next
        // line.
        tile.SetStars(!isLocked);
        tile.SetStarsCount(7, 15);
    }
    void UpdateUI(UIChallengeSelectTile& tile) override { tile.SetTimeTexts("2d 4h"); }
    // Taps are only counted, so a test can tell that the tile passed them to its controller.
    void OnButtonClick(UIChallengeSelectTile&) override { ++taps; }

    std::string name;
    bool isRunning, isLocked;
    int taps = 0;
};

struct Ladders : Object, IUIGenericGridController<UIChallengeSelectTile> {
    // The list is returned by reference and belongs to this object, so it has to be filled before
    // the screen is shown.
    const TileControllers<UIChallengeSelectTile>& ElementControllers(TilesOf<UIChallengeSelectTile>) const override {
        return tiles;
    }
    TileControllers<UIChallengeSelectTile> tiles;
};

TEST_F(MatchWidgetsTest, LadderTilesShowWhatTheyAreToldAndPassOnTaps) {
    // This tile is kept under its own name because its taps are read at the end.
    auto running = std::make_shared<LadderTile>("Coast Road", true, false);
    auto ladders = std::make_shared<Ladders>();
    ladders->tiles = {running, std::make_shared<LadderTile>("High Passes", true, true),
                      std::make_shared<LadderTile>("Night Shift", false, false)};
    Screens().Show<UIChallengeSelectScreen>(ladders);
    See("SELECT_TILE_COMING_SOON");
    // Two tiles show a star count, since the locked one has its stars switched off. The time is
    // set on each tile whatever its state, hence three below.
    EXPECT_EQ(ReadAll("/15").size(), 2u);
    EXPECT_EQ(ReadAll("2d 4h").size(), 3u);
    TakePicture("ladders");
    Tap("Coast Road");
    EXPECT_EQ(running->taps, 1);
}

}  // namespace

}  // namespace gridlane

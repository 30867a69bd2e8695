// The older opening from the first start on, and the stories that every player is told.
#include <set>

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/home/i_banner_notification_service.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/scene/scene.h"
#include "features/campaign/rate_us_popup_helper.h"
#include "features/onboarding/guides/hand_screen.h"
#include "features/onboarding/tutorial/tutorial_overlay_base.h"
#include "match/engine/hand.h"
#include "platform/corvex_player_prefs.h"
#include "platform/phone.h"
#include "server/onboarding/stories.h"
#include "tests/support/journey_test.h"
#include "tests/support/reports.h"
#include "tools/play/features/accounts.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/club_screens.h"
#include "tools/play/features/clubs.h"
#include "tools/play/features/deck.h"
#include "tools/play/features/lessons.h"
#include "tools/play/features/match.h"
#include "tools/play/features/stories.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

namespace {

using ::testing::Contains;
using ::testing::IsSupersetOf;
using Story = TutorialStory;

// Drives the game through its told stories as a player would, mostly by asking for the current
// step and taking it. Tests prepare the player with gifts, lead up to a step with `FollowTo`, do
// something unusual there, and end the story with `Hear`. Whether a story counts as told is asked
// of the server, not of the game. The steps already met are remembered for the whole test, also
// across kills.
class StoriesJourneyTest : public JourneyTest {
protected:
    StoriesJourneyTest() { SetOpening(Opening::Stories); }

    bool IsTold(Story story) { return StateOfStory(PlayerOnServer(), story) == TutorialStoryState::Completed; }

    /// Does what the player is shown until `isThere`. `onNew` is called with each step that is new to the player.
    void Follow(const std::function<bool(const std::string&)>& isThere,
                const std::function<void(const std::string&)>& onNew) {
        // A new step is only announced, not taken; the next round sees it again and then asks
        // `isThere`. So `onNew` comes before the goal is tested, and may kill the game, since the
        // step is awaited afresh afterwards. A new step thus costs two of the 600 rounds.
        for (int taken = 0; taken < 600; ++taken) {
            std::string step = AwaitLessonStep(*this);
            if (m_met.insert(step).second) {
                onNew(step);
            } else if (isThere(step)) {
                return;
            } else {
                TakeLessonStep(*this);
            }
        }
        throw JourneyFailure("The stories go round at " + AwaitLessonStep(*this));
    }

    void Look(const std::string& step) {
        if (LeadingOverlay() || step == "TutorialRecapPopup") {
            // The step is already in `m_met` by now, so the third step met gets the prefix "03"
            // and the pictures sort in the order of play.
            TakePictureInAllShapes(fmt::format("{:02}-{}", m_met.size(), step));
        }
    }
    // Stops with the goal on the screen and not yet taken. To go past it, the caller takes the
    // step or follows on to a later one.
    void FollowTo(const std::string& goal) {
        Follow([&](const std::string& step) { return step == goal; }, [this](const std::string& step) { Look(step); });
    }
    /// Listens to a story until the player can use the screen again.
    void Hear(Story story) {
        Follow([](const std::string&) { return !LeadingOverlay(); }, [this](const std::string& step) { Look(step); });
        // The overlay can be gone before the server has heard of the end, so this waits for the
        // server's word.
        WaitUntil(ToText(story) + " is told", [&] { return IsTold(story); });
    }

    /// A player who has only these stories to come.
    void BeginBefore(std::vector<Story> untold) {
        Give(gifts::StoriesToldBut(std::move(untold)), gifts::StarterCards());
    }
    // The player has the lessons behind them instead of the older opening. This replaces the
    // opening that the constructor chose, so it has to run before the game is started.
    void Graduate(std::vector<Story> untold) {
        SetOpening(Opening::Lessons);
        Give(gifts::LessonsPassedBefore(""), gifts::StoriesToldBut(std::move(untold)), gifts::Level(300));
        for (const char* flag : {"ftue_holding_pool", "unlock_multiplayer", "FTUE_OnboardingAchievements",
                                 "FTUE_OnboardingCRC", "ftue_skip_match", "ftue_car_selection"}) {
            Give(gifts::LessonPassed(flag));
        }
    }

    // Goes to the upgrades of the first car by plain taps, taking no step of a story on the way. A
    // story may therefore begin wherever the player ends up.
    void OpenWorkshopAlone() {
        ReachHome();
        Tap("My cars");
        Tap("UpperCard#1");
        Tap("UpgradeCardButton");
    }

    void ExpectOwnCarsOnly() {
        // Comes first, so that the counts below, taken from the game, stand for the server's cards
        // too.
        AgreeWithServer();
        const CardRecordList& cards = Game::Find<IPlayerDeckService>()->KeptCards();
        // A lent car that stayed behind, or a pack given twice, would break the six. Exactly one
        // car is open-topped, and none is above tier 3.
        EXPECT_EQ(cards.size(), 6u);
        EXPECT_EQ(std::ranges::count_if(cards, &CardRecord::IsOpenTopBody), 1);
        EXPECT_EQ(std::ranges::count_if(cards, [](const auto& card) { return card->CardData().Tier() > 3; }), 0);
    }

    // Shared by all calls of `Follow` and not emptied in between, so `onNew` runs once per step
    // and test. The tests also check it for the steps that had to come up.
    std::set<std::string> m_met;
};

TEST_F(StoriesJourneyTest, TheOpeningLeadsFromLentCarsToTheSecondMatch) {
    FollowTo("STORY_THE_OTHERS");
    TakeLessonStep(*this);
    Drag(HandSlot(1), RaceSlot(1));
    FollowTo("STORY_KEEP_FOR_SNOW");
    TakeLessonStep(*this);
    // A tap on a card only opens its details. Closing them must leave the hand as it was, so that
    // the drags that follow still work.
    Tap(HandSlot(2));
    See("CardInfoPopup");
    Back();
    SeeNo("CardInfoPopup");
    Drag(HandSlot(2), RaceSlot(1));
    Drag(HandSlot(3), RaceSlot(2));
    FollowTo("STORY_WRONG_FOR_SNOW");

    // If the player leaves the match unfinished, it begins again.
    FollowTo("STORY_SCORE");
    TakeLessonStep(*this);
    // One request for offers fails with status 442, right in the middle of the match. The message
    // that follows throws the player out of it.
    Disturb(R"({"path": "api/user/activeoffers/*", "times": 1, "status": 442})");
    Route(GameEventCode::Network_RequestOffers);
    Tap("MessagePopup/OK");
    FollowTo("STORY_WATCH");
    // Challenge 0 shows that the match has started over instead of going on where it broke off.
    EXPECT_EQ(Game::Find<IMatchEngine>()->CurrentChallengeID(), 0);
    FollowTo("ChallengeResultsScreen");
    See("ChallengeResultsScreen/CHALLENGE_TAP_TO_CONTINUE");
    TakePictureInAllShapes("first_match_result");

    FollowTo("STORY_STARTER_PACK");
    // The claim fails twice in different ways. First the server refuses it once, and a touch
    // brings the same step back. Then the game dies after the request, when the server may already
    // have given the pack, and the next start has to lead on to the recap.
    Disturb(R"({"path": "api/game/ftue/claimstarterpack", "times": 1, "status": 400})");
    TakeLessonStep(*this);
    Tap("NetworkRequestScreen/Root/Touch");
    FollowTo("STORY_STARTER_PACK");
    KillAfter("api/game/ftue/claimstarterpack");
    TakeLessonStep(*this);
    FollowTo("TutorialRecapPopup");
    // Compared as a superset, so further steps may be added to the story without breaking this
    // test.
    EXPECT_THAT(m_met, IsSupersetOf({"STORY_WATCH", "STORY_SCORE", "STORY_BOSS_TAKES_BACK", "LOCATION_UK_BOSS_GREETING",
                                     "STORY_BUY_CARS", "STORY_HELD_KEEP", "STORY_DRAG_CONVERTIBLE"}));
    EXPECT_TRUE(IsTold(Story::SecondMatch));
    ExpectOwnCarsOnly();
    EXPECT_THAT(StoryOf(), IsSupersetOf({"Flow.Fixer", "Flow.FTUEMatchStart", "Flow.FTUEMatchEnd", "Flow.StarterPack",
                                         "Flow.UK", "OnBoarding.PickLocation", "OnBoarding.PlayerDeck"}));
    // Exactly two reports, in this order: one for a car with four-wheel drive and one for a car
    // without.
    EXPECT_THAT(Reported("Flow.Round4WrongCard"),
                testing::ElementsAre(Says({{"Type", "4wd"}}), Says({{"Type", "non4wd"}})));
}

TEST_F(StoriesJourneyTest, WhoIsCalledAwayFromTheFirstRaceLeavesTheNextPlayerTheirs) {
    FollowTo("STORY_WATCH");
    // The first player is left in the middle of the race. The next one starts without an opening
    // and must be able to fill a hand and play an ordinary match, with nothing left over from the
    // story.
    SetOpening(Opening::None);
    BeginAsNewcomer(*this);
    ReachHome();
    ReachMatch(*this, 1);
    Tap("AutoFill");
    PlayMatch(*this);
}

TEST_F(StoriesJourneyTest, TheLaunchSwitchSkipsThemAll) {
    Phone::Current().launchArguments = "-skiptutorial";
    ReachHome();
    // Cleared once the game has read them, so that a later start doesn't skip the stories again.
    Phone::Current().launchArguments.clear();
    // Reads the static flag and resets it in one go. It outlives the game, and would otherwise
    // skip the stories of the tests that run after this one in the same process.
    EXPECT_TRUE(std::exchange(ITutorialManager::SkipTutorialOnLaunch, false));
    WaitUntil("the last story is told", [this] { return IsTold(Story::Location30BossBeaten); });
    Tap("My cars");
    See("PickPlayerDeckScreen");
    EXPECT_FALSE(LeadingOverlay());
}

TEST_F(StoriesJourneyTest, TheFirstCardIsFoundAlsoWhenItWasDraggedAlongTheHand) {
    FollowTo("STORY_DRAG_FIRST");
    // The card only moves sideways within the hand and reaches no race, yet the story must accept
    // it and go on.
    DragBy(HandSlot(0), {0.25f, 0});
    FollowTo("STORY_THE_OTHERS");
}

TEST_F(StoriesJourneyTest, TheRightCardForTheSnowIsReportedOnceHoweverOftenAnotherOneIsMoved) {
    FollowTo("STORY_THE_OTHERS");
    TakeLessonStep(*this);
    Drag(HandSlot(2), RaceSlot(1));
    Drag(HandSlot(1), RaceSlot(2));
    // Two small nudges after the cards are in place. They move other cards about and must not
    // bring a second report.
    DragBy(HandSlot(3), {0.1f, 0});
    DragBy(HandSlot(4), {-0.1f, 0});
    EXPECT_EQ(Reported("Flow.Round4RightCard").size(), 1u);
}

TEST_F(StoriesJourneyTest, ASecondPackThatExpiresWhileTheGameRestsIsGivenAgain) {
    // The player rests for 26 hours at three points around the second pack. Reaching the
    // convertible afterwards shows that its cars were there to be dragged.
    for (const char* step : {"STORY_SECOND_MATCH", "STORY_HELD_CARS", "STORY_HELD_WON"}) {
        FollowTo(step);
        Wait(std::chrono::hours(26));
    }
    FollowTo("STORY_DRAG_CONVERTIBLE");
    AgreeWithServer();
}

TEST_F(StoriesJourneyTest, WithoutTheButtonThatAStoryPointsAtATapAnywhereLeadsOn) {
    FollowTo("STORY_FIVE_CARS");
    // With another name the button is still on the screen, but the guide can't find it.
    Scene::FindObject("NextButton/GoButton", Inactive::Skip)->SetName("Renamed");
    // Announced before the step is reached, as the error comes up on the way there.
    ExpectError("A guide finds nothing called NextButton/GoButton");
    FollowTo("STORY_GO");
    // The step must not pass by itself. Only when `FollowTo` takes it below does the story go on.
    Wait(std::chrono::seconds(10));
    EXPECT_EQ(AwaitLessonStep(*this), "STORY_GO");
    FollowTo("QuickChallengeCardPickScreenWithOpponentHand");
}

/// The parameter is for how many hours the player stays away.
class KilledInTheStoriesTest : public StoriesJourneyTest, public testing::WithParamInterface<int> {
protected:
    void KillAndStayAway() {
        Kill();
        // With 0 hours the next start follows at once; with 48, offers, held cars and tired cars
        // have had two days to change.
        Wait(std::chrono::hours(GetParam()));
    }

    /// `bringAbout` leads from a fresh start to the story's first step. Each start gets one step further.
    void HearThroughKills(Story story, const std::function<void()>& bringAbout) {
        std::set<std::string> killedAt;
        // The first round runs whatever the server says, because `bringAbout` has yet to lead to
        // the story. Later rounds stop as soon as the story is told.
        for (int starts = 0; starts == 0 || !IsTold(story); ++starts) {
            ASSERT_LT(starts, 12) << ToText(story) << " goes round";
            bringAbout();
            // Takes the steps at which the game was killed before, and stops at the first new one.
            // With steps A, B and C, the first start dies at A, the second takes A and dies at B,
            // the third takes both and dies at C. It works as well if the story resumes at a later
            // step.
            for (std::string step = AwaitLessonStep(*this); LeadingOverlay() && !killedAt.insert(step).second;
                 step = AwaitLessonStep(*this)) {
                TakeLessonStep(*this);
            }
            Wait(std::chrono::seconds(1));
            KillAndStayAway();
        }
        // Without this the test would pass even if no overlay had ever come up.
        EXPECT_FALSE(killedAt.empty());
        ReachHome();
        AgreeWithServer();
    }
};

TEST_P(KilledInTheStoriesTest, ThePlayerAlwaysGoesOn) {
    for (Story story : {Story::FirstLocation, Story::SecondMatch}) {
        // The goal is a match screen after the story has been told. Until then, each overlay that
        // is new to this test kills the game once; on its return the step is known and gets taken.
        Follow([&](const std::string& step) { return step.starts_with("QuickChallenge") && IsTold(story); },
               [&](const std::string& step) {
                   if (step != "BootSplashScreen" && LeadingOverlay()) {
                       KillAndStayAway();
                   }
               });
        KillAndStayAway();  // in the middle of a match
    }
    ReachHome();
    ExpectOwnCarsOnly();
}

TEST_P(KilledInTheStoriesTest, UpgradesAndFuseAreTaughtAllTheSame) {
    BeginBefore({Story::FirstUpgradeCard, Story::FirstFuseCard});
    // Three wins make match 4 the next one, which this player is expected to lose.
    Give(gifts::CampaignWins(3));
    HearThroughKills(Story::FirstUpgradeCard, [this] {
        ReachHome();
        ReachMatch(*this, 4);
        FillHand(*this);
        if (!IsTold(Story::FirstUpgradeCard)) {  // it counts as told for players who own an upgraded car
            PlayMatch(*this);
            FollowTo("STORY_MATCH_LOST");
        }
    });
    const CardRecordList& cards = Game::Find<IPlayerDeckService>()->KeptCards();
    // If a kill made the server forget a free upgrade or give one twice, or let them spread over
    // several cars, no single card would show exactly three.
    EXPECT_EQ(std::ranges::count(cards, 3, &CardRecord::UpgradeSlotsUsed), 1) << "all free upgrades, for one card";

    auto beginFuse = [this] {
        OpenWorkshopAlone();
        // Looks for the slot before each tap, since the second start finds the upgrades of the
        // first one already made and needs fewer taps.
        for (int taps = 0; taps < 4 && !Shows("Slots/Slot1"); ++taps) {
            Tap("Engine/TokenUpgradeButtonPanel/Content");
            Wait(std::chrono::seconds(2));
        }
        FollowTo("STORY_FUSE");
    };
    KillAndStayAway();
    // Given between two starts, so that the game finds cards to fuse and the money for it when it
    // loads the player.
    Give(gifts::CardsOfTier(1, 6), gifts::Cash(50000));
    beginFuse();
    // The fuse story is cut off once at its first step and then brought about a second time, now
    // to be finished.
    KillAndStayAway();
    beginFuse();
    Drag("Candidate#1", "Slots/Slot1");
    Hear(Story::FirstFuseCard);
}

TEST_P(KilledInTheStoriesTest, TheServiceIsTaughtAllTheSame) {
    BeginBefore({Story::FirstServiceCard});
    HearThroughKills(Story::FirstServiceCard, [this] {
        // Given again at every start, because a car recovers with time: after 48 hours away none
        // would be tired and the story would have no reason to begin.
        Give(gifts::RacesLeft(1));
        FollowTo("STORY_NEEDS_SERVICE");
    });
}

TEST_P(KilledInTheStoriesTest, AFullGarageAndTooStrongAHandAreExplainedAllTheSame) {
    BeginBefore({Story::HoldingPool, Story::NoSlotsAvailable, Story::FirstTimeRaceQuotaExceeded});
    // The garage is emptied first. The new cards then fill all five slots, which the story of the
    // full garage needs, and are too strong a hand for the first match, which the story of the
    // quota needs.
    Give(gifts::EmptyGarage(), gifts::CardsOfTier(4, 5), gifts::GarageSlots(5));
    auto openGarageWithHeldCar = [this] {
        // Each start brings a held car of its own, so there is one to explain and to keep however
        // long the player was away.
        Give(gifts::HeldCard("Siskin"));
        ReachHome();
        Tap("My cars");
    };
    HearThroughKills(Story::HoldingPool, [&] {
        openGarageWithHeldCar();
        FollowTo("STORY_HELD_CARS");
    });
    KillAndStayAway();
    HearThroughKills(Story::NoSlotsAvailable, [&] {
        openGarageWithHeldCar();
        Tap("HeldCarsButton");
        // Keeping a held car with no slot free is what sets off this story.
        Tap("KeepButton#1");
        FollowTo("STORY_NO_SLOTS");
    });
    HearThroughKills(Story::FirstTimeRaceQuotaExceeded, [this] {
        ReachHome();
        ReachMatch(*this, 1);
        FillHand(*this);
        Tap("GoButton");
        FollowTo("STORY_QUOTA");
    });
}

// Once straight after the kill, and once two days later.
INSTANTIATE_TEST_SUITE_P(ForHours, KilledInTheStoriesTest, testing::Values(0, 48));

TEST_F(StoriesJourneyTest, TheScreenForOneCardShowsWhichToDrag) {
    FollowTo("STORY_FIVE_RACES");
    // The slot of the card to drag in each race: slot 0 in race 1, slot 4 in race 2, slot 2 in
    // race 3 and slot 1 in race 4.
    constexpr int kCardOfRace[] = {0, 4, 2, 1};
    for (int race = 1; int card : kCardOfRace) {
        // The screen is opened directly for each race, as the opening otherwise picks cards on the
        // screen that also shows the opponent's hand.
        Game::Find<IScreenManager>()->ShowScreen("ChallengeCardPickScreen");
        FollowTo(fmt::format("STORY_RACE_{}", race));
        TakeLessonStep(*this);
        // Compares and counts in one step. From here on `race` already holds the number of the
        // next race, so later lines in the loop must not use it for this one.
        if (race++ == 4) {  // the choice is free, until the player toys with a car without four-wheel drive
            FollowTo("ChallengeCardPickScreen");
            DragBy(HandSlot(3), {60, 20});
            FollowTo("STORY_FOUR_WHEELS");
        }
        FollowTo("STORY_DRAG_THIS");
        // While the story asks for one card, the others can't be touched. Slot 3 is never the
        // wanted one.
        EXPECT_FALSE(CanTap(HandSlot(3)));
        Press(HandSlot(card));
        MoveTo("@0.2,0.6");
        Release();
        FollowTo("RaceScenarioIntroScreen");
    }
}

TEST_F(StoriesJourneyTest, ALostMatchLeadsToThreeFreeUpgrades) {
    BeginBefore({Story::FirstUpgradeCard});
    // Without any cash the upgrades can only go through if they are really free.
    Give(gifts::CampaignWins(3), gifts::Cash(0));
    ReachHome();
    ReachMatch(*this, 4);
    FillHand(*this);
    PlayMatch(*this);
    FollowTo("STORY_MATCH_LOST");
    Hear(Story::FirstUpgradeCard);
    AgreeWithServer();
    const CardRecordList& cards = Game::Find<IPlayerDeckService>()->KeptCards();
    EXPECT_EQ(std::ranges::count(cards, 3, &CardRecord::UpgradeSlotsUsed), 1);
}

TEST_F(StoriesJourneyTest, ATiredCarHoldsNobodyAtItsUpgrades) {
    BeginBefore({Story::FirstUpgradeCard});
    Give(gifts::CampaignWins(3));
    // Each car goes in with one race left, so the match that follows tires them all. The number of
    // races belongs to the card given just before it.
    auto giveTiredCars = [this] {
        Give(gifts::EmptyGarage());
        for (const char* car : {"Dallae (1987)", "Pappel (1977)", "Erle (2002)", "Suurveld (1981)", "Qiulu (2010)"}) {
            Give(gifts::Card(car), gifts::RacesLeft(1));
        }
    };
    auto lose = [this] {
        Restart();
        ReachMatch(*this, 4);
        FillHand(*this);
        PlayMatch(*this);
        Tap("@0.5,0.1");
    };
    giveTiredCars();
    lose();
    See("PickMatchScreen");
    // With every car tired there is none to upgrade, so the story must stay away and let the
    // player go on.
    EXPECT_FALSE(LeadingOverlay());

    giveTiredCars();
    // The last car starts the match with 3 races and comes out with 2, so it alone can still be
    // upgraded.
    Give(gifts::RacesLeft(3));  // for the last of them
    lose();
    FollowTo("STORY_PICK_CARD");
    TakePictureInAllShapes("tired-pick");
    auto tapCard = [this](bool isTired) {
        for (int slot = 0; slot < Hand::k_maxHandSize; ++slot) {
            std::shared_ptr<CardRecord> card = HandCard(slot).AttachedCard();
            // An empty slot has no card, so the pointer is tested first. The first card in the
            // wanted state is tapped, and the search ends there.
            if (card && card->RequiresService() == isTired) {
                Tap(HandSlot(slot));
                return;
            }
        }
    };
    // A tired car only shows its details and the story stays where it is. The car that is still
    // fresh leads on to the upgrades.
    tapCard(true);
    See("CardInfoPopup");
    TakePictureInAllShapes("tired-card");
    Back();
    SeeNo("CardInfoPopup");
    tapCard(false);
    Hear(Story::FirstUpgradeCard);
}

TEST_F(StoriesJourneyTest, WhoFindsTheWorkshopAloneIsTaughtUpgradingAndFusingThere) {
    BeginBefore({Story::FirstUpgradeCard, Story::FirstFuseCard});
    Give(gifts::CardsOfTier(1, 6), gifts::Cash(50000));
    // Here no lost match comes first: opening the workshop is enough to begin the story.
    OpenWorkshopAlone();
    FollowTo("STORY_WORKSHOP");
    Hear(Story::FirstUpgradeCard);
    Tap("UpgradeCardButton");
    Tap("Engine/TokenUpgradeButtonPanel/Content");
    FollowTo("STORY_FUSE");
    Drag("Candidate#1", "Slots/Slot1");
    Hear(Story::FirstFuseCard);
}

TEST_F(StoriesJourneyTest, WhoIsCalledAwayBetweenTheFreeUpgradesMayTurnToAnotherCar) {
    BeginBefore({Story::FirstUpgradeCard});
    OpenWorkshopAlone();
    // Stops between the free upgrades, with the claims begun but not all made.
    FollowTo("TUTORIAL_FIRST_UPGRADE_CARD_UPGRADE1");
    Game::Find<IScreenManager>()->ShowScreen("AchievementsScreen");  // as the button of a banner does
    ReachHome();
    Tap("My cars");
    Tap("UpperCard#2");
    Tap("UpgradeCardButton");
    Tap("Engine/TokenUpgradeButtonPanel/Content");
    AgreeWithServer();
    // Agreement is checked a second time after a restart, when the game has loaded the player
    // anew.
    Restart();
    AgreeWithServer();
    std::multiset<int> steps;
    for (const std::shared_ptr<CardRecord>& card : Game::Find<IPlayerDeckService>()->KeptCards()) {
        steps.insert(card->UpgradeSlotsUsed());
    }
    // Five cars, sorted by their steps. The four steps in all are the three free ones, together on
    // one car, and the single one that the player made on the other car.
    EXPECT_THAT(steps, testing::ElementsAre(0, 0, 0, 1, 3)) << "the rest of the free ones come by themselves";
}

TEST_F(StoriesJourneyTest, WhoIsRefusedTheFreeUpgradesIsLetGo) {
    BeginBefore({Story::FirstUpgradeCard});
    OpenWorkshopAlone();
    // Three refusals are prepared, one for each attempt below. After each, a touch leads back to
    // the same first step, so the player can try again.
    Disturb(R"({"path": "api/game/ftue/claimfreeupgrade_v2", "times": 3, "status": 400})");
    for (int attempt = 0; attempt < 3; ++attempt) {
        FollowTo("TUTORIAL_FIRST_UPGRADE_CARD_UPGRADE0");
        TakeLessonStep(*this);
        Tap("NetworkRequestScreen/Root/Touch");
    }
    // After the third refusal the story gives up and shows the way out. It still counts as told,
    // so it won't hold the player again.
    FollowTo("STORY_LEAVE_WORKSHOP");
    Hear(Story::FirstUpgradeCard);
}

TEST_F(StoriesJourneyTest, ATiredCarIsServicedForFree) {
    BeginBefore({Story::FirstServiceCard});
    // With neither gold nor cash the player couldn't pay, so the story can only end if the service
    // is free.
    Give(gifts::RacesLeft(1), gifts::Gold(0), gifts::Cash(0));
    FollowTo("STORY_NEEDS_SERVICE");
    Hear(Story::FirstServiceCard);
    AgreeWithServer();
}

TEST_F(StoriesJourneyTest, TooStrongAHandIsExplained) {
    BeginBefore({Story::FirstTimeRaceQuotaExceeded});
    Give(gifts::EmptyGarage(), gifts::CardsOfTier(4, 5));
    ReachHome();
    ReachMatch(*this, 1);
    FillHand(*this);
    Tap("GoButton");
    FollowTo("STORY_QUOTA");
    Hear(Story::FirstTimeRaceQuotaExceeded);
    // The same hand is still too strong. With the story told, the second try gets the plain
    // message instead.
    Tap("GoButton");
    See("MessagePopup");
}

TEST_F(StoriesJourneyTest, AGreetingThatIsCutOffHoldsNobodyAndIsHeardTheNextTime) {
    BeginBefore({Story::LocationBossFrance1});
    Give(gifts::CampaignWins(12), gifts::Level(100));
    ReachHome();
    auto openLocation = [this](const std::string& name) {
        ReachMap(*this);
        ScrollTo(name);
        Tap(name);
    };
    openLocation("France");
    FollowTo("LOCATION_FRANCE_BOSS_GREETING");
    // A banner is queued while the boss is speaking. It must wait, and appear once the greeting is
    // out of the way.
    Game::Find<IBannerNotificationService>()->EnqueueBannerNotification({.Message = "Win 3 matches"});
    Wait(std::chrono::seconds(2));
    EXPECT_FALSE(Shows("Banner")) << "news wait until the boss has spoken";

    Game::Find<IScreenManager>()->ShowScreen("AchievementsScreen");  // as a link from outside does
    See("Banner/Win 3 matches");
    Back();
    See("PickMatchScreen");
    ReachHome();
    openLocation("Great Britain");
    // Time for a greeting to turn up in the wrong place: the story that was cut off belongs to
    // France and must not begin in another location.
    Wait(std::chrono::seconds(2));
    EXPECT_FALSE(LeadingOverlay());
    ReachHome();
    openLocation("France");
    // Since it was cut off, the greeting was not counted as told, and the second visit begins it
    // again.
    FollowTo("LOCATION_FRANCE_BOSS_GREETING");
    Hear(Story::LocationBossFrance1);
}

TEST_F(StoriesJourneyTest, NobodyIsAskedForARatingBeforeTheBossHasSpoken) {
    BeginBefore({Story::LocationBossFrance1});
    Give(gifts::CampaignWins(20), gifts::Level(100));
    ReachHome();
    CorvexPlayerPrefs::SetInt(RateUsPopupHelper::kRateUsShowTimesPrefs, 5);
    Expect("RateUsPopup_v2");
    ReachMap(*this);
    ScrollTo("France");
    Tap("France");
    // The greeting is heard to its end before the popup is looked for; the popup must still come,
    // not be lost to the story.
    Hear(Story::LocationBossFrance1);
    See("RateUsPopup_v2");
}

TEST_F(StoriesJourneyTest, ACarThatRecoversByItselfEndsTheAdviceToServiceIt) {
    BeginBefore({Story::FirstServiceCard});
    Give(gifts::RacesLeft(1), gifts::Gold(0), gifts::Cash(0));
    FollowTo("STORY_NEEDS_SERVICE");
    // An hour is enough for the car to be ready again, so the advice on the screen has lost its
    // reason and must let the player go back.
    Wait(std::chrono::hours(1));
    Back();
    WaitUntil("the player has left the hand", [this] { return Place() != "PickPlayerDeckScreen"; });
    EXPECT_FALSE(IsTold(Story::FirstServiceCard)) << "the next tired car brings it again";
}

TEST_F(StoriesJourneyTest, AdviceThatComesOnceTheCarHasRecoveredHoldsNobody) {
    BeginBefore({Story::FirstServiceCard});
    ExpectError("no cards require servicing");
    ReachHome();
    ReachMatch(*this, 1);
    // The story is started by its event although none of the cars is tired. It has nothing to
    // point at, reports the error announced above, and must not block the way back.
    Route(UIEventCode::Tutorial_StartStoryConditionalImmediate, Story::FirstServiceCard);
    Wait(std::chrono::seconds(3));
    Back();
    See("PickMatchScreen");
}

TEST_F(StoriesJourneyTest, AnOverlayOnItsWayIsDroppedWithItsStory) {
    BeginBefore({Story::FestivalsOnboarding});
    ReachHome();
    Route(UIEventCode::Tutorial_StartStoryMandatoryImmediate, Story::FestivalsOnboarding);
    // Input is already blocked between the start of the story and the arrival of its overlay. If
    // the story ends in that gap, both the overlay and the block have to go.
    EXPECT_FALSE(CanTap("My cars"));
    Route(UIEventCode::Tutorial_CompleteStory, Story::FestivalsOnboarding);
    // Two seconds for an overlay that was already on its way and would show itself late.
    Wait(std::chrono::seconds(2));
    EXPECT_FALSE(LeadingOverlay());
    EXPECT_TRUE(CanTap("My cars"));
}

TEST_F(StoriesJourneyTest, HeldCarsAndAFullGarageAreExplained) {
    BeginBefore({Story::HoldingPool, Story::NoSlotsAvailable});
    // The five starter cars take up all five slots, so the held car can't be kept and leads to the
    // second story.
    Give(gifts::GarageSlots(5), gifts::HeldCard("Siskin"));
    ReachHome();
    Tap("My cars");
    FollowTo("STORY_HELD_CARS");
    FollowTo("STORY_HELD_WON");
    // A popup lands on top of the running story. Once it is closed, the story has to go on to its
    // end.
    Game::Find<IScreenManager>()->OpenPopup("MessagePopup", "A notice of the server");
    Tap("MessagePopup/OK");
    Hear(Story::HoldingPool);
    Tap("KeepButton");
    FollowTo("STORY_NO_SLOTS");
    Hear(Story::NoSlotsAvailable);
}

TEST_F(StoriesJourneyTest, AGraduateMeetsABossAndBeatsThem) {
    Graduate({Story::LocationBossUK1, Story::LocationBossUK1Beaten});
    Give(gifts::CampaignWins(9), gifts::CardsOfTier(4, 15));
    FollowTo("LOCATION_UK_BOSS_GREETING");
    Hear(Story::LocationBossUK1);
    FollowTo("PickPlayerDeckScreen");
    PlayBestHand(*this, WatchMatch);  // most other journeys skip
    FollowTo("LOCATION_UK_BOSS_FAREWELL");
    Hear(Story::LocationBossUK1Beaten);
    See("CardAwardPopup");
}

TEST_F(StoriesJourneyTest, AGraduateIsLedIntoAnEventAndAFestival) {
    // Steps are still followed by the same keys when the game is in German.
    SetLanguage("DE");
    Graduate({Story::EventsOnboarding, Story::FestivalsOnboarding});
    Give(gifts::FestivalPasses(5));
    FollowTo("FTUE_FINISH_LESSONS_AND_UNLOCK_EVENTS");
    Hear(Story::EventsOnboarding);
    EXPECT_THAT(m_met, IsSupersetOf({"STORY_THIS_EVENT", "STORY_PRIZE_CAR", "STORY_EVENT_PLAY"}));
    See("PickPlayerDeckScreen");

    // The story of the festivals is expected at the next start, once that of the events has been
    // told.
    Kill();
    FollowTo("FESTIVAL_TUTORIAL_HOME");
    Hear(Story::FestivalsOnboarding);
    See("PickPlayerDeckScreen");
}

TEST_F(StoriesJourneyTest, TheLastLessonLeadsIntoAnEventAlsoWhenTheGameIsKilledAtEachStep) {
    SetOpening(Opening::Lessons);
    Give(gifts::LessonsPassedBefore("ftue_final_prize"));
    FollowTo("FTUE_FINISH_LESSONS_AND_UNLOCK_EVENTS");
    // The goal is the server's word that the story is told, not a screen. On the way each new
    // overlay kills the game once, so every restart has to find its way back into the event.
    Follow([this](const std::string&) { return IsTold(Story::EventsOnboarding); },
           [this](const std::string& step) {
               if (step != "BootSplashScreen" && LeadingOverlay()) {
                   Kill();
               }
           });
    EXPECT_THAT(m_met, Contains("STORY_EVENT_PLAY"));
    AgreeWithServer();
}

TEST_F(StoriesJourneyTest, NobodyIsLedToAFestivalBeforeItOpensToThem) {
    Graduate({Story::FestivalsOnboarding});
    // The lower level replaces the 300 that `Graduate` gave. The festival is still closed at 100
    // and open at 150.
    Give(gifts::Level(100), gifts::FestivalPasses(5));
    ReachHome();
    Wait(std::chrono::seconds(3));
    // The story must not even have begun, which is more than its overlay not being seen.
    EXPECT_TRUE(Game::Find<ITutorialManager>()->IsStoryNone(Story::FestivalsOnboarding));

    Give(gifts::Level(150));
    Tap("MilestonesButton");  // the answer brings the level
    Back();
    See("FESTIVAL_TUTORIAL_HOME");
}

TEST_F(StoriesJourneyTest, PassesThatArriveOnTheEventListWaitForThePopupThatTellsOfThem) {
    Graduate({Story::FestivalsOnboarding});
    Give(gifts::Level(150));
    ReachHome();
    Route(GameEventCode::MultiPlayerMode_RequestShowModeSelectScreen);
    See("PickEventMatchScreen");
    Game::Find<ICurrencyAdjustmentService>()->ChangeCurrencyLocal(CurrencyType::FestivalPasses, 5, 5);
    Wait(std::chrono::seconds(3));
    // The passes alone must not pull the player away from the list; closing the popup that tells
    // of them does.
    EXPECT_EQ(Place(), "PickEventMatchScreen");
    Game::Find<IScreenManager>()->OpenPopup("MessagePopup", "Five passes");
    Tap("BUTTON_OK");
    See("FESTIVAL_TUTORIAL_HOME");
}

TEST_F(StoriesJourneyTest, ThePagesOnClubsAreReadToTheEndOnlyOnce) {
    Graduate({Story::ClubsOnboarding});
    ReachHome();
    Give(gifts::Faction(0));
    EnterClubs(*this);
    Tap("Information");
    for (int page = 1; page < 4; ++page) {
        See(fmt::format("STORY_CLUBS_{}", page));
        TakePictureInAllShapes(fmt::format("clubs-{}", page));
        // On the first reading, pages 1 to 3 offer only the next page. The button that ends the
        // story appears on the fourth.
        EXPECT_FALSE(Shows("LESSON_GOT_IT"));
        Tap("STORY_NEXT_PAGE");
    }
    TakePictureInAllShapes("clubs-4");
    Tap("LESSON_GOT_IT");
    WaitUntil("the story is told", [this] { return IsTold(Story::ClubsOnboarding); });

    Tap("Information");
    See("STORY_CLUBS_1");
    // Once the story is told, the first page can be closed at once.
    Tap("LESSON_GOT_IT");
    SeeNo("STORY_CLUBS_1");
    // Both ways out are tried, the back key and the button in the top bar. Each must close only
    // the pages and leave the player on the map.
    for (bool isKey : {true, false}) {
        Tap("Information");
        See("STORY_CLUBS_1");
        TakePictureInAllShapes("clubs-again");
        isKey ? Back() : Tap("TopBarScreen/BackButtonCircle");  // closes the pages, and leaves the map beneath alone
        SeeNo("STORY_CLUBS_1");
        EXPECT_EQ(Place(), "ClubsMapScreen");
    }
    EXPECT_TRUE(CanTap("Information"));
}

}  // namespace

}  // namespace gridlane

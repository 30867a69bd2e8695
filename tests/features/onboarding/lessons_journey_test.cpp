// A new player's way from the first start to the prize car.
#include <map>

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "engine/program/clock.h"
#include "engine/scene/scene.h"
#include "features/accounts/new_player.h"
#include "features/garage/filters/ui_card_filter_criteria.h"
#include "features/onboarding/ftue/ftue_manager.h"
#include "features/onboarding/guides/ftue_highlight_panel.h"
#include "features/onboarding/guides/ui_guide.h"
#include "features/onboarding/lessons/ftue_lesson.h"
#include "foundation/events/event_router.h"
#include "foundation/sheets/design_table.h"
#include "match/engine/hand.h"
#include "network/records/ftue_records.h"
#include "network/records/rewarded_ad_records.h"
#include "server/onboarding/lesson_list.h"
#include "server/onboarding/lesson_path.h"
#include "server/onboarding/lessons.h"
#include "tests/support/journey_test.h"
#include "tests/support/reports.h"
#include "tools/play/features/achievements.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/deck.h"
#include "tools/play/features/lessons.h"
#include "tools/play/features/match.h"
#include "tools/play/features/progression.h"
#include "tools/play/features/stories.h"

namespace gridlane {

namespace {

using ::testing::Contains;
using ::testing::IsSupersetOf;
using ::testing::Not;

// The wildcard covers the requests below this path, among them setftueflag_v2, which one of the
// tests makes fail.
constexpr const char* kReports = "api/game/ftueprogress/*";

// Drives the running game through the lessons as a player would, and compares what came up with
// what the server holds. A test first gives the player a past, then follows the lessons to a step
// or passes them up to a flag, and may kill, disturb or restart the game on the way. PassLesson is
// the motor of the long journeys: it notes each step in m_met, which Met turns into the list that
// the tests check. The notes outlast a restart of the game, since they belong to the test.
class LessonsJourneyTest : public JourneyTest {
protected:
    LessonsJourneyTest() {
        SetOpening(Opening::Lessons);
        // One story is left untold here. Tests that want none to come up give StoriesToldBut()
        // with nothing left out.
        Give(gifts::StoriesToldBut({TutorialStory::LocationBossUK1}));
        Give(gifts::DailyGift(), gifts::FreshAchievements());
        GetDevice().LetOffersCome();
        GetDevice().LetNewsCome();
    }

    /// Null while the game is starting.
    static Ref<FtueManager> Lessons() { return Scene::Find<FtueManager>(Inactive::Skip); }
    /// Whether the lesson is passed, as far as the game knows.
    static bool HasPassed(const std::string& flag) {
        // While the manager or its path isn't there yet the answer is false, so it can be asked
        // during a start. False may therefore mean "not known yet" as well as "not passed".
        return Lessons() && Lessons()->HasFtuePath() && Lessons()->IsTutorialFlagLessonComplete(flag);
    }

    // Counts cars in the garage and in the holding pool together. Cars are compared by the address
    // of their data, so the argument must be the design table's own entry: a copy of it would
    // count as zero.
    int CopiesOf(const CardData& car) {
        CardRecordList cards = Game::Find<IPlayerDeckService>()->KeptCards();
        std::ranges::copy(Game::Find<IPlayerDeckService>()->HeldCards(), std::back_inserter(cards));
        return static_cast<int>(
            std::ranges::count_if(cards, [&car](const auto& card) { return &card->CardData() == &car; }));
    }

    /// Follows the lessons until that one is passed. `onNew` is called with each step that is new to the player in a
    /// lesson.
    void PassLesson(const std::string& flag, const std::function<void(const std::string&)>& onNew) {
        // The limit ends a journey that goes in circles, which would otherwise run for ever.
        for (int taken = 0; taken < 2000; ++taken) {
            try {
                // A callback may have killed the game in the round before. The hook runs ahead of
                // the next start, so a test can reset what it had prepared for the old run.
                if (!IsRunning()) {
                    m_beforeStart();
                }
                std::string step = AwaitLessonStep(*this);
                auto passed = std::ranges::count_if(
                    Path(), [](const LessonRow& any) { return any.isInCampaign && HasPassed(any.flag); });
                // The first meeting only reports the step and doesn't take it. If GUIDE_HAND_FILL
                // comes with no lesson passed, its count becomes 1 and onNew is called; the next
                // round finds it again, counts 2 and takes it. The same step after another passed
                // lesson is a new entry, so it is reported again.
                if (++m_met[{step, passed}] == 1) {
                    onNew(step);
                } else if (HasPassed(flag) && step.ends_with("Screen") && step != "BootSplashScreen") {
                    // Ends on a plain screen, so popups and guides that still follow the passed
                    // lesson are worked through first. The boot splash also ends in "Screen" but
                    // is excluded, because the game is still starting there.
                    return;
                } else if (IsRunning()) {
                    TakeLessonStep(*this);
                }
            } catch (const JourneyFailure&) {
                if (IsRunning()) {
                    // A failure counts only while the game is running. When it has been killed, a
                    // broken step is expected, and the next round goes on with a new start.
                    throw;
                }
            }
        }
        // This returns from PassLesson but not from the test that called it, so the checks after
        // the call still run.
        FAIL() << "The lessons go round at " << Place();
    }

    void PassAndLook(const std::string& flag) {
        PassLesson(flag, [this](const std::string& step) {
            bool isOwn = step.starts_with("GUIDE_") || step.starts_with("FTUE") || step == "CharacterMessagePopup" ||
                         step == "PickFtueMatchScreen" || step == "YesNoPopup";
            if (isOwn) {
                // The number is the count of entries in m_met, including the step just met. The
                // seventh entry of the first chapter gives "school-007-GUIDE_HAND_FILL" if that is
                // the step. Steps without a picture count too, so the numbers have gaps but keep
                // the order.
                TakePictureInAllShapes(fmt::format("{}-{:03}-{}", m_chapter, m_met.size(), step));
            }
        });
    }

    /// Checks that each prize was given once. The player has chosen the second pack and the second car, and fused away
    /// three cars of the third pack.
    void ExpectEachPrizeOnce() {
        AgreeWithServer();
        for (const LessonRow& lesson : Path()) {
            // The middle pack stands for the player's choice: of three packs, 3 / 2 gives index 1,
            // the second. A lesson without packs is checked by its prize cars.
            const std::vector<LessonCar>& cars =
                lesson.prizePacks.empty() ? lesson.prizeCars : lesson.prizePacks[lesson.prizePacks.size() / 2]->cars;
            for (size_t i = 0; i < cars.size(); ++i) {
                // In the upgrade lesson only the first car is left, as the others went into the
                // fuse. Elsewhere all cars of a pack are owned, but of the prize cars only the one
                // at index 1, which the player chose. Cars not chosen must count as zero, so a
                // prize given in addition is noticed as well as one given twice.
                bool isOwned = lesson.flag == "ftue_upgrade_part_1" ? i == 0 : lesson.prizeCars.empty() || i == 1;
                EXPECT_EQ(CopiesOf(*cars[i].car), isOwned ? 1 : 0) << cars[i].car->Model();
            }
        }
    }

    /// Brings the player to the hand screen of that match, after the driving school and everything that comes up in it.
    void ReachMatchAsGraduate(int number) {
        // The matches before the wanted one are won: for match 8 that makes 7 wins, which leaves
        // the eighth as the next.
        Give(gifts::LessonsPassedBefore(""), gifts::CampaignWins(number - 1), gifts::Level(300),
             gifts::StoriesToldBut());
        for (const char* flag :
             {"ftue_holding_pool", "unlock_multiplayer", "FTUE_OnboardingAchievements", "FTUE_OnboardingCRC"}) {
            Give(gifts::LessonPassed(flag));
        }
        ReachHome();
        ReachMatch(*this, number);
        // Set after the arrival, so the pictures that follow are named after the match, such as
        // "match8".
        m_chapter = fmt::format("match{}", number);
    }

    std::vector<std::string> Met() const {
        // The first view yields the pairs of step and lesson count, the second the step names. A
        // step met at several counts appears several times, and the order is that of the map and
        // not of the journey. Tests should ask whether a name is contained, not where.
        auto steps = m_met | std::views::keys | std::views::keys;
        return {steps.begin(), steps.end()};
    }
    static const std::vector<LessonRow>& Path() { return DesignTable<LessonList>()->Lessons(); }

    std::map<std::pair<std::string, ptrdiff_t>, int> m_met;  // how often, by step and number of lessons passed
    // Empty by default, so PassLesson can call it without a check.
    std::function<void()> m_beforeStart = [] {};
    std::string m_chapter = "school";
};

TEST_F(LessonsJourneyTest, LeadFromTheFirstStartToThePrizeCar) {
    std::string reason;
    // The notes add up over the three stages. The daily reward must be missing after this one and
    // present after the next, so the checks can't be moved to the end.
    PassAndLook("ftue_upgrade_part_2");
    EXPECT_THAT(Met(), Not(Contains("DailyRewardClaimPopup")));
    EXPECT_FALSE(Lessons()->IsCampaignMatchLocked(0, reason));
    PassAndLook("ftue_weight");
    EXPECT_THAT(Met(), Contains("DailyRewardClaimPopup"));
    EXPECT_FALSE(Lessons()->IsMultiplayerUnlocked());
    PassAndLook("ftue_final_prize");

    ExpectEachPrizeOnce();
    EXPECT_THAT(Met(), IsSupersetOf({"GUIDE_HAND_FILL", "GUIDE_UPGRADE_REMATCH", "GUIDE_CLEARANCE_ROW",
                                     "GUIDE_ACHIEVEMENTS_OPEN", "GUIDE_ACHIEVEMENTS_WHAT"}));
    EXPECT_TRUE(HasPassed("FTUE_OnboardingAchievements"));
    EXPECT_FALSE(Lessons()->IsLessonInProgress());
    // Exactly one start may have been reported. The time taken differs from run to run, so for the
    // completion only its presence is checked.
    EXPECT_THAT(Reported("Flow2.UpgradeStart"), testing::ElementsAre(Json{{"Order", "2"}, {"Repeat", "False"}}));
    EXPECT_TRUE(LastReported("Flow2.UpgradeComplete").contains("TimeTaken"));
}

TEST_F(LessonsJourneyTest, ThePrizeCarComesRightAfterTheLastOne) {
    Give(gifts::LessonsPassedBefore("ftue_rarity"), gifts::CampaignWins(1));
    FollowLessonsTo(*this, "FTUELessonSummaryPopup_07");
    TakeLessonStep(*this);
    EXPECT_EQ(AwaitLessonStep(*this), "FTUEChoosePrizeScreen");
    // Leaving the choice must not lose it: the player gets back to the matches with the way home
    // open, and after the kill the choice comes up again behind the boot splash.
    Back();
    See("PickFtueMatchScreen");
    EXPECT_TRUE(CanTap("TopBarScreen/Home"));
    Kill();
    FollowLessonsTo(*this, "BootSplashScreen");
    TakeLessonStep(*this);
    EXPECT_EQ(AwaitLessonStep(*this), "FTUEChoosePrizeScreen");
    FollowLessonsTo(*this, "HomeScreen");
    Tap("HomeScreen/Events");
    See("PickEventMatchScreen");
}

TEST_F(LessonsJourneyTest, ThePrizeCarIsNotLostToWhoClosesTheGameBeforeTheyHaveItForAMonth) {
    Give(gifts::LessonsPassedBefore("ftue_final_prize"), gifts::CampaignWins(1));
    FollowLessonsTo(*this, "CardAwardPopup");
    Kill();
    // The game is dead while a day more than the hold time passes, so the award can't depend on
    // having been held within that time.
    Wait(kHoldTime + 24h);
    FollowLessonsTo(*this, "CardAwardPopup");
    FollowLessonsTo(*this, "HomeScreen");
    // The second prize car is the one the journey chooses, as in ExpectEachPrizeOnce.
    const LessonRow& lesson = *std::ranges::find(Path(), "ftue_final_prize", &LessonRow::flag);
    EXPECT_EQ(CopiesOf(*lesson.prizeCars[1].car), 1);
    AgreeWithServer();
}

TEST_F(LessonsJourneyTest, WhoClosesTheGameAtTheResultHasPassedTheLesson) {
    Give(gifts::LessonsPassedBefore("ftue_drag_and_twisty"));
    FollowLessonsTo(*this, "ChallengeExitMatchScreen");
    // The result has been shown but the player hasn't gone on from it. After the restart the pack
    // must come directly behind the splash, without driving the race again.
    Quit();
    FollowLessonsTo(*this, "BootSplashScreen");
    TakeLessonStep(*this);
    EXPECT_EQ(AwaitLessonStep(*this), "FlexibleCardPackDetailsPopup");
    TakePicture("passed-pack");
    FollowLessonsTo(*this, "FTUELessonSummaryPopup_01");
    TakePicture("passed-summary");
    EXPECT_TRUE(HasPassed("ftue_drag_and_twisty"));
    AgreeWithServer();
}

TEST_F(LessonsJourneyTest, TheLastPackAndThePrizeCarDoNotWaitForASlowServer) {
    Give(gifts::LessonsPassedBefore("ftue_rarity"), gifts::CampaignWins(1));
    FollowLessonsTo(*this, "ChallengeExitMatchScreen");
    // Must be armed before the next step, since that step sends the report that triggers the kill.
    KillAfter(kReports);
    TakeLessonStep(*this);
    WaitUntil("the game is gone", [this] { return !IsRunning(); });
    // Set once the game is gone, so the delay meets the reports of the new start. The pack and the
    // prize choice then have to appear although these answers are late.
    Disturb(R"({"path": "api/game/ftueprogress/*", "times": 0, "late": 4})");
    FollowLessonsTo(*this, "BootSplashScreen");
    TakeLessonStep(*this);
    See("FlexibleCardPackDetailsPopup");
    FollowLessonsTo(*this, "FTUELessonSummaryPopup_07");
    TakeLessonStep(*this);
    See("FTUEChoosePrizeScreen");
}

TEST_F(LessonsJourneyTest, WhoGoesHomeFromASummaryDoesNotGetThePackAgain) {
    Give(gifts::LessonsPassedBefore("ftue_drag_and_twisty"));
    FollowLessonsTo(*this, "FTUELessonSummaryPopup_01");
    Tap("TopBarScreen/Home");
    // An absence can't be awaited, so a wrongly repeated pack gets five seconds to show itself.
    Wait(5s);
    EXPECT_FALSE(Shows("Room"));
}

TEST_F(LessonsJourneyTest, GoOnForWhoTakesEveryPresentOnTheWay) {
    Give(gifts::LessonsPassedBefore("ftue_rarity"), gifts::CampaignWins(1), gifts::RegisteredDaysAgo(2));
    PassLesson("ftue_holding_pool", [this](const std::string& step) {
        if (step == "FTUELessonSummaryPopup_07") {
            Wait(std::chrono::minutes(10));  // until the welcome box is unlocked
        }
        for (const char* present :
             {"DailyRewardClaimPopup/Claim", "DailyRewardInfoPopup/Continue", "TutorialLockedBoxPopup/Open now"}) {
            // The step is the part of the path before the slash: at "DailyRewardClaimPopup" only
            // the first entry matches. The button is tapped only if it can be, since a popup may
            // be up without its present being ready.
            if (std::string_view(present).starts_with(step) && CanTap(present)) {
                Tap(present);
            }
        }
    });
    EXPECT_THAT(Met(), IsSupersetOf({"DailyRewardInfoPopup", "InterstitialPopup", "GUIDE_HELD_KEEP"}));
    EXPECT_FALSE(Lessons()->IsLessonInProgress());
    AgreeWithServer();
}

TEST_F(LessonsJourneyTest, TheFirstRaceStartsWithinAMinute) {
    FollowLessonsTo(*this, "BootSplashScreen");
    FollowLessonsTo(*this, "RaceScenarioScreen");
    EXPECT_LT(Clock::UnscaledTime(), 60);
}

TEST_F(LessonsJourneyTest, OnANarrowScreenTheMentorCoversNothingThatShePointsAt) {
    SetWindow({960, 720});
    SetLanguage("DE");
    Give(gifts::LessonsPassedBefore("ftue_off_road"));
    FollowLessonsTo(*this, "GUIDE_OFF_ROAD_FOREST");  // the race in the middle leaves the least room
    const SceneObject& guide = Scene::Find<UIGuide>(Inactive::Skip)->Owner();
    // Both areas are measured from the guide's own rectangle, so they can be compared directly.
    auto areaOf = [&guide](const char* part) { return AreaSeenFrom(*guide.GetRect(), *guide.FindChild(part)); };
    Rect speech = areaOf("Bubble");
    for (const char* frame : {"Frame", "DropFrame"}) {
        Rect lit = areaOf(frame);
        // Two rectangles are apart if one ends before the other begins on at least one axis.
        // Speech that ends at x 300 is clear of a frame that begins at x 400, even if their
        // heights overlap. The comparison is strict, so touching edges fail.
        EXPECT_TRUE(glm::any(glm::lessThan(speech.Max(), lit.min)) || glm::any(glm::lessThan(lit.Max(), speech.min)))
            << frame;
    }
}

TEST_F(LessonsJourneyTest, WhatIsLockedSaysWhyAndWhatIsPassedShowsItsRule) {
    Give(gifts::LessonsPassedBefore("ftue_upgrade_part_1"), gifts::LessonPassed("FTUE_OnboardingAchievements"));
    FollowLessonsTo(*this, "HomeScreen");
    TakePicture("locked-home");
    FollowLessonsTo(*this, "SinglePlayerModeSelectScreen");
    Tap("SinglePlayerModeSelectScreen/Campaign");
    See("Finish your next lesson first");
    Back();
    Tap("FTUE_TILE_TITLE");
    Tap("LESSON_OFFROAD");
    See("MessagePopup");
    TakePicture("locked-lesson");
    Back();
    // A passed lesson opens its summary again, where the locked one above only gave a message.
    Tap("LESSON_DRAGANDTWISTY");
    Tap("LESSON_GOT_IT");

    Tap("LESSON_UPGRADE");
    FollowLessonsTo(*this, "GUIDE_UPGRADE_MATCH");
    Tap(HandSlot(0));  // this tap only closes the mentor's words
    Tap(HandSlot(0));
    See("CardInfoPopup");
    Back();
    // Looking at a card must not end the guide: the finger has to be back once the card is closed.
    See("Guide/Finger");
    FollowLessonsTo(*this, "GUIDE_UPGRADE_GARAGE");
}

TEST_F(LessonsJourneyTest, WhoHasPutTheCampaignOffIsLedThereOnceTheNextLessonWaitsForIt) {
    Give(gifts::LessonsPassedBefore("ftue_weather_conditions"), gifts::LessonPassed("FTUE_OnboardingAchievements"));
    FollowLessonsTo(*this, "FTUELessonSummaryPopup_04");
    Tap("LESSON_GOT_IT");
    See("Win more campaign matches*");
    Tap("YesNoPopup/Yes");
    FollowLessonsTo(*this, "PickMatchScreen");
    // The hint sits beside the tile under the same parent, so it is looked up from there.
    Tap(*MatchTile(*this, 2).Parent()->FindChild("Why"));
    See("CAMPAIGN_MATCH_LOCKED");
    TakePicture("locked-match");
}

TEST_F(LessonsJourneyTest, WhoDoesNotWantToGoThereNowIsNotAskedAgainAfterARestart) {
    Give(gifts::LessonsPassedBefore("ftue_off_road"), gifts::LessonPassed("FTUE_OnboardingAchievements"));
    auto openSchool = [this] {
        ReachHome();
        Tap("HomeScreen/Race");
        Tap("FTUE_TILE_TITLE");
    };
    openSchool();
    // The refusal must survive the restart, so the second way into the school is the same but
    // mustn't bring the question. The wait at the end gives it three seconds to appear.
    Tap("YesNoPopup/No");
    Restart();
    openSchool();
    See("PickFtueMatchScreen");
    Wait(3s);
    EXPECT_FALSE(Shows("YesNoPopup"));
}

TEST_F(LessonsJourneyTest, AMatchThatWasBrokenOffDoesNotStopTheNextLesson) {
    Give(gifts::Level(300), gifts::StoriesToldBut(), gifts::LessonsPassedBefore("ftue_weather_conditions"),
         gifts::LessonPassed("FTUE_OnboardingAchievements"), gifts::LessonPassed("ftue_car_selection"));
    ReachHome();
    ReachMatch(*this, 1);
    FillHand(*this);
    Tap("GoButton");
    See("QuickChallengeCardPickScreenWithOpponentHand");
    for (int race = 0; race < 4; ++race) {
        Drag(HandSlot(race), RaceSlot(race));
    }
    Tap("Quit");  // while the fifth race waits for its card; a lesson has fewer races
    ReachHome();
    PassLesson("ftue_weather_conditions", [](const std::string&) {});
}

TEST_F(LessonsJourneyTest, ASummaryThatIsOpeningOutlivesItsLesson) {
    Give(gifts::LessonsPassedBefore("ftue_upgrade_part_1"), gifts::LessonPassed("FTUE_OnboardingAchievements"));
    FollowLessonsTo(*this, "SinglePlayerModeSelectScreen");
    Tap("FTUE_TILE_TITLE");
    // Holding the shared pointer keeps the lesson usable after the manager's data has been
    // replaced.
    std::shared_ptr<FtueLesson> passed = Lessons()->GetNavigationData("ftue_drag_and_twisty");
    passed->OpenSummaryPopup();
    // Sent while the summary is still opening. The popup must nevertheless come up and let itself
    // be closed.
    Route(GameEventCode::Network_NewFtueDataReceived, std::make_shared<FtueProgressV2Dto>());  // it has no lessons
    Tap("LESSON_GOT_IT");
    // Now the lessons are gone before the call. Neither it nor the tap on the tile left on the
    // screen may bring up a summary.
    passed->OpenSummaryPopup();
    Tap("LESSON_DRAGANDTWISTY");
    SeeNo("LESSON_GOT_IT");
}

TEST_F(LessonsJourneyTest, AnEmptyLessonOfTheServersIsLeftOut) {
    Give(gifts::LessonsPassedBefore("ftue_off_road"), gifts::LessonPassed("FTUE_OnboardingAchievements"));
    ReachHome();
    size_t lessons = Lessons()->OrderedLessons().size();
    auto record = std::make_shared<FtueProgressV2Dto>();
    record->config = LessonPath();
    // The null entry goes to the front, where it shifts the real lessons by one. The game must
    // skip it, so the count stays what it was before.
    record->config->lessons.Edit().insert(record->config->lessons->begin(), nullptr);
    Route(GameEventCode::Network_NewFtueDataReceived, record);
    EXPECT_EQ(Lessons()->OrderedLessons().size(), lessons);
}

TEST_F(LessonsJourneyTest, GoOnWhenTheGameIsKilledAtEachStep) {
    // Each new step is met by a kill, and PassLesson calls this once for each step and lesson
    // count. The second visit is therefore taken normally and the journey still advances.
    PassLesson("ftue_final_prize", [this](const std::string& step) {
        if (step != "BootSplashScreen") {
            Kill();
        }
    });
    ExpectEachPrizeOnce();
    int results = 0;
    for (const auto& [step, times] : m_met) {
        results += step.first == "ChallengeExitMatchScreen" ? times : 0;
        bool isPromised = step.first.starts_with("FTUE") || step.first == "FlexibleCardPackDetailsPopup" ||
                          step.first == "YesNoPopup" || step.first == "CardAwardPopup";
        // A step met once was cut off by the kill and not offered again. A promised step therefore
        // needs a count of at least 2, while others may be skipped after the restart.
        EXPECT_TRUE(times > 1 || !isPromised) << step.first << " hasn't come again, after lesson " << step.second;
    }
    auto isDriven = [](const LessonRow& lesson) { return lesson.races != nullptr; };
    // Campaign matches are counted from zero, so zero is a real requirement and a negative value
    // means that there is none.
    auto waitsForCampaign = [](const LessonRow& lesson) { return lesson.needsCampaignWin >= 0; };
    // One result is expected for each driven lesson and one for each awaited campaign win. With
    // six of the first and one of the second, seven would be right, and an eighth would mean that
    // a match was driven twice.
    EXPECT_EQ(results, std::ranges::count_if(Path(), isDriven) + std::ranges::count_if(Path(), waitsForCampaign))
        << "a match whose result was seen needn't be driven again";
    EXPECT_THAT(Met(),
                IsSupersetOf({"FTUELessonSummaryPopup_01", "FTUELessonSummaryPopup_02", "FTUELessonSummaryPopup_03",
                              "FTUELessonSummaryPopup_04", "FTUELessonSummaryPopup_05", "FTUELessonSummaryPopup_06",
                              "FTUELessonSummaryPopup_07", "FTUEChoosePrizeScreen", "YesNoPopup"}));
}

TEST_F(LessonsJourneyTest, TheWayBackLeadsToAllModesAlsoForWhoHasNeverBeenThere) {
    Give(gifts::LessonsPassedBefore("ftue_upgrade_part_2"), gifts::LessonPassed("FTUE_OnboardingAchievements"));
    FollowLessonsTo(*this, "YesNoPopup");  // the mentor has led the player from home through the garage
    Tap("YesNoPopup/No");
    // The player came here from home through the garage, so the screen this leads to isn't one
    // they have opened before.
    Back();
    Tap("SinglePlayerModeSelectScreen/Campaign");
    See("PickLocationScreen");
}

TEST_F(LessonsJourneyTest, GoOnWhenTheGameIsKilledBetweenRequestAndAnswer) {
    // Used from the back: the fuse itself is cut off first, then the request that skips its
    // waiting time.
    std::vector<const char*> fuse = {"api/game/skipfuse_v2", "api/game/fusecard_v3"};
    int kills = 0;
    bool isArmed = false;
    m_beforeStart = [&] { isArmed = false; };
    PassLesson("ftue_final_prize", [&](const std::string&) {  // after a kill, the game first gets on by a step
        // One kill is armed for each run of the game. Later steps return here until m_beforeStart
        // clears the flag for the next start.
        if (std::exchange(isArmed, true)) {
            return;
        }
        // The lesson's state is read on the server, because after a kill the game may not know it
        // yet. At least one report must have been cut off before the fuse gets its turn.
        bool isFusing = kills > 0 && !fuse.empty() &&
                        StateOfLesson(PlayerOnServer(), "ftue_upgrade_part_2") == TutorialStoryState::Started;
        if (isFusing) {
            KillAfter(fuse.back());
            fuse.pop_back();
        } else {
            // Alternates between the two sides of the server's work: the first kill comes before
            // the report, the second after it, the third before it again. Kills at the fuse don't
            // count here.
            ++kills % 2 == 1 ? KillBefore(kReports) : KillAfter(kReports);
        }
    });
    // Makes sure that both fuse requests were really cut off and the test didn't pass without
    // them.
    EXPECT_TRUE(fuse.empty());
    ExpectEachPrizeOnce();
}

TEST_F(LessonsJourneyTest, StrayTapsAndTheBackKeyStrandNobody) {
    PassLesson("ftue_final_prize", [this](const std::string& step) {
        if (step.starts_with("GUIDE_")) {
            // Each place gets a back key and a tap, so one guide is disturbed fourteen times
            // before PassLesson takes its step.
            for (const char* place :
                 {"@0.03,0.95", "@0.08,0.95", "@0.93,0.95", "@0.5,0.05", "@0.3,0.6", "@0.7,0.4", "@0.5,0.5"}) {
                Back();
                QuickTap(place);
            }
        } else if (Lessons() && Lessons()->IsLessonInProgress()) {
            Back();
        }
    });
    ExpectEachPrizeOnce();
}

TEST_F(LessonsJourneyTest, AReportThatFailsCanBeTappedAwayAndIsMadeAgain) {
    Give(gifts::LessonsPassedBefore("ftue_drag_and_twisty"));
    FollowLessonsTo(*this, "ChallengeExitMatchScreen");
    Disturb(R"({"path": "api/game/ftueprogress/setftueflag_v2", "status": 400})");
    TakeLessonStep(*this);
    // The failed report shows a message that a tap must close. The lesson's summary has to follow
    // all the same.
    Tap("NETWORK_REQUEST_TAP_TO_CONTINUE");
    FollowLessonsTo(*this, "FTUELessonSummaryPopup_01");
}

TEST_F(LessonsJourneyTest, TheNextPlayerOnTheDeviceHasOwnLessonsAndAnOwnName) {
    FollowLessonsTo(*this, "FTUEChooseStarterPackScreen");
    // The new player begins without lessons, so this must be set before Begin.
    SetOpening(Opening::None);
    Game::Find<NewPlayer>()->Begin();
    WaitUntil("the lessons are gone", [] { return !Lessons()->HasFtuePath(); });
    EXPECT_TRUE(Lessons()->IsMultiplayerUnlocked());
    EXPECT_FALSE(Lessons()->IsLessonInProgress());

    std::vector<Json> names = LinesOf("product");
    std::erase_if(names, [](const Json& line) { return line["call"] != "setUserId"; });
    // One name is expected for each of the two players. The assertion stops the test here if the
    // list is wrong, since the last entry is read next.
    ASSERT_EQ(names.size(), 2u);
    EXPECT_EQ(names.back()["id"], Game::Find<ILoginService>()->UserId());
}

TEST_F(LessonsJourneyTest, WithoutGoldTheRematchComesBeforeTheSpeedUp) {
    Give(gifts::LessonsPassedBefore("ftue_upgrade_part_2"), gifts::Gold(3));
    // The callback does nothing, because the notes in m_met are enough for the checks.
    PassLesson("ftue_upgrade_part_2", [](const std::string&) {});
    EXPECT_THAT(Met(), IsSupersetOf({"GUIDE_UPGRADE_WAIT", "GUIDE_UPGRADE_REMATCH"}));
    EXPECT_THAT(Met(), Not(Contains("GUIDE_UPGRADE_SKIP")));
}

TEST_F(LessonsJourneyTest, WithoutCashTheRematchComesBeforeTheFuse) {
    Give(gifts::LessonsPassedBefore("ftue_upgrade_part_2"), gifts::Cash(400));
    PassLesson("ftue_upgrade_part_2", [](const std::string&) {});
    EXPECT_THAT(Met(), Contains("GUIDE_UPGRADE_REMATCH"));
    EXPECT_THAT(Met(), Not(Contains("GUIDE_UPGRADE_ENGINE")));
}

TEST_F(LessonsJourneyTest, AFuseThatWouldLeaveNoHandIsNoHurdle) {
    Give(gifts::LessonsPassedBefore("ftue_upgrade_part_2"), gifts::EmptyGarage(), gifts::CardsOfTier(1, 4),
         gifts::Card("Kinoko (1985)"), gifts::Card("Kievit (1966)"), gifts::Card("Packhorse (1963)"),
         gifts::Card("Girandola (1957)"), gifts::Upgraded(3, 0, 0));
    PassLesson("ftue_upgrade_part_2", [](const std::string&) {});
    EXPECT_THAT(Met(), Contains("GUIDE_UPGRADE_REMATCH"));
    EXPECT_THAT(Met(), Not(Contains("GUIDE_UPGRADE_DRAG")));
    // Four cars of the tier and four named ones make eight. All eight must still be there, so the
    // lesson went on without a fuse.
    EXPECT_EQ(Game::Find<IPlayerDeckService>()->KeptCards().size(), 8u);
}

TEST_F(LessonsJourneyTest, AHeldCarLeadsToTheHoldingPool) {
    Give(gifts::LessonsPassedBefore("ftue_off_road"), gifts::HeldCard("Toupie (1949)"));
    m_chapter = "held";
    PassAndLook("ftue_holding_pool");
    EXPECT_TRUE(Game::Find<IPlayerDeckService>()->HeldCards().empty());
}

TEST_F(LessonsJourneyTest, ATokenLeadsToThePlaceWhereTokensAreCounted) {
    Give(gifts::LessonsPassedBefore(""), gifts::StoriesToldBut(), gifts::Item("FuseToken3", 1));
    m_chapter = "tokens";
    PassAndLook("FTUE_OnboardingCRC");
    EXPECT_THAT(Met(), IsSupersetOf({"GUIDE_TOKENS_GARAGE", "GUIDE_TOKENS_BUTTON", "CRCInfoPopup"}));
}

TEST_F(LessonsJourneyTest, WhereTokensAreSwitchedOffNothingLeadsToThem) {
    SetFeature("CLIENT_FuseAndUpgradeTokens", false);
    Give(gifts::LessonsPassedBefore(""), gifts::StoriesToldBut(), gifts::Item("FuseToken3", 1));
    // The lesson about tokens isn't given as passed, so it is the switched-off feature that has to
    // keep it away.
    for (const char* flag : {"ftue_holding_pool", "unlock_multiplayer", "FTUE_OnboardingAchievements"}) {
        Give(gifts::LessonPassed(flag));
    }
    ReachHome();
    Tap("My cars");
    See("CardGrid");
    SeeNo("CRCButton");
}

TEST_F(LessonsJourneyTest, TheThirdMatchShowsHowToHurryAndTheFourthAsksForTheUpgradedCar) {
    ReachMatchAsGraduate(3);
    PassAndLook("ftue_skip_accelerate_race");
    PassAndLook("ftue_uk_4");
    EXPECT_THAT(Met(), IsSupersetOf({"GUIDE_RACE_HOLD", "GUIDE_RACE_TAP", "GUIDE_UPGRADED_DRAG"}));
    // The guide asked for the upgraded car, so it must be the one in the first place of the hand.
    EXPECT_EQ(Game::Find<IMatchEngine>()->PlayerHand()->GetCardData(0)->Model(), "Girandola");
}

TEST_F(LessonsJourneyTest, TheSixthMatchShowsHowToSkipIt) {
    ReachMatchAsGraduate(6);
    PassAndLook("ftue_skip_match");
    EXPECT_THAT(Met(), IsSupersetOf({"GUIDE_MATCH_SKIP"}));
}

TEST_F(LessonsJourneyTest, TheCarsToDragMayRaceAndLeaveRoomForTheOthers) {
    SetFeature("HandSelect", false);
    Give(gifts::CardsOfTier(5, 1), gifts::RacesLeft(0));
    ReachMatchAsGraduate(8);
    for (const char* step : {"GUIDE_HAND_FIRST", "GUIDE_HAND_SECOND"}) {
        // A wrong step stops the test at once, before TakeLessonStep could act on something else.
        ASSERT_EQ(AwaitLessonStep(*this), step);
        TakeLessonStep(*this);
    }
    const Hand& hand = *Game::Find<IMatchEngine>()->PlayerHand();
    EXPECT_EQ(hand.NumCardsSet(), 2);
    // The two cars may use at most two fifths of the level, which leaves three fifths for the
    // other three places. At level 300 their ratings may add up to 120. Multiplying both sides
    // avoids the rounding of a division.
    EXPECT_LE(hand.TotalHandRating() * 5, Game::Find<IPlayerLevelService>()->Level() * 2);
}

TEST_F(LessonsJourneyTest, WhoTakesTheFirstCarOutOfTheHandAgainIsShownWhereItGoes) {
    SetFeature("HandSelect", false);
    ReachMatchAsGraduate(8);
    for (const char* step : {"GUIDE_HAND_FIRST", "GUIDE_HAND_SECOND"}) {
        ASSERT_EQ(AwaitLessonStep(*this), step);
        TakeLessonStep(*this);
    }
    // Pulls the first car out again, so one car is left. The guide must then return to its second
    // step and bring the hand back to two, after which the plain hand screen follows.
    DragBy("HandSlot0", {0, 0.4F});
    ASSERT_EQ(AwaitLessonStep(*this), "GUIDE_HAND_SECOND");
    TakeLessonStep(*this);
    EXPECT_EQ(Game::Find<IMatchEngine>()->PlayerHand()->NumCardsSet(), 2);
    EXPECT_EQ(AwaitLessonStep(*this), "PickPlayerDeckScreen");
    EXPECT_TRUE(CanTap("TopBarScreen/Home")) << "the rest of the hand is left to the player";
}

TEST_F(LessonsJourneyTest, AHandIsDraggedTogetherAndRefusedBySeveralRequirements) {
    SetFeature("HandSelect", false);
    ReachMatchAsGraduate(8);
    for (const char* step : {"GUIDE_HAND_FIRST", "GUIDE_HAND_SECOND"}) {
        ASSERT_EQ(AwaitLessonStep(*this), step);
        TakePictureInAllShapes(m_chapter + "-" + step);
        TakeLessonStep(*this);
    }
    FillHand(*this);
    AwaitLessonStep(*this);
    Tap("GoButton");
    See("NotEligiblePopup");
    Back();
    auto isFiltered = [] { return Scene::Find<UICardFilterCriteria>(Inactive::Skip)->IsOn(); };
    bool wasFiltered = false;
    PassLesson("ftue_multiple_requirements", [&](const std::string& step) {
        TakePictureInAllShapes(m_chapter + "-" + step);
        // Noted when the step is first met, before PassLesson taps the switch. The filter must
        // have the opposite state afterwards, so the check holds whichever way it stood.
        wasFiltered = step == "GUIDE_REQUIREMENTS_SWITCH" ? isFiltered() : wasFiltered;
    });
    EXPECT_NE(isFiltered(), wasFiltered);
    EXPECT_THAT(Met(), IsSupersetOf({"GUIDE_REQUIREMENTS_LIST", "GUIDE_REQUIREMENTS_SWITCH"}));
}

}  // namespace

}  // namespace gridlane

/*
 * Follows the daily gift from the popup that offers it on the way home, through the award screens,
 * to the calendar that shows what has been claimed. The number of gifts claimed so far decides
 * which gift is next, so each test sets that on the server and starts the game into the popup.
 * Time is moved by waiting and answers are spoilt or delayed with Disturb. Most journeys end by
 * comparing the game with the server, which shows whether a gift was lost or given twice. The last
 * test needs no game and works out the days to the next big prize from a bare record.
 */
#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/marketing/popup_state_report.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "features/progression/daily_gift/daily_reward_manager.h"
#include "foundation/events/event_router.h"
#include "network/records/prize_records.h"
#include "network/records/progression_records.h"
#include "server/players.h"
#include "tests/support/journey_test.h"
#include "tests/support/reports.h"
#include "tools/play/features/progression.h"

namespace gridlane {
namespace {

using testing::ElementsAre;

class DailyGiftTest : public JourneyTest {
protected:
    // Collects the states that the calendar popup reports, in their order, and ignores other
    // popups. It hears nothing from before it was made, so a test creates it ahead of MeetGift.
    struct Reports : Object {
        void Hear(const PopupStateReport& report) {
            if (report.PopupName == "DailyRewardInfoPopup") {
                states.push_back(report.PopupState);
            }
        }
        std::vector<PopupState> states;
        RouterSubscription subscription = EventRouter::Global().Subscribe(
            this, {UIEventCode::Interstitials_ReportOptionalPopupStatus}, &Reports::Hear);
    };

    // The gift that is met is the one after those claimed: 0 leads to the first, 13 to the
    // fourteenth. The popup is announced with Expect before the start because it comes up before
    // home is reached.
    void MeetGift(int giftsClaimed) {
        Give(gifts::DailyGift(giftsClaimed));
        Expect("DailyRewardClaimPopup");
        StartAgain();
    }
    void StartAgain() {
        Start();
        Tap("BootSplashScreen/Start");
        See("DailyRewardClaimPopup");
    }
    // Awards differ in how many screens they take, so this taps Continue where it can be tapped
    // and the middle of the screen otherwise. It ends only when the calendar is there.
    void TapThroughAward() {
        while (!Shows("DailyRewardInfoPopup")) {
            Tap(CanTap("Continue") ? "Continue" : "@0.5,0.5");
        }
    }
};

TEST_F(DailyGiftTest, ComesOnceADayAndWaitsForWhoMissesOne) {
    MeetGift(0);
    TakePictureInAllShapes("gift");
    Tap("Claim");
    See("CardAwardPopup");
    TapThroughAward();
    See("Day1/Today");
    // One gift is claimed and the big one is the seventh, which makes 6 days.
    EXPECT_EQ(Figure("Focus/When"), 6);
    TakePictureInAllShapes("calendar");
    Tap("Continue");
    EXPECT_EQ(Figure("TopBarScreen/Cash"), 5500);

    Restart();
    SeeNo("DailyRewardClaimPopup");
    Tap("DailyReward");
    See("Day1/Claimed");
    Quit();

    // Three days pass without a claim and the next gift is still the second, so missed days skip
    // nothing. The higher level would change the size of the gifts, which the check of Day1 relies
    // on.
    Wait(72h);
    Give(gifts::Level(300));
    StartAgain();
    EXPECT_EQ(Figure("DailyRewardClaimPopup/Day"), 2);
    Tap("Claim");
    TapThroughAward();
    See("Day2/Today");
    EXPECT_EQ(Figure("Day1/Gift"), 500) << "what it was, not what it would be now";
    Wait(24h);  // the calendar is still open at midnight
    See("Day3/Today");
    Tap("Continue");
    // The 5 that the second report names, on top of the 100 a player begins with.
    EXPECT_EQ(Figure("TopBarScreen/Gold"), 105);
    AgreeWithServer();
    EXPECT_THAT(Reported("DailyRewards.Claim"),
                ElementsAre(Says({{"TotalGiftsClaimed", "1"}, {"Reward", "Cash"}, {"Value", "500"}}),
                            Says({{"TotalGiftsClaimed", "2"}, {"Reward", "Gold"}, {"Value", "5"}})));
}

TEST_F(DailyGiftTest, WhoseDiskIsFullIsToldAtOnceAndGetsItOnceThereIsRoom) {
    ExpectError("");
    MeetGift(0);
    // Fifteen requests in a row are refused for want of space. Nothing is tapped after the claim,
    // so it has to go through by itself once the refusals are used up.
    Disturb(R"({"path": "api/*", "status": 507, "message": "/home/jo/gridlane", "times": 15})");
    QuickTap("Claim");
    // Short patience proves that the message comes at once. It is raised again afterwards because
    // the remaining refusals take longer.
    SetPatience(3s);
    See("Nothing can be saved in /home/jo/gridlane. *");
    TakePicture("disk_full");
    SetPatience(60s);
    See("CardAwardPopup");
}

TEST_F(DailyGiftTest, OneThatIsPutOffOrComesDueAtHomeWaitsOnItsTile) {
    MeetGift(0);
    Wait(1s);  // a key that is pressed sooner was meant for the screen beneath
    Back();
    SeeNo("DailyRewardClaimPopup");
    // The first round takes the gift that was put off, the second the one that came due while the
    // player was at home. The wait at the end of the second makes a third one due for the picture.
    for (const char* today : {"Day1/Today", "Day2/Today"}) {
        EXPECT_EQ(Read("DailyReward/Dot/Value"), "1");
        Tap("Modes/DailyReward");
        Tap("Claim");
        TapThroughAward();
        See(today);
        Tap("Continue");
        SeeNo("DailyReward/Dot/Value");
        Wait(24h);
    }
    TakePictureInAllShapes("home_gift_due");
}

TEST_F(DailyGiftTest, AMysteryGivesWhatWasDrawnAhead) {
    // 31 gifts are one full round of 28 days and three more, so the next is day 32 and the
    // calendar starts at day 29.
    MeetGift(28 + 3);
    See("Mystery gift");
    See("Day 32");
    TakePicture("mystery");
    Quit();
    // The draw is overwritten on the server while the game is closed, so that the outcome is
    // known: 100 gold and the 33 make 133.
    Give([](ServerPlayer& player, GameServer&) {
        PrizeDto& gift = *player.Change<DailyGiftPlayerDataDto>().nextGift;
        gift.type = static_cast<int>(PrizeType::Gold);
        gift.value = "33";
    });
    StartAgain();
    Tap("Claim");
    TapThroughAward();
    EXPECT_EQ(Figure("Day1/Day"), 29);
    TakePicture("calendar_later");
    Tap("Continue");
    EXPECT_EQ(Figure("TopBarScreen/Gold"), 133);
}

TEST_F(DailyGiftTest, AFailedClaimLosesNothingAndHoldsUpNothing) {
    Reports reports;
    MeetGift(4);  // an item
    Disturb(R"({"path": "api/game/dailygift", "times": 1, "status": 400})");
    Tap("Claim");
    Game::Find<IEventModeManager>()->SyncEvents(true);  // what the game asks for meanwhile doesn't take the way on away
    Wait(1s);
    // The failure sends the player back to the start screen, where the same gift is offered again.
    Tap("NetworkRequestScreen/Touch");
    Tap("BootSplashScreen/Start");
    Tap("DailyRewardClaimPopup/Claim");
    TapThroughAward();
    Tap("Continue");
    AgreeWithServer();
    using enum PopupState;
    // The first two states belong to the claim that failed and the last two to the one that
    // worked. Without WontDisplay the first wait would never be ended.
    EXPECT_THAT(reports.states, ElementsAre(WaitingToDisplay, WontDisplay, WaitingToDisplay, WaitingToClose));
}

TEST_F(DailyGiftTest, TheBigGiftsAreAPackAndACar) {
    MeetGift(6);
    Tap("Claim");
    TapThroughAward();
    AgreeWithServer();
    Quit();
    MeetGift(13);
    TakePicture("gift_car");
    Tap("Claim");
    TapThroughAward();
    AgreeWithServer();
}

TEST_F(DailyGiftTest, ACarWhoseAnswerComesAfterTheGiftIsLeftIsInTheGarage) {
    MeetGift(13);
    // The claim is sent as an event so that the other screen can open right behind it, before the
    // answer is there. The wait then lets the answer arrive, and it mustn't take the player away
    // from the options.
    Route(GameEventCode::DailyReward_Claim);
    Game::Find<IScreenManager>()->ShowScreen("OptionsScreen");
    Wait(5s);
    See("OptionsScreen");
    AgreeWithServer();
}

TEST_F(DailyGiftTest, APackThatTheGameDoesNotKnowStillBringsItsCards) {
    // Has to be set before MeetGift, because the sync at the start already brings the changed
    // gift.
    Disturb(R"({"path": "api/game/v3/sync/*", "with": {"dailyGift": {"totalGiftsClaimed": 6,
        "nextGift": {"type": 4, "value": "11111111-1111-1111-1111-111111111111"}}}})");
    MeetGift(6);
    Tap("Claim");
    See("DailyRewardInfoPopup");
    AgreeWithServer();
}

TEST(DailyRewardConfig, LooksForwardToThisWeeksBigPrize) {
    struct Case {
        std::vector<std::optional<int32_t>> bigDays;
        int claimed;
        int daysAway;
    };
    // With a round of 28 days, 30 claimed gifts are 2 into the second round. The next gift is one
    // day away and has index 2, so the one with index 6 is 5 days away. After 7 gifts, index 13 is
    // 7 days away. Without big prizes the answer is -1.
    for (const auto& [bigDays, claimed, daysAway] :
         {Case{{6, 13}, 30, 5}, Case{{6, 13}, 7, 7}, Case{{20, 3}, 2, 1}, Case{{}, 20, -1}}) {
        DailyGiftConfigDto record;
        record.maxConsecutiveDays = 28;
        record.bigPrizes = bigDays;
        RecordList<ConsecutiveDayDto>& days = record.consecutiveDays.emplace();
        for (int day = 0; day < 14; ++day) {
            days.push_back(std::make_shared<ConsecutiveDayDto>());
            days.back()->day = day;
            days.back()->probability = 99;
        }
        EXPECT_EQ(DailyRewardConfig(record).GetNextPrizeFocus(claimed).numDaysAway, daysAway) << claimed;
    }
}

}  // namespace
}  // namespace gridlane

/*
 * Tests which reminders the game schedules when the player leaves it, when they appear and what
 * takes them away. A typical test gives the player something worth a reminder, switches the
 * reminders on in the options and minimises the game. It then compares the schedule, as minutes by
 * title, with times worked out from the game's own data, or lets time pass and reads the
 * notifications the device has shown. The order matters: gifts come before the start or restart
 * that loads them, and the schedule is read after Minimise.
 */
#include "contracts/ladders/i_ladder_mode_manager.h"
#include "contracts/network/i_network_request_handler.h"
#include "engine/core/format.h"
#include "features/accounts/new_player.h"
#include "features/events/event_manager.h"
#include "features/home/popups/ui_notification_toggle.h"
#include "features/progression/daily_gift/daily_reward_manager.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "network/requests/ad_requests.h"
#include "platform/corvex_player_prefs.h"
#include "platform/services/corvex_notifications.h"
#include "player/player.h"
#include "player/player_ads.h"
#include "tests/features/card_care/card_care_test.h"
#include "tools/play/features/accounts.h"
#include "tools/play/features/events.h"
#include "tools/play/features/ladders.h"
#include "tools/play/features/progression.h"

namespace gridlane {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Key;
using testing::Not;
using testing::Pair;
using testing::StartsWith;

class RemindersTest : public CardCareTest {
protected:
    RemindersTest() { SetLanguage("EN"); }  // reminders are compared word for word

    // Gives two independent reasons for a reminder: "Fusion finished" for the Engine part under
    // way and "Keep it or lose it" for the held Siskin.
    void GiveAFusionAndANewCar() {
        Give(gifts::Card("Pappel"), gifts::Upgraded(3, 0, 0), gifts::Fusing(CardUpgradeType::Engine),
             gifts::HeldCard("Siskin"));
    }
    // Leaves the options page open, and answers the device's question with the given button, so a
    // refusal takes the same path as a consent.
    void SwitchAllOn(const char* permission = "Allow") {
        Tap("Options");
        Tap("Reminders");
        Tap(permission);
    }
    /// The minutes until each reminder appears, by its title.
    static std::map<std::string, int> Schedule() {
        std::map<std::string, int> schedule;
        for (const auto& notification : CorvexNotifications::Get()->Centre().Scheduled()) {
            // The title is the key, so of several reminders with the same title just the last one
            // is kept.
            schedule[notification.title] = MinutesUntil(DateTime::FromUnixSeconds(notification.fireTime));
        }
        return schedule;
    }
    // Rounding to the nearest minute absorbs the seconds that pass between scheduling and
    // checking: 59 minutes and 40 seconds still count as 60.
    static int MinutesUntil(DateTime time) { return RoundToInt((time - Clock::UtcNow()).TotalMinutes()); }
    // Takes the notifications off the device, so a later call returns what has appeared since.
    std::vector<std::string> Shown() { return GetDevice().TakeNotifications(); }
};

TEST_F(RemindersTest, EachShowsOnceAtItsTimeWhileTheGameIsMinimised) {
    Give(gifts::CardsOfTier(4, 5), gifts::Card(kCar), gifts::Upgraded(3, 0, 0), gifts::HeldCard("Siskin"),
         gifts::DailyGift());
    Expect("DailyRewardClaimPopup");
    Start();
    Tap("BootSplashScreen/Start");
    Tap("Claim");
    // The gift may need several taps before its last page comes, so the middle of the screen is
    // tapped until it does.
    while (!Shows("DailyRewardInfoPopup")) {
        Tap("@0.5,0.5");
    }
    Tap("Continue");
    OpenGarage();
    Tap("HeldCarsButton");
    // Leaving the held cars is what brings up the question about reminders; the device's own
    // permission is asked after the player says yes.
    Back();
    See("HELD_CARD_NOTIFICATIONS_MESSAGE");
    Tap("Yes");
    TakePicture("permission");
    Tap("Allow");

    OpenUpgrades();
    Tap("Engine/Cash");
    for (int slot : {1, 2, 3}) {
        Drag(Format("CardFuseGridPanel/Candidate#{0}", slot), Format("Slot{0}", slot));
    }
    Tap("Engine/Buy");
    SeeNo("CardUpgradePopup");
    Minimise();
    // Both times are worked out after minimising, at the same moment as the schedule they are
    // compared with.
    int fusion = MinutesUntil(Kept()->FuseCompletesAtDateTime());
    int gift = RoundToInt(Game::DailyRewardManager()->TimeToNextGift().TotalMinutes());
    EXPECT_THAT(Schedule(),
                IsSupersetOf({Pair("Fusion finished", fusion), Pair("Keep it or lose it", (28 * 24 - 1) * 60),
                              Pair("Your daily gift is here", gift)}));

    // Stops one minute before the fusion ends; the two minutes after that reach one minute past
    // it. Nothing may appear early, and then exactly one reminder.
    Wait(std::chrono::minutes(fusion - 1));
    EXPECT_THAT(Shown(), Not(Contains(StartsWith("Fusion"))));
    Wait(2min);
    EXPECT_THAT(Shown(), ElementsAre("Fusion finished: Your Pellworth is ready for its next stage."));
    // Thirty days take in both the gift and the 28 days of the held car. The 48 hours that follow
    // show that neither comes twice.
    Wait(30 * 24h);
    EXPECT_THAT(Shown(), testing::AllOf(Contains(StartsWith("Keep it or lose it: Your new ")).Times(1),
                                        Contains(StartsWith("Your daily gift")).Times(1)));
    Wait(48h);
    EXPECT_THAT(Shown(), ElementsAre());
}

TEST_F(RemindersTest, SeveralCarsAreOneReminderAndBoxesOffersAndVideosHaveTheirs) {
    Give(gifts::HeldCard("Siskin"), gifts::HeldCard("Toupie"), gifts::HeldCard("Erle"), gifts::Card(kCar),
         gifts::RacesLeft(0));
    ReachHome();
    SwitchAllOn();
    for (int video = 0; video < PlayerAds::kNumPipsBeforeBonus; ++video) {
        // The request is sent directly instead of playing a video, often enough to fill the pips
        // before the bonus. The second between them leaves time for the reply.
        Game::Find<IGenericNetworkRequestHandler>()->Send(VideoBonusRequest{}, [](const auto&) {});
        Wait(1s);
    }
    Restart();
    Minimise();
    EXPECT_THAT(Schedule(), IsSupersetOf({Pair("Service finished", MinutesUntil(Kept()->ServiceCompletesAtDateTime())),
                                          Pair("Video bonus ready", 4 * 60), Pair("Box open", 4 * 60)}));
    EXPECT_THAT(Schedule(), Contains(Pair("Last chance", 11 * 60))) << "today's offers end at midnight";
    // "Last chance" is due in 11 hours, an hour before midnight. After 11 and a half hours
    // midnight is 30 minutes away, which is when the new offer is announced.
    Wait(11h + 30min);
    Restart();
    Minimise();
    EXPECT_THAT(Schedule(), Contains(Pair("New offer", 30)));
    Wait(kHoldTime);
    // Three cars are held, but they share one reminder: it names one of them and counts the other
    // two.
    EXPECT_THAT(Shown(), Contains(testing::EndsWith(" and 2 more will be gone soon.")).Times(1));
}

TEST_F(RemindersTest, ChallengesAreRemindedOfOnceTheyAreUnlocked) {
    ReachHome();
    SwitchAllOn();
    Minimise();
    Ref<ILadderModeManager> ladders = Game::Find<ILadderModeManager>();
    std::set<int> starts, ends;
    for (const auto& ladder : ladders->Ladders()) {
        if (ladders->IsEligibleForLadder(ladder->Id())) {
            // Reminders come an hour ahead, hence the 60. The set sorts them, and upper_bound(0)
            // then picks the first one still to come: from -30, 45 and 300 it takes 45.
            starts.insert(MinutesUntil(ladder->m_ladderData.m_startDateTime) - 60);
            ends.insert(MinutesUntil(ladder->m_ladderData.m_endDateTime) - 60);
        }
    }
    // At least one start must lie ahead, or upper_bound(0) would give the end of the set, which
    // can't be read.
    ASSERT_GT(*starts.rbegin(), 0);
    EXPECT_THAT(Schedule(), IsSupersetOf({Pair("A challenge starts soon", *starts.upper_bound(0)),
                                          Pair("A challenge ends soon", *ends.upper_bound(0))}));
    EXPECT_THAT(Schedule(), Not(Contains(Key("Attempts refilled"))));

    Give(gifts::LadderAttempts("FirstGear", 1));
    Restart();
    Minimise();
    // Looked up again because the game has been restarted since the first reference was taken.
    ladders = Game::Find<ILadderModeManager>();
    EXPECT_THAT(Schedule(), Contains(Pair("Attempts refilled", MinutesUntil(ladders->NextAttemptsRefreshDateTime()))));

    Give(gifts::Level(149));
    Restart();
    Minimise();
    // The missing first letter makes the match cover "challenge" and "Challenge" alike.
    EXPECT_THAT(Schedule(), Not(Contains(Key(testing::HasSubstr("hallenge")))));
}

TEST_F(RemindersTest, AnEventsEndAndTicketsCountOnlyForWhoHasEnteredIt) {
    ReachHome();
    SwitchAllOn();
    Minimise();
    // Before the event is entered just its start is worth a reminder. Entering it and spending a
    // ticket below add its end and the refill.
    EXPECT_THAT(Schedule(), Contains(Key("An event starts soon")));
    EXPECT_THAT(Schedule(), Not(Contains(Key(testing::AnyOf("An event ends soon", "Event tickets refilled")))));
    Restore();
    ReachHome();
    OpenEvent(*this);
    SpendTicket(*this);
    Minimise();
    std::shared_ptr<EventGL> event = RunningEvent("Open");
    int refill = RoundToInt(Game::EventManager()->GetTimeUntilTicketsFull(event->Id()).TotalMinutes());
    EXPECT_THAT(Schedule(),
                IsSupersetOf({Pair("An event ends soon", MinutesUntil(event->m_eventData.m_endDateTime) - 60),
                              Pair("Event tickets refilled", refill)}));
    Wait(std::chrono::minutes(refill + 1));
    EXPECT_THAT(Shown(), Contains(testing::EndsWith(event->m_eventData.m_name + " again.")));
}

TEST_F(RemindersTest, TicketsThatComeAfterTheEventAreNotPromised) {
    ReachHome();
    SwitchAllOn();
    // SwitchAllOn ends on the options page, so the test goes back home before it waits.
    ReachHome();
    DateTime end = RunningEvent("Open")->m_eventData.m_endDateTime;
    // With ten minutes of the event left, the ticket spent below would return after the end, so a
    // reminder would promise something useless.
    Wait(std::chrono::minutes(MinutesUntil(end) - 10));
    ReachHome();
    OpenEvent(*this);
    SpendTicket(*this);
    Minimise();
    EXPECT_THAT(Schedule(), Not(Contains(Key("Event tickets refilled"))));
}

TEST_F(RemindersTest, WhoIsBackIsNotRemindedOfWhatTheyCanSee) {
    GiveAFusionAndANewCar();
    ReachHome();
    SwitchAllOn();
    // Coming back can mean a fresh start or a return from the background, and both have to clear
    // what was scheduled.
    for (bool hasQuit : {true, false}) {
        Minimise();
        // Without this check the empty list below would prove nothing, as there might have been no
        // reminder to clear.
        ASSERT_THAT(Schedule(), Contains(Key("Keep it or lose it")));
        hasQuit ? Restart() : Restore();
        Wait(24h);
        EXPECT_THAT(Shown(), ElementsAre()) << hasQuit;
    }
}

TEST_F(RemindersTest, NothingIsScheduledUntilThePlayerSaysYesAndARefusalCanBeTakenBack) {
    GiveAFusionAndANewCar();
    ReachHome();
    // The fusion and the held car would be worth reminders already, so the empty schedule is due
    // to the missing consent alone.
    Minimise();
    EXPECT_THAT(Schedule(), ElementsAre());
    Restore();
    SwitchAllOn("Don't allow");
    TakePicture("reminders_refused");
    Restart();
    // The refusal is remembered over the restart and the player isn't asked again, but the options
    // page can still take it back.
    SeeNo("Allow");
    Minimise();
    EXPECT_THAT(Schedule(), ElementsAre());
    Restore();
    SwitchAllOn("Allow");
    Minimise();
    EXPECT_THAT(Schedule(), Contains(Key("Fusion finished")));
}

TEST_F(RemindersTest, AReminderThatWasSwitchedOffStaysOffAndTheOthersReturn) {
    GiveAFusionAndANewCar();
    ReachHome();
    SwitchAllOn();
    Minimise();
    Restore();
    // The options page is still open from SwitchAllOn, so the switch can be tapped at once.
    Tap("Workshop");
    EXPECT_THAT(Schedule(), Not(Contains(Key("Fusion finished"))));
    TakePictureInAllShapes("options");
    Restart();
    Minimise();
    // The other reminder shows that the restart kept the rest switched on and that scheduling
    // still works; the missing fusion is then the switch's doing.
    EXPECT_THAT(Schedule(), Contains(Key("Keep it or lose it")));
    EXPECT_THAT(Schedule(), Not(Contains(Key("Fusion finished"))));

    Quit();
    Wait(48h);
    Restart();
    EXPECT_THAT(Shown(), ElementsAre()) << "what came due meanwhile is dropped";
}

TEST_F(RemindersTest, NobodyIsRemindedOfWhatADeletedPlayerHasLeft) {
    GiveAFusionAndANewCar();
    ReachHome();
    SwitchAllOn();
    Minimise();
    // Makes sure that there is something to lose before the player is replaced.
    ASSERT_THAT(Schedule(), Contains(Key("Fusion finished")));
    Restore();
    Game::Find<NewPlayer>()->Begin();
    Game::ScreenManager()->ShowScreen("BootSplashScreen");
    ReachHome();
    Minimise();
    EXPECT_THAT(Schedule(), ElementsAre());
    Restore();
    Tap("Options");
    // Waits for the page to be up. Otherwise the loop could find no switches and pass without
    // checking one.
    See("Workshop");
    for (const Ref<UINotificationToggle>& toggle : Scene::FindAll<UINotificationToggle>(Inactive::Skip)) {
        EXPECT_FALSE(toggle->IsOn()) << toggle->Owner().Name();
    }
}

TEST_F(RemindersTest, ANewcomerIsAskedAlthoughTheLastPlayerHasRefused) {
    ReachHome();
    SwitchAllOn("Don't allow");
    // The refusal belongs to the player who gave it, so the newcomer must get the question again
    // on leaving the held cars.
    BeginAsNewcomer(*this);
    Give(gifts::HeldCard("Siskin"));
    Restart();
    OpenGarage();
    Tap("HeldCarsButton");
    Back();
    See("HELD_CARD_NOTIFICATIONS_MESSAGE");
    Tap("Yes");
    Tap("Allow");
    Minimise();
    EXPECT_THAT(Schedule(), Contains(Key("Keep it or lose it")));
}

TEST_F(RemindersTest, ANameKeepsItsNumberAndItsDataComeBack) {
    ReachHome();
    SwitchAllOn();
    std::map<std::string, std::string> received;
    Object listener;
    CorvexNotifications::NotificationReceived.Add(&listener, [&](auto data) { received = data; });
    auto add = [](const char* name, const char* title) {
        // The 600 is the delay in seconds, so the wait of 11 minutes goes just past it. The pair
        // at the end is the data that must come back to the listener.
        CorvexNotifications::Get()->AddLocalNotification({name, title, "text", "0000", 600, 1, {{"screen", "Home"}}});
    };
    add("A", "First");
    add("B", "Second");
    add("", "Nameless");
    Restart();
    // The same name after a restart keeps number 1 and replaces "First" by "Third". The nameless
    // one gets no entry, and it isn't shown later either.
    add("A", "Third");
    EXPECT_THAT(CorvexNotifications::Get()->GetNotifications(), ElementsAre(Pair("A", 1), Pair("B", 2)));
    CorvexNotifications::Get()->RemoveLocalScheduledNotification("B");
    Wait(11min);
    EXPECT_THAT(Shown(), ElementsAre("Third: text"));
    EXPECT_THAT(received, ElementsAre(Pair("screen", "Home")));

    CorvexPlayerPrefs::DeleteAll();  // as with the player
    add("A", "The next player's");
    // Just the name is compared: B has been forgotten with the old preferences, and the number
    // given to A doesn't matter here.
    EXPECT_THAT(CorvexNotifications::Get()->GetNotifications(), ElementsAre(Key("A")));
}

}  // namespace
}  // namespace gridlane

#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "foundation/events/event_router.h"
#include "platform/services/corvex_notifications.h"
#include "player/deck/player_deck.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/deck.h"

namespace gridlane {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Key;
using testing::Not;
using testing::Pair;
using testing::StartsWith;

class RemindersTest : public JourneyTest {
protected:
    void GiveAFusionAndANewCar() {
        Give(gifts::Card("Pappel"), gifts::Upgraded(3, 0, 0), gifts::Fusing(CardUpgradeType::Engine),
             gifts::HeldCard("Siskin"));
    }
    void SwitchAllOn(const char* permission = "Allow") {
        Tap("Options");
        Tap("Reminders");
        Tap(permission);
    }
    /// In how many minutes each will show, by title.
    static std::map<std::string, int> Schedule() {
        std::map<std::string, int> schedule;
        for (const auto& notification : CorvexNotifications::Get()->Centre().Scheduled()) {
            schedule[notification.title] = MinutesUntil(DateTime::FromUnixSeconds(notification.fireTime));
        }
        return schedule;
    }
    static int MinutesUntil(DateTime time) { return RoundToInt((time - Clock::UtcNow()).TotalMinutes()); }
    std::vector<std::string> Shown() { return GetDevice().TakeNotifications(); }
};

TEST_F(RemindersTest, NothingIsScheduledUntilThePlayerSaysYesAndNothingShownWithoutPermission) {
    GiveAFusionAndANewCar();
    ReachHome();
    Minimise();
    EXPECT_THAT(Schedule(), ElementsAre());
    Restore();
    SwitchAllOn("Don't allow");
    Restart();
    SeeNo("Allow");
    Minimise();
    EXPECT_THAT(Schedule(), Contains(Key("Fusion finished")));
    Wait(48h);
    EXPECT_THAT(Shown(), ElementsAre());
}

TEST_F(RemindersTest, AReminderThatWasSwitchedOffStaysOffAndTheOthersReturn) {
    GiveAFusionAndANewCar();
    ReachHome();
    SwitchAllOn();
    Minimise();
    Restore();
    Tap("Workshop");
    TakePictureInAllShapes("options");
    Restart();
    Minimise();
    EXPECT_THAT(Schedule(), Contains(Key("Keep it or lose it")));
    EXPECT_THAT(Schedule(), Not(Contains(Key("Fusion finished"))));

    Quit();
    Wait(48h);
    Restart();
    EXPECT_THAT(Shown(), ElementsAre()) << "what came due meanwhile is dropped";
}

TEST_F(RemindersTest, ANameKeepsItsNumberAndItsDataComeBack) {
    ReachHome();
    SwitchAllOn();
    std::map<std::string, std::string> received;
    Object listener;
    CorvexNotifications::NotificationReceived.Add(&listener, [&](auto data) { received = data; });
    auto add = [](const char* name, const char* title) {
        CorvexNotifications::Get()->AddLocalNotification({name, title, "text", "0000", 600, 1, {{"screen", "Home"}}});
    };
    add("A", "First");
    add("B", "Second");
    add("", "Nameless");
    Restart();
    add("A", "Third");
    EXPECT_THAT(CorvexNotifications::Get()->GetNotifications(), ElementsAre(Pair("A", 1), Pair("B", 2)));
    CorvexNotifications::Get()->RemoveLocalScheduledNotification("B");
    Wait(11min);
    EXPECT_THAT(Shown(), ElementsAre("Third: text"));
    EXPECT_THAT(received, ElementsAre(Pair("screen", "Home")));
}

}  // namespace
}  // namespace gridlane

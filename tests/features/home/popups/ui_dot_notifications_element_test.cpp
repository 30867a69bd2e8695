/*
 * Checks what a notification dot shows for numbers, texts and plain yes or no, switched on or off,
 * and that it follows the one event it was given. Shown folds the two children into one string, a
 * star for an active Dot and then the text of an active Value, so a single comparison covers both.
 */
#include "features/home/popups/ui_dot_notifications_element.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/test_frame.h"
#include "foundation/events/event_router.h"

namespace gridlane {
namespace {

class DotTest : public testing::Test, protected TestFrame {
protected:
    /// The dot that the player sees; empty for none.
    std::string Shown() const {
        bool hasDot = dot->Owner().FindChild("Dot")->IsActiveSelf();
        Ref<SceneObject> value = dot->Owner().FindChild("Value");
        return (hasDot ? "*" : "") + (value->IsActiveSelf() ? value->Find<Label>()->Text() : "");
    }
    Ref<UIDotNotificationsElement> dot =
        Assets::Get<ObjectTemplate>("NotificationDot")->Instantiate().Find<UIDotNotificationsElement>();
};

TEST_F(DotTest, ShowsWhatWaits) {
    EXPECT_EQ(Shown(), "");
    dot->SetValue(3);
    EXPECT_EQ(Shown(), "") << "not switched on yet";
    // Switching on does not bring out the 3 that was set before. The value has to be set again, as
    // the loop does.
    dot->SetActiveStatus(true);
    EXPECT_EQ(Shown(), "");
    // Zero and negative numbers hide the star as well as the figure.
    for (auto [value, shown] : {std::pair(3, "*3"), {0, ""}, {12, "*12"}, {-1, ""}}) {
        dot->SetValue(value);
        EXPECT_EQ(Shown(), shown);
    }
    dot->SetValue("New");
    EXPECT_EQ(Shown(), "*New");
    dot->SetValue("");
    EXPECT_EQ(Shown(), "");
}

TEST_F(DotTest, HearsItsEvent) {
    auto tell = [](const Param& value) { Route(EnumValue(UIEventCode::Inbox_SetNotificationCount), value); };
    dot->SetActiveStatus(true);
    dot->SetEventCodeListener(UIEventCode::Inbox_SetNotificationCount);
    dot->SetEventCodeListener(UIEventCode::Achievements_SetNotificationDot);  // ignored: the dot has its event already
    Route(UIEventCode::Achievements_SetNotificationDot, 9);
    EXPECT_EQ(Shown(), "");
    tell(4);
    EXPECT_EQ(Shown(), "*4");
    tell("!");
    EXPECT_EQ(Shown(), "*!");
    // An event without a value leaves the last one in view.
    tell({});
    EXPECT_EQ(Shown(), "*!");
    dot->SetActiveStatus(false);
    // While switched off, a number is not shown, unlike the plain yes that follows.
    tell(5);
    EXPECT_EQ(Shown(), "");
    tell(true);
    EXPECT_EQ(Shown(), "*") << "a plain yes shows the dot even then";

    dot->OnWillTransitionOut();
    tell(false);
    EXPECT_EQ(Shown(), "") << "news may come while the player is elsewhere";
}

}  // namespace
}  // namespace gridlane

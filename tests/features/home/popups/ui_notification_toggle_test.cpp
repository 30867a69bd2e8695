/*
 * Checks how group toggles and their master show a set of schedulers and change them. A toggle
 * sends Notifications_Toggled with its schedulers and the new value, the fixture's Keeper writes
 * that value into the schedulers, and the toggles are then compared with them. A separate
 * analytics event is counted, to tell a player's choice from mere display. The Keeper subscribes
 * before the first Add, because adding a toggle can already change its schedulers.
 */
#include "features/home/popups/ui_notification_toggle.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/authored.h"
#include "engine/core/json.h"
#include "engine/program/test_frame.h"
#include "engine/scene/scene_object.h"
#include "foundation/events/event_router.h"

namespace gridlane {
namespace {

class Reminder : public NotificationScheduler {
public:
    explicit Reminder(std::string key) {
        Class().FindField("m_notificationData")->In<CorvexDefinition>(*this).m_notificationName = std::move(key);
    }
    // Never has a time to announce, so only the enabled flag matters here. The return type is
    // qualified because this class's own name hides the nested type of the base.
    std::optional<NotificationScheduler::Reminder> Next(DateTime) const override { return std::nullopt; }
};

/// Two groups of reminders below one master, and whoever keeps the choices.
class NotificationToggleTest : public testing::Test, protected TestFrame {
protected:
    using Reminders = std::vector<std::shared_ptr<NotificationScheduler>>;

    template <class T>
    T& Add(Reminders reminders) {
        // Created inactive so that the schedulers and sprites are in place before SetActive(true)
        // brings the toggle to life.
        SceneObject& object = SceneObject::CreateInactive("Toggle", &screen);
        auto& toggle = object.AddComponent<T>();
        const FieldInfo* field = T::StaticClass().FindField("m_notificationSchedulers");
        field->In<Reminders>(toggle) = std::move(reminders);
        // Only the master has a checkbox picture with three states. A group toggle needs nothing
        // but its schedulers.
        if constexpr (std::same_as<T, UINotificationPartialToggle>) {
            const FieldInfo* image = T::StaticClass().FindField("m_checkboxImage");
            image->In<Ref<Image>>(toggle) = checkbox;
            for (auto [name, sprite] : {std::pair("m_checkboxNoneSprite", none),
                                        {"m_checkboxPartialSprite", some},
                                        {"m_checkboxFullSprite", all}}) {
                // The word template is needed because the expression depends on T. Without it the
                // compiler would read the < as a comparison.
                T::StaticClass().FindField(name)->template In<std::shared_ptr<Sprite>>(toggle) = sprite;
            }
        }
        object.SetActive(true);
        return toggle;
    }
    std::string Master() const {
        // Sprites are told apart by pointer, not by content. Whatever is neither all nor some
        // counts as "none", an image without a sprite included.
        const std::shared_ptr<Sprite>& shown = checkbox.GetSprite();
        return shown == all ? "all" : shown == some ? "some" : "none";
    }

    class Keeper : public Object {
    public:
        int reported = 0;
        void OnToggled(NotificationToggleEventData data) {
            for (const auto& scheduler : data.m_schedulersToSet) {
                scheduler->SetEnable(data.m_toggledValue);
            }
        }
        void OnReported() { ++reported; }
    } keeper;
    // Declared after keeper and so destroyed before it, since members go in reverse order. The
    // same holds for the subscription below.
    RouterSubscription toggled =
        EventRouter::Global().Subscribe(&keeper, {UIEventCode::Notifications_Toggled}, &Keeper::OnToggled);
    RouterSubscription reported =
        EventRouter::Global().Subscribe(&keeper, {AnalyticsEventCode::NotificationToggled}, &Keeper::OnReported);

    std::shared_ptr<Sprite> none = std::make_shared<Sprite>(), some = std::make_shared<Sprite>(),
                            all = std::make_shared<Sprite>();
    std::shared_ptr<Reminder> fuse = std::make_shared<Reminder>("fuse"),
                              service = std::make_shared<Reminder>("service"),
                              events = std::make_shared<Reminder>("events");
    // Must stay above checkbox, whose initialiser uses it as the parent.
    SceneObject& screen = SceneObject::Create("Screen");
    Image& checkbox = SceneObject::Create("Checkbox", &screen).AddComponent<Image>();
};

TEST_F(NotificationToggleTest, TheMasterShowsAndSwitchesAll) {
    // Only one of the two garage reminders is on, which makes that group half on before its toggle
    // exists.
    fuse->SetEnable(true);
    auto& garage = Add<UINotificationToggle>({fuse, service});
    auto& races = Add<UINotificationToggle>({events});
    // Added last, when the garage group has already gone on as a whole: two of the three reminders
    // are on, hence "some".
    auto& master = Add<UINotificationPartialToggle>({fuse, service, events});
    EXPECT_TRUE(garage.IsOn() && service->IsEnabled()) << "a group that is half on goes on as a whole";
    EXPECT_FALSE(races.IsOn());
    EXPECT_EQ(Master(), "some");
    EXPECT_EQ(keeper.reported, 0) << "showing them is no choice of the player's";

    races.SetOn(true);
    EXPECT_TRUE(events->IsEnabled());
    EXPECT_EQ(Master(), "all");
    EXPECT_EQ(keeper.reported, 1);

    // Everything is on already, so the first call asks for the state that is there. The second has
    // to reach both groups and all three reminders.
    master.SetOn(true);
    master.SetOn(false);
    EXPECT_FALSE(garage.IsOn() || races.IsOn() || fuse->IsEnabled() || service->IsEnabled() || events->IsEnabled());
    EXPECT_EQ(Master(), "none");
}

}  // namespace
}  // namespace gridlane

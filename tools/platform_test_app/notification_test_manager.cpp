// The lab's scene "Notifications": schedules notifications of the device, and takes them back.
#include "engine/core/log.h"
#include "engine/ui/label.h"
#include "engine/ui/text_field.h"
#include "platform/services/corvex_notifications.h"

namespace gridlane {

namespace {

// Every change goes through the service. This class only remembers which id belongs to which name,
// and asks for the state of each id in every frame.
class NotificationTestManager : public Component {
    DESCRIBE(NotificationTestManager, Component, m_name, m_title, m_description, m_channel, m_addCustomButton, m_list,
             AddDefaultNotification, AddCustomNotification, Remove)
protected:
    void OnCreated() override {
        CorvexNotifications::Create()->Initialize();
        Service().RequestAuthorization();
        // Fetches what the service already knows, so that the list isn't limited to what is added
        // from here on.
        m_ids = Service().GetNotifications();
        CorvexNotifications::NotificationReceived.Add(this, [](const std::map<std::string, std::string>& data) {
            Log::Info("A notification was shown, with " + JsonText(data));
        });
    }

    void OnFrame() override {
        // A custom notification needs a name, a title and a description. The channel may stay
        // empty.
        m_addCustomButton->SetInteractable(!m_name->Text().empty() && !m_title->Text().empty() &&
                                           !m_description->Text().empty());
        std::string list;
        for (const auto& [name, id] : m_ids) {
            // Remove leaves m_ids as it is, so an entry can outlast its notification. Entries of
            // unknown status are left out of the list instead of being erased.
            if (NotificationStatus status = Service().Centre().StatusOf(id); status != NotificationStatus::Unknown) {
                list += fmt::format("{}: {}\n", name, ToText(status));
            }
        }
        m_list->SetText(list.empty() ? "None" : list);
    }

private:
    // Remove gets these as plain numbers, from 0 for ScheduledByName to 4 for All. Whoever
    // reorders them changes what an existing number does.
    enum class Removal { ScheduledByName, DeliveredByName, AllScheduled, AllDelivered, All };
    static constexpr int kSecondsUntilShown = 5;

    static CorvexNotifications& Service() { return *CorvexNotifications::Get(); }

    // The ids are fetched again after each addition, since OnFrame lists only what is in m_ids.
    void Add(const CorvexDefinition& definition) {
        Service().AddLocalNotification(definition);
        m_ids = Service().GetNotifications();
    }

    // The name is fixed, and m_ids has one entry for each name, so pressing this repeatedly never
    // gives more than one line in the list.
    void AddDefaultNotification() {
        Add({.m_notificationName = "Default Notification",
             .m_title = "Default Notification",
             .m_body = "This is a Default Notification",
             .m_fireSecondsFromNow = kSecondsUntilShown,
             .m_parameters = {{"key1", "value1"}, {"key2", "value2"}}});
    }

    void AddCustomNotification() {
        Add({.m_notificationName = m_name->Text(),
             .m_title = m_title->Text(),
             .m_body = m_description->Text(),
             .m_androidChannelId = m_channel->Text(),
             .m_fireSecondsFromNow = kSecondsUntilShown});
    }

    // A number outside the enumeration matches no case and does nothing. The two removals by name
    // read the same text field as AddCustomNotification, so the default notification is taken back
    // by typing "Default Notification" there.
    void Remove(int removal) {
        switch (static_cast<Removal>(removal)) {
            case Removal::ScheduledByName:
                return Service().RemoveLocalScheduledNotification(m_name->Text());
            case Removal::DeliveredByName:
                return Service().RemoveLocalDeliveredNotification(m_name->Text());
            case Removal::AllScheduled:
                return Service().RemoveAllLocalScheduledNotifications();
            case Removal::AllDelivered:
                return Service().RemoveAllLocalDeliveredNotifications();
            case Removal::All:
                return Service().RemoveAllLocalNotifications();
        }
    }

    Ref<TextField> m_name, m_title, m_description, m_channel;
    Ref<Button> m_addCustomButton;
    Ref<Label> m_list;
    std::map<std::string, int> m_ids;  // by name; stored here, because the service logs every query
};
DESCRIBED(NotificationTestManager)

}  // namespace

}  // namespace gridlane

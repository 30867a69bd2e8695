// One kind of reminder, such as "your fusion is finished" or "an event ends soon".
#pragma once

#include <optional>

#include "engine/core/describe.h"
#include "platform/notifications/notification_definition.h"

namespace gridlane {

/// Each kind is an asset in data/assets/reminders. Whether the player wants it is saved under the notification name in
/// that asset. A subclass only decides what is due next. The texts in the asset are language keys.
class NotificationScheduler : public Object {
    DESCRIBE(NotificationScheduler, Object, name, m_notificationData, m_notificationOffsetSeconds, m_extraDefs)
public:
    std::string name;

    bool IsEnabled() const;
    /// Switching it off also cancels what it has posted.
    void SetEnable(bool enable);
    /// Posts the next reminder, if one is due.
    void ScheduleIfNecessary() const;

protected:
    struct Reminder {
        DateTime at;  // by the server's clock
        std::string body;
    };

    virtual std::optional<Reminder> Next(DateTime now) const = 0;

    /// How long before a moment the player is reminded of it.
    TimeSpan Offset() const { return TimeSpan::FromSeconds(m_notificationOffsetSeconds); }
    const std::string& BodyKey() const { return m_notificationData.m_body; }
    /// A reminder with the text of the asset. None when `at` is past or less than a second away.
    std::optional<Reminder> PlainReminder(DateTime at, DateTime now) const;
    /// Finds the earliest of many reminders: replaces `first` when the one for `subject`, whose name is put into the
    /// text, comes sooner.
    void KeepEarlier(std::optional<Reminder>& first, std::optional<DateTime> at, const std::string& subject,
                     DateTime now) const;

private:
    CorvexDefinition m_notificationData;
    int m_notificationOffsetSeconds = 3600;
    std::vector<CorvexHashEntryDef> m_extraDefs{{"smallIcon", "small_icon"}, {"largeIcon", "large_icon"}};
};

}  // namespace gridlane

// One kind of reminder: "your fusion is finished", "an event ends soon".
#pragma once

#include <optional>

#include "engine/core/describe.h"
#include "platform/notifications/notification_definition.h"

namespace gridlane {

/// An asset of data/assets/reminders. Whether the player wants it is kept under the name that it has there. A kind only
/// says what is due next; its texts are keys.
class NotificationScheduler : public Object {
    DESCRIBE(NotificationScheduler, Object, name, m_notificationData, m_notificationOffsetSeconds, m_extraDefs)
public:
    std::string name;

    bool IsEnabled() const;
    void SetEnable(bool enable);
    /// Posts one reminder at most.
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
    /// With the asset's own words. None when that is less than a second away.
    std::optional<Reminder> PlainReminder(DateTime at, DateTime now) const;
    /// For the first of many: a reminder of `subject`, whose name fills the words, takes the place of a later one.
    void KeepEarlier(std::optional<Reminder>& first, std::optional<DateTime> at, const std::string& subject,
                     DateTime now) const;

private:
    CorvexDefinition m_notificationData;
    int m_notificationOffsetSeconds = 3600;
    std::vector<CorvexHashEntryDef> m_extraDefs{{"smallIcon", "small_icon"}, {"largeIcon", "large_icon"}};
};

}  // namespace gridlane

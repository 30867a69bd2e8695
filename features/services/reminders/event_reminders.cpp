// Reminders of timed events, for a player who has unlocked them.
#include "features/events/event_manager.h"
#include "features/services/reminders/notification_scheduler.h"
#include "match/events/event_gl.h"
#include "platform/time/time_utils.h"

namespace gridlane {

/// Of all events it picks the one whose reminder is due first.
class EventNotificationScheduler : public NotificationScheduler {
    DESCRIBE(EventNotificationScheduler, NotificationScheduler, m_events)
protected:
    /// When to remind the player of the event; none when they shouldn't be.
    virtual std::optional<DateTime> TimeFor(const EventGL& event, DateTime now) const = 0;

    // The subclasses read this in TimeFor without a check, because Next calls TimeFor only once it
    // has found the manager there.
    Use<EventManager> m_events;

private:
    // A subclass supplies one moment per event, and KeepEarlier leaves out the empty and past
    // ones. So an event whose moment has gone by can't hide a later one.
    std::optional<Reminder> Next(DateTime now) const override {
        std::optional<Reminder> first;
        if (m_events && m_events->HasUnlockedEvents()) {
            for (const auto& event : m_events->Events()) {
                KeepEarlier(first, TimeFor(*event, now), event->m_eventData.m_name, now);
            }
        }
        return first;
    }
};
DESCRIBED(EventNotificationScheduler)

class EventStartingSoonNotificationsScheduler : public EventNotificationScheduler {
    DESCRIBE(EventStartingSoonNotificationsScheduler, EventNotificationScheduler)

    std::optional<DateTime> TimeFor(const EventGL& event, DateTime) const override {
        bool mayEnter = m_events->IsEligibleForEvent(event.Id());
        // With an offset of 3600 seconds, an event that starts at 18:00 is announced at 17:00.
        // From 17:00 on, KeepEarlier drops it.
        return mayEnter ? std::optional(event.m_eventData.m_startDateTime - Offset()) : std::nullopt;
    }
};
DESCRIBED(EventStartingSoonNotificationsScheduler)

class EventFinishingSoonNotificationsScheduler : public EventNotificationScheduler {
    DESCRIBE(EventFinishingSoonNotificationsScheduler, EventNotificationScheduler)

    std::optional<DateTime> TimeFor(const EventGL& event, DateTime) const override {
        bool hasEntered = m_events->HasPlayerData(event.Id());
        // Only events for which the player has data count here, whereas the starting reminder asks
        // for eligibility.
        return hasEntered ? std::optional(event.m_eventData.m_endDateTime - Offset()) : std::nullopt;
    }
};
DESCRIBED(EventFinishingSoonNotificationsScheduler)

class EventTicketsFullNotificationsScheduler : public EventNotificationScheduler {
    DESCRIBE(EventTicketsFullNotificationsScheduler, EventNotificationScheduler)

    std::optional<DateTime> TimeFor(const EventGL& event, DateTime now) const override {
        if (!m_events->HasPlayerData(event.Id()) || !event.IsRunning(now)) {
            return std::nullopt;
        }
        TimeSpan wait = m_events->GetTimeUntilTicketsFull(event.Id());
        // INVALID_TIME is ruled out before the wait is added to `now`. Tickets that fill up at or
        // after the end are no use: with a wait of two hours and 90 minutes left, there is no
        // reminder.
        bool isInTime = wait != TimeUtils::INVALID_TIME && now + wait < event.m_eventData.m_endDateTime;
        // No offset is taken off, since this reminder tells of the moment itself.
        return isInTime ? std::optional(now + wait) : std::nullopt;
    }
};
DESCRIBED(EventTicketsFullNotificationsScheduler)

}  // namespace gridlane

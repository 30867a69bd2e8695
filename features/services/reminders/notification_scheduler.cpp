/*
 * Does the work common to all kinds of reminder: it saves the switch, and posts what a subclass
 * returns from Next. ScheduleIfNecessary asks Next only when the switch is on, then turns the
 * moment into whole seconds from now. PlainReminder and KeepEarlier help subclasses build a
 * reminder that still lies ahead, with its text already localised.
 */
#include "features/services/reminders/notification_scheduler.h"

#include "contracts/game/game.h"
#include "platform/corvex_player_prefs.h"
#include "platform/languages/localisation.h"
#include "platform/services/corvex_notifications.h"

namespace gridlane {

DESCRIBED(NotificationScheduler)

bool NotificationScheduler::IsEnabled() const {
    // A missing key reads as 0, so a kind is off until it is switched on.
    return CorvexPlayerPrefs::GetInt(m_notificationData.m_notificationName, 0, false) == 1;
}

void NotificationScheduler::SetEnable(bool enable) {
    CorvexPlayerPrefs::SetInt(m_notificationData.m_notificationName, enable ? 1 : 0, false);
    if (!enable && CorvexNotifications::Exists()) {
        CorvexNotifications::Get()->RemoveLocalScheduledNotification(m_notificationData.m_notificationName);
    }
}

void NotificationScheduler::ScheduleIfNecessary() const {
    DateTime now = Game::ServerTime();
    std::optional<Reminder> reminder = IsEnabled() ? Next(now) : std::nullopt;
    double seconds = reminder ? std::trunc((reminder->at - now).TotalSeconds()) : -1;
    // The range is checked while the value is still a double, because casting one that doesn't fit
    // an int is undefined. The -1 for "no reminder" leaves here too.
    if (seconds < 0 || seconds > std::numeric_limits<int>::max()) {
        return;
    }
    // A copy, so that the asset keeps its language keys and the next post can be localised afresh.
    CorvexDefinition definition = m_notificationData;
    definition.m_title = Localisation::Localise(definition.m_title);
    definition.m_body = reminder->body;
    definition.m_fireSecondsFromNow = static_cast<int>(seconds);
    definition.m_parameters = m_extraDefs;
    CorvexNotifications::Get()->AddLocalNotification(definition);
}

std::optional<NotificationScheduler::Reminder> NotificationScheduler::PlainReminder(DateTime at, DateTime now) const {
    if (at - now < TimeSpan::FromSeconds(1)) {
        return std::nullopt;
    }
    return Reminder{at, Localisation::Localise(BodyKey())};
}

void NotificationScheduler::KeepEarlier(std::optional<Reminder>& first, std::optional<DateTime> at,
                                        const std::string& subject, DateTime now) const {
    // On a tie the one found first stays.
    if (at && *at > now && (!first || *at < first->at)) {
        first = {*at, Localisation::LocaliseFormat(BodyKey(), subject)};
    }
}

}  // namespace gridlane

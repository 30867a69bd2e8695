/*
 * Plays the part of the phone's notification service: it holds a schedule, shows what has come due
 * and manages the player's permission. Send puts a notification into the schedule, and Tick takes
 * it out again through TakeDue and shows it if permission and channel allow. A request for
 * permission goes through three states: RequestPermission sets Waiting, Tick opens the dialog, and
 * OnAnswer stores the result. Changes to the schedule and the answer are saved at once, while
 * channels and displayed ids live in memory only and must be set up again in each run.
 */
#include "platform/notifications/notification_centre.h"

#include <fstream>

#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "engine/program/desktop.h"
#include "engine/program/program.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/data_folder.h"
#include "platform/device_facts.h"
#include "platform/languages/localisation.h"
#include "platform/player_file.h"
#include "platform/system_dialog.h"

namespace gridlane {

// Registers the file, so that it is deleted together with the saved game.
static const PlayerFile s_schedule("notifications.json");

static std::filesystem::path ScheduleFile() {
    return DataFolder::Path() / "notifications.json";
}

NotificationCentre::NotificationCentre() : m_kept(ObjectFileSerialiser<Kept>::LoadOrDefault(ScheduleFile())) {
    // The result is ignored on purpose: this takes what is overdue out of the schedule without
    // showing it.
    TakeDue();
    Program::WhilePaused().Add(this, &NotificationCentre::Tick);
}

void NotificationCentre::Save() const {
    ObjectFileSerialiser<Kept>::SaveIfPossible(ScheduleFile(), m_kept);
}

// ---- The schedule

int NotificationCentre::Send(Notification notification) {
    // If lastId is 7, a notification without an id gets 8. One that brings 12 keeps it and raises
    // lastId to 12, so the next new one gets 13.
    int id = notification.id = notification.id > 0 ? notification.id : m_kept.lastId + 1;
    m_kept.lastId = std::max(m_kept.lastId, id);
    std::erase_if(m_kept.scheduled, [id](const Notification& other) { return other.id == id; });
    m_kept.scheduled.push_back(std::move(notification));
    Save();
    return id;
}

void NotificationCentre::CancelScheduled(int id) {
    if (std::erase_if(m_kept.scheduled, [id](const Notification& notification) { return notification.id == id; })) {
        Save();
    }
}

void NotificationCentre::CancelAllScheduled() {
    if (!std::exchange(m_kept.scheduled, {}).empty()) {
        Save();
    }
}

NotificationStatus NotificationCentre::StatusOf(int id) const {
    // The schedule is asked first: an id that was shown and then sent again counts as Scheduled.
    if (std::ranges::count(m_kept.scheduled, id, &Notification::id) > 0) {
        return NotificationStatus::Scheduled;
    }
    return std::ranges::count(m_displayed, id) > 0 ? NotificationStatus::Delivered : NotificationStatus::Unknown;
}

// ---- The permission

void NotificationCentre::RequestPermission() {
    // While a question is waiting or open, Permission() returns RequestPending, so a second
    // request changes nothing.
    if (Permission() == PermissionStatus::NotRequested || Permission() == PermissionStatus::Denied) {
        m_question = Question::Waiting;
    }
}

PermissionStatus NotificationCentre::Permission() const {
    if (m_question != Question::None) {
        return PermissionStatus::RequestPending;
    }
    if (DeviceFacts::g_fOSVersion < 13) {  // older phones don't ask
        return PermissionStatus::Allowed;
    }
    // A kept text that names no status counts as NotRequested.
    return EnumFromText<PermissionStatus>(m_kept.permission).value_or(PermissionStatus::NotRequested);
}

void NotificationCentre::Ask() {
    // This is set before the dialog is shown, so that nothing overwrites the None that OnAnswer
    // sets. Open also keeps Tick from asking again in the next frame.
    m_question = Question::Open;
    SystemDialog::ShowSystemDialog(
        Localisation::Localise("NOTIFICATIONS_PERMISSION_TITLE"), Localisation::Localise("NOTIFICATIONS_PERMISSION"),
        Localisation::Localise("NOTIFICATIONS_ALLOW"), Localisation::Localise("NOTIFICATIONS_DONT_ALLOW"),
        WhileAlive(this, &NotificationCentre::OnAnswer));
}

void NotificationCentre::OnAnswer(bool allows) {
    m_question = Question::None;
    m_kept.permission = ToText(allows ? PermissionStatus::Allowed : PermissionStatus::Denied);
    Save();
}

// ---- Showing

void NotificationCentre::Tick() {
    if (m_question == Question::Waiting && !SystemDialog::IsOpen()) {
        Ask();
    }
    // What is due has left the schedule even if it isn't shown: without permission, a registered
    // channel or an importance above 0 it is dropped, not kept for later.
    for (const Notification& notification : TakeDue()) {
        auto channel = m_channels.find(notification.channel);
        if (Permission() == PermissionStatus::Allowed && channel != m_channels.end() &&
            channel->second.importance > 0) {
            Show(notification);
        }
    }
}

std::vector<NotificationCentre::Notification> NotificationCentre::TakeDue() {
    // The time is read once, so that copying and erasing below pick the same notifications.
    auto isDue = [now = Clock::UtcNow().UnixSeconds()](const Notification& one) { return one.fireTime <= now; };
    std::vector<Notification> due;
    std::ranges::copy_if(m_kept.scheduled, std::back_inserter(due), isDue);
    if (std::erase_if(m_kept.scheduled, isDue) > 0) {
        Save();
    }
    // The earliest comes first; those with the same time keep the order in which they were sent.
    std::ranges::stable_sort(due, {}, &Notification::fireTime);
    return due;
}

void NotificationCentre::Show(const Notification& notification) {
    Desktop::Notify(notification.title, notification.text);
    std::ofstream(DataFolder::Path() / "notifications.log", std::ios::app)
        << Clock::UtcNow().ToText("yyyy-MM-dd HH:mm:ss") << "  " << notification.title << ": " << notification.text
        << '\n';
    // Noted before the signal, so that a listener that calls StatusOf already gets Delivered.
    m_displayed.push_back(notification.id);
    Received.Raise(notification.intentData);
}

}  // namespace gridlane

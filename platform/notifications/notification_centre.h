// The phone's local notifications on this machine: they appear on the desktop, as long as the game runs.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/members.h"
#include "engine/core/signal.h"

namespace gridlane {

NAMED_ENUM(PermissionStatus, int, NotRequested, Allowed, Denied, DeniedDontAskAgain, RequestPending,
           NotificationsBlockedForApp)
NAMED_ENUM(NotificationStatus, int, Unknown, Scheduled, Delivered)

/// Keeps the schedule and the player's permission in notifications.json of the data folder, and writes what it has
/// shown into notifications.log. What came due while the game didn't run is dropped.
class NotificationCentre : public Object {
public:
    struct Notification {
        int id = 0;  // 0: it gets a new id
        std::string channel{};
        std::string title{};
        std::string text{};
        int64_t fireTime = 0;  // in seconds since 1970
        std::string smallIcon{};
        std::string largeIcon{};
        std::string intentData{};
        MEMBERS(Notification, id, channel, title, text, fireTime, smallIcon, largeIcon, intentData)
    };
    struct Channel {
        std::string name{};
        std::string description{};
        int importance = 0;  // 0: its notifications aren't shown
    };

    /// Raised when a notification was shown, with its intentData.
    Signal<std::string> Received;

    NotificationCentre();

    void RegisterChannel(const std::string& id, Channel channel) { m_channels[id] = std::move(channel); }
    /// Schedules a notification and returns its id. It replaces one that has the same id.
    int Send(Notification notification);
    void CancelScheduled(int id);
    void CancelDisplayed(int id) { std::erase(m_displayed, id); }
    void CancelAllScheduled();
    void CancelAllDisplayed() { m_displayed.clear(); }
    NotificationStatus StatusOf(int id) const;
    const std::vector<Notification>& Scheduled() const { return m_kept.scheduled; }

    /// Asks the player for permission, unless they have given it. Call it only when they have just asked for
    /// notifications: this phone has no settings in which they could take back a refusal.
    void RequestPermission();
    PermissionStatus Permission() const;

    /// Asks the question that is waiting, and shows what is due. Called in each frame, and while the game is minimised.
    void Tick();

private:
    struct Kept {
        std::string permission = "NotRequested";  // a PermissionStatus
        int lastId = 0;
        std::vector<Notification> scheduled{};
        MEMBERS(Kept, permission, lastId, scheduled)
    };
    enum class Question { None, Waiting, Open };

    void Ask();
    void OnAnswer(bool allows);
    std::vector<Notification> TakeDue();
    void Show(const Notification& notification);
    void Save() const;

    Kept m_kept;
    std::map<std::string, Channel> m_channels;
    std::vector<int> m_displayed;
    Question m_question = Question::None;
};

}  // namespace gridlane

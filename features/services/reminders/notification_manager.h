// Reminds players who have minimised the game of what becomes ready, or ends, while they are away.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/services/i_notifications_service.h"
#include "engine/scene/component.h"
#include "features/home/popups/ui_notification_toggle.h"
#include "foundation/dependency_injector.h"

namespace gridlane {

/// Nothing is scheduled while the game is in front. Each time it is minimised, all reminders are cleared, and each kind
/// that is switched on posts the next one that is due. This happens only if the player has agreed once, either when the
/// game asked or by a switch in the options.
class NotificationManager : public Component,
                            public INotificationsService,
                            public INotificationSchedulingService,
                            public IGamePart {
    DESCRIBE(NotificationManager, Component, m_notificationSchedulers, m_dependencyInjector)
public:
    bool NotificationsUserPromptTriggered() const override;
    bool NotificationsRegistered() const override;
    void TryRegisterNotifications();

    const std::vector<std::shared_ptr<NotificationScheduler>>& Schedulers() const { return m_notificationSchedulers; }
    void ScheduleNotifications();
    void ScheduleNotification(const std::string& schedulerName) override;
    /// Nobody is reminded of what another player has left behind.
    void ForgetPlayer() override;
    /// Nor of what the last run has scheduled: whoever is back sees for themselves.
    void OnBootSynced(const GameSyncResponseDto&) override;

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnPause(bool paused) override;

private:
    void OnRegister(bool wantsThem);
    void OnRefused();
    void OnMasterToggled(bool isOn);
    void OnToggled(NotificationToggleEventData toggle);

    std::vector<std::shared_ptr<NotificationScheduler>> m_notificationSchedulers;
    Use<IDependencyInjector> m_dependencyInjector;
    Subscriptions m_routerSubscriptions;
};

}  // namespace gridlane

/*
 * Hands the game's notification calls to one Android strategy, which Initialize creates and
 * OnFrame ticks. RequestAuthorization runs as a routine whose answer arrives in OnAuthorization: a
 * refusal raises Refused, a consent leads through the Firebase dependency check to
 * InitializeFirebase. Initialize has to come first, because the calls that forward to the strategy
 * don't check that it exists.
 */
#include "platform/services/corvex_notifications.h"

#include "engine/core/while_alive.h"
#include "platform/corvex_core.h"
#include "platform/remote_config/firebase_check_and_fix_dependencies.h"

namespace gridlane {

DESCRIBED(CorvexNotifications)

void CorvexNotifications::Initialize() {
    // A second call ends here, so neither the strategy nor the handler component is made twice.
    if (m_notificationStrategy) {
        return;
    }
    m_notificationStrategy = std::make_shared<AndroidNotificationStrategy>();
    m_notificationStrategy->Init();
    m_notificationStrategy->SetPushNotificationHandler(Owner().AddComponent<PushNotificationHandler>());
}

void CorvexNotifications::OnFrame() {
    if (m_notificationStrategy) {
        m_notificationStrategy->Tick();
    }
}

void CorvexNotifications::RequestAuthorization() {
    StartRoutine(m_notificationStrategy->RequestAuthorization(WhileAlive(this, &CorvexNotifications::OnAuthorization)));
}

void CorvexNotifications::OnAuthorization(bool isGiven) {
    if (!isGiven) {
        CorvexCore::Log(
            "CorvexNotifications::Request Authorization. Authorization not given - Local and Remote Notifications wont "
            "work");
        Refused.Raise();
        return;
    }
    CorvexCore::Log("CorvexNotifications::Request Authorization. Local and Push Tokens will be enabled");
    FirebaseCheckAndFixDependencies::StartDependencyCheck(
        [start = WhileAlive(this, &CorvexNotifications::InitializeFirebase)](bool) {
            // The check's callback doesn't start Firebase itself but passes the start on to the
            // main thread.
            CorvexCore::ExecuteOnMainThread(start);
        });
}

void CorvexNotifications::RemoveAllLocalNotifications() {
    RemoveAllLocalDeliveredNotifications();
    RemoveAllLocalScheduledNotifications();
}

}  // namespace gridlane

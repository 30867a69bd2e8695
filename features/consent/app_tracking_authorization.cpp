/*
 * Keeps the player's answer to the tracking question in the preferences and shows the dialog only
 * while no answer is stored. A request ends in one of three ways: nothing happens on a phone
 * without the question, a stored answer goes back through the main thread, or the dialog's
 * callback stores the choice and then reports it.
 */
#include "features/consent/app_tracking_authorization.h"

#include "engine/core/preferences.h"
#include "engine/program/main_thread.h"
#include "platform/languages/localisation.h"
#include "platform/phone.h"
#include "platform/system_dialog.h"

namespace gridlane {

DESCRIBED(AppTrackingAuthorization)

static constexpr char kStatusKey[] = "AppTrackingAuthorization";

bool AppTrackingAuthorization::IsAppTrackingPermissionRequired() {
    return Phone::Current().asksForTrackingPermission;
}

AppTrackingAuthorization::Status AppTrackingAuthorization::AuthorizationStatus() {
    // The number is cast without a check, so the order of the enumerators is part of the stored
    // format: NotDetermined is 0, Denied 2 and Authorized 3.
    return static_cast<Status>(Preferences::GetInt(kStatusKey));
}

bool AppTrackingAuthorization::HasAppTrackingDecisionBeenMade() {
    // Restricted and Denied count as decisions too, so neither leads to the dialog again.
    return AuthorizationStatus() != Status::ATTrackingManagerAuthorizationStatusNotDetermined;
}

bool AppTrackingAuthorization::HasAppTrackingAuthorizationBeenGiven() {
    return AuthorizationStatus() == Status::ATTrackingManagerAuthorizationStatusAuthorized;
}

void AppTrackingAuthorization::RequestAppTrackingAuthorization(std::function<void(Status)> answered) {
    if (!IsAppTrackingPermissionRequired()) {
        return;
    }
    if (HasAppTrackingDecisionBeenMade()) {
        // The status is read inside the lambda, so the caller gets what is stored when it runs.
        MainThread::Answer([answered = std::move(answered)] { answered(AuthorizationStatus()); });
        return;
    }
    SystemDialog::ShowSystemDialog(
        Localisation::Localise("APP_TRACKING_TITLE"), Localisation::Localise("APP_TRACKING_MESSAGE"),
        Localisation::Localise("APP_TRACKING_ALLOW"), Localisation::Localise("APP_TRACKING_REFUSE"),
        [answered = std::move(answered)](bool isAllowed) {
            // Must come before the callback, which reads the status back from the preferences and
            // would otherwise still report NotDetermined.
            Preferences::SetInt(kStatusKey,
                                static_cast<int>(isAllowed ? Status::ATTrackingManagerAuthorizationStatusAuthorized
                                                           : Status::ATTrackingManagerAuthorizationStatusDenied));
            answered(AuthorizationStatus());
        });
}

}  // namespace gridlane

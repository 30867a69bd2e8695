// The system's own question, on phones that have one: may this app follow the player into others?
#pragma once

#include <functional>

#include "engine/scene/component.h"

namespace gridlane {

/// An Android device has no such question. Phone::asksForTrackingPermission turns the one that we stand in for into one
/// that has.
class AppTrackingAuthorization : public Component {
    DESCRIBE(AppTrackingAuthorization, Component)
public:
    NAMED_ENUM_IN_CLASS(ATTrackingManagerAuthorizationStatus, int, ATTrackingManagerAuthorizationStatusNotDetermined,
                        ATTrackingManagerAuthorizationStatusRestricted, ATTrackingManagerAuthorizationStatusDenied,
                        ATTrackingManagerAuthorizationStatusAuthorized)
    using Status = ATTrackingManagerAuthorizationStatus;

    static bool IsAppTrackingPermissionRequired();
    static Status AuthorizationStatus();
    static bool HasAppTrackingDecisionBeenMade();
    static bool HasAppTrackingAuthorizationBeenGiven();
    /// The player is asked once; from then on the system gives the same answer. Never answers where there is no such
    /// question.
    void RequestAppTrackingAuthorization(std::function<void(Status)> answered);
};

}  // namespace gridlane

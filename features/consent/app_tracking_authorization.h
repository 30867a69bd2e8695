// The system's own question on some phones: may this app track the player across other apps?
#pragma once

#include <functional>

#include "engine/scene/component.h"

namespace gridlane {

/// Android devices don't ask this question. Phone::asksForTrackingPermission makes the phone that we stand in for a
/// device that does.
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
    /// The player is asked only once; after that the system gives the same answer. If the system has no such question,
    /// `answered` is never called.
    void RequestAppTrackingAuthorization(std::function<void(Status)> answered);
};

}  // namespace gridlane

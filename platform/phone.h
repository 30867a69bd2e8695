#pragma once

#include <string>
#include <vector>

#include "engine/core/members.h"

namespace gridlane {

/// The Android phone that the program stands in for on a desktop: what it answers where the machine has no such fact.
/// data/settings/phone.json can change single answers; tests and debug panels change them while the game runs.
struct Phone {
    std::string manufacturer = "Gridlane";
    std::string model = "Desktop";
    std::string operatingSystem = "Android OS 13 / API-33 (desktop)";
    std::string bundleIdentifier = "com.gridlane.game";
    std::string bundleVersion = "21.10.02";  // the game's one version; sent with every request
    std::string productName = "Gridlane";
    std::string launchArguments{};                           // used instead of the command line, unless empty
    std::string filesFolder{};                               // where old versions of the game saved; a desktop has none
    std::string accelerometer = "Desktop without a sensor";  // emulators give themselves away here
    float screenDotsPerInch = 0;                             // 0: unknown
    float screenKeyboardHeight = 0;  // the share of the screen that its keyboard covers; a desktop has a real one
    bool isTelevision = false;
    bool hasCameraPermission = false;
    std::vector<std::string> installedApps{};
    float secondsUntilDialogsAnswerThemselves = 0;  // they answer yes, for runs that nobody watches; 0: never

    bool hasAppPlatform = true;         // it provides remote configuration and push messages
    std::string expansionFileFolder{};  // where the store keeps the game's second file; empty: it comes in one piece

    bool isConnected = true;
    int networkType = 1;     // 0 mobile, 1 wireless
    int networkSubtype = 0;  // the kind of mobile network, 1 to 15

    std::string advertisingId;  // empty: one is made for each installation
    bool limitsAdTracking = false;
    bool asksForTrackingPermission = false;  // the system asks before an app tracks the player; Android doesn't
    std::string appSetId = "00000000-0000-0000-0000-000000000000";
    std::string appSetIdStatus = "Success";  // "In Progress" while it is being fetched

    MEMBERS(Phone, manufacturer, model, operatingSystem, bundleIdentifier, bundleVersion, productName, launchArguments,
            filesFolder, accelerometer, screenDotsPerInch, screenKeyboardHeight, isTelevision, hasCameraPermission,
            installedApps, secondsUntilDialogsAnswerThemselves, hasAppPlatform, expansionFileFolder, isConnected,
            networkType, networkSubtype, advertisingId, limitsAdTracking, asksForTrackingPermission, appSetId,
            appSetIdStatus)

    /// Whether nobody is playing, so that the dialogs have to answer themselves.
    bool IsUnattended() const { return secondsUntilDialogsAnswerThemselves > 0; }

    static Phone& Current();
};

}  // namespace gridlane

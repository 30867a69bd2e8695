#pragma once

#include <string>

#include "engine/scene/routine.h"

namespace gridlane {

/// The identifiers by which the device is known: to the server, to its own settings files, to advertisers.
class DeviceIdentity {
public:
    /// 32 lower-case hexadecimal digits, made on the first start and kept in "deviceid.dat" for ever.
    static std::string DeviceIdentifier();
    /// These are the same, because the phone that the program stands in for has no other identifier.
    static std::string VendorIdentifier() { return DeviceIdentifier(); }
    static std::string AndroidDeviceIdentifier() { return DeviceIdentifier(); }
    /// Reads the id from the data folder, or makes one. Called when the game starts.
    static void LoadDeviceId();

    /// The identifier for advertisers; all zeros for a player who doesn't want to be tracked.
    static std::string AdvertisingIdentifier();
    static std::string AdvertisingIdentifierWithFallback();

    /// An identifier that all games of one maker share on this device. It is known a few frames after the start.
    static const std::string& AppSetId() { return s_appSetId; }
    static bool IsAppSetIdAvailable() { return !s_appSetId.empty(); }
    static Routine FetchAppSetId();

private:
    static inline std::string s_appSetId;
};

}  // namespace gridlane

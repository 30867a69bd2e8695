#pragma once

#include <string>

namespace gridlane {

/// By what the device is known: to the server, to its own settings files, to advertisers.
class DeviceIdentity {
public:
    /// 32 lower-case hexadecimal digits, made on the first start and kept for ever.
    static std::string DeviceIdentifier();
    /// Reads the id again, from the data folder of now.
    static void LoadDeviceId();
};

}  // namespace gridlane

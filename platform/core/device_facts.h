#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_type.h"

namespace gridlane {

/// What the game asks about the device that it runs on. The answers are those of an Android phone: facts of this
/// machine, and where it has none, what data/settings/phone.json says (see Phone).
class DeviceFacts {
public:
    NAMED_ENUM_IN_CLASS(ConnectionType, int, Unknown = -1, None, Wifi, Mobile2G, Mobile3G, Mobile4G, Mobile5G)

    /// 0, 1 or 2 (tables may say more): how good the pictures may be that the device draws. Found out once.
    static int GetDevicePowerIndex();

    static bool IsInternetAvailable();
    static ConnectionType GetConnectionType();
};

}  // namespace gridlane

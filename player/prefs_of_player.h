// Settings that belong to the player, not to the device.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/guid.h"

namespace gridlane {

/// Like CorvexPlayerPrefs, but several players may use a device, and each has settings of their own: what they have
/// seen, what they were told. They are kept by the id of the player who is logged in, and return with them. All are
/// deleted with the saved game.
class PrefsOfPlayer {
public:
    static int32_t GetInt(std::string_view key, int32_t defaultValue);
    static bool GetBool(std::string_view key, bool defaultValue);
    static std::string GetString(std::string_view key, std::string_view defaultValue);
    /// Empty also if the list can't be read.
    static std::vector<GUID> GetGuids(std::string_view key);

    static void SetInt(std::string_view key, int32_t value);
    static void SetBool(std::string_view key, bool value);
    static void SetString(std::string_view key, std::string_view value);
    static void SetGuids(std::string_view key, const std::vector<GUID>& value);

    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
};

}  // namespace gridlane

#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_type.h"

namespace gridlane {

/// What the game asks about the device that it runs on. The answers are those of an Android phone: they are facts about
/// this machine, and Phone gives those that it lacks.
class DeviceFacts {
public:
    NAMED_ENUM_IN_CLASS(ConnectionType, int, Unknown = -1, None, Wifi, Mobile2G, Mobile3G, Mobile4G, Mobile5G)

    static constexpr int kShaderLevel = 40;  // shader model 4.0, which the engine needs

    static inline std::string g_sManufacturer;
    static inline std::string g_sModel;
    static inline std::string g_sGPU;
    static inline float g_fOSVersion = 0;  // 8.1 for "Android OS 8.1.0"

    /// Called when the game starts.
    static void ReadDeviceFacts();
    static void LogSystemSpecs();
    static void LogStorage();

    /// How good the graphics can be on this device: 0, 1 or 2, or more if the tables of data/settings/device_power.json
    /// say so. It is worked out once.
    static int GetDevicePowerIndex();
    /// The quality level for Graphics that suits this device.
    static int GetQualityLevel() { return std::clamp(GetDevicePowerIndex() - 1, 0, 2); }

    static bool IsDeviceTV() { return IsDeviceAndroidTV(); }
    static bool IsDeviceAndroidTV();
    static bool IsDeviceAmazon();
    static bool IsDeviceAmazonTV() { return IsDeviceTV() && IsDeviceAmazon(); }
    static bool IsDeviceAndroid() { return true; }
    static bool IsDeviceIOS() { return false; }
    static bool IsDeviceEditor() { return false; }
    static bool IsDeviceTVOS() { return false; }
    /// Whether the screen is larger than six inches.
    static bool IsDeviceTablet();
    static bool IsAndroidMOrHigher() { return g_fOSVersion >= 5.99; }

    static std::string ProcessorType();
    static int ProcessorCount();

    /// These are in bytes.
    static int64_t GetTotalMemAvailable();
    static int64_t GetTotalMemFree();
    static int64_t GetProcessMemUsed();
    /// The disk on which the player's data lies.
    static int64_t GetFreeStorageBytes();
    static int64_t GetTotalStorageBytes();

    static ConnectionType GetConnectionType();
    static bool IsInternetAvailable();

    /// The country as two letters; empty when the device names none.
    static std::string GetSystemCountry();
    static std::vector<std::string> GetCommandLineArgs();
    static bool IsAppInstalledOnDevice(std::string_view packageId);
    static bool HasCameraPermissions();

    static std::string GetBundleIdentifier();
    static std::string GetBundleVersion();
    static std::string GetProductName();

    static float ReadOSVersion(std::string_view operatingSystem);
};

}  // namespace gridlane

/*
 * Answers questions about the device from three sources: the Phone record, the system's files
 * under /proc, and the graphics device and window. ReadDeviceFacts copies the names and the
 * version into static fields, which the log and the power index use later, so it has to run before
 * them. Most other answers are worked out afresh at each call. The power index is the exception:
 * it is kept from its first use.
 */
#include "platform/device_facts.h"

#include <unicode/locid.h>
#include <unistd.h>

#include <charconv>
#include <filesystem>
#include <glm/geometric.hpp>
#include <thread>

#include "engine/core/file.h"
#include "engine/core/format.h"
#include "engine/view/compute_shader.h"
#include "engine/view/graphics_device.h"
#include "engine/view/window.h"
#include "foundation/text/compare.h"
#include "foundation/text/object_file_serialiser.h"
#include "foundation/text/split.h"
#include "platform/corvex_core.h"
#include "platform/data_folder.h"
#include "platform/device_identity.h"
#include "platform/device_power.h"
#include "platform/phone.h"

namespace gridlane {

namespace {

constexpr int64_t k_uMegabyte = 1048576;

/// A value from one of the system's files with lines such as "MemTotal:   16384 kB".
std::string SystemFact(const char* file, std::string_view name) {
    // A file that can't be read counts as empty, so the caller gets an empty text, just as for a
    // name that isn't there.
    std::string text = File::Read(file).value_or("");
    // The name has to open a line, either the first or one after a line break. A match in the
    // middle of another line would give the wrong value.
    size_t line = text.starts_with(name) ? 0 : text.find("\n" + std::string(name));
    if (line == std::string::npos) {
        return "";
    }
    size_t value = text.find_first_not_of(" \t", text.find(':', line) + 1);
    return text.substr(value, text.find('\n', value) - value);
}

// The number ends at the first character that isn't a digit, so "16384 kB" gives 16384 * 1024 =
// 16777216 bytes. An empty text, from a missing fact, gives 0.
int64_t BytesFromKilobytes(const std::string& kilobytes) {
    return std::strtoll(kilobytes.c_str(), nullptr, 10) * 1024;
}

int SystemMemoryMegabytes() {
    return static_cast<int>(DeviceFacts::GetTotalMemAvailable() / k_uMegabyte);
}

}  // namespace

void DeviceFacts::ReadDeviceFacts() {
    const Phone& phone = Phone::Current();
    // The power index is looked up by these three names and then kept. If it were asked for
    // earlier, the result for empty names would stay for the whole run.
    g_sManufacturer = phone.manufacturer;
    g_sModel = phone.model;
    g_sGPU = GraphicsDevice::Get().name;
    if (IsDeviceAndroidTV()) {
        CorvexCore::Log("Android TV device detected.", {CorvexCore::k_sSystemChannel});
    }
    g_fOSVersion = ReadOSVersion(phone.operatingSystem);
}

float DeviceFacts::ReadOSVersion(std::string_view operatingSystem) {
    float version = 0;
    // Drops all before the first digit: "Android OS 8.1.0" becomes "8.1.0". Without a digit the
    // whole text goes, and the version stays 0.
    operatingSystem.remove_prefix(std::min(operatingSystem.find_first_of("0123456789"), operatingSystem.size()));
    // Parsing stops at the second dot, so "8.1.0" gives 8.1. Unlike strtof, from_chars ignores the
    // locale, which might expect a decimal comma.
    std::from_chars(operatingSystem.data(), operatingSystem.data() + operatingSystem.size(), version,
                    std::chars_format::fixed);
    return version;
}

void DeviceFacts::LogSystemSpecs() {
    const GraphicsDevice& gpu = GraphicsDevice::Get();
    // Zeroed, and one byte longer than gethostname is told, so that a name cut short still ends in
    // a zero.
    std::array<char, 256> deviceName{};
    ::gethostname(deviceName.data(), deviceName.size() - 1);
    std::string specs = "System Specs:";
    auto add = [&](std::string_view name, const auto& value) { specs += Format("\n  {0}: {1}", name, value); };
    add("MANUFACTURER", g_sManufacturer);
    add("DEVICE", Format("{0} \"{1}\"  ({2})", g_sModel, deviceName.data(), DeviceIdentity::VendorIdentifier()));
    add("DEVICETYPE", "Handheld");
    add("OS", Format("{0} ({1})", Phone::Current().operatingSystem, g_fOSVersion));
    add("CPU", Format("{0} (x{1})", ProcessorType(), ProcessorCount()));
    add("GPU", Format("{0} ({1}) Vendor: {2}", gpu.name, gpu.version, gpu.vendor));
    add("SYSMEM", Format("{0} MB", SystemMemoryMegabytes()));
    add("GPUMEM", "0 MB");  // the drivers don't say
    add("ACCELEROMETER", false);
    add("GYROSCOPE", false);
    add("VIBRATION", false);
    add("GPUSHADERLVL", kShaderLevel);
    add("MAXTEXTURESIZE", gpu.maxTextureSize);
    add("NONPOWEROFTWO_TEXTURES", "Full");
    add("RENDERTARGETCOUNT", gpu.renderTargets);
    for (auto [feature, supported] :
         {std::pair("3DTEXTURES", false), std::pair("COMPUTERSHADERS", ComputeShader::IsSupported()),
          std::pair("IMAGEEFFECTS", true), std::pair("INSTANCING", false), std::pair("LOCATIONSERVICE", false),
          std::pair("RENDERTOCUBEMAP", false), std::pair("SHADOWS", true), std::pair("SPARSETEXTURES", false)}) {
        add(feature, supported);
    }
    CorvexCore::Log(specs, {CorvexCore::k_sSystemChannel});
}

void DeviceFacts::LogStorage() {
    for (auto [name, bytes] :
         {std::pair("AVAILABLE", GetFreeStorageBytes()), std::pair("TOTAL", GetTotalStorageBytes())}) {
        // A gigabyte is 2^30 bytes here: 5368709120 bytes are logged as 5.00GB.
        float gigabytes = static_cast<float>(bytes) / (1 << 30);
        CorvexCore::Log(Format("{0} STORAGE: {1:0.00}GB ({2:0,0} bytes)", name, gigabytes, bytes));
    }
}

int DeviceFacts::GetDevicePowerIndex() {
    // The static's initialiser runs once, at the first call, so the tables are loaded and the
    // index logged a single time. Later changes to the device's names have no effect.
    static const int g_nPower = [] {
        auto tables = ObjectFileSerialiser<DevicePowerTables>::LoadOrDefault("data/settings/device_power.json");
        int index = tables.IndexOf({g_sManufacturer, g_sModel, g_sGPU, ProcessorCount(), SystemMemoryMegabytes()});
        CorvexCore::Log(fmt::format("CorvexCore: Device Power Index {}", index), {CorvexCore::k_sSystemChannel});
        return index;
    }();
    return g_nPower;
}

bool DeviceFacts::IsDeviceAndroidTV() {
    return Phone::Current().isTelevision;
}

bool DeviceFacts::IsDeviceAmazon() {
    // Read from Phone and not from g_sModel, so the answer doesn't depend on ReadDeviceFacts.
    const std::string& model = Phone::Current().model;
    return EqualsIgnoreCase(model.substr(0, 3), "aft") || ContainsIgnoreCase(model, "amazon");
}

bool DeviceFacts::IsDeviceTablet() {
    constexpr float k_fTabletMinScreenDiagonalInches = 6;
    float dotsPerInch = Phone::Current().screenDotsPerInch;
    // An unknown density would mean a division by zero below; such a device counts as no tablet.
    if (dotsPerInch == 0) {
        return false;
    }
    // A window of 1200 x 1600 at 200 dots per inch is 6 x 8 inches, with a diagonal of 10: a
    // tablet. Exactly 6 inches is not enough.
    glm::vec2 inches = glm::vec2(Window::Get().Size()) / dotsPerInch;
    return glm::length(inches) > k_fTabletMinScreenDiagonalInches;
}

std::string DeviceFacts::ProcessorType() {
    return SystemFact("/proc/cpuinfo", "model name");
}
int DeviceFacts::ProcessorCount() {
    return static_cast<int>(std::thread::hardware_concurrency());
}

// All the memory that the system has, not what is free at the moment; GetTotalMemFree tells that.
int64_t DeviceFacts::GetTotalMemAvailable() {
    return BytesFromKilobytes(SystemFact("/proc/meminfo", "MemTotal"));
}
// The kernel's estimate of what programs can still get without swapping. It includes caches that
// can be given up, so it is usually more than the unused memory.
int64_t DeviceFacts::GetTotalMemFree() {
    return BytesFromKilobytes(SystemFact("/proc/meminfo", "MemAvailable"));
}
// The proportional share: a page that several processes use is divided among them.
int64_t DeviceFacts::GetProcessMemUsed() {
    return BytesFromKilobytes(SystemFact("/proc/self/smaps_rollup", "Pss"));
}

// Counts what an ordinary account may still use, which can be less than all the free space. Asking
// for the path also creates the folder, so there is a place to measure.
int64_t DeviceFacts::GetFreeStorageBytes() {
    return static_cast<int64_t>(std::filesystem::space(DataFolder::Path()).available);
}
int64_t DeviceFacts::GetTotalStorageBytes() {
    return static_cast<int64_t>(std::filesystem::space(DataFolder::Path()).capacity);
}

DeviceFacts::ConnectionType DeviceFacts::GetConnectionType() {
    using enum ConnectionType;
    // Indexed by the network's subtype less one: subtype 13 is entry 12, Mobile4G.
    constexpr ConnectionType kMobile[] = {Mobile2G, Mobile2G, Mobile3G, Mobile2G, Mobile3G,
                                          Mobile3G, Mobile2G, Mobile3G, Mobile3G, Mobile3G,
                                          Mobile2G, Mobile3G, Mobile4G, Mobile3G, Mobile3G};
    const Phone& phone = Phone::Current();
    if (!phone.isConnected) {
        return None;
    }
    if (phone.networkType == 1) {
        return Wifi;
    }
    // Subtype 0 wraps round to the largest size_t, so the one comparison with the table's size
    // turns away both 0 and numbers above 15. Those give Unknown.
    size_t subtype = static_cast<size_t>(phone.networkSubtype) - 1;
    return phone.networkType == 0 && subtype < std::size(kMobile) ? kMobile[subtype] : Unknown;
}

bool DeviceFacts::IsInternetAvailable() {
    return Phone::Current().isConnected;
}

std::string DeviceFacts::GetSystemCountry() {
    return icu::Locale::getDefault().getCountry();
}

std::vector<std::string> DeviceFacts::GetCommandLineArgs() {
    // Arguments from Phone take the place of the real command line; the two are never merged.
    if (!Phone::Current().launchArguments.empty()) {
        return SplitAtAny(Phone::Current().launchArguments, ",\" ");
    }
    std::string arguments = File::Read("/proc/self/cmdline").value_or("");
    // The system ends each argument with a zero byte. Those at the end are cut off, so that no
    // separator follows the last argument; an empty text stays empty, because npos + 1 is 0.
    arguments.resize(arguments.find_last_not_of('\0') + 1);
    // The length is given because a plain "\0" would make an empty view, without a separator in
    // it.
    return SplitAtAny(arguments, std::string_view("\0", 1));
}

bool DeviceFacts::IsAppInstalledOnDevice(std::string_view packageId) {
    return std::ranges::count(Phone::Current().installedApps, packageId) > 0;
}

bool DeviceFacts::HasCameraPermissions() {
    return Phone::Current().hasCameraPermission;
}

std::string DeviceFacts::GetBundleIdentifier() {
    return Phone::Current().bundleIdentifier;
}
std::string DeviceFacts::GetBundleVersion() {
    return Phone::Current().bundleVersion;
}
std::string DeviceFacts::GetProductName() {
    return Phone::Current().productName;
}

}  // namespace gridlane

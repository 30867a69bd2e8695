/*
 * Keeps the device's id in one static string, filled from a file or newly made, and answers for
 * the advertising and app set ids from Phone. DeviceIdentifier loads the id when the string is
 * still empty; LoadDeviceId replaces it at each call.
 */
#include "platform/core/device_identity.h"

#include "engine/core/file.h"
#include "platform/core/corvex_core.h"
#include "platform/core/data_folder.h"
#include "platform/core/phone.h"

namespace gridlane {

namespace {

std::string& DeviceId() {
    static std::string id;
    return id;
}

std::string NewId() {
    std::string id = GUID::Generate().ToString();
    // Without its four hyphens the 36-character text becomes 32 digits.
    std::erase(id, '-');
    return id;
}

}  // namespace

std::string DeviceIdentity::DeviceIdentifier() {
    if (DeviceId().empty()) {
        LoadDeviceId();
    }
    return DeviceId();
}

void DeviceIdentity::LoadDeviceId() {
    std::filesystem::path path = DataFolder::Path() / "deviceid.dat";
    // A file that can't be read and an empty one both count as having no id.
    DeviceId() = File::Read(path).value_or("");
    if (!DeviceId().empty()) {
        CorvexCore::Log("CorvexCore: retrieved device id from file.", {CorvexCore::k_sSystemChannel});
        return;
    }
    // Set before the write, so the id is there even when the write throws.
    DeviceId() = NewId();
    try {
        File::Write(path, DeviceId(), File::For::OwnerOnly);
        CorvexCore::LogWarning("CorvexCore: stored new device id to file.", {CorvexCore::k_sSystemChannel});
    } catch (const std::exception&) {
        Log::Exception("CorvexCore");  // this run goes on with an id of its own
    }
}

std::string DeviceIdentity::AdvertisingIdentifier() {
    const Phone& phone = Phone::Current();
    return phone.limitsAdTracking ? GUID::Invalid.ToString() : phone.advertisingId;
}

std::string DeviceIdentity::AdvertisingIdentifierWithFallback() {
    std::string identifier = AdvertisingIdentifier();
    return identifier.empty() ? VendorIdentifier() : identifier;
}

Routine DeviceIdentity::FetchAppSetId() {
    const Phone& phone = Phone::Current();
    AWAIT(NextFrame);
    // Each end other than "Success" yields the invalid GUID's text. The reference stays good
    // across the waits, because Phone::Current returns a static object.
    AWAIT(Until([&phone] { return phone.appSetIdStatus != "In Progress"; }));
    s_appSetId = phone.appSetIdStatus == "Success" ? phone.appSetId : GUID::Invalid.ToString();
}

}  // namespace gridlane

#include "platform/core/device_identity.h"

#include "engine/core/file.h"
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
    DeviceId() = File::Read(path).value_or("");
    if (!DeviceId().empty()) {
        Log::Info("CorvexCore: retrieved device id from file.");
        return;
    }
    DeviceId() = NewId();
    try {
        File::Write(path, DeviceId(), File::For::OwnerOnly);
        Log::Warning("CorvexCore: stored new device id to file.");
    } catch (const std::exception&) {
        Log::Exception("CorvexCore");  // this run goes on with an id of its own
    }
}

std::string DeviceIdentity::AdvertisingIdentifier() {
    const Phone& phone = Phone::Current();
    return phone.limitsAdTracking ? "00000000-0000-0000-0000-000000000000" : phone.advertisingId;
}

std::string DeviceIdentity::AdvertisingIdentifierWithFallback() {
    std::string identifier = AdvertisingIdentifier();
    return identifier.empty() ? VendorIdentifier() : identifier;
}

}  // namespace gridlane

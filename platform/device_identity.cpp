#include "platform/device_identity.h"

#include <mutex>

#include "foundation/text/hex_digest.h"
#include "platform/corvex_core.h"
#include "platform/data_folder.h"
#include "platform/kept_file.h"
#include "platform/phone.h"

namespace gridlane {

namespace {

/// The device's id, with a lock: settings are saved on other threads, and their check values depend on the id, so there
/// must never be two. It is never destroyed, because the last save may outlast the main thread's objects.
struct DeviceId {
    std::mutex mutex;
    std::string text;
};
DeviceId& KnownId() {
    static auto* id = new DeviceId;
    return *id;
}

std::string NewId() {
    std::string id = GUID::Generate().ToString();
    std::erase(id, '-');
    return id;
}

/// An identifier made from a text, in the form of a GUID. The text can't be read from it.
std::string IdMadeOf(const std::string& text) {
    std::string id = Sha256Hex(text).substr(0, 32);
    for (size_t dash : {8, 13, 18, 23}) {
        id.insert(dash, 1, '-');
    }
    return id;
}

/// Reads the id from the data folder or, on the first start, makes a new one.
std::string ReadOrMakeId() {
    KeptFile file(DataFolder::Path() / "deviceid.dat");
    std::string id = file.Read().value_or("");
    if (!id.empty()) {
        file.MendCopy(id);
        CorvexCore::Log("CorvexCore: retrieved device id from file.", {CorvexCore::k_sSystemChannel});
        return id;
    }
    id = NewId();
    try {
        file.Write(id);
        CorvexCore::LogWarning("CorvexCore: stored new device id to file.", {CorvexCore::k_sSystemChannel});
    } catch (const std::exception&) {
        Log::Exception("CorvexCore");  // this run goes on with an id of its own
    }
    return id;
}

}  // namespace

std::string DeviceIdentity::DeviceIdentifier() {
    DeviceId& id = KnownId();
    std::lock_guard lock(id.mutex);
    if (id.text.empty()) {
        id.text = ReadOrMakeId();
    }
    return id.text;
}

void DeviceIdentity::LoadDeviceId() {
    DeviceId& id = KnownId();
    std::lock_guard lock(id.mutex);
    id.text = ReadOrMakeId();
}

std::string DeviceIdentity::AdvertisingIdentifier() {
    const Phone& phone = Phone::Current();
    if (phone.limitsAdTracking) {
        return GUID::Invalid.ToString();
    }
    return phone.advertisingId.empty() ? IdMadeOf("advertising " + DeviceIdentifier()) : phone.advertisingId;
}

std::string DeviceIdentity::AdvertisingIdentifierWithFallback() {
    std::string identifier = AdvertisingIdentifier();
    return identifier.empty() ? VendorIdentifier() : identifier;
}

Routine DeviceIdentity::FetchAppSetId() {
    const Phone& phone = Phone::Current();
    AWAIT(NextFrame);
    AWAIT(Until([&phone] { return phone.appSetIdStatus != "In Progress"; }));
    s_appSetId = phone.appSetIdStatus == "Success" ? phone.appSetId : GUID::Invalid.ToString();
}

}  // namespace gridlane

/*
 * Builds a mail as plain text and puts it in the outbox. All ways to send end in SendWithMetadata:
 * a table is turned into JSON text first, and a mail without metadata passes an empty string.
 * There the device facts, if wanted, and the metadata are joined to one attachment, which is
 * written to a file in the data folder and also appended to the text of the mail.
 */
#include "spare/platform/corvex_email.h"

#include "engine/core/file.h"
#include "platform/data_folder.h"
#include "platform/device_facts.h"
#include "platform/phone.h"
#include "platform/sharing/outbox.h"

namespace gridlane {

static Json DescribeDevice() {
    // The shift by 20 divides by 1048576, so a memory of 4294967296 is reported as "4096".
    return {{"manufacturer", DeviceFacts::g_sManufacturer},
            {"model", DeviceFacts::g_sModel},
            {"device", Phone::Current().manufacturer + " " + Phone::Current().model},
            {"os", Phone::Current().operatingSystem},
            {"cpu", fmt::format("{}(x{})", DeviceFacts::ProcessorType(), DeviceFacts::ProcessorCount())},
            {"gpu", DeviceFacts::g_sGPU},
            {"sysmem", std::to_string(DeviceFacts::GetTotalMemAvailable() >> 20)},
            {"graphicsmem", "0"},  // OpenGL doesn't tell
            {"shaderlevel", std::to_string(DeviceFacts::kShaderLevel)},
            {"version", DeviceFacts::GetBundleVersion()}};
}

CorvexEmail::EmailStatus CorvexEmail::SendWithMetadata(const std::string& address, const std::string& subject,
                                                       const std::string& body, const std::string& metadata,
                                                       DeviceDetails details) {
    std::string mail = fmt::format("To: {}\nSubject: {}\n\n{}\n", address, subject, body);
    // The device's JSON comes first and the metadata follows directly, with nothing put between
    // them.
    std::string attachment = (details == DeviceDetails::With ? JsonText(DescribeDevice()) : "") + metadata;
    // With neither details nor metadata the mail ends after its body, and a metadata file from an
    // earlier mail is left as it is.
    if (!attachment.empty()) {
        File::Write(DataFolder::Path() / k_sMetadataFilename, attachment, File::For::OwnerOnly);
        mail += fmt::format("\n-- {}\n{}\n", k_sMetadataFilename, attachment);
    }
    Outbox::Put("mails", "mail.txt", mail);
    return EmailStatus::kSent;
}

CorvexEmail::EmailStatus CorvexEmail::Send(const std::string& address, const std::string& subject,
                                           const std::string& body, DeviceDetails details) {
    return SendWithMetadata(address, subject, body, "", details);
}

CorvexEmail::EmailStatus CorvexEmail::SendTable(const std::string& address, const std::string& subject,
                                                const Json& body, DeviceDetails details) {
    return Send(address, subject, JsonText(body), details);
}

CorvexEmail::EmailStatus CorvexEmail::SendWithMetadataTable(const std::string& address, const std::string& subject,
                                                            const std::string& body, const Json& metadata,
                                                            DeviceDetails details) {
    return SendWithMetadata(address, subject, body, JsonText(metadata), details);
}

}  // namespace gridlane

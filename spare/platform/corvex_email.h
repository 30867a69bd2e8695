// Sends a mail from the player, such as one to the support. Here it is written to mails/ of the data folder.
#pragma once

#include <string>

#include "engine/core/json_fwd.h"

namespace gridlane {

struct CorvexEmail {
    /// The mail program doesn't say what became of a mail, so every mail counts as sent.
    enum class EmailStatus { kSent, kEmailClientUnavailble };
    enum class DeviceDetails { Without, With };

    static constexpr const char* k_sMetadataFilename = "metadata.txt";

    static EmailStatus Send(const std::string& address, const std::string& subject, const std::string& body,
                            DeviceDetails details);
    /// The details of the device and the metadata come in an attached file.
    static EmailStatus SendWithMetadata(const std::string& address, const std::string& subject, const std::string& body,
                                        const std::string& metadata, DeviceDetails details);
    /// The same with a table, which is written as JSON.
    static EmailStatus SendTable(const std::string& address, const std::string& subject, const Json& body,
                                 DeviceDetails details);
    static EmailStatus SendWithMetadataTable(const std::string& address, const std::string& subject,
                                             const std::string& body, const Json& metadata, DeviceDetails details);
};

}  // namespace gridlane

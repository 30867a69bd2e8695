// A mail that the player may send, such as one to the support. Here it lands in mails/ of the data folder.
#pragma once

#include <string>

#include "engine/core/json_fwd.h"

namespace gridlane {

struct CorvexEmail {
    /// The composer tells nothing back, so every mail counts as sent.
    enum class EmailStatus { kSent, kEmailClientUnavailble };
    enum class DeviceDetails { Without, With };

    static constexpr const char* k_sMetadataFilename = "metadata.txt";

    static EmailStatus Send(const std::string& address, const std::string& subject, const std::string& body,
                            DeviceDetails details);
    /// Details and metadata follow one another in an attached file.
    static EmailStatus SendWithMetadata(const std::string& address, const std::string& subject, const std::string& body,
                                        const std::string& metadata, DeviceDetails details);
    /// The same with a table, which is written as JSON.
    static EmailStatus SendTable(const std::string& address, const std::string& subject, const Json& body,
                                 DeviceDetails details);
    static EmailStatus SendWithMetadataTable(const std::string& address, const std::string& subject,
                                             const std::string& body, const Json& metadata, DeviceDetails details);
};

}  // namespace gridlane

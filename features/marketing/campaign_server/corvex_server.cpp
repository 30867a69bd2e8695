/*
 * Supplies the address and the login that the service clients build their requests from.
 */
#include "features/marketing/campaign_server/corvex_server.h"

#include "engine/core/file.h"
#include "network/corvex_backend.h"
#include "network/server_addresses.h"

namespace gridlane {

std::string MakersServices::Address() {
    const std::string& address = ServerAddresses::Of(CorvexBackend::CurrentHostType());
    // "a//" becomes "a". If nothing but slashes is found, npos + 1 wraps to 0 and the result is
    // empty.
    return address.substr(0, address.find_last_not_of('/') + 1);
}

std::string MakersServices::Credential() {
    // Parsing without exceptions turns a missing or broken file into a value without keys, which
    // leaves just "user:".
    Json settings = Json::parse(File::Read("data/settings/campaign_server.json").value_or(""), nullptr, false);
    bool hasPassword = settings.contains("password") && settings["password"].is_string();
    return "user:" + (hasPassword ? settings["password"].get<std::string>() : "");
}

}  // namespace gridlane

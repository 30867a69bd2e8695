#include "network/server_addresses.h"

namespace gridlane {

namespace {

std::map<HostType, std::string>& Addresses() {
    static std::map<HostType, std::string> addresses;
    return addresses;
}

}  // namespace

const std::string& ServerAddresses::Of(HostType type) {
    return Addresses()[type];
}

void ServerAddresses::Set(HostType type, std::string address) {
    if (address.find("://") == std::string::npos) {  // the form in which a server prints its address
        address.insert(0, "http://");
    }
    if (!address.ends_with('/')) {
        address += '/';
    }
    Addresses()[type] = std::move(address);
}

std::string ServerAddresses::SocketOf(HostType type) {
    std::string address = Of(type);
    return address.starts_with("http") ? address.replace(0, 4, "ws") : address;
}

}  // namespace gridlane

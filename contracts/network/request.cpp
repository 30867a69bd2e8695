/*
 * Fills the path's placeholders from the request's members, using each one up, and lets what
 * remains become the POST payload or, for a GET, an error.
 */
#include "contracts/network/request.h"

#include "foundation/text/uri_text.h"

namespace gridlane {

RequestMessage RequestMessage::Compose(RequestMethod method, std::string_view path, Json members) {
    std::string address;
    std::string_view rest = path;
    for (size_t open = rest.find('{'); open != std::string_view::npos; open = rest.find('{')) {
        size_t close = rest.find('}', open);
        auto value = members.find(std::string(rest.substr(open + 1, close - open - 1)));
        if (value == members.end()) {
            throw std::logic_error(fmt::format("The request {} lacks a member that its path names", path));
        }
        address += rest.substr(0, open);
        // A string is taken bare, since its JSON form would put quotes into the address.
        address += EscapeUriText(value->is_string() ? value->get<std::string>() : JsonText(*value));
        // With id 7 and count 2, "items/{id}" becomes items/7 and leaves only count; a path naming
        // id twice would throw.
        members.erase(value);
        rest.remove_prefix(close + 1);
    }
    address += rest;
    if (method == RequestMethod::Post) {
        return {std::move(address), std::move(members)};
    }
    if (!members.empty()) {
        throw std::logic_error(fmt::format("The request {} is a GET and can't carry {}", path, members.begin().key()));
    }
    return {std::move(address), nullptr};
}

}  // namespace gridlane

#include "foundation/text/uri_text.h"
#include "server/web_server.h"

namespace gridlane {

void WebRequest::SetTarget(std::string_view target) {
    size_t question = std::min(target.find('?'), target.size());
    path = UnescapeUriText(target.substr(0, question));
    path.erase(0, path.starts_with('/') ? 1 : 0);
    std::string_view rest = target.substr(std::min(question + 1, target.size()));
    while (!rest.empty()) {
        size_t end = std::min(rest.find('&'), rest.size());
        size_t equals = std::min(rest.substr(0, end).find('='), end);
        query.emplace_back(UnescapeUriText(rest.substr(0, equals)),
                           UnescapeUriText(rest.substr(std::min(equals + 1, end), end - equals)));
        rest.remove_prefix(std::min(end + 1, rest.size()));
    }
}

}  // namespace gridlane

/*
 * Splits a request's target into its path and query. It cuts at the separators before unescaping,
 * so an escaped one stays within its name or value.
 */
#include "foundation/text/uri_text.h"
#include "server/web_server.h"

namespace gridlane {

void WebRequest::SetTarget(std::string_view target) {
    size_t question = std::min(target.find('?'), target.size());
    path = UnescapeUriText(target.substr(0, question));
    path.erase(0, path.find_first_not_of('/'));
    std::string_view rest = target.substr(std::min(question + 1, target.size()));
    while (!rest.empty()) {
        size_t end = std::min(rest.find('&'), rest.size());
        std::string_view pair = rest.substr(0, end);
        size_t equals = std::min(pair.find('='), end);
        // "a=1&b" gives a the value 1 and b an empty one.
        query.emplace_back(UnescapeUriText(pair.substr(0, equals)),
                           UnescapeUriText(pair.substr(std::min(equals + 1, end))));
        rest.remove_prefix(std::min(end + 1, rest.size()));
    }
}

}  // namespace gridlane

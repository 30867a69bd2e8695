/*
 * Replaces in place and searches on behind each inserted text, so even "a" replaced by "aa" comes
 * to an end.
 */
#include "foundation/text/replace.h"

namespace gridlane {

std::string ReplaceAll(std::string text, std::string_view what, std::string_view by) {
    for (size_t at = text.find(what); at != std::string::npos; at = text.find(what, at + by.size())) {
        text.replace(at, what.size(), by);
    }
    return text;
}

}  // namespace gridlane

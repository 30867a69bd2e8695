/*
 * Encodes and decodes percent signs with libcurl. Take copies the result into a string and gives
 * the buffer back to libcurl.
 */
#include "foundation/text/uri_text.h"

#include <curl/curl.h>

namespace gridlane {

namespace {

std::string Take(char* text, size_t size) {
    if (!text) {
        throw std::bad_alloc();
    }
    std::string taken(text, size);
    curl_free(text);
    return taken;
}

}  // namespace

std::string EscapeUriText(std::string_view text) {
    // For a length of 0, libcurl would measure the text with strlen, but a string_view needn't end
    // in a zero.
    if (text.empty()) {
        return {};
    }
    char* escaped = curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size()));
    return Take(escaped, escaped ? std::strlen(escaped) : 0);
}

std::string UnescapeUriText(std::string_view text) {
    if (text.empty()) {
        return {};
    }
    // The size comes from libcurl, because a decoded "%00" would cut the text short for strlen.
    int size = 0;
    char* plain = curl_easy_unescape(nullptr, text.data(), static_cast<int>(text.size()), &size);
    return Take(plain, static_cast<size_t>(size));
}

}  // namespace gridlane

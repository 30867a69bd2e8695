#include "network/secrets.h"

namespace gridlane {

namespace {

constexpr std::string_view kSecretKeys[] = {"socialAccessToken", "registrationToken", "loginToken", "accessToken"};

/// Where the text ends that begins behind a quotation mark; the end of `json` when the closing mark is missing.
size_t EndOfText(std::string_view json, size_t at) {
    while (at < json.size() && json[at] != '"') {
        at += json[at] == '\\' ? 2 : 1;
    }
    return std::min(at, json.size());
}

/// Where the text of a key's value begins, inside its quotation marks; npos when the value is no text.
size_t StartOfValue(std::string_view json, size_t afterKey) {
    size_t colon = json.find_first_not_of(" \t\r\n", afterKey);
    if (colon == std::string_view::npos || json[colon] != ':') {
        return std::string_view::npos;
    }
    size_t quote = json.find_first_not_of(" \t\r\n", colon + 1);
    return quote != std::string_view::npos && json[quote] == '"' ? quote + 1 : std::string_view::npos;
}

}  // namespace

std::string WithoutSecrets(std::string_view json) {
    std::string text(json);
    for (std::string_view key : kSecretKeys) {
        std::string quoted = fmt::format("\"{}\"", key);
        for (size_t at = text.find(quoted); at != std::string::npos; at = text.find(quoted, at + 1)) {
            size_t start = StartOfValue(text, at + quoted.size());
            if (start != std::string::npos) {
                text.erase(start, EndOfText(text, start) - start);
            }
        }
    }
    return text;
}

}  // namespace gridlane

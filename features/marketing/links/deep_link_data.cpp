/*
 * Reads a link from an address, from attribution data or from JSON text into one map of pairs. The
 * pair added with isFirst set also becomes the operator and value by which the link is followed.
 */
#include "features/marketing/links/deep_link_data.h"

#include "foundation/text/replace.h"
#include "foundation/text/split.h"

namespace gridlane {

namespace {

std::string TextOf(const Json& value) {
    // A value that isn't text, such as a number, counts as empty.
    return value.is_string() ? value.get<std::string>() : "";
}

}  // namespace

void DeepLinkData::SetupFromCrossPromo(const std::string& url) {
    constexpr std::string_view kSeparator = "://";
    m_data.clear();
    size_t separator = url.find(kSeparator);
    if (url.find(URL_SCHEMA) == std::string::npos || separator + kSeparator.size() == url.size()) {
        return;
    }
    // The map is no longer empty after this, so the calls below pass true for the first pair
    // instead of testing the map.
    m_data["schema"] = url.substr(0, separator);
    std::vector<std::string> query = Split(url.substr(separator + kSeparator.size()), '=');
    if (query.size() == 1) {
        Add(TARGET_SCREEN_DATA_KEY, ReplaceAll(url, URL_SCHEMA, ""), true);
    } else if (!query[0].empty() && !query[1].empty()) {
        Add(query[0], query[1], true);
    }
}

void DeepLinkData::SetupFromDictionaryData(const Json& data) {
    // Returns before clearing, so unusable data leaves the earlier pairs in place.
    if (!data.is_object() || data.empty()) {
        return;
    }
    m_data.clear();
    for (const auto& [key, value] : data.items()) {
        if (key == TARGET_SCREEN_DATA_KEY || key == TARGET_PACK_DATA_KEY) {
            Add(key, TextOf(value), m_data.empty());
        }
    }
}

void DeepLinkData::SetupFromJsonData(std::string_view text) {
    m_data.clear();
    Json data = ParseJson(text);
    for (const auto& [key, value] : data.items()) {
        Add(key, TextOf(value), m_data.empty());
    }
}

void DeepLinkData::Add(const std::string& key, const std::string& value, bool isFirst) {
    if (isFirst) {
        m_opCode = key;
        m_value = value;
    }
    m_data[key] = value;
}

}  // namespace gridlane

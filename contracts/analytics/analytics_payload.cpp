/*
 * Keeps the entries in a vector and searches it from the front for each key, so they stay in the
 * order of adding.
 */
#include "contracts/analytics/analytics_payload.h"

#include <stdexcept>

namespace gridlane {

void AnalyticsPayload::Add(std::string key, std::string value) {
    if (Find(key)) {
        throw std::invalid_argument("The analytics payload has a '" + key + "' already");
    }
    m_entries.emplace_back(std::move(key), std::move(value));
}

// Adds one by one: when a key repeats, the entries before it are already in.
void AnalyticsPayload::Add(Values values) {
    for (const auto& [key, value] : values) {
        Add(key, value.ToText());
    }
}

void AnalyticsPayload::Set(const std::string& key, std::string value) {
    auto entry = std::ranges::find(m_entries, key, &Entry::first);
    if (entry == m_entries.end()) {
        m_entries.emplace_back(key, std::move(value));
    } else {
        entry->second = std::move(value);
    }
}

// The pointer leads into the vector, so use it before the next entry is added.
const std::string* AnalyticsPayload::Find(const std::string& key) const {
    auto entry = std::ranges::find(m_entries, key, &Entry::first);
    return entry == m_entries.end() ? nullptr : &entry->second;
}

}  // namespace gridlane

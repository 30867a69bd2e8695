// The content of an analytics event: texts by key, in the order in which they were added.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/core/format.h"

namespace gridlane {

class AnalyticsPayload {
public:
    using Entry = std::pair<std::string, std::string>;
    /// Numbers, bools, GUIDs and enumerations become their usual text: {{"Level", 3}, {"Won", true}}.
    using Values = std::initializer_list<std::pair<std::string, FormatValue>>;

    AnalyticsPayload() = default;
    AnalyticsPayload(Values values) { Add(values); }

    /// Adds an entry. Raises std::invalid_argument for a key that is there already, and the event is lost.
    void Add(std::string key, std::string value);
    void Add(Values values);
    /// Adds an entry, or replaces the one with that key.
    void Set(const std::string& key, std::string value);
    /// The text under that key, or null.
    const std::string* Find(const std::string& key) const;

    size_t size() const { return m_entries.size(); }
    auto begin() const { return m_entries.begin(); }
    auto end() const { return m_entries.end(); }

private:
    std::vector<Entry> m_entries;
};

/// Seconds as text with one decimal; halves are rounded to the even neighbour.
inline std::string TimeString(float seconds) {
    return ToText(static_cast<float>(RoundToInt(seconds * 10)) / 10);
}

/// The analytics tag of an event, a ladder, a pack or an offer; "null" when it has none.
inline std::string TagText(const std::string& tag) {
    return tag.empty() ? "null" : tag;
}

}  // namespace gridlane

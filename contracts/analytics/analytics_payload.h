// What an analytics event says: texts by key, in the order in which they were added.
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

    /// Raises std::invalid_argument for a key that is there already: the event is lost.
    void Add(std::string key, std::string value);
    void Add(Values values);
    /// Replaces what is there.
    void Set(const std::string& key, std::string value);
    /// Null when there is none.
    const std::string* Find(const std::string& key) const;

    size_t size() const { return m_entries.size(); }
    auto begin() const { return m_entries.begin(); }
    auto end() const { return m_entries.end(); }

private:
    std::vector<Entry> m_entries;
};

/// To one decimal; halves go to the even neighbour.
inline std::string TimeString(float seconds) {
    return ToText(static_cast<float>(RoundToInt(seconds * 10)) / 10);
}

/// Of an event, a ladder, a pack or an offer: "null" for none.
inline std::string TagText(const std::string& tag) {
    return tag.empty() ? "null" : tag;
}

}  // namespace gridlane

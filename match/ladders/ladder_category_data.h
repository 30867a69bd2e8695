// A group of ladders. The player chooses a category first, and then a ladder in it.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/core/guid.h"
#include "network/records/ladder_records.h"

namespace gridlane {

class LadderCategoryData {
public:
    explicit LadderCategoryData(const LadderCategoryDto& record)
        : m_id(*record.id),
          m_name(*record.name),
          m_description(*record.description),
          m_imageName(*record.imageName),
          m_priority(record.priority.value_or(1)),
          m_analyticsName(*record.analyticsName) {}

    void AddLadder(const GUID& ladder) {
        if (std::ranges::count(m_ladderIDs, ladder) == 0) {
            m_ladderIDs.push_back(ladder);
        }
    }
    bool RemoveLadder(const GUID& ladder) { return std::erase(m_ladderIDs, ladder) > 0; }
    void ClearAllLadders() { m_ladderIDs.clear(); }
    int LadderCount() const { return static_cast<int>(m_ladderIDs.size()); }
    const std::string& AnalyticsName() const { return m_analyticsName.empty() ? m_name : m_analyticsName; }

    GUID m_id;
    std::string m_name, m_description;  // keys of texts
    std::string m_imageName;
    int64_t m_priority;  // the highest priority is listed first
    std::string m_analyticsName;
    std::vector<GUID> m_ladderIDs;  // the ladders that the player sees, in their order
};

}  // namespace gridlane

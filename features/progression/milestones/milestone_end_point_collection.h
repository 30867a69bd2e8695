// Which requests to the server can bring the player nearer to an objective.
#pragma once

#include <memory>
#include <string>
#include <unordered_set>
#include <vector>

#include "engine/core/object.h"

namespace gridlane {

class MilestoneObjectivePanelData;

/// Such a request says so, and its answer then carries the progress.
class MilestoneEndPointCollection : public Object {
public:
    /// For the objectives that aren't complete yet.
    void PrepareActiveEndPoints(const std::vector<std::shared_ptr<MilestoneObjectivePanelData>>& objectives);
    /// By the exact path.
    bool IsActiveEndPoint(const std::string& endPoint) const { return m_activeObjectiveAPIs.contains(endPoint); }

private:
    std::unordered_set<std::string> m_activeObjectiveAPIs;
};

}  // namespace gridlane

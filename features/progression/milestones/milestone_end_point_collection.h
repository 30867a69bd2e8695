// Knows which requests to the server can bring the player closer to completing an objective.
#pragma once

#include <memory>
#include <string>
#include <unordered_set>
#include <vector>

#include "engine/core/object.h"

namespace gridlane {

class MilestoneObjectivePanelData;

/// Such a request asks for the progress, which the server then adds to its answer.
class MilestoneEndPointCollection : public Object {
public:
    /// Collects the paths for those of the objectives that aren't complete yet.
    void PrepareActiveEndPoints(const std::vector<std::shared_ptr<MilestoneObjectivePanelData>>& objectives);
    /// The path must match exactly.
    bool IsActiveEndPoint(const std::string& endPoint) const { return m_activeObjectiveAPIs.contains(endPoint); }

private:
    std::unordered_set<std::string> m_activeObjectiveAPIs;
};

}  // namespace gridlane

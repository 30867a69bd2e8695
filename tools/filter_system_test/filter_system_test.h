// For development: runs a list of card queries over all cars whenever the space key goes down.
#pragma once

#include "cards/query/card_filtering_query_controller.h"
#include "engine/scene/component.h"

namespace gridlane {

/// It is there to be watched in a debugger, a profiler or the log: gridlane-lab CardQueries
class FilterSystemTest : public Component {
    DESCRIBE(FilterSystemTest, Component, m_testQuery)
protected:
    void OnFrame() override;

private:
    std::vector<std::string> m_testQuery;
    CardFilteringQueryController m_pipeline;
};

}  // namespace gridlane

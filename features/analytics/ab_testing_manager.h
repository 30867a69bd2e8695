// The groups (cohorts) into which the server has put the player, one for each experiment.
#pragma once

#include "contracts/analytics/i_ab_test_service.h"
#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

struct ABTestData {
    std::string m_cohortName;
    std::string m_experimentName;
    DateTime m_cohortAssignedAt;
};

/// Each profile that brings cohorts replaces the earlier ones. Both texts list the latest cohort first, and are "None"
/// without any.
class ABTestingManager : public Component, public IABTestService {
    DESCRIBE(ABTestingManager, Component)
public:
    std::string AnalyticsCSVCohortIDs() const override { return Listed(&ABTestData::m_cohortName); }
    std::string AnalyticsCSVExperimentNames() const override { return Listed(&ABTestData::m_experimentName); }

protected:
    void OnCreated() override;

private:
    void OnReceivedCohorts(const Param& cohorts);
    void Add(const std::string& cohort, const std::string& experiment, const std::string& assignedAt);
    std::string Listed(std::string ABTestData::* name) const;

    std::vector<ABTestData> m_abTestDataCollection;
    RouterSubscription m_subscription;
};

}  // namespace gridlane

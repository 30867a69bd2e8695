// What the game does until analytics exist: nobody listens.
#include "contracts/analytics/i_ab_test_service.h"
#include "contracts/analytics/i_analytics_service.h"
#include "contracts/game/module_table.h"

namespace gridlane {
namespace {

// Takes each call and drops it. The payload handlers are never asked for their data.
class QuietAnalytics final : public Object, public IAnalyticsService {
public:
    void SendAnalytic(IGenericAnalyticsEventPayloadHandlerWithEventName&) override {}
    void SendAnalytic(const std::string&) override {}
    void UpdateUserProperty(const std::string&, const std::string&) override {}
    void StartRequestContext(RequestAnalyticsContext, const std::string&, const std::string&) override {}
    void EndRequestContext() override {}
    // Callers have to expect null, as no statistics are kept here.
    std::shared_ptr<Prefs> Stats() const override { return nullptr; }
};

class QuietABTests final : public Object, public IABTestService {
public:
    std::string AnalyticsCSVCohortIDs() const override { return "None"; }
    std::string AnalyticsCSVExperimentNames() const override { return "None"; }
};

const bool s_registered = ModuleTable::StandIn<QuietAnalytics>() && ModuleTable::StandIn<QuietABTests>();

}  // namespace
}  // namespace gridlane

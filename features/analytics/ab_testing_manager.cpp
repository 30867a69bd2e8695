/*
 * Turns a batch of cohorts from the network into a list sorted by date, from which Listed joins
 * the texts for analytics. A batch comes as typed records or as plain JSON, and both go through
 * Add, which parses the date.
 */
#include "features/analytics/ab_testing_manager.h"

#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "engine/core/json.h"
#include "foundation/events/event_router.h"
#include "network/records/root_responses.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(ABTestingManager)

static const bool s_registered = ModuleTable::Register<ABTestingManager>();

// A missing key, or a value that isn't a string, gives an empty text, so the cohort is still
// added.
static std::string TextOf(const Json& cohort, const char* key) {
    auto value = cohort.find(key);
    return value != cohort.end() && value->is_string() ? value->get<std::string>() : "";
}

void ABTestingManager::OnCreated() {
    m_subscription = EventRouter::Global().Subscribe(this, {GameEventCode::Network_ReceivedCohorts},
                                                     &ABTestingManager::OnReceivedCohorts);
}

void ABTestingManager::OnReceivedCohorts(const Param& cohorts) {
    // A batch of either type clears the list even if it is empty; a parameter of another type
    // leaves the earlier cohorts in place.
    if (const auto* records = cohorts.As<RecordList<CohortsDto>>()) {
        m_abTestDataCollection.clear();
        for (const std::shared_ptr<CohortsDto>& cohort : *records) {
            if (cohort) {
                Add(*cohort->cohortName, *cohort->experimentName, *cohort->cohortAssignedAt);
            }
        }
    } else if (const auto* untyped = cohorts.As<Json>()) {
        m_abTestDataCollection.clear();
        for (const Json& cohort : *untyped) {
            if (cohort.is_object()) {
                Add(TextOf(cohort, "cohortName"), TextOf(cohort, "experimentName"), TextOf(cohort, "cohortAssignedAt"));
            }
        }
    }
    // Stable, so that cohorts with equal dates keep the order in which they came.
    std::ranges::stable_sort(m_abTestDataCollection, std::greater(), &ABTestData::m_cohortAssignedAt);
}

void ABTestingManager::Add(const std::string& cohort, const std::string& experiment, const std::string& assignedAt) {
    m_abTestDataCollection.push_back({cohort, experiment, TimeUtils::ParseJavaScriptISODateTimeString(assignedAt)});
}

std::string ABTestingManager::Listed(std::string ABTestData::* name) const {
    std::string list;
    for (const ABTestData& cohort : m_abTestDataCollection) {
        list += ", " + cohort.*name;
    }
    // Cuts the separator before the first name: A and B are joined as ", A, B" and returned as "A,
    // B".
    return list.empty() ? "None" : list.substr(2);
}

}  // namespace gridlane

// A/B tests. In each experiment every player is put into one cohort, and stays there for ever.
#include "foundation/sheets/columns.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "foundation/sheets/google_worksheet.h"
#include "foundation/sheets/read_rows.h"
#include "network/records/boot_sync_records.h"
#include "network/records/root_responses.h"
#include "platform/time/time_utils.h"
#include "server/calendar.h"
#include "server/features.h"
#include "server/game_server.h"

namespace gridlane {

/// A row of the sheet "Experiments".
struct Cohort {
    std::string experiment{};
    std::string name{};
    int share = 0;  // how many players it gets, in proportion to the other cohorts of its experiment

    COLUMNS(Cohort, ("Experiment", experiment), ("Cohort", name), ("Share", share))
};

class Experiments : public Object, public IGoogleWorksheet {
    DESCRIBE(Experiments, Object)
public:
    /// A cohort with a share of 0 gets no more players.
    void SetEntries(const Sheet& sheet) override {
        m_cohorts.clear();
        for (const Cohort& cohort : ReadRows<Cohort>(sheet)) {
            if (cohort.share > 0) {
                m_cohorts[cohort.experiment].push_back(cohort);
            }
        }
    }
    const std::map<std::string, std::vector<Cohort>>& CohortsByExperiment() const { return m_cohorts; }

private:
    std::map<std::string, std::vector<Cohort>> m_cohorts;
};
DESCRIBED(Experiments)

namespace {

const bool s_sheet = RegisterSheet<Experiments>("Experiments");

const Cohort& Draw(const std::vector<Cohort>& cohorts, const GUID& lot) {
    uint32_t shares = 0;
    for (const Cohort& cohort : cohorts) {
        shares += static_cast<uint32_t>(cohort.share);
    }
    auto rest = static_cast<int>(std::hash<GUID>()(lot) % shares);
    return *std::ranges::find_if(cohorts, [&](const Cohort& cohort) { return (rest -= cohort.share) < 0; });
}

bool TakesPart(const UserDto& profile, const std::string& experiment) {
    return std::ranges::any_of(*profile.cohorts,
                               [&](const auto& cohort) { return *cohort->experimentName == experiment; });
}

/// Runs at every start of the game, so that existing players also take part in new experiments. The game learns the
/// cohorts from the profile.
void AssignCohorts(Call& call, GameSyncResponseDto&) {
    for (const auto& [experiment, cohorts] : DesignTable<Experiments>()->CohortsByExperiment()) {
        if (TakesPart(call.player->Get<UserDto>(), experiment)) {
            continue;
        }
        GUID lot = IdFromName(experiment + call.player->Id());
        auto assigned = std::make_shared<CohortsDto>();
        assigned->id = lot.ToString();
        assigned->experimentId = IdFromName(experiment).ToString();
        assigned->experimentName = experiment;
        assigned->cohortName = Draw(cohorts, lot).name;
        assigned->cohortAssignedAt = TimeUtils::BuildJavaScriptTimeString(call.server.Now());
        call.player->Change<UserDto>().cohorts.Edit().push_back(assigned);
    }
}
const BootSyncPart s_cohorts(&AssignCohorts);

}  // namespace

}  // namespace gridlane

// The lab's scene "Ramps": writes for each race which bumps it has, since low cars crawl over them or get stuck.
#include "contracts/game/game.h"
#include "engine/core/file.h"
#include "engine/core/log.h"
#include "engine/ui/label.h"
#include "foundation/text/string_utils.h"
#include "match/races/challenge_list.h"
#include "platform/data_folder.h"

namespace gridlane {

namespace {

// Gathers everything in OnFirstFrame and keeps the finished table in m_table, so Export only has
// to write it and can be called again with the same result. Before the first frame the table holds
// just its heading.
class ChallengeRampInfoExporter : public Component {
    DESCRIBE(ChallengeRampInfoExporter, Component, m_resultsFileLocation, m_summary, Export)
protected:
    void OnFirstFrame() override {
        std::string summary;
        for (const std::shared_ptr<ChallengeData>& race : Game::ChallengeList()->Challenges()) {
            const Ramps ramps = RampsOf(*race);
            // Every race gets a row here, even one without bumps; the summary below leaves those
            // out. The table takes the angles as the spline stores them, in radians, and only the
            // summary converts them: 0.1 becomes 5.7°. Escaping the name keeps a comma in it from
            // shifting the columns.
            m_table += fmt::format("{},{},{},{},{},{:.4f},{:.4f}\n", StringUtils::EscapeCsvValue(race->Name()),
                                   race->Guid().ToString(), race->m_splineFilename, ramps.approaches, ramps.breakovers,
                                   ramps.steepestApproach, ramps.steepestBreakover);
            if (ramps.approaches + ramps.breakovers > 0) {
                summary += fmt::format("<b>{}</b>: {} up, to {:.1f}°; {} down, to {:.1f}°\n", race->Name(),
                                       ramps.approaches, glm::degrees(ramps.steepestApproach), ramps.breakovers,
                                       glm::degrees(ramps.steepestBreakover));
            }
        }
        m_summary->SetText(summary);
    }

private:
    struct Ramps {
        int approaches = 0;  // places where the road rises in front of the car
        int breakovers = 0;  // places where it falls away
        float steepestApproach = 0;
        float steepestBreakover = 0;
    };

    static Ramps RampsOf(const ChallengeData& race) {
        Ramps ramps;
        const TrackSpline spline = SplineUtils::LoadFromFile(race.m_splineFilename);
        for (const SplinePoint& point : spline->SplinePoints()) {
            // Counts spline points, not whole bumps: a slope that spans three points adds three.
            // An angle of 0 adds to neither count.
            ramps.approaches += point.m_rampAngle > 0;
            ramps.breakovers += point.m_rampAngle < 0;
            ramps.steepestApproach = std::max(ramps.steepestApproach, point.m_rampAngle);
            // The sign is turned so that a fall has a positive size too: angles of -0.2 and -0.35
            // give 0.35. Without any fall it stays 0.
            ramps.steepestBreakover = std::max(ramps.steepestBreakover, -point.m_rampAngle);
        }
        return ramps;
    }

    void Export() {
        const std::filesystem::path file = DataFolder::Path() / m_resultsFileLocation;
        File::Write(file, m_table);
        Log::Info("Written: " + file.string());
    }

    std::string m_resultsFileLocation;  // in the data folder
    Ref<Label> m_summary;
    // The columns must keep the order of the fields that OnFirstFrame appends.
    std::string m_table = "Race,RaceGUID,Track,Approaches,Breakovers,Steepest Approach,Steepest Breakover\n";
};
DESCRIBED(ChallengeRampInfoExporter)

}  // namespace

}  // namespace gridlane

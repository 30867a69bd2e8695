// The physics of a race as curves: how fast each car goes and may go, and what the track does to the player's.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "engine/ui/label.h"
#include "engine/ui/line_graph.h"

namespace gridlane {

class RaceClock;

/// The cars' curves grow while they drive; those of the track stand from the start. Each curve has its legend below
/// it in the template, so the two come and go together.
class UITestRaceGraphs : public Component {
    DESCRIBE(UITestRaceGraphs, Component, m_speedOverTimeGraphs, m_speedOverDistanceGraphs, m_speedLimitGraphs,
             m_corneringGraph, m_leanGraph, m_agilityPenaltyGraph, m_elevationGraph, m_trackLanes, m_topSpeedLabel,
             m_endLabel, m_trackEndLabel)
public:
    /// Without `showsTrack` there are only the speeds.
    void Setup(const std::shared_ptr<ChallengeResult>& result, bool showsTrack);
    void GraphResults(const RaceClock& clock);
    /// The switches, for a window of ImmediateGui.
    void RenderDebugUI();

private:
    using Series = std::vector<float>;  // from 0 to 1, a sample for each unit of its graph's width
    struct CarSeries {
        Series overTime{}, overDistance{}, limit{};
    };

    void DrawTrackGraphs() const;
    Series SpeedLimitOf(const CardRecord& car, int width) const;
    void SetGraphMode(bool isOverDistance);
    void ShowAxes() const;

    // The player's, the opponent's.
    std::vector<Ref<LineGraph>> m_speedOverTimeGraphs, m_speedOverDistanceGraphs, m_speedLimitGraphs;
    Ref<LineGraph> m_corneringGraph, m_leanGraph, m_agilityPenaltyGraph, m_elevationGraph;
    Ref<SceneObject> m_trackLanes;  // these four lie in it
    Ref<Label> m_topSpeedLabel, m_endLabel, m_trackEndLabel;

    std::shared_ptr<ChallengeResult> m_result;
    std::array<CarSeries, 2> m_series;
    float m_graphTopSpeed = 0;    // m/s
    float m_longestDistance = 0;  // metres
    float m_longestTime = 0;      // seconds
    bool m_showsTrack = false;
    bool m_isGraphDist = true;
};

}  // namespace gridlane

// Draws the physics of a race as curves: how fast each car goes and may go, and what the track does to the player's
// car.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "engine/ui/label.h"
#include "engine/ui/line_graph.h"

namespace gridlane {

class RaceClock;

/// The curves of the cars grow while they drive; those of the track are complete from the start. Each curve's legend is
/// its child in the template, so that both appear and disappear together.
class UITestRaceGraphs : public Component {
    DESCRIBE(UITestRaceGraphs, Component, m_speedOverTimeGraphs, m_speedOverDistanceGraphs, m_speedLimitGraphs,
             m_corneringGraph, m_leanGraph, m_agilityPenaltyGraph, m_elevationGraph, m_trackLanes, m_topSpeedLabel,
             m_endLabel, m_trackEndLabel)
public:
    /// Without `showsTrack` only the speeds are drawn.
    void Setup(const std::shared_ptr<ChallengeResult>& result, bool showsTrack);
    void GraphResults(const RaceClock& clock);
    /// Draws the switches of the curves in a window of ImmediateGui.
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

    // The first is the player's, the second the opponent's.
    std::vector<Ref<LineGraph>> m_speedOverTimeGraphs, m_speedOverDistanceGraphs, m_speedLimitGraphs;
    Ref<LineGraph> m_corneringGraph, m_leanGraph, m_agilityPenaltyGraph, m_elevationGraph;
    Ref<SceneObject> m_trackLanes;  // the parent of the next four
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

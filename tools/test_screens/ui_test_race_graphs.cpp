/*
 * Draws the speeds of both cars over time or over distance, and graphs of the track if it is
 * wanted and known. Setup prepares the series once, on scales that both cars share, and draws the
 * track graphs whole. GraphResults then draws a growing share of the prepared series as the race
 * goes on. Setup must come first, because GraphResults reads its result and series. SetGraphMode
 * only changes which graphs are active.
 */
#include "tools/test_screens/ui_test_race_graphs.h"

#include <imgui.h>

#include "cards/card_record.h"
#include "cards/card_record_utils.h"
#include "engine/ui/immediate_gui.h"
#include "features/match_flow/rounds/race_clock.h"
#include "match/races/challenge_data.h"
#include "match/results/challenge_result.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UITestRaceGraphs)

namespace {

int WidthOf(const Ref<LineGraph>& graph) {
    return static_cast<int>(graph->GetRectTransform().Size().x);
}

float ShareOf(float part, float whole) {
    // 3 of 4 gives 0.75 and 5 of 4 gives 1. A whole of 0 gives 0, which avoids a division by zero.
    return whole > 0 ? std::clamp(part / whole, 0.f, 1.f) : 0;
}

/// Draws that share of the series; nothing if that is fewer than three points.
void Draw(const Ref<LineGraph>& graph, const std::vector<float>& series, float fraction) {
    auto length = static_cast<float>(series.size());
    std::vector<glm::vec2> points(static_cast<size_t>(length * fraction));
    for (size_t i = 0; i < points.size(); ++i) {
        // The position is a share of the whole series and not of the drawn part, so the curve
        // grows to the right instead of being stretched. Half of 200 values gives 100 points, from
        // 0 to 0.495.
        points[i] = {static_cast<float>(i) / length, series[i]};
    }
    graph->SetEnabled(points.size() >= 3);
    graph->SetPoints(std::move(points));
}

/// Draws all values, with `low` at the bottom of the graph and `high` at its top.
void DrawWhole(const Ref<LineGraph>& graph, const std::vector<float>& values, float low, float high) {
    std::vector<float> series = ChallengeResult::Resample(values, WidthOf(graph), static_cast<float>(values.size()), 0);
    for (float& value : series) {
        // From -20 to 20, a value of 10 gives 30 / 40 = 0.75. If both ends are equal, the line
        // lies at the bottom.
        value = ShareOf(value - low, high - low);
    }
    Draw(graph, series, 1);
}

// Compares without the sign, so -30 and 20 give 30. A graph from minus to plus this value has zero
// at half its height. An empty list gives 0.
float Largest(const std::vector<float>& values) {
    float largest = 0;
    for (float value : values) {
        largest = std::max(largest, std::abs(value));
    }
    return largest;
}

bool Pressed(const std::string& label) {
    constexpr float kWidthInLetters = 11;
    // The width follows the font and not the label, so the buttons are equally wide: 220 at a font
    // size of 20.
    return ImmediateGui::Button(label, true, {kWidthInLetters * ImGui::GetFontSize(), 0});
}

void Switch(const char* name, const std::vector<Ref<Component>>& parts) {
    // The first part stands for all of them: its state is shown, and a press gives every part the
    // opposite one. The list must not be empty.
    bool isOn = parts.front()->Owner().IsActiveSelf();
    if (Pressed(fmt::format("{} [<b><color=#{}</color></b>]", name, isOn ? "55ff55ff>ON" : "ff5555ff>OFF"))) {
        UIUtils::SetGameObjectsActive(parts, !isOn);
    }
}

}  // namespace

void UITestRaceGraphs::Setup(const std::shared_ptr<ChallengeResult>& result, bool showsTrack) {
    // Takes a pointer to a member, so that one function can compare several figures. Both cars are
    // drawn against the larger figure, which makes their curves comparable.
    auto larger = [&](float ChallengeStats::* figure) {
        return std::max(result->m_car1Stats.*figure, result->m_car2Stats.*figure);
    };
    m_result = result;
    m_graphTopSpeed = larger(&ChallengeStats::m_highestSpeedReached);
    m_longestDistance = larger(&ChallengeStats::m_distanceTravelled);
    m_longestTime = larger(&ChallengeStats::m_timeTaken);
    // SpeedLimitOf and DrawTrackGraphs use the spline without a check, so this must be false if
    // there is none. It is decided before the loop, as are the scales that the series need.
    m_showsTrack = showsTrack && result->ChallengeData()->m_spline;
    for (int car : {0, 1}) {
        int width = WidthOf(m_speedOverDistanceGraphs.at(car));
        const CardRecord& card = car == 0 ? *result->PlayerCardRecord() : *result->OpponentCardRecord();
        m_series[car] = {result->GetCarSpeedOverTimeGraph(car, width, m_longestTime, m_graphTopSpeed),
                         result->GetCarSpeedOverDistanceGraph(car, width, m_longestDistance, m_graphTopSpeed),
                         m_showsTrack ? SpeedLimitOf(card, width) : Series()};
    }
    if (m_showsTrack) {
        DrawTrackGraphs();
    } else {
        // Hides speed limits that may still be shown from an earlier race.
        UIUtils::SetGameObjectsActive(m_speedLimitGraphs, false);
    }
    ShowAxes();
}

/// The speed limits along the distance that is driven, like the speeds beside them. That may be a part of the track, or
/// several laps.
UITestRaceGraphs::Series UITestRaceGraphs::SpeedLimitOf(const CardRecord& car, int width) const {
    const ChallengeData& race = *m_result->ChallengeData();
    const std::vector<SplinePoint>& points = race.m_spline->SplinePoints();
    Series series;
    // Without spline points the loop doesn't run, which also keeps the remainder below from
    // dividing by zero.
    for (int i = 0; i < width && !points.empty(); ++i) {
        // The points are used as one per metre, and the remainder starts a new lap. With 1000 m
        // over a width of 200, step 150 is metre 750, which is point 350 on a lap of 400 points.
        auto metre = static_cast<size_t>(m_longestDistance * static_cast<float>(i) / static_cast<float>(width));
        const SplinePoint& point = points[metre % points.size()];
        SurfaceType surface = race.GetSurface(point.m_surfaceIndex);
        float grip = CardRecordUtils::GetRadiusToSpeedSquaredScalar(
            car, surface, ChallengeData::GetFrictionCoefficient(car.TyreType(), surface));
        bool isStraight = point.m_turnCircleRadius >= SplinePoint::k_maxRadius;
        // Scalar times radius is the square of the speed: 16 and a radius of 100 give 1600, so a
        // speed of 40, which is 0.5 at a top speed of 80. A straight has no limit and is drawn at
        // the top.
        series.push_back(isStraight ? 1 : ShareOf(std::sqrt(grip * point.m_turnCircleRadius), m_graphTopSpeed));
    }
    return series;
}

void UITestRaceGraphs::DrawTrackGraphs() const {
    const std::vector<SplinePoint>& points = m_result->ChallengeData()->m_spline->SplinePoints();
    const std::vector<float>& leanAngles = m_result->m_car1Stats.m_leanAngles;
    Series turns, leans, penalties, slopes;
    // Starts high, so that an ordinary slope replaces it. The highest slope starts at 0, so on a
    // track that only descends the top of the graph still means level ground.
    float lowestSlope = 9999;
    float highestSlope = 0;
    // A slope needs the next point too, so 500 points give 499 slopes and turns. Written as i + 1,
    // the condition also holds for an empty spline, where size() - 1 would wrap round.
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        turns.push_back(points[i].m_turnAngle);
        slopes.push_back(points[i + 1].m_pos.y - points[i].m_pos.y);
        lowestSlope = std::min(lowestSlope, slopes.back());
        highestSlope = std::max(highestSlope, slopes.back());
        // There may be fewer lean angles than points, so the index is checked against both.
        if (i + 1 < leanAngles.size()) {
            leans.push_back(leanAngles[i]);
            // The penalty is how far the lean is from the turn: a lean of 12 in a turn of 20 gives
            // 8.
            penalties.push_back(std::abs(leanAngles[i] - turns.back()));
        }
    }
    DrawWhole(m_corneringGraph, turns, -Largest(turns), Largest(turns));
    DrawWhole(m_leanGraph, leans, -Largest(leans), Largest(leans));
    // Measured against the largest turn and not the largest penalty, so small penalties look
    // small. A penalty beyond that turn stays at the top.
    DrawWhole(m_agilityPenaltyGraph, penalties, 0, Largest(turns));
    DrawWhole(m_elevationGraph, slopes, lowestSlope, highestSlope);
    m_trackEndLabel->SetText(fmt::format("{} m", turns.size()));
}

void UITestRaceGraphs::ShowAxes() const {
    m_topSpeedLabel->SetText(fmt::format("{:.0f} mph", m_graphTopSpeed / kMilesPerHour));
    m_endLabel->SetText(m_isGraphDist ? fmt::format("{:.0f} m", m_longestDistance)
                                      : fmt::format("{:.1f} s", m_longestTime));
    // The track graphs run along the distance, so they have no place beside speeds over time.
    m_trackLanes->SetActive(m_showsTrack && m_isGraphDist);
}

void UITestRaceGraphs::GraphResults(const RaceClock& clock) {
    // Skips the work while the graphs are hidden. Nothing is missed, because each call draws from
    // the start up to the present time.
    if (!Owner().IsActiveInHierarchy()) {
        return;
    }
    for (int car : {0, 1}) {
        // Each car has its own distance, measured against the longer one: a car that has driven
        // 600 of 1000 m shows 60 percent of its curve. Over time, both curves are equally long.
        float driven = clock.GraphsOf(*m_result->GetCarStats(car)).GetDistanceAlongTrack(clock.Time());
        Draw(m_speedOverTimeGraphs.at(car), m_series[car].overTime, ShareOf(clock.Time(), clock.Duration()));
        Draw(m_speedOverDistanceGraphs.at(car), m_series[car].overDistance, ShareOf(driven, m_longestDistance));
        Draw(m_speedLimitGraphs.at(car), m_series[car].limit, ShareOf(driven, m_longestDistance));
    }
}

void UITestRaceGraphs::SetGraphMode(bool isOverDistance) {
    // Set before ShowAxes, which reads it to choose between metres and seconds.
    m_isGraphDist = isOverDistance;
    UIUtils::SetGameObjectsActive(m_speedOverDistanceGraphs, isOverDistance);
    UIUtils::SetGameObjectsActive(m_speedOverTimeGraphs, !isOverDistance);
    UIUtils::SetGameObjectsActive(m_speedLimitGraphs, isOverDistance && m_showsTrack);
    ShowAxes();
}

void UITestRaceGraphs::RenderDebugUI() {
    // Comes before the check below, or hidden graphs would have no button to bring them back.
    Switch("Toggle Graph", {this});
    if (!Owner().IsActiveSelf()) {
        return;
    }
    if (Pressed(fmt::format("Graph Mode [<b>{}</b>]", m_isGraphDist ? "DIST" : "TIME"))) {
        SetGraphMode(!m_isGraphDist);
    }
    if (m_isGraphDist && m_showsTrack) {
        Switch("Cornering", {m_corneringGraph});
        Switch("Lean", {m_leanGraph});
        Switch("Penalty", {m_agilityPenaltyGraph});
        Switch("Ground Slope", {m_elevationGraph});
        Switch("Speed Limits", {m_speedLimitGraphs.begin(), m_speedLimitGraphs.end()});
    }
}

}  // namespace gridlane

/*
 * Looks up a car's recorded samples. A time on the clock, or a distance for the lean, becomes a
 * position counted in samples, which is then cut down to an index or blended between two
 * neighbours. Positions outside a graph end at its first or last sample.
 */
#include "features/race_view/playback/race_graphs.h"

namespace gridlane {

size_t SampleIndex(float position, size_t count) {
    if (count == 0 || !std::isfinite(position)) {
        return 0;
    }
    return static_cast<size_t>(std::clamp(position, 0.f, static_cast<float>(count - 1)));
}

float SampleAt(std::span<const float> graph, float position) {
    if (graph.empty()) {
        return 0;
    }
    size_t before = SampleIndex(position, graph.size());
    size_t after = std::min(before + 1, graph.size() - 1);
    // Position 2.25 gives sample 2 plus a quarter of the step to sample 3. Past the end both
    // neighbours are the last sample, so the share has no effect.
    float share = std::isfinite(position) ? std::clamp(position - static_cast<float>(before), 0.f, 1.f) : 0;
    return graph[before] + (graph[after] - graph[before]) * share;
}

bool AreBrakeLightsOn(const std::vector<bool>& isBraking, size_t sample) {
    constexpr int k_minFramesBrakingBeforeDisplayingLight = 6;
    if (sample >= isBraking.size() || !isBraking[sample]) {
        return false;
    }
    // Both loops count the sample itself again, so a run of five inside the graph gives 1 + 5 + 1
    // = 7, just above the limit.
    int count = 1;
    for (size_t i = sample; i > 0 && isBraking[i]; --i) {
        ++count;
    }
    for (size_t i = sample; i + 1 < isBraking.size() && isBraking[i]; ++i) {
        ++count;
    }
    return count > k_minFramesBrakingBeforeDisplayingLight;
}

bool SquealsInBraking(const std::vector<bool>& isBraking, size_t sample) {
    constexpr auto kTooLongGap = static_cast<ptrdiff_t>(RaceGraphs::kSamplesASecond / 10);
    if (sample >= isBraking.size()) {
        return false;
    }
    auto now = isBraking.begin() + static_cast<ptrdiff_t>(sample);
    auto gapEnd = std::find(now, isBraking.end(), true);
    // One past the last braking sample up to now, or begin() if there is none. While the car
    // brakes, the gap is -1 and passes as short. Otherwise it may last up to five samples.
    auto gapBegin = std::find(std::reverse_iterator(now + 1), isBraking.rend(), true).base();
    return gapBegin != isBraking.begin() && gapEnd != isBraking.end() && gapEnd - gapBegin < kTooLongGap;
}

float RaceGraphs::GetLean(float distance, int trackPoints) const {
    constexpr float kMetresOfLean = 10;  // the sheets give the sum of the turn over this many metres
    float last = static_cast<float>(stats.m_leanAngles.size()) - 1;
    // The samples are spread evenly over the track: at 50 m of 101 points, 11 samples give
    // position 5.
    return SampleAt(stats.m_leanAngles, distance / static_cast<float>(trackPoints - 1) * last) / kMetresOfLean;
}

bool RaceGraphs::SquealsInBraking(float time) const {
    // The member hides the free function of the same name, hence the qualifier.
    return gridlane::SquealsInBraking(stats.m_isBraking, SampleIndex(PositionAt(time), stats.m_isBraking.size()));
}

bool RaceGraphs::ShowsBrakeLights(float time) const {
    return AreBrakeLightsOn(stats.m_isBraking, SampleIndex(PositionAt(time), stats.m_isBraking.size()));
}

}  // namespace gridlane

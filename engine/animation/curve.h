// Values that change along a line of keys: over time, over a track, over the revs of an engine.
#pragma once

#include <algorithm>
#include <vector>

#include "engine/animation/easing.h"
#include "engine/core/members.h"

namespace engine {

/// A file writes a key as [time, value] or [time, value, "OutCubic"].
template <class V>
struct CurveKey {
    float time{};
    V value{};
    EaseCurve ease = EaseCurve::Linear;  // how the value moves from the key before to this one
    MEMBERS(CurveKey, time, value, ease)
};

/// The value at a time. Between two keys it moves by the second one's ease; before the first and behind the last it
/// stands still. Of several keys at one time the last one holds: that is a jump. There must be at least one key. With
/// `start`, the value moves from there, at time 0, to the first key.
template <class V>
V ValueAt(const std::vector<CurveKey<V>>& keys, float time, const V* start = nullptr) {
    auto next = std::ranges::upper_bound(keys, time, {}, &CurveKey<V>::time);
    if (next == keys.end()) {
        return keys.back().value;
    }
    bool isFirst = next == keys.begin();
    if (isFirst && !start) {
        return next->value;
    }
    const V& from = isFirst ? *start : std::prev(next)->value;
    float since = isFirst ? 0 : std::prev(next)->time;
    return from + (next->value - from) * Ease(next->ease, (time - since) / (next->time - since));
}

/// An authored curve: {"keys": [[0, 0], [0.3, 1.2, "OutQuad"], [1, 1]]}.
struct Curve {
    std::vector<CurveKey<float>> keys{};

    static Curve Constant(float value) { return {{{0, value}}}; }
    static Curve Line(float from, float to) { return {{{0, from}, {1, to}}}; }

    /// The value at that time; 0 for a curve without keys.
    float At(float time) const { return keys.empty() ? 0 : ValueAt(keys, time); }
    MEMBERS(Curve, keys)
};

}  // namespace engine

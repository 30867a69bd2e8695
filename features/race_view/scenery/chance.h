// Chance that comes out the same each time, so that a track always looks as it did.
#pragma once

#include <glm/gtc/noise.hpp>
#include <random>
#include <vector>

#include "engine/view/particle_emitter.h"

namespace gridlane {

/// Leaves the game's own generator alone.
class Chance {
public:
    explicit Chance(size_t seed) : m_generator(static_cast<uint32_t>(seed * 7919 + 13)) {}

    /// From 0 up to 1.
    float Share() { return static_cast<float>(m_generator() >> 8) / (1 << 24); }
    float Between(float least, float most) { return std::lerp(least, most, Share()); }
    float Between(Span span) { return Between(span.least, span.most); }
    /// `otherwise` when there is nothing to pick from.
    template <class T>
    T OneOf(const std::vector<T>& all, const T& otherwise = {}) {
        return all.empty() ? otherwise : all[m_generator() % all.size()];
    }

private:
    std::mt19937 m_generator;
};

/// Soft patches of about that size over the map, from -1 to 1. Each `pattern` has others.
inline float Patches(glm::vec2 place, float size, int pattern) {
    return glm::simplex(place / size + static_cast<float>(pattern) * glm::vec2(17.3f, 41.7f));
}

}  // namespace gridlane

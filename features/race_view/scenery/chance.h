// Random numbers that are the same each time, so that a track always looks the same.
#pragma once

#include <glm/gtc/noise.hpp>
#include <random>
#include <vector>

#include "engine/view/particle_emitter.h"

namespace gridlane {

/// Doesn't affect the game's own random numbers.
class Chance {
public:
    explicit Chance(size_t seed) : m_generator(static_cast<uint32_t>(seed * 7919 + 13)) {}

    /// A number from 0 up to, but not including, 1.
    float Share() { return static_cast<float>(m_generator() >> 8) / (1 << 24); }
    float Between(float least, float most) { return std::lerp(least, most, Share()); }
    float Between(Span span) { return Between(span.least, span.most); }
    /// Returns `otherwise` when the list is empty.
    template <class T>
    T OneOf(const std::vector<T>& all, const T& otherwise = {}) {
        return all.empty() ? otherwise : all[m_generator() % all.size()];
    }

private:
    std::mt19937 m_generator;
};

/// A value from -1 to 1 that changes smoothly over the map, in patches of about that size. Patterns differ.
inline float Patches(glm::vec2 place, float size, int pattern) {
    return glm::simplex(place / size + static_cast<float>(pattern) * glm::vec2(17.3f, 41.7f));
}

}  // namespace gridlane

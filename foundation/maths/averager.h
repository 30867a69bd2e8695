#pragma once

#include <algorithm>
#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <numeric>

namespace gridlane {

/// Smooths a value that is sampled once a frame: the average of its last six samples.
template <class T>
class Averager {
public:
    void AddSample(const T& sample) {
        m_samples[m_sampleCount % kNumSamples] = sample;
        ++m_sampleCount;
        bool enough = m_sampleCount >= (m_requiresNumSamples ? kNumSamples : 2);
        m_value = enough ? CalculateAverage(std::min(m_sampleCount, kNumSamples)) : m_samples[0];
    }
    void Reset() {
        m_sampleCount = 0;
        m_value = T(0);
    }
    /// When this is set, the value stays that of the first sample until there are six.
    void RequiresNumSamples(bool required) { m_requiresNumSamples = required; }
    const T& Value() const { return m_value; }

private:
    static constexpr size_t kNumSamples = 6;

    T CalculateAverage(size_t numSamples) const {
        return std::accumulate(m_samples.begin(), m_samples.begin() + numSamples, T(0)) /
               static_cast<float>(numSamples);
    }

    std::array<T, kNumSamples> m_samples{};
    size_t m_sampleCount = 0;
    bool m_requiresNumSamples = false;
    T m_value{0};
};

using FloatAverager = Averager<float>;
using Vector2Averager = Averager<glm::vec2>;
using Vector3Averager = Averager<glm::vec3>;

}  // namespace gridlane

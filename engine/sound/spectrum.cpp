#include "engine/sound/spectrum.h"

#include <cmath>
#include <complex>
#include <kissfft/kissfft.hh>
#include <numbers>

namespace engine {

namespace {

constexpr float kMeanOfWindow = 0.42f;

/// Blackman's window: the samples fade in and out, so that a tone doesn't spill over into all frequencies.
float Window(float share) {
    constexpr float kRound = 2 * std::numbers::pi_v<float>;
    return kMeanOfWindow - 0.5f * std::cos(kRound * share) + 0.08f * std::cos(2 * kRound * share);
}

}  // namespace

void Spectrum::Read(std::span<float> bins, const std::function<void(std::span<float> samples)>& addSamples) {
    std::vector<float> samples(bins.size() * 2);
    addSamples(samples);
    auto count = static_cast<float>(samples.size());
    for (size_t i = 0; i < samples.size(); ++i) {
        samples[i] *= Window(static_cast<float>(i) / count);
    }
    // The transform takes pairs of real samples as complex ones, which halves the work.
    std::vector<std::complex<float>> frequencies(bins.size());
    kissfft<float>(bins.size(), false).transform_real(samples.data(), frequencies.data());
    frequencies[0] = frequencies[0].real();  // the imaginary part belongs to half the sample rate
    for (size_t i = 0; i < bins.size(); ++i) {
        bins[i] = std::abs(frequencies[i]) * 2 / (count * kMeanOfWindow);
    }
}

}  // namespace engine

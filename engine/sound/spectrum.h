// How loud each frequency of a sound is.
#pragma once

#include <functional>
#include <span>

namespace engine {

class Spectrum {
public:
    static constexpr float kRate = 44100;  // samples a second; the bins reach up to half of that

    /// `addSamples` adds the latest samples to those that it is given. A pure tone of full volume gives 1 in its bin.
    /// The number of bins is a power of two.
    static void Read(std::span<float> bins, const std::function<void(std::span<float> samples)>& addSamples);
};

}  // namespace engine

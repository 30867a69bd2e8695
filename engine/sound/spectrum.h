// How loud each frequency of a sound is.
#pragma once

#include <functional>
#include <span>

namespace engine {

class Spectrum {
public:
    static constexpr float kRate = 44100;  // samples a second; the bins reach up to half of that

    /// Fills the bins, whose number is a power of two. `addSamples` adds the latest samples to those that it is given.
    /// A pure tone of full volume gives 1 in its bin.
    static void Read(std::span<float> bins, const std::function<void(std::span<float> samples)>& addSamples);
};

}  // namespace engine

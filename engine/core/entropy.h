// The source of all randomness that needn't be secret: new identifiers, the seeds of generators.
#pragma once

#include <cstdint>
#include <optional>

namespace engine {

/// Use it instead of std::random_device, so that a test can repeat the same numbers. It may be used on every thread.
///     std::ranges::shuffle(cards, Entropy());
struct Entropy {
    using result_type = uint64_t;
    static constexpr result_type min() { return 0; }
    static constexpr result_type max() { return UINT64_MAX; }
    result_type operator()() const;

    /// For tests: from here on all numbers follow from the seed. Without a seed they come from the system again.
    static void Repeat(std::optional<int> seed);
};

}  // namespace engine

/*
 * Draws numbers from one shared Mersenne Twister that is seeded from entropy at the start, so
 * seeding or restoring it affects all later draws.
 */
#include "engine/program/random.h"

#include "engine/core/entropy.h"

namespace engine {

namespace {

Random::State s_generator{static_cast<uint32_t>(Entropy()())};

}  // namespace

int Random::Range(int low, int high) {
    if (high <= low) {
        return low;
    }
    auto span = static_cast<uint64_t>(static_cast<int64_t>(high) - low);
    // Scales a 32-bit draw to the span: in Range(1, 7) a draw of 2^31 gives 2^31 * 6 >> 32 = 3, so
    // 4.
    return static_cast<int>(low + static_cast<int64_t>((s_generator() * span) >> 32));
}

float Random::Range(float low, float high) {
    // A float holds 24 bits exactly.
    constexpr uint32_t kSteps = (1u << 24) - 1;
    return low + (high - low) * (static_cast<float>(s_generator() >> 8) / static_cast<float>(kSteps));
}

const Random::State& Random::Save() {
    return s_generator;
}
void Random::Restore(const State& state) {
    s_generator = state;
}
void Random::Seed(int seed) {
    s_generator.seed(static_cast<uint32_t>(seed));
}

}  // namespace engine

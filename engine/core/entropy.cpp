#include "engine/core/entropy.h"

#include <sys/random.h>

#include <mutex>
#include <random>
#include <stdexcept>

namespace engine {

namespace {

constinit std::mutex s_mutex;
constinit std::optional<std::mt19937_64> s_repeated;

}  // namespace

Entropy::result_type Entropy::operator()() const {
    if (std::lock_guard lock(s_mutex); s_repeated) {
        return (*s_repeated)();
    }
    result_type number = 0;
    if (getentropy(&number, sizeof number) != 0) {
        throw std::runtime_error("The system gives no random numbers");
    }
    return number;
}

void Entropy::Repeat(std::optional<int> seed) {
    std::lock_guard lock(s_mutex);
    s_repeated = seed ? std::optional(std::mt19937_64(*seed)) : std::nullopt;
}

}  // namespace engine

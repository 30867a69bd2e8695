// The one random generator that the whole game shares.
#pragma once

#include <random>

namespace engine {

class Random {
public:
    using State = std::mt19937;

    /// A whole number from `low` up to, but never, `high`; `low` when there is nothing between them.
    static int Range(int low, int high);
    /// A number from `low` to `high`, both included.
    static float Range(float low, float high);
    static float Value() { return Range(0.f, 1.f); }

    /// Any item of a list that isn't empty.
    template <class List>
    static const auto& Pick(const List& list) {
        return list.at(static_cast<size_t>(Range(0, static_cast<int>(list.size()))));
    }

    /// Save, seed and restore: for picks that repeat without disturbing the others.
    static const State& Save();
    static void Restore(const State& state);
    static void Seed(int seed);
};

}  // namespace engine

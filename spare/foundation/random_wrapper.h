#pragma once

#include "engine/program/random.h"

namespace gridlane {

class IRandom {
public:
    virtual ~IRandom() = default;
    /// From `min` up to, but never, `max`.
    virtual int Range(int min, int max) = 0;
};

/// The game's shared generator.
class RandomWrapper final : public IRandom {
public:
    int Range(int min, int max) override { return Random::Range(min, max); }
};

}  // namespace gridlane

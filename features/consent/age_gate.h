// Asks for the player's age before the game begins, where the law demands it.
#pragma once

#include "engine/core/object.h"
#include "features/consent/age.h"

namespace gridlane {

class IAgeGate {
public:
    virtual ~IAgeGate() = default;
    virtual bool ShouldShowAgeGate() const = 0;
    virtual void Show() = 0;
    virtual void Dismiss() = 0;
    virtual bool HasSelectedAge() const = 0;
    virtual AgeGroup GetAgeGroup() const = 0;
};

/// Asks nobody, and treats every player as an adult.
class NoAgeGateStrategy : public Object, public IAgeGate {
public:
    bool ShouldShowAgeGate() const override { return false; }
    void Show() override {}
    void Dismiss() override {}
    bool HasSelectedAge() const override { return false; }
    AgeGroup GetAgeGroup() const override { return AgeGroup::AgeGroup3; }
};

}  // namespace gridlane

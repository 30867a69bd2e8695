// Code that accompanies a state of an animator: routes events, plays sounds.
#pragma once

#include "engine/core/describe.h"

namespace engine {

class Animator;

/// Each animator has its own copy, made when the state is first played and kept, with all that it remembers, for the
/// next time.
class StateBehaviour : public Object {
    DESCRIBE(StateBehaviour, Object)
public:
    virtual void OnEnter(Animator& /*animator*/) {}
    /// Called in every frame after the animation has moved its fields, also when the state has reached its end.
    virtual void OnUpdate(Animator& /*animator*/) {}
    virtual void OnExit(Animator& /*animator*/) {}
};

}  // namespace engine

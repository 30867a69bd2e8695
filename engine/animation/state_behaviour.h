// Code that accompanies a state of an animator: routes events, plays sounds.
#pragma once

#include "engine/core/describe.h"

namespace engine {

class Animator;

/// Each animator has its own, made when the state is first played and kept with what it remembers.
class StateBehaviour : public Object {
    DESCRIBE(StateBehaviour, Object)
public:
    virtual void OnEnter(Animator& /*animator*/) {}
    /// In every frame, after the clip has moved its fields; also once the state is over.
    virtual void OnUpdate(Animator& /*animator*/) {}
    virtual void OnExit(Animator& /*animator*/) {}
};

}  // namespace engine

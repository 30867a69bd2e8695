// What plays the transitions of a screen.
#pragma once

#include <string_view>

namespace gridlane {

/// The part of an animation state machine that screens use. States are known by name.
class IScreenAnimator {
public:
    virtual ~IScreenAnimator() = default;
    virtual bool HasState(std::string_view state) const = 0;
    /// From its start.
    virtual void Play(std::string_view state) = 0;
    /// Whether it is the state that plays, and has reached its end.
    virtual bool HasFinished(std::string_view state) const = 0;
    virtual void SetEnabled(bool enabled) = 0;
};

}  // namespace gridlane

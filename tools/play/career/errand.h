// One thing that a player sets out to do, such as a match or the purchase of a pack.
#pragma once

#include <functional>
#include <map>
#include <string>

namespace gridlane {

/// An errand isn't a fixed sequence of taps, because lessons, presents and level-ups come in between. It says what to
/// do on each screen or popup on its way; the ErrandRunner deals with all others.
struct Errand {
    using Steps = std::map<std::string, std::function<void()>>;  // by the name of the screen or popup

    std::string name;
    std::function<bool()> isDone;
    Steps steps{};
    /// What to do on screens that `steps` doesn't name. If it is empty, the player goes back to the home screen.
    std::function<void()> otherwise{};
};

}  // namespace gridlane

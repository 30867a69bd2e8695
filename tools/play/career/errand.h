// One thing that a player sets out to do, such as a match or the purchase of a pack.
#pragma once

#include <functional>
#include <map>
#include <string>

namespace gridlane {

/// It is no sequence of taps, because lessons, presents and level-ups come in between: it says what to do at each
/// screen or popup on its way, and the ErrandRunner deals with all others.
struct Errand {
    using Steps = std::map<std::string, std::function<void()>>;  // by place

    std::string name;
    std::function<bool()> isDone;
    Steps steps{};
    /// For the places that it doesn't name. Without it the player heads for home.
    std::function<void()> otherwise{};
};

}  // namespace gridlane

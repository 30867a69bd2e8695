// Marks the screen on which the player leafs through opponents, for the hand on the floor below it.
#pragma once

namespace gridlane {

class IOpponentSkipScreen {
public:
    virtual ~IOpponentSkipScreen() = default;
};

}  // namespace gridlane

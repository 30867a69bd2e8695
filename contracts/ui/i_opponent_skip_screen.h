// Marks the screen on which the player leafs through opponents. The widgets of the hand lie on a lower floor and know
// it only by this.
#pragma once

namespace gridlane {

class IOpponentSkipScreen {
public:
    virtual ~IOpponentSkipScreen() = default;
};

}  // namespace gridlane

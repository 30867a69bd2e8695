// Marks the screen on which the hand's cards are set against all races at once. The widgets of the hand lie on a lower
// floor and know it only by this.
#pragma once

namespace gridlane {

class IQuickCardPickScreen {
public:
    virtual ~IQuickCardPickScreen() = default;
};

}  // namespace gridlane

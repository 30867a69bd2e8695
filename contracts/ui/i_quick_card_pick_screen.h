// Marks the screen on which the hand's cards are set against all races at once, for the hand on the floor below it.
#pragma once

namespace gridlane {

class IQuickCardPickScreen {
public:
    virtual ~IQuickCardPickScreen() = default;
};

}  // namespace gridlane

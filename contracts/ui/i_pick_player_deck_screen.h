// The garage, which is also where a hand is picked for a match.
#pragma once

#include "contracts/ui/hand_mode.h"

namespace gridlane {

/// "PickPlayerDeckScreen", and the screens that derive from it.
class IPickPlayerDeckScreen {
public:
    virtual ~IPickPlayerDeckScreen() = default;
    /// Shows other cards while it is open.
    virtual void SetMode(PickPlayerDeckMode mode) = 0;
};

}  // namespace gridlane

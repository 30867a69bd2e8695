// The garage, which is also where a hand is picked for a match.
#pragma once

#include <functional>

#include "contracts/cards/card_fwd.h"
#include "contracts/ui/hand_mode.h"

namespace gridlane {

/// The screen "PickPlayerDeckScreen" and the screens that derive from it.
class IPickPlayerDeckScreen {
public:
    virtual ~IPickPlayerDeckScreen() = default;
    /// Changes what the screen is for, also while it is open.
    virtual void SetMode(PickPlayerDeckMode mode) = 0;
    /// False while the player only looks after their cars.
    virtual bool IsPickingHand() const = 0;
    /// Sets what the button for a random hand does.
    virtual void SetRandomHandRequestCallback(std::function<void()> callback) = 0;
    /// Sets whether a card of the hand can be dropped back into the garage.
    virtual void SetActiveCardDeckGridDragTarget(bool isActive) = 0;
    /// Offers only these cards, until the screen is left.
    virtual void SetOverrideCardRecordList(CardRecordList cards) = 0;
};

}  // namespace gridlane

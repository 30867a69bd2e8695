// The interfaces between the places from and to which cards are dragged.
#pragma once

#include "contracts/cards/card_fwd.h"

namespace gridlane {

/// An object whose card can be dropped on this kind of slot. The slot looks for it on the dragged object and calls it.
template <class Slot>
class IUICardDropHandler {
public:
    virtual ~IUICardDropHandler() = default;
    virtual void OnCardDrop(Slot& slot) = 0;
};

/// The place from which a card is dragged: a cell of a grid, or a slot of a hand or a fuse.
class ICardDragSource {
public:
    virtual ~ICardDragSource() = default;
    /// Called when a drag ends without a drop, because the game was paused or the touch was lost. The card stays where
    /// it was and looks as before.
    virtual void OnDragCutShort() = 0;
};

/// The overlay in the first match. It takes the card that the player was asked to drag.
class ICardDropOverlay {
public:
    virtual ~ICardDropOverlay() = default;
    virtual void PerformCardDrop(const std::shared_ptr<CardRecord>& cardRecord) = 0;
};

}  // namespace gridlane

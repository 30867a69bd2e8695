// What the places between which cards are dragged know of each other.
#pragma once

#include "contracts/cards/card_fwd.h"

namespace gridlane {

/// Something whose card can be dropped on a slot of that kind. The slot finds it on the dragged object and calls it.
template <class Slot>
class IUICardDropHandler {
public:
    virtual ~IUICardDropHandler() = default;
    virtual void OnCardDrop(Slot& slot) = 0;
};

/// Where a dragged card came from: a cell of a grid, a slot of a hand or of a fuse.
class ICardDragSource {
public:
    virtual ~ICardDragSource() = default;
    /// The drag has ended without a drop, by a pause or a lost touch: the card stays where it was, and looks as before.
    virtual void OnDragCutShort() = 0;
};

/// The overlay of the first match, which takes the card that the player was asked to drag.
class ICardDropOverlay {
public:
    virtual ~ICardDropOverlay() = default;
    virtual void PerformCardDrop(const std::shared_ptr<CardRecord>& cardRecord) = 0;
};

}  // namespace gridlane

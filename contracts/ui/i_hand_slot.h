// One of the five places of a hand on the screen, for code that hears of a card that was dropped there.
#pragma once

namespace gridlane {

class IHandSlot {
public:
    virtual ~IHandSlot() = default;
    /// The place in the hand, counted from 0.
    virtual int HandIndex() const = 0;
};

}  // namespace gridlane

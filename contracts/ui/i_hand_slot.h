// One of the five places of a hand on the screen, as those know it who hear of a card that was dropped there.
#pragma once

namespace gridlane {

class IHandSlot {
public:
    virtual ~IHandSlot() = default;
    /// From 0.
    virtual int HandIndex() const = 0;
};

}  // namespace gridlane

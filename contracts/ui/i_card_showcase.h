// A place where cards can only be looked at.
#pragma once

namespace gridlane {

/// For screens and popups. The information about a card that is opened there offers no upgrade, service or sale: the
/// cards aren't the player's, or this is the wrong moment.
class ICardShowcase {
public:
    virtual ~ICardShowcase() = default;
};

}  // namespace gridlane

// After a match the player may be offered an upgrade for watching an advertisement.
#pragma once

#include <memory>

#include "contracts/cards/card_fwd.h"

namespace gridlane {

/// Game::Find gives it; it is empty in a game without advertising. The offer is the popup "RewardedAdPopup", opened
/// with the car.
class IRewardedAdOffers {
public:
    virtual ~IRewardedAdOffers() = default;
    virtual bool CanViewRewardedAd() = 0;
    /// The car of the offer. It is chosen once and remembered, unless `overwriteCachedCard` asks for another choice.
    /// Null when no car can be upgraded.
    virtual std::shared_ptr<CardRecord> AvailableCarForRewardedAdUpgrade(bool overwriteCachedCard) = 0;
};

}  // namespace gridlane

// After a match the player may be offered an upgrade for watching an advertisement.
#pragma once

#include <memory>

#include "contracts/cards/card_fwd.h"

namespace gridlane {

/// Found by Game::Find; none in a game without advertising. The offer is "RewardedAdPopup", opened with the car.
class IRewardedAdOffers {
public:
    virtual ~IRewardedAdOffers() = default;
    virtual bool CanViewRewardedAd() = 0;
    /// The one that was chosen for this offer, unless it is to be chosen anew. Null when none can be upgraded.
    virtual std::shared_ptr<CardRecord> AvailableCarForRewardedAdUpgrade(bool overwriteCachedCard) = 0;
};

}  // namespace gridlane

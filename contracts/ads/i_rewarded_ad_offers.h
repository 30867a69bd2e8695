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
    virtual std::shared_ptr<CardRecord> AvailableCarForRewardedAdUpgrade(bool useCachedChoice) = 0;
};

}  // namespace gridlane

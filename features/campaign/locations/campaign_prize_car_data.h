// One of the prize cars that a location shows on the map.
#pragma once

#include <memory>

#include "contracts/cards/card_fwd.h"

namespace gridlane {

struct CampaignPrizeCarData {
    bool m_isBossCar = false;
    const CardData* m_cardData = nullptr;
    std::shared_ptr<CardRecord> m_cardRecord{};  // a stock card, only for looking at it
    bool m_isClaimed = false;
    int m_locationMatchIndex = -1;  // the match and the place on its board where the car is; both -1 for the boss's car
    int m_prizeBoardIndex = -1;
};

}  // namespace gridlane

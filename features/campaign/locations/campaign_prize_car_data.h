// One of the cars that a location shows off on the map.
#pragma once

#include <memory>

#include "contracts/cards/card_fwd.h"

namespace gridlane {

struct CampaignPrizeCarData {
    bool m_isBossCar = false;
    const CardData* m_cardData = nullptr;
    std::shared_ptr<CardRecord> m_cardRecord{};  // a stock card, to be looked at
    bool m_isClaimed = false;
    int m_locationMatchIndex = -1;  // where it lies; both -1 for the boss's car
    int m_prizeBoardIndex = -1;
};

}  // namespace gridlane

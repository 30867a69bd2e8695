// Why the next request gives or takes currency. The names are reported to analytics.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(RequestAnalyticsContext, int, Unknown, CardPack, AdReward, Upgrade, Fuse, Service, Offer, Campaign,
           EventPrize, EventReward, GarageSlot, SellCard, IAP, IAP_real_money, EventTickets, SkipFuse, Ladder,
           DailyReward, RewardedAd, ClubEventPrize, ClubSeasonPrize, ClubSeasonRewardDoubler, Festival, LadderAttempts,
           FTUE, HillRace, MilestoneTiers, Onboarding, Xsolla, BatchSell, HomeScreenOfferPopup)

}  // namespace gridlane

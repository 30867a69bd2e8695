// How often the upgrade after matches is offered, and how much of that the player has used up.
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/json_fwd.h"

namespace gridlane {

struct RewardedAdDto;

/// The game asks it before it makes the offer, the server before it grants the upgrade.
struct RewardedAdConfig {
    RewardedAdConfig() = default;
    /// Raises std::bad_optional_access for a part of the record that lacks a number.
    explicit RewardedAdConfig(const RewardedAdDto& record);
    /// The same record as untyped data, in which the flag is the text "true".
    explicit RewardedAdConfig(const Json& record);

    bool HasCooledDown(DateTime since, DateTime now) const {
        return now > since + TimeSpan::FromSeconds(CooldownPeriodSeconds);
    }
    /// A period begins with its first advert.
    bool IsCapPeriodOver(DateTime now) const;
    /// Neither the pause after the last advert nor the cap forbids another.
    bool AllowsAdAt(DateTime now) const;

    int CooldownPeriodSeconds = 0;
    int Cap = 0;  // 0: none
    int CapPeriodSeconds = 0;
    bool ResetCapAtMidnight = false;
    int MaxUpgradeCost = 0;
    int NumRacesBetweenAds = 0;
    DateTime TimeLastAdWatched;
    DateTime TimeFirstAdWatchedInCapPeriod;
    int NumAdsWatchedThisCapPeriod = 0;
};

}  // namespace gridlane

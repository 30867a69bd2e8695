// How often the player is offered an upgrade after a match, and how many of these offers they have used.
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/json_fwd.h"

namespace gridlane {

struct RewardedAdDto;

/// The game checks these rules before it makes the offer, and the server before it grants the upgrade.
struct RewardedAdConfig {
    RewardedAdConfig() = default;
    /// Raises std::bad_optional_access if a part of the record lacks a number.
    explicit RewardedAdConfig(const RewardedAdDto& record);
    /// Reads the same record as untyped data, in which the flag is the text "true".
    explicit RewardedAdConfig(const Json& record);

    bool HasCooledDown(DateTime since, DateTime now) const {
        return now > since + TimeSpan::FromSeconds(CooldownPeriodSeconds);
    }
    /// A period begins with the first advert that the player watches in it.
    bool IsCapPeriodOver(DateTime now) const;
    /// Whether both the pause after the last advert is over and the cap isn't reached.
    bool AllowsAdAt(DateTime now) const;

    int CooldownPeriodSeconds = 0;
    int Cap = 0;  // 0 means no cap
    int CapPeriodSeconds = 0;
    bool ResetCapAtMidnight = false;
    int MaxUpgradeCost = 0;
    int NumRacesBetweenAds = 0;
    DateTime TimeLastAdWatched;
    DateTime TimeFirstAdWatchedInCapPeriod;
    int NumAdsWatchedThisCapPeriod = 0;
};

}  // namespace gridlane

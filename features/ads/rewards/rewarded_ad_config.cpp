/*
 * Turns the server's record into the rules and usage counts of the offer, and answers from them
 * whether an advert is allowed at a given moment. The typed and the untyped constructor fill the
 * same fields, but a missing number throws in the first and becomes 0 in the second. The checks
 * read no clock themselves: the caller passes `now`, which must be on the same clock as the times
 * in the record.
 */
#include "features/ads/rewards/rewarded_ad_config.h"

#include "engine/core/json.h"
#include "network/records/rewarded_ad_records.h"
#include "platform/time/time_utils.h"

namespace gridlane {

namespace {

/// The member of that name; null if it is missing, or if `object` is no object.
Json MemberOf(const Json& object, const char* key) {
    return object.is_object() ? object.value(key, Json()) : Json();
}

// Gives 0 for a missing member or one of another type, so a record without "cap" means no cap.
int NumberOf(const Json& object, const char* key) {
    Json number = MemberOf(object, key);
    return number.is_number() ? static_cast<int>(number.get<int64_t>()) : 0;
}

DateTime GetDateTimeFromPayload(const Json& object, const char* key) {
    Json text = MemberOf(object, key);
    return TimeUtils::ParseJavaScriptISODateTimeString(text.is_string() ? text.get<std::string>() : "");
}

}  // namespace

RewardedAdConfig::RewardedAdConfig(const RewardedAdDto& record) {
    if (const auto& config = record.config) {
        CooldownPeriodSeconds = config->cooldown.value();
        CapPeriodSeconds = config->capPeriod.value();
        Cap = config->cap.value();
        ResetCapAtMidnight = config->midnightReset.value();
        if (config->gameConfig) {
            NumRacesBetweenAds = config->gameConfig->triggerAfterNRaces.value();
            MaxUpgradeCost = config->gameConfig->maxUpgradeCost.value();
        }
    }
    if (const auto& use = record.playerdata) {
        TimeLastAdWatched = TimeUtils::ParseJavaScriptISODateTimeString(*use->lastAdWatched);
        TimeFirstAdWatchedInCapPeriod = TimeUtils::ParseJavaScriptISODateTimeString(*use->firstAdWatchedInPeriod);
        NumAdsWatchedThisCapPeriod = use->numAdsWatched.value();
    }
}

RewardedAdConfig::RewardedAdConfig(const Json& record) {
    Json config = MemberOf(record, "config");
    CooldownPeriodSeconds = NumberOf(config, "cooldown");
    CapPeriodSeconds = NumberOf(config, "capPeriod");
    Cap = NumberOf(config, "cap");
    ResetCapAtMidnight = MemberOf(config, "midnightReset") == "true";
    NumRacesBetweenAds = NumberOf(MemberOf(config, "gameConfig"), "triggerAfterNRaces");
    MaxUpgradeCost = NumberOf(MemberOf(config, "gameConfig"), "maxUpgradeCost");

    Json use = MemberOf(record, "playerdata");
    TimeLastAdWatched = GetDateTimeFromPayload(use, "lastAdWatched");
    TimeFirstAdWatchedInCapPeriod = GetDateTimeFromPayload(use, "firstAdWatchedInPeriod");
    NumAdsWatchedThisCapPeriod = NumberOf(use, "numAdsWatched");
}

// A period can end in two ways. If the first advert was at 23:50 and CapPeriodSeconds is 86400,
// the period is over at midnight with ResetCapAtMidnight, and otherwise only after 23:50 on the
// next day.
bool RewardedAdConfig::IsCapPeriodOver(DateTime now) const {
    return (ResetCapAtMidnight && TimeFirstAdWatchedInCapPeriod.Date() < now.Date()) ||
           now > TimeFirstAdWatchedInCapPeriod + TimeSpan::FromSeconds(CapPeriodSeconds);
}

// The count isn't reset when a period runs out; it just stops mattering. With a cap of 3 and 3
// adverts watched, the answer is no until IsCapPeriodOver says otherwise.
bool RewardedAdConfig::AllowsAdAt(DateTime now) const {
    bool isCapped = Cap > 0 && NumAdsWatchedThisCapPeriod >= Cap && !IsCapPeriodOver(now);
    return HasCooledDown(TimeLastAdWatched, now) && !isCapped;
}

}  // namespace gridlane

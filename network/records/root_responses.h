// What every answer of the game server may carry besides its own subject: the server's time and the player's profile.
#pragma once

#include "network/records/record.h"

namespace gridlane {

struct BattlePassData;
struct BattlePassPlayerData;

struct RootNetworkResponseDto : Record {
    OptionalText serverId, requestId, serverTime, message;

    RECORD(RootNetworkResponseDto, Record, serverId, requestId, serverTime, message)
};

/// One A/B test that the player takes part in.
struct CohortsDto : Record {
    OptionalText id, experimentName, cohortName, experimentId, cohortAssignedAt;

    RECORD(CohortsDto, Record, id, experimentName, cohortName, experimentId, cohortAssignedAt)
};

/// The player's profile.
struct UserDto : Record {
    OptionalText corvexId, appId;
    std::optional<int64_t> flags;
    OptionalText deviceId, region, socialName, registrationDate, lastLoginDate;
    OptionalRecords<CohortsDto> cohorts;
    OptionalText corvexAccountRerouteId, corvexAccountRerouteRegion;
    std::optional<int32_t> activeQuests, completedQuests, claimedQuests;
    OptionalText nextQuestActiveAt, previousLoginDate, locale;
    std::optional<int32_t> version, raceQuota, eloScore, xp;
    std::optional<int32_t> softCurrency1;  // cash
    std::optional<int32_t> hardCurrency1;  // gold
    std::optional<int32_t> hardCurrency2;  // festival passes
    std::optional<int32_t> garageSlots, garageSlotsUsed, cardCorrectionVersion, latestDataVersion, activeDaysCounter;
    OptionalText lastActiveDate;
    std::optional<bool> activeDaysNew;

    RECORD(UserDto, Record, corvexId, appId, flags, deviceId, region, socialName, registrationDate, lastLoginDate,
           cohorts, corvexAccountRerouteId, corvexAccountRerouteRegion, activeQuests, completedQuests, claimedQuests,
           nextQuestActiveAt, previousLoginDate, locale, version, raceQuota, eloScore, xp, softCurrency1, hardCurrency1,
           hardCurrency2, garageSlots, garageSlotsUsed, cardCorrectionVersion, latestDataVersion, activeDaysCounter,
           lastActiveDate, activeDaysNew)
};

struct AchievementsGoalProgressDto : Record {
    OptionalText id;
    std::optional<int32_t> progression;
    std::optional<bool> isComplete, isCollected;

    RECORD(AchievementsGoalProgressDto, Record, id, progression, isComplete, isCollected)
};

/// The player's progress on one achievement track.
struct AchievementsPlayerDatumDto : Record {
    OptionalText achievementTrackId;
    std::optional<int32_t> currentPoints;
    OptionalRecords<AchievementsGoalProgressDto> goalProgress;
    OptionalText unlockDate;
    OptionalList<std::optional<int32_t>> prizeLevelsClaimed;

    RECORD(AchievementsPlayerDatumDto, Record, achievementTrackId, currentPoints, goalProgress, unlockDate,
           prizeLevelsClaimed)
};

/// An amount that is sent as a bare number, or as a text that holds one, instead of as an object.
struct PrizeValueNumberDto : Record {
    int32_t value = 0;

    RECORD(PrizeValueNumberDto, Record, value)
};

/// What the player has received from the web shop since the last answer.
struct WebshopPrizeCurrencyDto : Record {
    std::shared_ptr<PrizeValueNumberDto> softCurrency1;  // cash
    std::shared_ptr<PrizeValueNumberDto> hardCurrency1;  // gold

    RECORD(WebshopPrizeCurrencyDto, Record, softCurrency1, hardCurrency1)
};

/// Base of the answers that may change the player's profile.
struct RootGridlaneNetworkResponseDto : RootNetworkResponseDto {
    std::shared_ptr<UserDto> user;
    std::shared_ptr<BattlePassPlayerData> battlePassPlayerData;
    std::shared_ptr<BattlePassData> battlePassData;
    OptionalRecords<AchievementsPlayerDatumDto> achievementsPlayerData;
    std::shared_ptr<WebshopPrizeCurrencyDto> currencyReceived;

    RECORD(RootGridlaneNetworkResponseDto, RootNetworkResponseDto, user, battlePassPlayerData, battlePassData,
           achievementsPlayerData, currencyReceived)
};

}  // namespace gridlane

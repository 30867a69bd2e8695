// The player's whole state, which comes in one answer at the start.
#pragma once

#include "network/records/root_responses.h"

namespace gridlane {

// Naming these types is enough here, as GameSyncResponseDto holds them through shared pointers and
// record lists. Code that looks into such a record must include the header that defines it.
struct AchievementConfigDto;
struct AchievementsTrackDto;
struct CardRecordDto;
struct DailyGiftConfigDto;
struct DailyGiftPlayerDataDto;
struct FtueProgressDto;
struct FtueProgressV2Dto;
struct LocationProgressDto;
struct PrizeBoardDto;
struct RewardedAdDto;
struct RewardedAdListDto;
struct SoldPackDto;
struct WebshopPackDto;
struct WishlistDto;

/// The player's ad bonus. Also the answer of "api/user/ads", whose profile brings the gold.
struct AdsDto : RootGridlaneNetworkResponseDto {
    OptionalText userId;
    // Optional, so that a state of 0 can be told from one that the answer leaves out.
    std::optional<int32_t> adState;
    OptionalText dateBonusAvailable;
    std::optional<int32_t> totalAdsWatched, goldAwarded;

    RECORD(AdsDto, RootGridlaneNetworkResponseDto, userId, adState, dateBonusAvailable, totalAdsWatched, goldAwarded)
};

/// Overrides one feature flag.
struct KillswitchDto : Record {
    // Each can be missing, true or false. A bare `if (enabled)` tests whether the value is there,
    // not whether it is true.
    std::optional<bool> enabled, isABTest;
    OptionalText end, name;

    RECORD(KillswitchDto, Record, enabled, isABTest, end, name)
};

struct ConfigVars : Record {
    OptionalText TosDate;

    RECORD(ConfigVars, Record, TosDate)
};

/// Answer of "api/game/v3/sync/".
struct GameSyncResponseDto : RootGridlaneNetworkResponseDto {
    // AdsDto is an answer by itself, so it has the inherited members of one in addition to those
    // of the sync around it.
    std::shared_ptr<AdsDto> ads;
    std::shared_ptr<FtueProgressDto> ftueProgress;
    std::shared_ptr<FtueProgressV2Dto> ftueProgressV2;
    // May be missing altogether, which isn't the same as an empty deck.
    OptionalRecords<CardRecordDto> playerDeck;
    OptionalText playerDeckChecksum;
    // The list can be missing, and so can a single name in it, so both need a test.
    OptionalList<OptionalText> manufacturers;
    OptionalRecords<WishlistDto> wishlists;
    std::shared_ptr<DailyGiftPlayerDataDto> dailyGift;
    std::shared_ptr<DailyGiftConfigDto> dailyGiftConfig;
    std::shared_ptr<RewardedAdDto> rewardedAd;
    std::shared_ptr<RewardedAdListDto> rewardedAdList;
    OptionalRecords<KillswitchDto> killswitch;
    std::shared_ptr<ConfigVars> configVars;
    OptionalRecords<AchievementsTrackDto> achievementTracks;
    std::shared_ptr<AchievementConfigDto> achievementConfig;
    OptionalRecords<WebshopPackDto> packsToOpen;
    OptionalRecords<SoldPackDto> soldPacks;
    OptionalRecords<LocationProgressDto> campaignProgress;
    OptionalRecords<PrizeBoardDto> prizeBoards;  // of the campaign's open locations
    // A plain bool, unlike the members above, so a missing value can't be told from false.
    bool requiresCardCorrection = false;

    RECORD(GameSyncResponseDto, RootGridlaneNetworkResponseDto, ads, ftueProgress, ftueProgressV2, playerDeck,
           playerDeckChecksum, manufacturers, wishlists, dailyGift, dailyGiftConfig, rewardedAd, rewardedAdList,
           killswitch, configVars, achievementTracks, achievementConfig, packsToOpen, soldPacks, campaignProgress,
           prizeBoards, requiresCardCorrection)
};

}  // namespace gridlane

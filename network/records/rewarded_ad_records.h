// Ads that the player watches for a prize or a free upgrade.
#pragma once

#include "network/records/root_responses.h"

namespace gridlane {

struct CardRecordDto;
struct FlexibleCardPackDto;
struct FtuePathDto;
struct NewFtueLessonDto;
struct PrizeDto;

/// The last upgrade that the player got for watching an ad.
struct RewardedAdLastUpgradeDto : Record {
    OptionalText cardRecordId, part, dateRewarded;

    RECORD(RewardedAdLastUpgradeDto, Record, cardRecordId, part, dateRewarded)
};

struct GameAdStateDto : Record {
    std::shared_ptr<RewardedAdLastUpgradeDto> lastUpgrade;

    RECORD(GameAdStateDto, Record, lastUpgrade)
};

/// How often and when the player has watched one ad or the ads of one list.
struct RewardedAdPlayerDataDto : Record {
    OptionalText userId, listId, lastAdWatched;
    std::optional<int32_t> numAdsWatched;
    OptionalText firstAdWatchedInPeriod;
    std::shared_ptr<GameAdStateDto> gameAdState;

    RECORD(RewardedAdPlayerDataDto, Record, userId, listId, lastAdWatched, numAdsWatched, firstAdWatchedInPeriod,
           gameAdState)
};

struct RewardedAdGameConfigDto : Record {
    std::optional<int32_t> triggerAfterNRaces, maxUpgradeCost;

    RECORD(RewardedAdGameConfigDto, Record, triggerAfterNRaces, maxUpgradeCost)
};

/// The rules of one ad or list. The first-time experience uses the same record for its path, lessons and packs.
struct RewardedAdConfigDto : Record {
    std::shared_ptr<FtuePathDto> path;
    OptionalRecords<NewFtueLessonDto> lessons;
    OptionalRecords<FlexibleCardPackDto> flexibleCardPacks;
    OptionalText flexibleCardPacksChecksum;
    std::optional<int32_t> cooldown;   // seconds
    std::optional<int32_t> capPeriod;  // seconds
    std::optional<int32_t> cap;
    std::optional<bool> midnightReset;
    std::shared_ptr<RewardedAdGameConfigDto> gameConfig;
    OptionalText id;
    std::optional<int32_t> cooldownTime;
    OptionalRecords<PrizeDto> prizes;

    RECORD(RewardedAdConfigDto, Record, path, lessons, flexibleCardPacks, flexibleCardPacksChecksum, cooldown,
           capPeriod, cap, midnightReset, gameConfig, id, cooldownTime, prizes)
};

struct RewardedAdDto : Record {
    std::shared_ptr<RewardedAdPlayerDataDto> playerdata;
    std::shared_ptr<RewardedAdConfigDto> config;

    RECORD(RewardedAdDto, Record, playerdata, config)
};

/// The progressive ad lists.
struct RewardedAdListDto : Record {
    OptionalRecords<RewardedAdPlayerDataDto> playerdata;
    OptionalRecords<RewardedAdConfigDto> config;

    RECORD(RewardedAdListDto, Record, playerdata, config)
};

/// Answer of "api/user/adrewards".
struct AdRewardsResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<RewardedAdDto> rewardedAd;
    std::shared_ptr<RewardedAdListDto> rewardedAdList;

    RECORD(AdRewardsResponseDto, RootGridlaneNetworkResponseDto, rewardedAd, rewardedAdList)
};

/// Answer of "api/game/rewardedadlist".
struct RewardedAdListResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<RewardedAdDto> rewardedAd;
    std::shared_ptr<PrizeDto> prizeRewarded;
    std::shared_ptr<CardRecordDto> upgradedCard;
    OptionalRecords<CardRecordDto> cardPackCards;

    RECORD(RewardedAdListResponseDto, RootGridlaneNetworkResponseDto, rewardedAd, prizeRewarded, upgradedCard,
           cardPackCards)
};

/// Answer of "api/game/rewardedAd".
struct RewardedAdResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<RewardedAdDto> rewardedAd;
    std::shared_ptr<CardRecordDto> upgradedCard;

    RECORD(RewardedAdResponseDto, RootGridlaneNetworkResponseDto, rewardedAd, upgradedCard)
};

}  // namespace gridlane

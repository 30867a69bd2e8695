// Answers to the requests of development builds, which change the player's state directly.
#pragma once

#include "network/records/root_responses.h"

namespace gridlane {

// Wraps cards, inventory items, an ad or the player's faction state in answers to development
// requests. The four record types are named only as template arguments, so forward declarations
// are enough here, but code that reads the faction state has to include club_records.h. Each
// answer also inherits the fields of one of two root types, so a handler cannot assume the same
// base for all of them.
struct CardRecordDto;
struct FactionPlayerDataDto;
struct RewardedAdDto;
struct VirtualItemDto;

/// Answer of "debug/api/playerdeck/upgradeallcards".
struct DebugUpgradeAllCarsResponseDto : RootGridlaneNetworkResponseDto {
    OptionalRecords<CardRecordDto> playerDeck;

    RECORD(DebugUpgradeAllCarsResponseDto, RootGridlaneNetworkResponseDto, playerDeck)
};

/// Answer of "debug/api/playerdeck/forcecardupgrade".
struct DebugForceCardUpgradeResponseDto : RootNetworkResponseDto {
    std::shared_ptr<CardRecordDto> upgradedCard;

    RECORD(DebugForceCardUpgradeResponseDto, RootNetworkResponseDto, upgradedCard)
};

/// Answer of "debug/api/game/factions/change" and "debug/api/game/factions/updatescore".
struct DebugFactionChangeResponseDto : RootNetworkResponseDto {
    std::shared_ptr<FactionPlayerDataDto> factionPlayerData;

    RECORD(DebugFactionChangeResponseDto, RootNetworkResponseDto, factionPlayerData)
};

/// Answer of "api/game/setanalyticsflags".
struct DebugSetAnalyticsFlagResponseDto : RootGridlaneNetworkResponseDto {
    // With no fields of its own, the type passes RECORD just its name and base; whatever the
    // answer holds comes from the base.
    RECORD(DebugSetAnalyticsFlagResponseDto, RootGridlaneNetworkResponseDto)
};

struct DebugAddCardResponseDto : RootGridlaneNetworkResponseDto {
    // A single card that may be null, whereas DebugGetAllCarsResponseDto has a list under the
    // plural name `cardRecords`.
    std::shared_ptr<CardRecordDto> cardRecord;

    RECORD(DebugAddCardResponseDto, RootGridlaneNetworkResponseDto, cardRecord)
};

struct DebugForceUpgradeResponseDto : RootGridlaneNetworkResponseDto {
    RECORD(DebugForceUpgradeResponseDto, RootGridlaneNetworkResponseDto)
};

struct DebugGetAllCarsResponseDto : RootGridlaneNetworkResponseDto {
    OptionalRecords<CardRecordDto> cardRecords;

    RECORD(DebugGetAllCarsResponseDto, RootGridlaneNetworkResponseDto, cardRecords)
};

struct DebugGetFuseAndUpgradeTokensResponseDto : RootNetworkResponseDto {
    OptionalRecords<VirtualItemDto> inventory;
    // A quantity of 0 is a present value, so `if (updatedQuantity)` passes for it and fails only
    // when no quantity was set.
    std::optional<int32_t> updatedQuantity;

    RECORD(DebugGetFuseAndUpgradeTokensResponseDto, RootNetworkResponseDto, inventory, updatedQuantity)
};

struct DebugRewardedAdListResetCapPeriodResponseDto : RootNetworkResponseDto {
    std::shared_ptr<RewardedAdDto> rewardedAd;

    RECORD(DebugRewardedAdListResetCapPeriodResponseDto, RootNetworkResponseDto, rewardedAd)
};

struct DebugSetCardRecordLegacyTierResponseDto : RootNetworkResponseDto {
    std::shared_ptr<CardRecordDto> cardRecord;

    RECORD(DebugSetCardRecordLegacyTierResponseDto, RootNetworkResponseDto, cardRecord)
};

}  // namespace gridlane

// The player's progress through the campaign and the festivals.
#pragma once

#include "network/records/root_responses.h"

namespace gridlane {

struct PrizeBoardDto;

/// The player's progress in one location of the campaign or one area of a festival, which has up to ten matches.
struct LocationProgressDto : Record {
    OptionalText userId, locationId;
    std::optional<int32_t> matchUnlocked;  // index of the highest unlocked match
    std::optional<int32_t> match0StarsWon, match0Attempts, match0Wins;
    std::optional<int32_t> match1StarsWon, match1Attempts, match1Wins;
    std::optional<int32_t> match2StarsWon, match2Attempts, match2Wins;
    std::optional<int32_t> match3StarsWon, match3Attempts, match3Wins;
    std::optional<int32_t> match4StarsWon, match4Attempts, match4Wins;
    std::optional<int32_t> match5StarsWon, match5Attempts, match5Wins;
    std::optional<int32_t> match6StarsWon, match6Attempts, match6Wins;
    std::optional<int32_t> match7StarsWon, match7Attempts, match7Wins;
    std::optional<int32_t> match8StarsWon, match8Attempts, match8Wins;
    std::optional<int32_t> match9StarsWon, match9Attempts, match9Wins;

    static constexpr int kMaxMatches = 10;
    struct MatchProgress {
        int stars = 0;
        int attempts = 0;
        int wins = 0;
    };
    /// The progress of a match by its index. A match beyond the tenth has no progress, and can't store any.
    MatchProgress GetMatch(int index) const;
    /// Whether a figure of that match is missing, which GetMatch takes for 0.
    bool LacksFigureOf(int index) const;
    void SetMatch(int index, MatchProgress progress);

    RECORD(LocationProgressDto, Record, userId, locationId, matchUnlocked, match0StarsWon, match0Attempts, match0Wins,
           match1StarsWon, match1Attempts, match1Wins, match2StarsWon, match2Attempts, match2Wins, match3StarsWon,
           match3Attempts, match3Wins, match4StarsWon, match4Attempts, match4Wins, match5StarsWon, match5Attempts,
           match5Wins, match6StarsWon, match6Attempts, match6Wins, match7StarsWon, match7Attempts, match7Wins,
           match8StarsWon, match8Attempts, match8Wins, match9StarsWon, match9Attempts, match9Wins)
};

/// Answer of "api/campaignprogress".
struct CampaignProgressResponseDto : RootGridlaneNetworkResponseDto {
    OptionalRecords<LocationProgressDto> campaignProgress;

    RECORD(CampaignProgressResponseDto, RootGridlaneNetworkResponseDto, campaignProgress)
};

/// Answer of "api/campaignprogress/unlocklocation", "debug/api/campaignprogress/lockcampaignlocation",
/// "debug/api/campaignprogress/unlockallmatches" and "debug/api/campaignprogress/unlockcampaignlocation".
struct CampaignUnlockLocationResponseDto : RootNetworkResponseDto {
    std::shared_ptr<LocationProgressDto> campaignProgress;
    OptionalRecords<PrizeBoardDto> prizeBoards;

    RECORD(CampaignUnlockLocationResponseDto, RootNetworkResponseDto, campaignProgress, prizeBoards)
};

/// Answer of "api/userprogress/unlockedlocationprogress".
struct UnlockedLocationProgressResponseDto : RootNetworkResponseDto {
    OptionalRecords<PrizeBoardDto> prizeBoards;

    RECORD(UnlockedLocationProgressResponseDto, RootNetworkResponseDto, prizeBoards)
};

/// Progress in one festival, area by area.
struct FestivalProgressDto : Record {
    OptionalText festivalId;
    OptionalRecords<LocationProgressDto> locations;

    RECORD(FestivalProgressDto, Record, festivalId, locations)
};

struct FestivalsConfigDto : Record {
    std::optional<int32_t> festivalPassesCap, festivalsUnlockMinRQ;

    RECORD(FestivalsConfigDto, Record, festivalPassesCap, festivalsUnlockMinRQ)
};

/// Answer of "api/game/festivalsconfig/sync".
struct FestivalConfigSyncResponseDto : RootNetworkResponseDto {
    std::shared_ptr<FestivalsConfigDto> festivalsConfig;

    RECORD(FestivalConfigSyncResponseDto, RootNetworkResponseDto, festivalsConfig)
};

/// Answer of "api/game/festivalsync".
struct FestivalSyncResponseDto : RootNetworkResponseDto {
    std::shared_ptr<FestivalsConfigDto> config;
    OptionalRecords<FestivalProgressDto> progress;

    RECORD(FestivalSyncResponseDto, RootNetworkResponseDto, config, progress)
};

}  // namespace gridlane

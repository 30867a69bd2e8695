// Achievements, milestones, the daily gift and the item leaderboards.
#pragma once

#include "network/records/root_responses.h"

namespace gridlane {

// Brings the game's longer-running rewards from the server: achievement tracks, the battle pass,
// the daily gift and leaderboards that count an item. Each area has an answer that delivers its
// current state, and achievements and the battle pass have a second one for what a claim gave.
// Achievements form a tree, from a track through groups and subgroups to goals, and prizes can
// hang on goals, on levels and on the track itself. Dates stay texts and kinds stay numbers until
// the game's own objects convert them.
struct BattlePassDTO;
struct Reward;
struct CardRecordDto;
struct FlexibleCardPackDto;
struct PrizeDto;

struct AchievementsGoalDto : Record {
    OptionalText id, analyticsName;
    std::optional<int32_t> objectiveType, targetAmount, pointsAwarded;
    // Has 64 bits, as do the other time spans of the achievements. Storing it in an `int32_t`
    // could cut it off.
    std::optional<int64_t> duration;
    OptionalText goalString;
    // A list of prizes, whereas the member of the same name in AchievementsTrackDto is a list of
    // levels, each with its own prizes.
    OptionalRecords<PrizeDto> rewards;
    OptionalText objectiveParam;

    RECORD(AchievementsGoalDto, Record, id, analyticsName, objectiveType, targetAmount, pointsAwarded, duration,
           goalString, rewards, objectiveParam)
};

// The lowest grouping in a track, directly above the goals.
struct AchievementsGoalSubGroupDto : Record {
    OptionalText id, name, analyticsName;
    OptionalRecords<AchievementsGoalDto> goals;

    RECORD(AchievementsGoalSubGroupDto, Record, id, name, analyticsName, goals)
};

struct AchievementsGoalGroupDto : Record {
    OptionalText id, name, analyticsName;
    // Belongs to the group and so stands above all its subgroups, which have no delay of their
    // own.
    std::optional<int64_t> unlockDelay;
    OptionalRecords<AchievementsGoalSubGroupDto> subgroups;

    RECORD(AchievementsGoalGroupDto, Record, id, name, analyticsName, unlockDelay, subgroups)
};

/// A level of a track that gives a reward.
struct AchievementsLevelRewardDto : Record {
    // Compared with the points that goals give through `pointsAwarded`. Without a value the level
    // has no known place on the track, which isn't the same as a level at 0 points.
    std::optional<int32_t> points;
    std::optional<bool> isGrandPrize;
    OptionalRecords<PrizeDto> prizes;

    RECORD(AchievementsLevelRewardDto, Record, points, isGrandPrize, prizes)
};

/// One achievement track: groups of goals, and rewards for the points that they give.
struct AchievementsTrackDto : Record {
    OptionalText id, name, analyticsName;
    std::optional<int32_t> type;
    OptionalText startDate, endDate;
    std::optional<int64_t> refreshTime, timeAfterRegistration;
    OptionalRecords<AchievementsGoalGroupDto> goalGroups;
    OptionalRecords<AchievementsLevelRewardDto> rewards;
    // Prizes of the track itself, apart from those inside the levels of `rewards`. Code that lists
    // everything a track can give has to visit both, and the goals as well.
    OptionalRecords<PrizeDto> prizes;

    RECORD(AchievementsTrackDto, Record, id, name, analyticsName, type, startDate, endDate, refreshTime,
           timeAfterRegistration, goalGroups, rewards, prizes)
};

// The card packs that achievements give, with their checksum. AchievementsSyncResponseDto has the
// same pair under shorter keys, so the two can't be read through one record.
struct AchievementConfigDto : Record {
    OptionalRecords<FlexibleCardPackDto> achievementFlexibleCardPacks;
    OptionalText achievementFlexibleCardPacksChecksum;

    RECORD(AchievementConfigDto, Record, achievementFlexibleCardPacks, achievementFlexibleCardPacksChecksum)
};

struct AchievementsPlayerDataDto : Record {
    OptionalRecords<AchievementsPlayerDatumDto> playerdatas;

    RECORD(AchievementsPlayerDataDto, Record, playerdatas)
};

/// Answer of "api/game/achievements/sync".
struct AchievementsSyncResponseDto : RootGridlaneNetworkResponseDto {
    // Definitions only: the records of a track have no member for how far the player has come.
    OptionalRecords<AchievementsTrackDto> achievementTracks;
    OptionalText flexibleCardPacksChecksum;
    OptionalRecords<FlexibleCardPackDto> flexibleCardPacks;

    RECORD(AchievementsSyncResponseDto, RootGridlaneNetworkResponseDto, achievementTracks, flexibleCardPacksChecksum,
           flexibleCardPacks)
};

/// Answer of "api/game/achievements/claimgoalrewards" and "api/game/achievements/claimtrackreward".
struct AchievementsClaimRewardResponseDto : RootGridlaneNetworkResponseDto {
    OptionalRecords<PrizeDto> prizes;
    // Cards from packs and cards given singly come in separate lists. Code that adds the new cards
    // to the collection must go through both.
    OptionalRecords<CardRecordDto> cardPackCards, individualCards;
    // Texts only, without counts, unlike the VirtualItemDto list in a resolved ladder match.
    OptionalList<OptionalText> inventoryItems;

    RECORD(AchievementsClaimRewardResponseDto, RootGridlaneNetworkResponseDto, prizes, cardPackCards, individualCards,
           inventoryItems)
};

/// Answer of "api/game/qelmpassdata".
struct MilestoneSyncResponseDto : RootGridlaneNetworkResponseDto {
    // Null when the answer has no pass, while `leftOverPrizes` may still have entries. Test the
    // two separately.
    std::shared_ptr<BattlePassDTO> battlePass;
    OptionalText flexibleCardPacksChecksum;
    OptionalRecords<FlexibleCardPackDto> flexibleCardPacks;
    OptionalRecords<Reward> leftOverPrizes;  // earned in earlier seasons; the next claim includes them

    RECORD(MilestoneSyncResponseDto, RootGridlaneNetworkResponseDto, battlePass, flexibleCardPacksChecksum,
           flexibleCardPacks, leftOverPrizes)
};

/// Answer of "api/game/battlepass/claimprizes".
struct MilestoneClaimPrizeResponseDto : RootGridlaneNetworkResponseDto {
    // Unlike the claim of an achievement, this answer names only cards. Rewards of other kinds
    // have to be learnt from another answer.
    OptionalRecords<CardRecordDto> cardPackCards, individualCards;

    RECORD(MilestoneClaimPrizeResponseDto, RootGridlaneNetworkResponseDto, cardPackCards, individualCards)
};

/// The prize of one consecutive day.
struct ConsecutiveDayDto : Record {
    // `type` and `value` describe the prize as the first pair in PrizeDto does, but this record
    // isn't a PrizeDto and can't be passed as one.
    std::optional<int32_t> day, type;
    OptionalText value;
    // A value of 25 means one chance in four. As a whole number it must be divided by 100.0, since
    // 25 / 100 gives 0.
    std::optional<int32_t> probability;  // percent

    RECORD(ConsecutiveDayDto, Record, day, type, value, probability)
};

struct DailyGiftConfigDto : Record {
    std::optional<int32_t> waitTime, maxConsecutiveDays;
    // Single entries may be null, so test each before using its number.
    OptionalList<std::optional<int32_t>> bigPrizes;
    // Each entry names its own day. Find a day by that number and not by its place in the list,
    // where entries may also be null.
    OptionalRecords<ConsecutiveDayDto> consecutiveDays;

    RECORD(DailyGiftConfigDto, Record, waitTime, maxConsecutiveDays, bigPrizes, consecutiveDays)
};

struct DailyGiftPlayerDataDto : Record {
    OptionalText userId, dateNextGiftAvailable, dateNextConsecutiveGiftAvailable;
    // Plain counters: one that was left out reads as 0, just as for a player who has claimed
    // nothing.
    int32_t totalGiftsClaimed = 0, consecutiveGiftsClaimed = 0, maxConsecutiveGiftsClaimed = 0;
    // Two separate gifts, each with its own date above. Either may be null.
    std::shared_ptr<PrizeDto> nextConsecutiveGift, nextGift;

    RECORD(DailyGiftPlayerDataDto, Record, userId, dateNextGiftAvailable, dateNextConsecutiveGiftAvailable,
           totalGiftsClaimed, consecutiveGiftsClaimed, maxConsecutiveGiftsClaimed, nextConsecutiveGift, nextGift)
};

/// Answer of "api/user/dailygift", "api/game/dailygift" and "debug/api/user/unlockdailygift".
struct DailyGiftResponseDto : RootGridlaneNetworkResponseDto {
    // Reads as an empty list when it is missing, so a loop over it needs no test, whereas the two
    // pointers below do.
    OptionalRecords<CardRecordDto> cards;
    std::shared_ptr<DailyGiftPlayerDataDto> dailyGift;
    std::shared_ptr<DailyGiftConfigDto> dailyGiftConfig;  // with the amounts of today

    RECORD(DailyGiftResponseDto, RootGridlaneNetworkResponseDto, cards, dailyGift, dailyGiftConfig)
};

/// A leaderboard that counts one inventory item.
struct ItemLeaderboardDto : Record {
    OptionalText id, name, analyticsName, startDate, endDate, itemId;
    // A text, although other kinds in these records are numbers. Compare it as it is written, in
    // lower case.
    OptionalText leaderboardType;  // "event" or "ladder"

    RECORD(ItemLeaderboardDto, Record, id, name, analyticsName, startDate, endDate, itemId, leaderboardType)
};

// One player's line on an item leaderboard. It has a rank of its own, so its place in `entries`
// needn't be its rank.
struct ItemLeaderboardEntryDto : Record {
    OptionalText corvexId, socialId, socialName;
    int32_t rank = 0, score = 0;

    RECORD(ItemLeaderboardEntryDto, Record, corvexId, socialId, socialName, rank, score)
};

/// Answer of "api/user/itemleaderboards".
struct ItemLeaderboardSyncResponseDto : RootGridlaneNetworkResponseDto {
    OptionalRecords<ItemLeaderboardDto> leaderboards;

    RECORD(ItemLeaderboardSyncResponseDto, RootGridlaneNetworkResponseDto, leaderboards)
};

/// Answer of "api/user/itemleaderboard/" followed by a leaderboard and a rank.
struct ItemLeaderboardUpdateResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<ItemLeaderboardDto> leaderboard;
    OptionalRecords<ItemLeaderboardEntryDto> entries;
    // Reads 0 when the answer leaves it out, so a 0 alone doesn't prove that the server sent a
    // position.
    int32_t currentPosition = 0;

    RECORD(ItemLeaderboardUpdateResponseDto, RootGridlaneNetworkResponseDto, leaderboard, entries, currentPosition)
};

}  // namespace gridlane

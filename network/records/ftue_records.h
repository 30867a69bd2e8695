// The first-time experience: the older fixed steps, and the lessons that replace them.
#pragma once

#include "network/records/root_responses.h"

namespace gridlane {

// Models the tutorial twice: as a fixed set of steps with one named flag each, and as lessons
// whose states sit in a list keyed by lesson id. Adding a fixed step means changing the macro that
// both declares and lists the steps, while a new lesson needs no new field. The answers return one
// form or the other under similar field names, so check the type of `ftueProgress` before sharing
// code between them.
struct CardRecordDto;
struct InventoryDto;
struct LocationProgressDto;
struct PrizeDto;
struct RewardedAdConfigDto;

/// One fixed step.
struct FtueFlagDto : Record {
    // Two independent flags, each empty, false or true, allow nine combinations. Nothing in the
    // type prevents `Completed` from being true while `Started` is empty.
    std::optional<bool> Started, Completed;

    RECORD(FtueFlagDto, Record, Started, Completed)
};

// Names 82 steps, used both to declare the fields and to list them for RECORD, which keeps the two
// in step. Thirty bosses have a flag and a "Beaten" twin each: fifteen are named by place, and the
// rest run from Location16Boss to Location30Boss with the word order changed. Every line but the
// last needs its backslash, and a `//` comment inside would swallow all the names after it. Leave
// no comma at the end, because both uses supply their own punctuation.
#define GRIDLANE_FTUE_STEPS                                                                                            \
    FirstHand, FirstMatch, SecondMatch, ThirdMatch, FirstKeptCard, FirstFuseCard, NoSlotsForNewCard,                   \
        NoSlotsToKeepHeldCard, FirstTimeRaceQuotaExceeded, HoldingPool, FirstServiceCard, NoSlotsAvailable,            \
        ThirdMatchPackPurchased, ClaimedAssetBundleDownloadCard, ClaimedStarterPack, FirstLocation, LocationBossUK1,   \
        LocationBossUK1Beaten, LocationBossFrance1, LocationBossFrance1Beaten, LocationBossUSA1,                       \
        LocationBossUSA1Beaten, LocationBossJapan1, LocationBossJapan1Beaten, LocationBossGermany1,                    \
        LocationBossGermany1Beaten, LocationBossFinland1, LocationBossFinland1Beaten, LocationBossColombia1,           \
        LocationBossColombia1Beaten, LocationBossUSA2, LocationBossUSA2Beaten, LocationBossUK2, LocationBossUK2Beaten, \
        LocationBossItaly1, LocationBossItaly1Beaten, LocationBossGermany2, LocationBossGermany2Beaten,                \
        LocationBossUAE1, LocationBossUAE1Beaten, LocationBossJapan2, LocationBossJapan2Beaten, LocationBossUSA3,      \
        LocationBossUSA3Beaten, LocationBossMonaco1, LocationBossMonaco1Beaten, FirstUpgradeCard,                      \
        FirstEligibilityCardPack, ClaimedSecondMatchPack, ClubsOnboarding, FestivalsOnboarding, EventsOnboarding,      \
        Location16Boss, Location16BossBeaten, Location17Boss, Location17BossBeaten, Location18Boss,                    \
        Location18BossBeaten, Location19Boss, Location19BossBeaten, Location20Boss, Location20BossBeaten,              \
        Location21Boss, Location21BossBeaten, Location22Boss, Location22BossBeaten, Location23Boss,                    \
        Location23BossBeaten, Location24Boss, Location24BossBeaten, Location25Boss, Location25BossBeaten,              \
        Location26Boss, Location26BossBeaten, Location27Boss, Location27BossBeaten, Location28Boss,                    \
        Location28BossBeaten, Location29Boss, Location29BossBeaten, Location30Boss, Location30BossBeaten

/// All fixed steps.
struct FtueProgressDto : Record {
    OptionalText userId;
    // Expands to `std::shared_ptr<FtueFlagDto> FirstHand, FirstMatch, ...`, so each step gets its
    // own pointer, null at first. Check the pointer and then the optional inside it.
    std::shared_ptr<FtueFlagDto> GRIDLANE_FTUE_STEPS;

    RECORD(FtueProgressDto, Record, userId, GRIDLANE_FTUE_STEPS)
};

/// The path of lessons that the server chose for the player.
struct FtuePathDto : Record {
    OptionalText id, name;
    // A stored false still counts as present, so `if (useNewTutorial)` would choose the new
    // tutorial for it. Compare with true or use `value_or`.
    std::optional<bool> useNewTutorial, isDefaultFTUE;
    OptionalText cohort, fromAppVersion, toAppVersion;
    // Lessons are referred to by text here; the NewFtueLessonDto records are not nested in the
    // path.
    OptionalList<OptionalText> campaignLessons, onDemandLessons;

    RECORD(FtuePathDto, Record, id, name, useNewTutorial, isDefaultFTUE, cohort, fromAppVersion, toAppVersion,
           campaignLessons, onDemandLessons)
};

/// One lesson.
struct NewFtueLessonDto : Record {
    OptionalText id, name, tutorialFlag;
    std::optional<bool> isRaceInCampaign;
    // An empty value means no number was given, which differs from race 0, so do not test these
    // for truth as though they were plain integers.
    std::optional<int32_t> unlocksCampaignRace, requiresCampaignRace;
    // A list of lists: each outer entry is a group of prizes, so two groups of three and one prize
    // take two loops to reach all four. Flattening them loses the grouping.
    OptionalList<OptionalRecords<PrizeDto>> prizesOnCompletion;
    OptionalText displayName, customImagePath, challengeSetId;
    OptionalRecords<CardRecordDto> opponents, playerCards;
    OptionalText flavourText;

    RECORD(NewFtueLessonDto, Record, id, name, tutorialFlag, isRaceInCampaign, unlocksCampaignRace,
           requiresCampaignRace, prizesOnCompletion, displayName, customImagePath, challengeSetId, opponents,
           playerCards, flavourText)
};

/// The state of one lesson: "None", "Started" or "Completed".
struct NewFtueFlagDto : Record {
    // One text holds the whole state, so a lesson cannot be both started and completed as a pair
    // of flags could. Compare the exact spelling, capitals included.
    OptionalText lessonId, state;

    RECORD(NewFtueFlagDto, Record, lessonId, state)
};

// Has the same fields as UserFtueProgressDto but no relation to it beyond Record, so converting
// one to the other means copying field by field. Here a missing `version` stays empty.
struct NewFtueProgressDto : Record {
    OptionalText userId;
    std::optional<int32_t> version;
    OptionalText pathId;
    OptionalRecords<NewFtueFlagDto> flags;

    RECORD(NewFtueProgressDto, Record, userId, version, pathId, flags)
};

struct UserFtueProgressDto : Record {
    OptionalText userId;
    // Starts at 0 and cannot show that no version was given. When filling it from
    // NewFtueProgressDto, an empty version has to become some number, and 0 would look like the
    // default.
    int32_t version = 0;
    OptionalText pathId;
    OptionalRecords<NewFtueFlagDto> flags;

    RECORD(UserFtueProgressDto, Record, userId, version, pathId, flags)
};

/// The lessons and how far the player has come.
struct FtueProgressV2Dto : Record {
    std::shared_ptr<NewFtueProgressDto> state;
    std::shared_ptr<RewardedAdConfigDto> config;

    RECORD(FtueProgressV2Dto, Record, state, config)
};

/// Answer of "api/ftueprogress/setftueflag" and "debug/api/ftueprogress/unsetftueflag".
struct SetFtueFlagResponseDto : RootNetworkResponseDto {
    // Carries the fixed steps, not the lessons; SetFtueFlagV2ResponseDto returns the lesson form
    // under the name `userFtueProgress`.
    std::shared_ptr<FtueProgressDto> ftueProgress;

    RECORD(SetFtueFlagResponseDto, RootNetworkResponseDto, ftueProgress)
};

/// Answer of "api/game/ftueprogress/setftueflag_v2".
struct SetFtueFlagV2ResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<UserFtueProgressDto> userFtueProgress;
    OptionalRecords<CardRecordDto> cardPackCards, individualCards;
    OptionalRecords<InventoryDto> inventory;
    OptionalList<OptionalText> inventoryItemPrizes;

    RECORD(SetFtueFlagV2ResponseDto, RootGridlaneNetworkResponseDto, userFtueProgress, cardPackCards, individualCards,
           inventory, inventoryItemPrizes)
};

/// Answer of "api/game/ftue/claimstarterpack".
struct FtueClaimStarterPackResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<FtueProgressDto> ftueProgress;
    OptionalRecords<CardRecordDto> newCards;

    RECORD(FtueClaimStarterPackResponseDto, RootGridlaneNetworkResponseDto, ftueProgress, newCards)
};

/// Answer of "api/game/ftue/claimsecondmatchpack".
struct FtueClaimSecondMatchPackResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<FtueProgressDto> ftueProgress;
    OptionalRecords<CardRecordDto> newCards;
    // Campaign progress comes with this pack but not with the starter pack, so code shared by the
    // two claims cannot expect it.
    OptionalRecords<LocationProgressDto> campaignProgress;

    RECORD(FtueClaimSecondMatchPackResponseDto, RootGridlaneNetworkResponseDto, ftueProgress, newCards,
           campaignProgress)
};

/// Answer of "api/game/ftue/claimfreeupgrade_v2".
struct FtueClaimFreeCardUpgradeResponseDto : RootNetworkResponseDto {
    std::shared_ptr<CardRecordDto> upgradedCard;

    RECORD(FtueClaimFreeCardUpgradeResponseDto, RootNetworkResponseDto, upgradedCard)
};

/// Answer of "api/game/ftue/claimfreeservice".
struct FtueClaimFreeServiceResponseDto : RootNetworkResponseDto {
    std::shared_ptr<CardRecordDto> cardRecord;

    RECORD(FtueClaimFreeServiceResponseDto, RootNetworkResponseDto, cardRecord)
};

// Its `ftueProgress` is a UserFtueProgressDto, while the pack claims use that name for
// FtueProgressDto, so the same expression reaches different fields.
struct FtueProgressOnlyResponseDto : RootGridlaneNetworkResponseDto {
    std::shared_ptr<UserFtueProgressDto> ftueProgress;

    RECORD(FtueProgressOnlyResponseDto, RootGridlaneNetworkResponseDto, ftueProgress)
};

// Returns the form with the optional `version` and derives from RootNetworkResponseDto, so it
// cannot stand in for FtueProgressOnlyResponseDto.
struct NewFtueSetUserPathResponseDto : RootNetworkResponseDto {
    std::shared_ptr<NewFtueProgressDto> ftueProgress;

    RECORD(NewFtueSetUserPathResponseDto, RootNetworkResponseDto, ftueProgress)
};

}  // namespace gridlane

// The events of the game itself: network, start-up, player, modes, matches.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/network/record_list.h"
#include "engine/core/guid.h"
#include "engine/core/json_fwd.h"
#include "foundation/events/event_codes.h"

namespace gridlane {

// A declaration is enough for the types that the table names only as parameters, so code that
// reads a parameter's members must include its definition itself. Keep `class` or `struct` as in
// the definition: MSVC puts the keyword into mangled names, and a mismatch can break linking.
class AchievementsTrackData;
// Shares Store_RequestOfferOrUpsellPopup with StoreSingleItem, so a handler must find out which of
// the two it got before it reads anything.
class CardPackData;
// Parameter of the events about a single card. PlayerDeck_CardsUsedForFusing passes a
// CardRecordList instead, and PlayerCardUpgrades_CardUpgradeFailed passes nothing, so its handler
// can't learn from the event which card was meant.
class CardRecord;
class ChallengeData;
class ClubEvent;
// Comes with the success event only. Network_ReceivedClubEventDetailFail brings the GUID, the same
// kind of parameter that ClubEvent_RequestEventDetail takes, so a failure can be matched with its
// request.
class ClubEventDetail;
class ClubsWarMap;
// Has an event of its own, apart from EndOfSeasonReward. The two requests that claim these rewards
// take no parameter, so the reward is known only from the event that brings it.
class EndOfEventReward;
class EndOfSeasonReward;
// Match_Start and Match_Quit pass either this, a LadderGL or a match, so the type of the parameter
// tells what was being played. MatchResultData has a separate field for each of them instead.
class EventGL;
class EventPlayerData;
// Reaches handlers in two ways: directly with Network_FtueAwardsReceived, which may also come
// without it, and as a shared pointer inside EventsClaimPrizesFinishedData.
class EventRewardData;
// Ftue_ClaimPrize may come without a lesson, while Ftue_LessonCompleted names no such alternative.
// Ftue_TryOpenLockedLesson passes a text, so one handler can't treat the three alike.
class FtueLesson;
class FtueMatchData;
// A class, whatever its name says. Turning it into an enum would mean changing this line too,
// because a class and an enum of the same name can't be declared in one namespace.
class GameModeEnum;
class IRedDot;
// Match_Start passes this interface, but Match_Quit and Campaign_MatchWon pass MatchData. Code
// that pairs the start of a match with its end has to handle both types.
class ISinglePlayerMatchData;
// Ladder_CurrentLadderChanged may come with nothing, so its handler must cope with having no
// ladder. Ladder_LadderStarted lists no such case.
class LadderGL;
class MatchData;
// Passed alone when an offer expires. For a triggered or claimed offer it is wrapped in a struct
// together with the receipt.
class OfferData;
// Travels as a vector of shared pointers, which may point to a type that is only declared here.
// The server's records for the same feature are PeriodicIapDto, with Network_ReceivedPeriodicIaps.
class PeriodicIapData;
// Describes the attempt only. Store_StoreItemPurchaseResult brings just a bool, so code that needs
// the package after the purchase must have kept it from the attempt.
class PurchaseRequestPackage;
class StoreSingleItem;
class UIClubsMapTile;
class UISinglePlayerModeSelectTile;
// The types ending in Dto travel with Network_ events, except this one, whose event starts with
// Achievements_. It comes as a RecordList, so a handler has to go through a list even for a single
// record.
struct AchievementsPlayerDatumDto;
struct AdsDto;
// Comes in different shapes: as a list with the player's deck and with card records, but as a
// single record with Network_ReceivedCampaignBossCardPrize. The deck event may have no list at
// all, and the card records may be Json instead.
struct CardRecordDto;
struct ClaimOfferResponseDto;
// The opponent's index starts at -1, which can't be mistaken for the first opponent, 0. The
// request isn't quiet unless the sender says so.
struct ClubEventQuitMatchData;
// The same type for the spawn, start and end of a club event, so one handler can serve all three.
// ClubEvent_SeasonEnded passes nothing and needs its own.
struct ClubEventRouterData;
// The typed list is just one of the forms of Network_ReceivedCohorts, so check for it before use.
struct CohortsDto;
struct DailyGiftConfigDto;
struct DailyGiftPlayerDataDto;
// The reward is a shared pointer that is null until the sender sets it, and the cards are a
// separate list. Test the pointer even when there are cards.
struct DailyRewardClaimFinishedData;
// Its eventId links the result to the GUID that Events_ClaimPrizes was sent with. When the event
// comes without this struct, nothing in it says which claim has ended.
struct EventsClaimPrizesFinishedData;
struct FactionPlayerDataDto;
struct FestivalsConfigDto;
// Not interchangeable with FtueProgressV2Dto: this one arrives with
// Network_ReceivedTutorialProgress, the other with Network_NewFtueDataReceived.
struct FtueProgressDto;
struct FtueProgressV2Dto;
// The answer of the boot sync also goes to IGamePart::OnBootSynced and to the signal
// ServerBootSyncSuccessEvent. In a handler of that signal IsRunningBootSync is still true, so
// don't take it there as a sign that the sync is unfinished.
struct GameSyncResponseDto;
struct InventoryDto;
struct KillswitchDto;
struct LocationProgressDto;
// Its pointers start out empty and location starts as null, and nothing in the struct forces a
// sender to fill them. Test each before use: a match need not belong to both an event and a
// ladder.
struct MatchResultData;
// As a struct, the parameter has the status code and the message but no endpoint; as a text, it is
// the endpoint and nothing else. A handler must also accept no parameter. doQuietFail is false
// unless set, so a failure is shown by default.
struct NetworkRequestFailedData;
// Has only this one form, unlike the other events of a request. clearNonce is false unless set, so
// by default the next attempt still counts as the same request.
struct NetworkRequestRetriedData;
// The text form has no isQuietRequest, so a handler that depends on it must choose a value itself;
// the struct's own default is false.
struct NetworkRequestStartedData;
// An optional without a value and an optional with an empty list are different answers: in the
// second case the server did send a list, with no cards in it. Check has_value before going
// through newCards.
struct OfferClaimedData;
struct OfferTriggeredData;
struct PeriodicIapDto;
// Network_RecievedUnlockedCampaignPrizeBoard passes a list or a single board, while the boards of
// events and ladders come singly.
struct PrizeBoardDto;
struct RewardedAdDto;
struct RewardedAdListDto;
// Store_RequestStoreScreen may come without it, so opening the store mustn't depend on a payload.
struct StoreDeeplinkPayload;
// The other store purchase events pass the product as a plain text. Here it is in productId, next
// to the server's answer, so a handler shared by all of them needs a separate case.
struct StorePurchaseValidateFailedData;
struct UserDto;
// Network_ReceivedPlayerInventory can pass a list of these, Json or a GUID. The GUID names a
// single item and brings no records, so it mustn't be taken for a whole inventory.
struct VirtualItemDto;
// Carries the list as a whole, if there is one. Single changes come as CarAddedToWishlist and
// CarRemovedFromWishlist, with just the car's GUID.
struct WishlistDto;

// clang-format off
EVENT_CODES(GameEventCode,
    (None, -1)
    (DailyReward_Claim, 0)
    (DailyReward_ClaimFinished, 1, DailyRewardClaimFinishedData)
    (Events_EventStarted, 2, EventGL)
    (Events_EventFinished, 3, EventGL)
    (Events_LeaderboardRefreshed, 4, GUID)                              // the event
    (Events_LeaderboardFilter, 5, Anything)                             // a filter of the leaderboard's entries
    (Events_NumTicketsChanged, 6, EventPlayerData)
    (Events_RequestEventsSync, 7, bool, Nothing)                          // true for the sync at start-up
    (Events_RequestLeaderboard, 8, GUID)                                // the event
    (Events_ClaimPrizes, 9, GUID)                                       // the event
    (Events_ClaimPrizesFinished, 10, EventsClaimPrizesFinishedData, Nothing)  // nothing when nothing was won
    (Match_Start, 11, EventGL, LadderGL, ISinglePlayerMatchData)
    (Match_RoundIntro, 12, ChallengeData)
    (Match_PlayerCardPlayed, 13, CardRecord)
    (Match_OpponentCardPlayed, 14, CardRecord)
    (Match_Result, 15, MatchResultData)
    (Match_Quit, 16, EventGL, LadderGL, MatchData, Nothing)
    (Network_UpdatesServerDateTime, 17, std::string)                    // the server's time
    (Network_Available, 18)
    (Network_Unavailable, 19)
    (Network_RequestStarted, 20, NetworkRequestStartedData, std::string)  // a text is the endpoint
    (Network_RequestFailed, 21, NetworkRequestFailedData, std::string, Nothing)  // a text is the endpoint
    (Network_RequestSucceeded, 22, std::string, Nothing)                  // the endpoint
    (Network_RequestRetried, 23, NetworkRequestRetriedData)
    (Network_RequestFactionSync, 24)
    (Network_RequestFestivalsConfig, 25)
    (Network_RequestOffers, 26)
    (Network_ReceivedUserProfile, 27, UserDto, Json)                      // Json has the same keys
    (Network_ReceivedPlayerDeck, 28, RecordList<CardRecordDto>, Nothing)
    (Network_RequestPlayerInventory, 29)
    (Network_ReceivedPlayerInventory, 30, RecordList<VirtualItemDto>, Json, GUID)  // or an item that was paid with
    (Network_ReceivedInventorySync, 31, InventoryDto)
    (Network_ReceivedCampaignProgress, 32)
    (Network_RecievedUnlockedCampaignPrizeBoard, 33, RecordList<PrizeBoardDto>, PrizeBoardDto)
    (Network_ReceivedCampaignBossCardPrize, 34, CardRecordDto)
    (Network_ReceivedQuickMatchPrizes, 35)
    (Network_ReceivedAds, 36, AdsDto)
    (Network_ReceivedOffers, 37)
    (Network_ReceivedOfferReceipts, 38)
    (Network_RefreshedOffers, 39)
    (Network_ReceivedTutorialProgress, 40, FtueProgressDto)
    (Network_ReceivedCampaignProgressLocation, 41, LocationProgressDto)
    (Network_ReceivedQuickMatchGuid, 42)
    (Network_ReceivedCardRecords, 43, RecordList<CardRecordDto>, Json)    // Json is a list of untyped records
    (Network_ReceivedEventPrizeboard, 44, PrizeBoardDto)
    (Network_ReceivedLadderPrizeboard, 45, PrizeBoardDto)
    (Network_ReceivedCohorts, 46, RecordList<CohortsDto>, Json, Nothing)  // Json or nothing: an untyped profile
    (Network_ReceivedLadders, 47)
    (Network_ReceivedLadderPlayerData, 48)
    (Network_ReceivedDailyRewardPlayerData, 49, DailyGiftPlayerDataDto)
    (Network_ReceivedDailyRewardConfig, 50, DailyGiftConfigDto)
    (Network_ReceivedUserPrizeCarData, 51, std::vector<std::string>)    // identifiers of cars
    (Network_ReceivedRewardedAdConfig, 52, RewardedAdDto)
    (Network_RecievedProgressiveAdsConfig, 53, RewardedAdListDto)
    (Network_ReceivedPeriodicIaps, 54, RecordList<PeriodicIapDto>)
    (Network_ReceivedEventSyncSuccess, 55)
    (Network_ReceivedEventSyncFail, 56)
    (Network_ReceivedLadderSync, 57)
    (Network_ReceivedFestivalsConfig, 58, FestivalsConfigDto)
    (Network_ReceivedFeatureSetConfig, 59, RecordList<KillswitchDto>, Nothing)
    (Network_RecievedIAPCards, 60, ClaimOfferResponseDto)               // for a sold offer
    // 61 belongs to an event that no longer exists.
    (Network_ReceivedTermsOfServiceDate, 62, std::string)               // a date
    (Network_SocialUserProfileHasChanged, 63)
    (Network_ReceivedClubEventFactions, 64)
    (Network_ReceivedClubEventFactionPlayerData, 65, FactionPlayerDataDto)
    (Network_ReceivedClubEventStartMatchData, 66)
    (Network_ReceivedClubEventResolveMatchData, 67, std::string)        // why the match can't be resolved
    (Network_ReceivedClubEventQuitMatchData, 68)
    (Network_ReceivedClubEventConfig, 69)
    (Network_FactionSyncComplete, 70, bool)                             // whether it succeeded
    (Network_ReceivedClubEventDetailSuccess, 71, ClubEventDetail)
    (Network_ReceivedClubEventDetailFail, 72, GUID)                     // the event
    (Network_ReceivedClubEventSeasonReward, 73, EndOfSeasonReward)
    (Network_ReceivedClubEventEndOfEventReward, 74, EndOfEventReward)
    (Network_ReceivedClubEventLeaderboard, 75, ClubEvent)
    (Network_ReceivedClubEventEventRewardValues, 76)
    (Network_BootSyncStarted, 77, float)                                // seconds since the program started
    (Network_BootSyncComplete, 78, GameSyncResponseDto)
    (PlayerCardServicing_CardServiced, 79, CardRecord)
    (PlayerCardUpgrades_CardUpgraded, 80, CardRecord)
    (PlayerCardUpgrades_CardUpgradeFailed, 81)
    (PlayerCardUpgrades_CardFused, 82, CardRecord)
    (PlayerCardTuning_ComponentFulfilled, 83, CardRecord)
    (PlayerCardTuning_StockCardTuned, 84, CardRecord)
    (PlayerDeck_ReceivedDeck, 85)
    (PlayerDeck_CardKept, 86, CardRecord)
    (PlayerDeck_CardHeld, 87, CardRecord)
    (PlayerDeck_CardRemoved, 88, CardRecord)
    (PlayerDeck_CardFusing, 89, CardRecord)
    (PlayerDeck_CardsUsedForFusing, 90, CardRecordList)
    (PlayerDeck_KeptCardSold, 91, CardRecord)
    (PlayerDeck_HeldCardSold, 92, CardRecord)
    (PlayerDeck_HeldCardKept, 93, CardRecord)
    (PlayerDeck_HeldCardExpired, 94, CardRecord)
    (PlayerDeck_SetNumFreeSlots, 95, int)
    (PlayerDeck_NumFreeSlotsChanged, 96)
    (PlayerDeck_CardLocked, 97, CardRecord)
    (PlayerDeck_CardUnlocked, 98, CardRecord)
    (PlayerDeck_PrizeCarReceived, 99, GUID)                             // the car
    (PlayerLevel_SetXP, 100, int)
    (PlayerLevel_SetLevel, 101, int)
    (PlayerLevel_SetEloScore, 102, int)
    (PlayerLevel_XPChanged, 103, int)
    (PlayerLevel_LevelChanged, 104)
    (PlayerLevel_LevelSet, 105, int)
    (PlayerLevel_EloScoreChanged, 106, int)
    (PlayerMatchHistory_RequestCampaignProgress, 107, bool, Nothing)      // true for a quiet request
    (PlayerMatchPrizes_RequestCampaignPrizes, 108)
    (PlayerMatchPrizes_RequestQuickMatchPrizes, 109)
    (PlayerOffers_OfferTriggered, 110, OfferTriggeredData)
    (PlayerOffers_OfferClaimed, 111, OfferClaimedData)
    (PlayerOffers_OfferExpired, 112, OfferData)
    (PlayerOffers_ProcessRecievedIAPOfferCardsRequest, 113)
    (Products_RequestProductList, 114)
    (Products_StorePurchaseStarted, 115, std::string)                 // the product, as for all that follow
    (Products_StorePurchaseComplete, 116, std::string)
    (Products_StorePurchaseCancelled, 117, std::string)
    (Products_StorePurchaseFailed, 118, std::string)
    (Products_StorePurchaseRestored, 119, std::string)
    (Products_StorePurchaseValidateFailed, 120, StorePurchaseValidateFailedData)
    (Products_StorePurchaseDeferred, 121, std::string)
    (PeriodicIAP_ReceivedProduct, 122, std::vector<std::shared_ptr<PeriodicIapData>>, Nothing)
    (GamePrefabsAwake, 123)
    (GamePrefabsStarted, 124)
    (Ladder_LadderStarted, 125, LadderGL)
    (Ladder_RequestInitialLadderSync, 126)
    (Ladder_CurrentLadderChanged, 127, LadderGL, Nothing)
    (Ladder_AttemptsRefreshed, 128)
    (Ladder_HomescreenRedDotReady, 129, IRedDot)
    (RewardedAd_FlowCompleted, 130)
    (ClubEvent_RequestStartMatch, 131)
    (ClubEvent_RequestMatchmakeForMatch, 132)
    (ClubEvent_RequestResolveMatch, 133)
    (ClubEvent_RequestQuitMatch, 134, ClubEventQuitMatchData)
    (ClubEvent_RequestEventDetail, 135, GUID)                           // the event
    (ClubEvent_RequestEnterOrContinueEvent, 136)
    (ClubEvent_RequestJoinFaction, 137)
    (ClubEvent_RequestClaimEndOfSeasonReward, 138)
    (ClubEvent_RequestEndOfEventClaimReward, 139)
    (ClubEvent_RequestLeaderboard, 140, GUID)                           // the event
    (ClubEvent_SocketClosedError, 141)
    (ClubEvent_SocketGeneralError, 142)
    (ClubEvent_WarMapSocketReconnectFail, 143, Anything)                // why it failed
    (ClubEvent_Spawned, 144, ClubEventRouterData)
    (ClubEvent_Started, 145, ClubEventRouterData)
    (ClubEvent_Ended, 146, ClubEventRouterData)
    (ClubEvent_SeasonEnded, 147)
    (ClubEvent_BalanceOfPowerUpdate, 148, ClubEvent)
    (ClubEvent_CannotStartMatch, 149, std::string)                      // the reason, localised
    (ClubEvent_RequestEventRewardValues, 150)
    (ClubEvent_NewSeasonStarted, 151, ClubsWarMap)
    (ClubEvent_UpdatedClubEventConfig, 152, Anything)                   // the configuration, or nothing
    (ClubEvent_RefreshPlayableEventsList, 153, UIClubsMapTile)
    (SinglePlayerMode_RequestShowModeSelectScreen, 154)
    (SinglePlayerMode_RequestUnlockLocationsSinceLastSession, 155)
    (MultiPlayerMode_RequestShowModeSelectScreen, 156)
    (MultiPlayerMode_RequestShowModeSelectScreenFail, 157, Anything)    // why the screen can't be shown
    (GameMode_RequestEnterGameMode, 158, GameModeEnum)
    (DollyRig_SetRaceVirtualCameraTarget, 159)
    (Garage_Close, 160)
    (Garage_HoldingPoolRequested, 161)
    (Race_Player_Finished, 162)
    (Race_TriedSkipMatch, 163)
    (EligibilityResultsCache_Updated, 164)
    (CarAddedToWishlist, 165, GUID)                                     // the car
    (CarRemovedFromWishlist, 166, GUID)                                 // the car
    (Network_WishlistSync, 167, RecordList<WishlistDto>, Nothing)
    (DollyRig_SetRaceVirtualCameraTargetPlayer, 168, Transform)         // the car's
    (DollyRig_SetRaceVirtualCameraTargetOpponent, 169, Transform)       // the car's
    (SinglePlayerMode_RequestShowFestivalSelectScreen, 170)
    (Milestones_RequestMilestoneScreen, 171)
    (ProgressiveAds_RequestProgressiveAdsScreen, 172)
    (Store_RequestStoreScreen, 173, StoreDeeplinkPayload, Nothing)
    (Store_StoreItemPurchaseAttempt, 174, PurchaseRequestPackage)
    (Store_RequestOfferOrUpsellPopup, 175, StoreSingleItem, CardPackData)
    (Store_StoreItemPurchaseResult, 176, bool)                          // whether a rebuy popup follows
    (Network_NewFtueDataReceived, 177, FtueProgressV2Dto)
    (Network_FtueAwardsReceived, 178, EventRewardData, Nothing)
    (Inventory_ItemCatalogueReceived, 179)
    (Inventory_UpdatedPlayerInventory, 180)
    (CampaignMessages_MessageIdsChanged, 181)
    (CampaignMessages_SeenMessagesCountChanged, 182)
    (Ftue_SetFtueSinglePlayerTile, 183, UISinglePlayerModeSelectTile)
    (Ftue_MatchSelected, 184, FtueMatchData)
    (SaveGameDeleted, 185)
    (Campaign_MatchWon, 186, MatchData)
    (Ftue_LessonCompleted, 187, FtueLesson)
    (Ftue_ClaimPrize, 188, FtueLesson, Nothing)
    (Ftue_TryOpenLockedLesson, 189, std::string)                        // the lesson's identifier
    (Ftue_TryOpenLockedCampaignMatch, 190, std::string)                 // the reason, localised
    (HillRace_ExitGameMode, 191)
    (CrowdRace_ExitGameMode, 192)
    (CrowdRace_Pause, 193)
    (CrowdRace_UnPause, 194)
    (CrowdRace_LevelLoaded, 195)
    (CrowdRace_HomeScreenDismissed, 196)
    (CrowdRace_InputStarted, 197)
    (CrowdRace_ApproachingEnemy, 198)
    (CrowdRace_FightingEnemy, 199)
    (CrowdRace_FightingBoss, 200)
    (CrowdRace_EnemyDefeated, 201)
    (CrowdRace_FinishLineReached, 202)
    (CrowdRace_Failed, 203)
    (CrowdRace_EndLevelPizzazz, 204)
    (CrowdRace_PrizeClaimed, 205)
    (CrowdRace_SwingBonusTriggered, 206)
    (CrowdRace_SwingBonusChosen, 207)
    (Achievements_NetworkReceivePlayerData, 208, RecordList<AchievementsPlayerDatumDto>)
    (Achievements_TrackEnded, 209, AchievementsTrackData)
    (ItemLeaderboards_RequestItemLeaderboardScreen, 210))
// clang-format on

}  // namespace gridlane

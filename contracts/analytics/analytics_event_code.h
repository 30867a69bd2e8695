// The events by which all parts of the game ask the analytics collector to report something.
#pragma once

#include "engine/core/guid.h"
#include "foundation/events/event_codes.h"

namespace gridlane {

// Lists the analytics events, each with its number and the types that its parameter may have. The
// numbers run without a gap from 0 to 66, with -1 for None, and an event without a type carries no
// parameter. The data types are only declared here, so that code which raises one event needn't
// include the headers of all the others. Six events, among them the two for currency and the two
// for network requests, carry a ready AnalyticsPayload.
class AnalyticsPayload;
class CardSlotPackData;
class EventGL;
// Comes with Challenge_Complete; the event's name isn't part of this interface's own name, unlike
// the next one.
class IGenericAnalyticsEventPayloadHandler;
// One of the two types for Generic_Event, beside a plain string. A handler of this kind supplies
// its event's name itself, as CarWishlistAnalyticsHandler does with "Wishlist.AddCar", so such
// events need no row in the table.
class IGenericAnalyticsEventPayloadHandlerWithEventName;
class LadderGL;
// One of four types that Match_Start may carry, so its listeners must find out which one they got.
// OnBoarding_Match_Start takes this type alone.
class MatchData;
class OfferData;
struct CardFuseStartData;
struct CardGetData;
// Belongs to CardPack_Offer_Get, while Card_Get has its own type, CardGetData; the two can't be
// swapped.
struct CardPackOfferGetData;
struct ContentDownloadCompleteData;
struct DailyRewardClaimData;
struct EventMatchTicketPromptViewedData;
struct FestivalClaimPrizeData;
// The second type of Match_Result, beside MatchResultData; a listener has to handle both.
struct FestivalMatchResultData;
struct FestivalMatchStartData;
struct MatchResultData;
struct NotificationAnalyticsData;
struct WatchedAdData;

// clang-format off
EVENT_CODES(AnalyticsEventCode,
    (None, -1)
    (CareerEvent_Beaten, 0, std::string)          // the location's GUID, a blank, the match's GUID
    (Card_Get, 1, CardGetData)
    (DailyReward_Claim, 2, DailyRewardClaimData)
    (SlotPurchase_Start, 3, CardSlotPackData)
    (Card_FuseStart, 4, CardFuseStartData)
    (Match_Start, 5, MatchData, LadderGL, EventGL, FestivalMatchStartData)
    (Match_Result, 6, MatchResultData, FestivalMatchResultData)
    (OnBoarding_PickLocation, 7)
    (OnBoarding_PickMatch, 8)
    (OnBoarding_PlayerDeck, 9)
    (OnBoarding_Match_Start, 10, MatchData)
    (ContentDownload_Complete, 11, ContentDownloadCompleteData)
    (Challenge_Complete, 12, IGenericAnalyticsEventPayloadHandler)
    (Flow_FacebookLogin, 13, std::string)         // where it was asked for
    (Flow_AppleLogin, 14, std::string)            // where it was asked for
    (Flow_HomeScreen, 15)
    (Flow_Store, 16)
    (Flow_StarterPack, 17)
    (Flow_AddToGarage, 18)
    (Flow_Fixer, 19)
    (Flow_MonacoBoss, 20)
    (Flow_FTUEMatchStart, 21)
    (Flow_FTUEMatchEnd, 22)
    (Flow_PickCar1, 23)
    (Flow_PickRemainingCars, 24)
    (Flow_HomeScreenRace, 25)
    (Flow_Campaign, 26)
    (Flow_UK, 27)
    (Flow_PrizeScreen, 28)
    (Last_Session, 29, float)                     // requests per second
    (Flow_Round4WrongCard, 30, std::string, Nothing)
    (Flow_HoldingPoolStart, 31)
    (Flow_HoldingPoolEnd, 32)
    (Flow_FuseStart, 33)
    (Flow_FuseEnd, 34)
    (Flow_ServicingStart, 35)
    (Flow_ServicingEnd, 36)
    (Flow_UpgradingStart, 37)
    (Flow_UpgradingEnd, 38)
    (Flow_Requirements, 39)
    (Flow_InstantInstall, 40)
    (Offer_Viewed, 41, OfferData)
    (WatchedAd, 42, WatchedAdData)
    (EventMatch_TicketPromptViewed, 43, EventMatchTicketPromptViewedData)
    (EventMatch_ClearCurrentEvent, 44)
    (Currency_Spent, 45, AnalyticsPayload)
    (Currency_Given, 46, AnalyticsPayload)
    (Network_Request_InProgress, 47, AnalyticsPayload)
    (Network_Request_Fail, 48, AnalyticsPayload)
    (Engaged, 49, std::string)                    // the event's name
    (Try_Daily_Update, 50)
    (Onboarding_ChooseStart, 51)
    (Onboarding_ChooseComplete, 52, std::string)  // the key of the faction's name
    (ClubEvent_Register, 53, GUID)                // the event
    (Onboarding_Clubs, 54)
    (NotificationToggled, 55, NotificationAnalyticsData)
    (Festival_ClaimPrize, 56, FestivalClaimPrizeData)
    (Festival_ModeUnlocked, 57)
    (Generic_Event, 58, std::string, IGenericAnalyticsEventPayloadHandlerWithEventName)
    (BootSyncOffers, 59, AnalyticsPayload)
    (CardPack_Offer_Get, 60, CardPackOfferGetData)
    (Ladder_ClaimPrize, 61, AnalyticsPayload)
    (PurgeAnalyticsStats, 62, std::vector<GUID>)  // the events or ladders that still exist
    (Match2HighScore, 63)
    (RepeatMatch, 64)
    (Flow_Round4RightCard, 65, std::string, Nothing)
    (UserUpdate, 66))
// clang-format on

}  // namespace gridlane

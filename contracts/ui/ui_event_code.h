// The events of screens, popups and widgets.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "engine/core/guid.h"
#include "foundation/events/event_codes.h"

namespace gridlane {

// Forward declarations are enough here, because the event table below only names these types. Code
// that reads a parameter needs its definition as well. Where the table lists two types after a
// number, a sender passes one or the other, not both; values that belong together travel in one
// struct instead.
class BlurredScreenBase;
// Card_Dropped and Card_Returned both carry this type, so only the event code tells a handler
// which of the two happened.
class CardDropData;
class CardFilterOptionsQueryBase;
class CardPackData;
// Handlers of Card_Keep, Card_Sell, Card_Lock and their like must accept either a UICard or this
// record. Hand_SetWithCard takes the bare record too, but a sender that wants a certain slot has
// to use HandSetWithCardData.
class CardRecord;
class CardSlotPackData;
// Track_Load and Track_Loaded carry the same type, so a listener can match a finished load with
// its request. Track_Unload and Track_Unloaded carry nothing; ShowSplash routes the former without
// an argument.
class ChallengeData;
class ClubEventDetail;
class ClubRewardCriteriaList;
// Arrives with ClubEvent_RequestShowWarMapScreen_Success. Failure has its own code, which carries
// a ShowMapFailReason, so code that waits for the outcome has to listen to both.
class ClubsWarMap;
class EndOfEventReward;
class EndOfSeasonReward;
// PrizeEntry_Claim carries this card, whereas PrizeEntry_Claimed carries a record and a match in
// PrizeEntryClaimedData. One typed handler therefore can't serve both.
class IPrizeBoardCard;
class LocationData;
// Offer_Selected and Offer_Trigger need only the offer. Offer_Claim wraps it in OfferClaimData,
// since a claim also names a currency and may bring a callback for failure.
class OfferData;
// Popup_Yes, Popup_No and Popup_Closed name their popup, so that a listener can ignore the answers
// given to other popups.
class PopupBase;
// A handler of the transition events that means one particular screen must compare before it acts,
// as popups raise them too. TopBar_BackButtonClicked and TopBar_SetLayerForBlur may come without
// any screen, and their handlers have to cope with that.
class ScreenBase;
class ScreenCollection;
// The alternative to CardBeginDragData and CardEndDragData in the two drag events. A handler that
// wants pointerId must first find out which of the two types arrived.
class SimpleUICardDraggerController;
class UIAchievementsTile;
class UICampaign;
// Besides being a parameter itself, this is the argument of IUIElementController in three of the
// Retuning events, so it has to be declared before the table.
class UICard;
class UICardFilterCategoryGroup;
// Creation and removal are not symmetric: CardFilterQuery_CreatePostIt takes ComponentActions,
// while CardFilterQuery_DestroyPostIt takes the widget that is to go.
class UICardFilterPostIt;
// CardPack_Selected accepts this widget or the bare CardPackData, but CardPack_Info accepts only
// the widget. A sender that holds just the data can't raise the latter.
class UICardPack;
// ClubEvent_OnTileClicked takes the tile or a GUID, so code that has no widget at hand can raise
// the click as well.
class UIClubsMapTile;
class UICountdownTimer;
class UIDropDownEntry;
// Hand_NameChangeRequested carries the hand, but Hand_NameChanged carries only the old and the new
// name, so listeners to the latter have no widget to go by.
class UIHand;
class UIHandCard;
class UILocation;
class UIManufacturer;
class UIPooledScroll;
// An enum with a fixed base can be passed by value from here on, even though its enumerators are
// still unknown. The base must be the same at the definition. BlurType counts from None = -1, so a
// value of 0 means DontBlurTopBar and not None.
enum class BlurType : int;
enum class BottomBarCardButton : int;
// Three events carry this alone. The fuse structs store it as part, initialised with {}, so a part
// that the sender forgot reads as the value 0 and can't be told from a deliberate 0.
enum class CardUpgradeType : int;
enum class HandMode : int;
// BottomBar_MyCarsClicked may leave the mode out, but BottomBar_AllCarsClicked may not. A handler
// shared by both needs a fallback for the first.
enum class PickPlayerDeckMode : int;
enum class ShowMapFailReason : int;
enum class TrackCameraMode : int;
// The events 155 to 161 carry a story. Completing a story and completing a reshown one have
// separate codes, 159 and 161, so a listener to one doesn't hear the other.
enum class TutorialStory : int;
// pointerId starts at -1, so a drag whose sender didn't set it isn't mistaken for one by pointer
// 0. CardEndDragData repeats the id, which lets a handler pair an end with its beginning.
struct CardBeginDragData;
struct CardEndDragData;
// The size of cardsToFuse is the number of slots, not of chosen cards: with a card, null and a
// card it is 3 although only 2 are filled. Count the filled entries before comparing with
// numCardsRequired.
struct CardFuseCardsData;
struct CardFuseDeliveredData;
struct CardFuseUpgradeConfirmParams;
struct CardGridEntrySetPickedData;
// The currency is Free unless the sender sets it, so a purchase must fill it in or listeners take
// the pack for a free one.
struct CardPackGetData;
struct CardSortSelectedData;
struct ComponentActions;
struct HandNameChangedData;
// Both flags start as false and neither can say "unchanged". A sender that means to change one
// must also fill in the present value of the other.
struct HandNextButtonEnableData;
// The slot defaults to 0 rather than to none, so a sender that forgets it aims at the first slot.
// Both notify flags default to true; a silent change has to turn them off.
struct HandSetWithCardData;
struct LoadTrackInfoData;
struct NotificationToggleEventData;
// The failed callback is empty unless the sender sets it. Calling an empty std::function throws,
// so test it before use.
struct OfferClaimData;
struct PopupStateReport;
struct PrizeEntryClaimedData;

// Naming IUIElementController<UICard> in the table doesn't instantiate the template, so this
// declaration suffices. Its parameter list must stay in step with the definition.
template <class Element>
class IUIElementController;

// clang-format off
EVENT_CODES(UIEventCode,
    (None, -1)
    (BackgroundVFX_Play, 0)
    (BackgroundVFX_Stop, 1)
    (BottomBar_Show, 2, Anything)                                       // a bar's name, or its controller
    (BottomBar_Hide, 3)
    (BottomBar_CarGalleryClicked, 4)
    (BottomBar_MyCarsClicked, 5, PickPlayerDeckMode, Nothing)
    (BottomBar_AllCarsClicked, 6, PickPlayerDeckMode)
    (BottomBar_ClubsClicked, 7)
    (BottomBar_CardPackStoreClicked, 8)
    (BottomBar_DailyRewardsClicked, 9)
    (BottomBar_NextClicked, 10)
    (BottomBar_TradingClicked, 11)
    (BottomBar_ShowHandLevel, 12, bool)
    (BottomBar_ShowHandNextButton, 13, bool)
    (BottomBar_Cars_ShowButtonPressed, 14, BottomBarCardButton)
    (BottomBar_NoticeboardClicked, 15)
    (BottomBar_StartTransitionToMid, 16)
    (BottomBar_CompleteTransitionToMid, 17)
    (BottomBar_RefreshStoreButtonNotificationDot, 18, std::string, int, bool)  // what the dot shows
    (Card_Keep, 19, UICard, CardRecord)
    (Card_KeepAndLock, 20, UICard, CardRecord)
    (Card_Sell, 21, UICard, CardRecord)
    (Card_Hold, 22, UICard, CardRecord)
    (Card_Upgrade, 23, CardFuseUpgradeConfirmParams)
    (Card_Service, 24, UICard, CardRecord)
    (Card_Compare, 25, UICard)
    (Card_Selected, 26, UICard)
    (Card_FuseStart, 27, CardUpgradeType)
    (Card_FuseConfirm, 28, CardFuseUpgradeConfirmParams)
    (Card_FuseDelivered, 29, CardFuseDeliveredData)
    (Card_FuseCards, 30, CardFuseCardsData)
    (Card_FuseSkip, 31, UICard)
    (Card_BeginDrag, 32, CardBeginDragData, SimpleUICardDraggerController)
    (Card_EndDrag, 33, CardEndDragData, SimpleUICardDraggerController)
    (Card_Dropped, 34, CardDropData)
    (Card_Returned, 35, CardDropData)
    (Card_AddToHand, 36, UICard)
    (Card_RemoveFromHand, 37, UICard)
    (Card_Lock, 38, UICard, CardRecord)
    (Card_Unlock, 39, UICard, CardRecord)
    (CardDeckOptions_BackToStartClicked, 40)
    (CardDeckOptions_RandomHandClicked, 41)
    (CardFilterQueryEligibility_Apply, 42, CardFilterOptionsQueryBase)
    (CardFilterQueryPopup_Apply, 43, CardFilterOptionsQueryBase)
    (CardFilterQuery_OnApplied, 44)
    (CardFilterQuery_GetQuantity, 45)
    (CardFilterQuery_Modified, 46)
    (CardFilterQuery_CategoryGroupSelected, 47, UICardFilterCategoryGroup)
    (CardFilterQuery_ClearAll, 48)
    (CardFilterQuery_CreatePostIt, 49, ComponentActions)
    (CardFilterQuery_DestroyPostIt, 50, UICardFilterPostIt)
    (CardFilterQuery_SwitchToAllCars, 51, std::string, Nothing)         // a title
    (CardFilterQuery_SwitchToMyCars, 52, std::string, Nothing)          // a title
    (AllCarsFilteringBackdrop, 53, bool)
    (CardGridEntry_SetPicked, 54, CardGridEntrySetPickedData)
    (CardPack_Get, 55, CardPackGetData)
    (CardPack_Info, 56, UICardPack)
    (CardPack_Selected, 57, CardPackData, UICardPack)
    (CardPack_Opening, 58)
    (CardPack_CardReveal, 59, int)                                      // the card's tier
    (CardPack_CardConsumed, 60, UICard, Nothing)                        // nothing for a reward that is no card
    (CardPack_Closing, 61)
    (CardPack_Closed, 62)
    (CardSort_Selected, 63, CardSortSelectedData, Nothing)
    (CardUpgrade_Selected, 64, CardUpgradeType)
    (ChallengeCardPanel_Show, 65)
    (ChallengeCardPanel_Hide, 66)
    (CrossPromo_RequestShowIfAvailable, 67)
    (Events_BuyTickets, 68, GUID)                                       // the event
    (Events_LeaderboardFocusMe, 69, GUID)                               // the event
    (Events_LeaderboardFocusTop, 70, GUID)                              // the event
    (Hand_Save, 71)
    (Hand_Clear, 72)
    (Hand_ClearCard, 73, CardRecord, UIHandCard)
    (Hand_Deleted, 74, UIHand)
    (Hand_Selected, 75, UIHand)
    (Hand_SetWithCard, 76, CardRecord, HandSetWithCardData)             // without a slot: into the first free one
    (Hand_SetWithCards, 77, CardRecordList)                             // five, null for an empty slot
    (Hand_SetMode, 78, HandMode)
    (Hand_UpdateStatHighlights, 79, ChallengeData)
    (Hand_SkipToRQRequest, 80, int)                                     // a rating
    (Hand_NameChangeRequested, 81, UIHand)
    (Hand_NameChanged, 82, HandNameChangedData)
    (HeldCard_Keep, 83, CardRecord, UICard)
    (HeldCard_Sell, 84, UICard)
    (HeldCard_KeepAndLock, 85, CardRecord, UICard)
    (Language_Switched, 86)
    (Location_Selected, 87, LocationData, UILocation)
    (Manufacturer_Selected, 88, UIManufacturer)
    (Match_Selected, 89, Anything)                                      // a match, or its tile
    (Match_QuitClicked, 90)
    (Match_SkipClicked, 91)
    (MPMatch_Selected, 92)
    (MPMatch_CheckResults, 93)
    (MPOpponent_Selected, 94)
    (Notifications_Register, 95, bool)
    (Notifications_Toggled, 96, NotificationToggleEventData)
    (Notifications_MasterToggled, 97, bool)
    (Offer_Selected, 98, OfferData)
    (Offer_Trigger, 99, OfferData)
    (Offer_Claim, 100, OfferClaimData)
    (Popup_RefreshContent, 101, Anything)                               // whatever the popup understands
    (Popup_WillBecomeTopPopup, 102, PopupBase)
    (Popup_Closed, 103, PopupBase)
    (Popup_Yes, 104, PopupBase)
    (Popup_No, 105, PopupBase)
    (Popup_Go_To_Garage, 106)
    (Popup_SpeedUp, 107, PopupBase)
    (PrizeEntry_Claim, 108, IPrizeBoardCard)
    (PrizeEntry_Claimed, 109, PrizeEntryClaimedData)
    (PrizeEntries_Refresh, 110)
    (Prizeboard_Refresh_Required, 111)
    (PrizeAwardPopupsClosed, 112)
    (Product_Selected, 113, std::string)                                // the product
    (Screen_Loaded, 114, ScreenBase)                                    // also a popup
    (Screen_AllScreensLoaded, 115, ScreenCollection)
    (Screen_StartScreensLoaded, 116, ScreenCollection)
    (Screen_EnableInput, 117, bool)
    (Screen_RefreshContent, 118, Anything)                              // the screen's new parameter; nothing keeps the old one
    (Screen_WillTransitionIn, 119, ScreenBase)                          // also a popup
    (Screen_WillTransitionOut, 120, ScreenBase)                         // also a popup
    (Screen_HasTransitionedIn, 121, ScreenBase)                         // also a popup
    (Screen_HasTransitionedOut, 122, ScreenBase)                        // also a popup
    (Screen_IsReadyForOverlays, 123, ScreenBase)                        // also a popup
    (ScreenShotBlur_SetType, 124, BlurType)
    (ScreenShotBlur_Captured, 125, BlurType)
    (ScreenShotBlur_FadedIn, 126, BlurredScreenBase)
    (Slot_Options, 127)
    (Slot_Buy, 128, CardSlotPackData)
    (DropDownEntry_Selected, 129, UIDropDownEntry)
    (TopBar_Show, 130)
    (TopBar_Hide, 131)
    (TopBar_SetXP, 132, int)
    (TopBar_SetLevel, 133, int)
    (TopBar_SetTitle, 134, std::string)                                 // localised
    (TopBar_ShowBackButton, 135, bool)
    (TopBar_EnableBackButton, 136, bool)
    (TopBar_BackButtonClicked, 137, ScreenBase, Nothing)
    (TopBar_ShowOptionsButton, 138, bool)
    (TopBar_EnableOptionsButton, 139, bool)
    (TopBar_OptionsButtonClicked, 140)
    (TopBar_EnableCurrencyButton, 141, bool)
    (TopBar_CurrencyButtonClicked, 142)
    (TopBar_ShowHelpShiftButton, 143, bool)
    (TopBar_EnableHelpShiftButton, 144, bool)
    (TopBar_HelpShiftButtonClicked, 145)
    (TopBar_SetLayerForBlur, 146, ScreenBase, Nothing)
    (TopBar_LockAnimations, 147, bool)
    (GameMode_RequestExit, 148)
    (Track_Load, 149, ChallengeData)
    (Track_Load_Info, 150, LoadTrackInfoData)
    (Track_Loaded, 151, ChallengeData)
    (Track_Unload, 152)
    (Track_Unloaded, 153)
    (TrackCamera_SetMode, 154, TrackCameraMode)
    (Tutorial_StartStoryConditionalImmediate, 155, TutorialStory)
    (Tutorial_StartStoryConditional, 156, TutorialStory)
    (Tutorial_StartStoryMandatory, 157, TutorialStory)
    (Tutorial_StartStoryMandatoryImmediate, 158, TutorialStory)
    (Tutorial_CompleteStory, 159, TutorialStory)
    (Tutorial_ForceReshowCompletedStory, 160, TutorialStory)
    (Tutorial_CompleteReshownStory, 161, TutorialStory)
    (EventsFTUEComplete, 162)
    (Social_FacebookLoggedIn, 163)
    (Social_FacebookLike, 164)
    (Challenges_BuyAttempts, 165, GUID)                                 // the ladder
    (RewardedAd_WatchAd, 166)
    (RewardedAd_Dismiss, 167)
    (RewardedAd_UpgradeSelected, 168, CardUpgradeType)
    (RewardedAd_ClaimUIClosed, 169)
    (Campaign_Selected, 170, UICampaign)
    (CountdownTimer_Finished, 171, UICountdownTimer)
    (ClubEventSelect_JoinFaction, 172)
    (ClubEventSelect_CancelJoinFaction, 173)
    (ClubEventRewardInfo_ButtonClick, 174, ClubRewardCriteriaList)                    // the rewards
    (ClubEventScreen_ClaimRewardButtonClick, 175, GUID)                 // the reward
    (ClubEvent_CurrentlyViewing, 176, GUID)                             // the event
    (ClubEvent_RefreshUIClubsMapScreen, 177, ClubsWarMap)
    (ClubEvent_OnTileClicked, 178, UIClubsMapTile, GUID)                // the tile, or the event
    (ClubEvent_RequestGoToEventDetailsScreen, 179, ClubEventDetail)
    (ClubEvent_RequestViewEventInformationSidePanel, 180, GUID)         // the event
    (ClubEvent_RequestShowWarMapScreen, 181)
    (ClubEvent_RequestShowWarMapScreenFromDeepLink, 182)
    (ClubEvent_RequestShowWarMapScreen_Success, 183, ClubsWarMap)
    (ClubEvent_RequestShowWarMapScreen_Fail, 184, ShowMapFailReason)
    (ClubEvent_RequestShowEndOfEventRewardScreen, 185, EndOfEventReward)
    (ClubEvent_RequestShowEndOfSeasonRewardScreen, 186, EndOfSeasonReward)
    (ClubEvent_SidePanelBackButtonPressed, 187)
    (ClubEvent_ShowMapLoadingIcon, 188)
    (ClubEvent_HideMapLoadingIcon, 189)
    (ClubEvent_ShowEventDetailLeaderboardLoadingIcon, 190)
    (CLubEvent_HideEventDetailLeaderboardLoadingIcon, 191)
    (CampaignInboxCountUpdated, 192)
    (Retuning_SpendUpgradePoint, 193, IUIElementController<UICard>)
    (Retuning_RefundUpgradePoint, 194, IUIElementController<UICard>)
    (Retuning_SetActiveRetuneButton, 195, bool)
    (Retuning_Reset, 196, IUIElementController<UICard>)
    (BootSplashScreen_Ready, 197)
    (Milestones_SetBlueDotPrizesAvailable, 198, int)
    (Inbox_SetNotificationCount, 199, int)
    (Interstitials_ReportOptionalPopupStatus, 200, PopupStateReport)
    (LoadingScreen_Show, 201)
    (LoadingScreen_Hide, 202)
    (LoadingScreen_HasTransitionedOut, 203)
    (PooledScrollerRefreshed, 204, UIPooledScroll)
    (OnHandNextButtonEnable, 205, HandNextButtonEnableData)
    (Achievements_SetNotificationDot, 206, int)
    (Achievements_OnPrizeClaimed, 207, UIAchievementsTile)
    (HeldCardPopupClosed, 208))
// clang-format on

}  // namespace gridlane

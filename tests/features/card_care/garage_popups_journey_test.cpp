/*
 * Walks through the garage's popups as a player does: servicing, locking, selling, wishing,
 * keeping, comparing, and storing hands. The tests first give the player what the story needs,
 * then tap controls by name and compare the outcome with the game's own services. Amounts of cash
 * are counted from the 50000 that the fixture hands out. Where a result has to last, the test
 * restarts the game or compares it with the server before it looks again.
 */
#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/lesson_targets.h"
#include "contracts/ui/hand_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/scene/routine.h"
#include "features/card_care/saved_hands/ui_load_hand_popup.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "foundation/events/event_router.h"
#include "match/engine/hand.h"
#include "player/hands/saved_hands.h"
#include "tests/features/card_care/card_care_test.h"
#include "tests/support/reports.h"

namespace gridlane {

namespace {

TEST_F(CardCareTest, ServicesLocksAndSellsACard) {
    Give(gifts::Card(kCar), gifts::RacesLeft(0));
    OpenCard();
    EXPECT_FALSE(CanTap("UpgradeCardButton"));
    TakePicture("information_worn_out");
    // Read off the button before the purchase, because the popup is gone afterwards and the
    // balance is checked against this price.
    int price = Figure("ServiceButton/Price");
    Tap("ServiceButton");
    TakePicture("speed_up_service");
    Tap("BuyButton");
    SeeNo("CardInfoPopup");
    EXPECT_EQ(Cash(), 50000 - price);

    TapCard();
    See("14/14");
    Tap("Lock");
    EXPECT_FALSE(CanTap("More/Sell"));
    // The lock has to outlast a restart: "Unlock" can be tapped below just because the car came
    // back locked.
    Restart();
    OpenCard();
    Tap("Unlock");
    int value = Figure("More/Sell/Price");
    Tap("More/Sell");
    // Saying no must leave both the car and its popup in place, since the next tap needs the same
    // button.
    Tap("No");
    Tap("More/Sell");
    Tap("Yes");
    SeeNo("CardInfoPopup");
    AgreeWithServer();
    EXPECT_FALSE(Kept());
    EXPECT_EQ(Cash(), 50000 - price + value);
}

TEST_F(CardCareTest, TheOfferToServiceACarEndsWithItsWait) {
    Give(gifts::Card(kCar), gifts::RacesLeft(0));
    OpenCard();
    Tap("ServiceButton");
    // The test brackets the wait: after 19 minutes the offer still stands, and after 19 + 1 = 20
    // it has closed and one race of 14 is back.
    Wait(19min);
    See("SpeedUpConfirmationPopup");
    Wait(60s);
    SeeNo("SpeedUpConfirmationPopup");
    See("1/14");
}

TEST_F(CardCareTest, ACarThatTheHandNeedsIsNotForSaleAndSaysSo) {
    // One car plus four of tier 1 make five, exactly as many as a hand takes, so none can be
    // spared.
    Give(gifts::EmptyGarage(), gifts::Card(kCar), gifts::CardsOfTier(1, 4));
    OpenCard();
    EXPECT_FALSE(CanTap("More/Sell"));
    SeeText("CARE_NEEDED_FOR_HAND");
}

TEST_F(CardCareTest, ACarOfTheCatalogueCanOnlyBeWishedFor) {
    ReachHome();
    // The catalogue is opened directly as a screen, without passing through the player's own cars.
    Game::ScreenManager()->Show<UIPickPlayerDeckScreen>(PickPlayerDeckMode::CardManagementAllCards);
    Tap("CardGrid/Faces#2");
    Tap("Add to wish list");
    TakePicture("information_wish");
    EXPECT_EQ(Game::Find<ICarWishlistService>()->AllWishlistedCardsCount(), 1);
    // These actions belong to a car that the player owns, so they must be absent here, not merely
    // disabled.
    for (const char* action : {"UpgradeCardButton", "KeepButton", "More/Sell", "More/Lock", "Actions/Service"}) {
        EXPECT_FALSE(Shows(action)) << action;
    }
    Tap("Take off the wish list");
    EXPECT_EQ(Game::Find<ICarWishlistService>()->AllWishlistedCardsCount(), 0);
    Tap("Add to wish list");
    Restart();
    EXPECT_EQ(Game::Find<ICarWishlistService>()->AllWishlistedCardsCount(), 1) << "it was sent as the game ended";
}

TEST_F(CardCareTest, ADoubleTapLocksACarAndWishesForOne) {
    Give(gifts::Card(kCar));
    // The second tap goes to the finger's place, not to a button by name, because the first tap
    // may have changed the label there. If both counted, the second would undo the first: lock and
    // unlock, or wish and take back.
    auto doubleTap = [this](const char* button) {
        QuickTap(button);
        Wait(0.2s);
        QuickTap(FingerPlace());
        Wait(1s);
    };
    OpenCard();
    doubleTap("More/Lock");
    EXPECT_TRUE(Kept()->IsLocked());
    Back();
    Tap("All cars");
    Tap("CardGrid/Faces#2");
    doubleTap("Add to wish list");
    EXPECT_EQ(Game::Find<ICarWishlistService>()->AllWishlistedCardsCount(), 1);
}

TEST_F(CardCareTest, KeepingWithAFullGarageLeadsToBuyingSlots) {
    // Ten slots are all taken by the cars that the player starts with, so 0 are free and none of
    // the three held cars fits.
    Give(gifts::GarageSlots(10), gifts::CardsOfTier(3, 3, CardServerState::kHeld));
    OpenGarage();
    Tap("HeldCarsButton");
    SeeText("HELD_CARD_POPUP_NUM_KEPT_CARD_SLOTS", 0);
    TakePictureInAllShapes("held_cards");
    Tap("HeldCardRoot/InfoPanel/KeepButton#1");
    TakePicture("slots");
    Tap("Pack1");
    Tap("Yes");
    // The pack adds five slots for 50000 - 40000 = 10000 cash. Keeping one car then leaves 5 - 1 =
    // 4 free.
    SeeText("HELD_CARD_POPUP_NUM_KEPT_CARD_SLOTS", 5);
    EXPECT_EQ(Cash(), 40000);
    EXPECT_THAT(LastReported("SlotPurchase.Start"),
                Says({{"Slots", "5"}, {"SlotsAffordable", "True"}, {"SlotsAvailable", "0"}, {"CardsHeld", "3"}}));
    EXPECT_THAT(LastReported("SlotPurchase.Complete"), Says({{"Slots", "5"}, {"SlotsAvailable", "0"}}));
    EXPECT_EQ(LastReported("Slot.Received"),
              (Json{{"Amount", "5"}, {"SourceType", "SlotsStore"}, {"Source", "Store"}, {"SourceTag", "null"}}));
    Tap("HeldCardRoot/InfoPanel/KeepButton#1");
    SeeText("HELD_CARD_POPUP_NUM_KEPT_CARD_SLOTS", 4);

    Tap("HeldCardRoot/Top#1");
    TakePicture("information_held");
    Tap("Decide later");
    SeeNo("CardInfoPopup");
    // One of the three held cars was kept, and deciding later gives none away, so two still wait.
    EXPECT_EQ(Deck().HeldCards().size(), 2u);
    Tap("HeldCardRoot/Top#1");
    Tap("Actions/KeepButton");
    SeeNo("CardInfoPopup");
    Wait(5s);
    // Lets the last held car run out of time. It is neither kept nor bought, which empties the
    // list.
    Wait(kHoldTime);
    See("No new cars are waiting");
    TakePicture("held_cards_none");
    Restart();
    AgreeWithServer();
    // Ten cars at the start and two kept make 12; the third has expired.
    EXPECT_EQ(Deck().KeptCards().size(), 12u);
}

TEST_F(CardCareTest, ARefusalToSellSlotsIsToldAlsoRightAfterACarWasKept) {
    Give(gifts::GarageSlots(11), gifts::CardsOfTier(3, 4, CardServerState::kHeld));
    ReachHome();
    // The first round starts with 10 cars and 11 slots: one car takes the last slot, the next
    // finds no room, and the refused purchase leaves 11 cars. Then a twelfth slot is given, and
    // the second round does the same straight after a restart and ends with 12.
    for (size_t cars : {11, 12}) {
        Tap("MyCarsButton");
        Tap("HeldCarsButton");
        Disturb(R"({"path": "api/user/purchasegarageslots", "status": 400})");
        Tap("HeldCardRoot/InfoPanel/KeepButton#1");  // for the last slot
        Tap("HeldCardRoot/InfoPanel/KeepButton#1");
        QuickTap("Pack1");
        QuickTap("YesNoPopup/Yes");
        See("NETWORK_REQUEST_REFUSED");
        TakePicture("slots_refused");
        Tap("NETWORK_REQUEST_TAP_TO_CONTINUE");
        ReachHome();
        AgreeWithServer();
        EXPECT_EQ(Deck().KeptCards().size(), cars);
        // The refused slots must cost nothing, in either round.
        EXPECT_EQ(Cash(), 50000);
        Give(gifts::GarageSlots(12));
        Restart();  // and then as the first thing
    }
}

TEST_F(CardCareTest, ComparesAHeldCardWithKeptOnes) {
    Give(gifts::Card(kCar), gifts::CardsOfTier(4, 1, CardServerState::kHeld));
    OpenGarage();
    Tap("HeldCarsButton");
    Tap("CompareButton");
    See("CompareHint");
    // Picking a kept car answers the hint, which has to vanish and make way for the comparison.
    TapCard();
    SeeNo("CompareHint");
    See("Right/Whimbrel");
    TakePicture("compare");
    Back();
    Tap("HeldCardsPopup/Close");
    Tap("YesNoPopup/No");  // declines the reminders
    Tap("HeldCarsButton");
    Tap("CompareButton");
    TapCard();
    Tap("Compare with another");
    Tap("CardGrid/Faces#3");
    See(Target("Left/" + Deck().HeldCards().front()->CardData().Model()));
    Tap("Compare with another");
    Tap("All cars");
    Tap("CardGrid/Faces#3");
    See("COMPARE_OTHER_CAR");
    TakePicture("compare_with_other");
    // The held car's time runs out while it is being compared, and the popup must not outlive it.
    Wait(kHoldTime);
    SeeNo("CardComparePopup");

    Give(gifts::CardsOfTier(4, 1, CardServerState::kHeld));
    DeliverHeldCards(*this);
    Tap("My cars");
    Tap("HeldCarsButton");
    Tap("CompareButton");
    See("CompareHint");
    // The same expiry, but before a second car was picked: now it is the hint that has to go.
    Wait(kHoldTime);
    SeeNo("CompareHint");

    Give(gifts::CardsOfTier(4, 2, CardServerState::kHeld));
    DeliverHeldCards(*this);
    // Here the player leaves the hint open, returns to the held cars and decides there. The hint
    // asks for a partner to a car that is no longer held, so it must be gone after keeping as well
    // as after selling.
    for (const char* choice : {"KeepButton#1", "SellButton#1"}) {
        Tap("HeldCarsButton");
        Tap("CompareButton#1");
        See("CompareHint");
        Tap("HeldCarsButton");
        Wait(1s);
        Tap(choice);
        // Where the choice has to be confirmed, the same button is tapped again to do so.
        if (Shows("HELD_CARD_SELL_CONFIRM")) {
            Tap(choice);
        }
        Tap("HeldCardsPopup/Close");
        SeeNo("HeldCardsPopup");
        EXPECT_FALSE(Shows("CompareHint")) << choice;
    }
}

TEST_F(CardCareTest, ADoubleTapDeletesOneHand) {
    ReachHome();
    CardRecordList hand(Deck().KeptCards().begin(), Deck().KeptCards().begin() + 5);
    for (const char* name : {"Rain", "Sprint", "Sunday"}) {
        PlayerHandsResourceFactory::ConstructNew()->SaveHand("Player-Generated", name, hand);
    }
    Game::ScreenManager()->Open<UILoadHandPopup>();
    // Once the first hand is gone, the next may move up under the finger. The second tap must not
    // delete that one, so Sprint has to survive.
    QuickTap("Delete#1");
    Wait(0.2s);
    QuickTap(FingerPlace());
    Wait(1s);
    SeeNo("Hands/Rain");
    See("Hands/Sprint");
}

TEST_F(CardCareTest, SavesRenamesLoadsAndDeletesAHand) {
    auto pick = [] { Game::ScreenManager()->Show<UIPickPlayerDeckScreen>(PickPlayerDeckMode::PickingForMatch); };
    auto hand = [] { return HandUtils::CreateCardRecordList(*Game::Find<IMatchEngine>()->PlayerHand()); };
    auto choose = [this](const char* entry) {
        Tap("HandsButton");
        Tap(entry);
    };
    Give(gifts::Card(kCar));
    ReachHome();
    pick();
    TapCard();
    TakePicture("information_picking");
    Tap("Add to hand");
    // One car was added through its popup, and four more by event fill the hand of five. The card
    // opened next is a sixth, which finds no place.
    for (size_t i = 0; i < 4; ++i) {
        Route(UIEventCode::Hand_SetWithCard, Deck().KeptCards()[i]);
    }
    TapCard(Deck().KeptCards()[5]->CardData().Model());
    See("CARE_HAND_IS_FULL");
    EXPECT_FALSE(CanTap("More/AddToHand"));
    TakePicture("information_full_hand");
    Back();
    choose("SaveHand");
    EXPECT_FALSE(CanTap("Answers/Yes"));
    // A single space counts as no name, so the answer stays disabled.
    Type("Panel/Name", " ");
    EXPECT_FALSE(CanTap("Answers/Yes"));
    Type("Panel/Name", "Sprint");
    SeeNo("SaveHandPopup");
    choose("SaveHand");
    // The space at the end is ignored when names are compared: "Sprint " equals the saved "Sprint"
    // and is refused.
    Type("Panel/Name", "Sprint ");
    See("Taken");
    EXPECT_FALSE(CanTap("Answers/Yes"));
    TakePicture("save_hand");
    Tap("Cancel");

    choose("LoadHand");
    TakePicture("load_hand");
    Tap("Rename");
    Type("Renaming/Name", "Sunday");
    See("Hands/Sunday");

    Restart();
    pick();
    See("CardGrid");
    // Five null cards empty the hand, so the car found in front after "Use" can come just from the
    // saved hand.
    Route(UIEventCode::Hand_SetWithCards, CardRecordList(5));
    choose("LoadHand");
    // The hand was renamed to Sunday before the restart, so the old name coming back would mean
    // that the change was lost.
    SeeNo("Sprint");
    Tap("Use");
    EXPECT_EQ(hand().front(), Kept());
    choose("LoadHand");
    // This was the last saved hand. Without one, the popup closes and the menu offers saving but
    // no replacing.
    Tap("Delete");
    SeeNo("LoadHandPopup");
    Tap("HandsButton");
    See("HandsDropDown/SaveHand");
    SeeNo("ReplaceHand");
}

TEST_F(CardCareTest, TheTokensButtonIsThereAtEveryVisitAndItsDotUntilTheFirstLook) {
    Give(gifts::CardsOfOlderTiers());
    OpenGarage();
    Restart();
    OpenGarage();
    // A second visit without a restart in between. The check below then finds exactly one button,
    // which also rules out a leftover from the visit before.
    OpenGarage();
    ExpectLessonTarget(LessonTarget::kTokensButton);
    See("CRCButton/!");
    Tap("CRCButton");
    TakePicture("tokens");
    Tap("Find out more");
    TakePicture("corrections");
    Back();
    Back();
    See("CRCButton");
    SeeNo("CRCButton/!");
}

}  // namespace

}  // namespace gridlane

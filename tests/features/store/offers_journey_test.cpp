/*
 * Plays the sale of offers from the popup or shelf to the opened pack, against a server whose
 * answers can be disturbed. A test first prepares gifts, features and the popups it expects, then
 * starts the game, pays or claims, and compares the cards and gold held with what the packs
 * contain. Waiting moves the time on by minutes or days, which makes offers end, unlock or follow
 * one another. Some tests route events or send requests themselves, to reach states that taps
 * would not, and a few check the offer classes without starting the game.
 */
#include <string>

#include "contracts/game/game_event_code.h"
#include "contracts/home/i_banner_notification_service.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_products_service.h"
#include "contracts/store/i_webshop_popup_service.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/file.h"
#include "features/store/offers/popups/ui_offer_popups.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/purchase/store_item.h"
#include "features/store/store_context.h"
#include "foundation/events/event_router.h"
#include "network/formatters/record_formatter.h"
#include "network/requests/store_requests.h"
#include "platform/corvex_player_prefs.h"
#include "platform/data_folder.h"
#include "player/prefs_of_player.h"
#include "server/game_server.h"
#include "server/store/offer_calendar.h"
#include "server/store/webshop.h"
#include "tests/features/store/offers_test.h"
#include "tools/play/features/analytics.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/deck.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

namespace {

class OffersTest : public OffersJourneyTest {
protected:
    /// The status of the answer; 200 if the request is accepted.
    template <Request R>
    int StatusOf(const R& request) {
        // Zero stands for "no answer yet", so the wait ends as soon as either callback has written
        // a status. Both callbacks write to this local through a reference, which is why the
        // method has to wait here before it returns.
        int status = 0;
        Game::Find<IGenericNetworkRequestHandler>()->Send(
            request, [&](const auto&) { status = 200; }, [&](int code, const std::string&) { status = code; },
            {.quiet = true});
        WaitUntil("the server has answered", [&] { return status != 0; });
        return status;
    }

    /// Starts the game without waiting until the home screen is free.
    void StartPlaying() {
        Start();
        Tap("BootSplashScreen/Start");
    }

    int Claim(const GUID& offer, CurrencyType currency) {
        return StatusOf(ClaimOfferRequest{GetCurrencyServerName(currency), offer});
    }
};

TEST_F(OffersTest, GreetsANewPlayerOnceAndSellsTheStarterOffer) {
    // The tests that wait for an offer to pop up at home call this before the start, and name the
    // popups that they expect.
    GetDevice().LetOffersCome();
    Expect("TutorialLockedBoxPopup");
    Expect("StarterOfferPopup");
    Give(gifts::Gold(0));
    StartPlaying();
    See("TutorialLockedBoxPopup");
    TakePictureInAllShapes("welcome_box");
    Tap("Wait");
    See("450%");
    TakePictureInAllShapes("starter_offer");
    Tap("StarterOfferPopup/Close");
    Restart();
    // Two hours at home show that neither greeting comes a second time. They also give the welcome
    // box time to unlock.
    Wait(2h);
    EXPECT_EQ(Place(), "HomeScreen");
    EXPECT_FALSE(Available("Starter for gold"));
    TakePicture("home_with_open_box");

    Tap("FirstOffer");
    Tap("FlexibleCardPackDetailsPopup/MoneyButton");
    TakePictureInAllShapes("billing_dialog");
    Tap("BillingDialog/Buy");
    OpenThePack();
    Tap("FirstOffer");  // the box has moved up, and is unlocked
    OpenThePack();
    // Ten cards come from the starter pack and three from the welcome box.
    EXPECT_EQ(Held(), 13);
    // The player started with no gold, so all 300 came with the two packs.
    EXPECT_EQ(Gold(), 300);
    EXPECT_EQ(LastReported("StarterOfferTriggered")["ProductID"], "Starter for money");
    AgreeWithServer();
}

TEST_F(OffersTest, TheStarterPopupStaysUntilItsPackIsOpened) {
    GetDevice().LetOffersCome();
    Expect("StarterOfferPopup");
    StartPlaying();
    Tap("StarterOfferPopup/Buy");
    Tap("BillingDialog/Buy");
    EXPECT_EQ(OpenThePack(), 10 + 3);  // with the bonus, although that was its last claim
    SeeNo("StarterOfferPopup");
    // The bonus is shown when the pack is opened but is no card, so 13 things are seen and 10
    // cards held.
    EXPECT_EQ(Held(), 10);
}

TEST_F(OffersTest, GoldThatIsBoughtBesideTheStarterOfferLeavesThatOnSale) {
    GetDevice().LetOffersCome();
    Expect("StarterOfferPopup");
    Give(gifts::Gold(0));
    StartPlaying();
    See("StarterOfferPopup/Buy");
    Tap("TopBarScreen/Buy");
    Tap("GoldProducts/ProductTile#1");
    Tap("BillingDialog/Buy");
    SeeNo("StorePopup");
    EXPECT_GT(Gold(), 0);
    // The gold that was just paid for must not be taken for a sale of the starter offer, which
    // would then block its button.
    EXPECT_FALSE(Shows("PACK_ON_ITS_WAY"));
    Tap("StarterOfferPopup/Buy");
    Tap("BillingDialog/Buy");
    OpenThePack();
    EXPECT_EQ(Held(), 10);
}

TEST_F(OffersTest, AnOfferThatIsPaidLaterIsGoneMeanwhileAlsoAfterARestartAndThenOpens) {
    GetDevice().LetOffersCome();
    Expect("StarterOfferPopup");
    StartPlaying();
    See("StarterOfferPopup/Buy");
    // With this answer the payment stays open, and no billing dialog has to be confirmed.
    LetShopAnswer(BillingAnswer::PayLater);
    Tap("StarterOfferPopup/Buy");
    SeeNo("StarterOfferPopup");
    // The offer has to leave the shelf while the payment is still open; otherwise the player could
    // buy it twice.
    WaitUntil("it is off the shelf", [] { return !Available("Starter for money"); });
    Restart();
    ReachOffers();
    EXPECT_FALSE(Available("Starter for money"));
    // The restart must neither bring the offer back nor deliver its cards early. They come with
    // the payment, for which the next line waits.
    EXPECT_EQ(Held(), 0);
    OpenThePack();
    EXPECT_EQ(Held(), 10);
    AgreeWithServer();
}

TEST_F(OffersTest, AnOfferThatIsPaidButNotDeliveredCannotBePaidAgainAfterARestart) {
    GetDevice().LetOffersCome();
    Expect("StarterOfferPopup");
    StartPlaying();
    // The shop takes the money, but the server refuses to complete the sale, again and again. That
    // leaves a paid offer without its pack, also across the restart of the game.
    Disturb(R"({"path": "api/game/completepurchase", "times": 0, "status": 503})");
    Tap("StarterOfferPopup/Buy");
    Tap("BillingDialog/Buy");
    Tap("MessagePopup/OK");
    See("StarterOfferPopup/PACK_ON_ITS_WAY");
    TakePicture("starter_offer_on_its_way");
    SetPatience(30min);  // the requests of the start take turns with the sale
    Restart();
    ReachOffers();
    EXPECT_FALSE(Available("Starter for money"));
    // The new server process no longer refuses, so the open sale can be completed. Ten cards at
    // the end mean that it was delivered exactly once.
    KillServer();
    StartServer();
    OpenThePack();
    EXPECT_EQ(Held(), 10);
    AgreeWithServer();
}

TEST_F(OffersTest, APackThatIsPaidLateWaitsForThePlayerAtHomeAndHoldsNothingUpElsewhere) {
    ReachOffers();
    std::shared_ptr<OfferData> offer = Available("Pit crew");
    LetShopAnswer(BillingAnswer::PayLater);
    CardPackPopupPurchaseControllerFactory::OpenSale(offer->Pack(), offer, "Store");
    Tap("MoneyButton");
    Tap("FlexibleCardPackDetailsPopup/Close");
    Tap("My cars");
    // The cards count as held as soon as the sale is complete, before the pack has been opened.
    WaitUntil("its cars are there", [] { return Held() == 3; });
    // A banner that still appears shows that the waiting pack does not block other notices away
    // from home. Only the way back to the home screen lets the pack open.
    Game::Find<IBannerNotificationService>()->EnqueueBannerNotification({.Message = "Win 3 matches"});
    See("Banner/Win 3 matches");
    Tap("TopBarScreen/Home");
    OpenThePack();
}

TEST_F(OffersTest, TheBoxesOfEarlierDaysFollowOneAnother) {
    ReachOffers();
    for (int day = 0; day < 2; ++day) {
        Wait(24h);
        // Lets each day's offers settle before the next day begins, so that the box of that day is
        // triggered while it is current.
        WaitUntil("the day's offers are there", [] { return Offers().HasSettled(); });
    }
    for (const char* box : {"WELCOME BOX", "DAILY BOX"}) {
        Tap(std::string("HomeScreen/") + box);
        OpenThePack();
        WaitUntil("the next offers are there", [] { return Offers().HasSettled(); });
    }
    Tap("StoreButton");
    Tap("Shelf/FreeButton");
    OpenThePack();
    // The welcome box holds three cards, and the two daily boxes hold two each. The last of them
    // is taken from the store instead of the home screen.
    EXPECT_EQ(Held(), 3 + 2 + 2);
}

TEST_F(OffersTest, OffersComeUpInTurnAlsoAfterOneHasEndedOnShowOrLacksItsPack) {
    SellOnly({"Pole position", "Dream garage", "All fours", "Pit crew"}, [](OfferDto& offer) {
        offer.showOnHomeScreen = true;
        offer.duration = 5;
        // A new id belongs to no pack, so this offer can't be shown and has to be passed over. The
        // others keep their own packs.
        offer.cardPackId = *offer.analyticsName == "All fours" ? GUID::Generate().ToString() : *offer.cardPackId;
    });
    GetDevice().LetOffersCome();
    Expect("HomeScreenOfferPopup");
    StartPlaying();
    See("HomeScreenOfferPopup/Pole position");
    // "Pole position" lasts five minutes and so ends while it is on show. "Dream garage" must then
    // follow by itself, and after it "Pit crew", because "All fours" has no pack.
    Wait(5min);
    See("HomeScreenOfferPopup/Dream garage");
    Back();
    See("HomeScreenOfferPopup/Pit crew");
    TakePicture("home_offer_with_items");
    Tap("HomeScreenOfferPopup/Close");
    // Leaves time for a further popup, which would show that the queue was not at its end.
    Wait(2s);
    EXPECT_EQ(Place(), "HomeScreen");
}

TEST_F(OffersTest, AnOfferAtHomeThatIsPaidLaterMakesWayAndItsPackThenComesBeforeTheNextOffer) {
    SellOnly({"Pit crew", "Dream garage", "All fours"}, [](OfferDto& offer) {
        offer.showOnHomeScreen = true;
        // The higher priority puts "Pit crew" first in the queue.
        offer.priority = *offer.analyticsName == "Pit crew" ? 1000 : 10;
    });
    GetDevice().LetOffersCome();
    Expect("HomeScreenOfferPopup");
    StartPlaying();
    See("HomeScreenOfferPopup/Pit crew");
    LetShopAnswer(BillingAnswer::PayLater);
    Tap("MoneyButton");
    See("HomeScreenOfferPopup/All fours");
    EXPECT_EQ(Held(), 0);
    // The payment arrives while "All fours" is on show. Its pack then has to open before "Dream
    // garage" gets its turn.
    WaitUntil("the first one is paid", [] { return Held() == 3; });
    OpenThePack();
    See("HomeScreenOfferPopup/Dream garage");
}

TEST_F(OffersTest, EachClaimedPackOpensInItsTurnWhicheverPopupIsOpen) {
    Give(gifts::Gold(500));
    ReachOffers();
    std::shared_ptr<OfferData> offer = Available("Pole position");
    CardPackPopupPurchaseControllerFactory::OpenSale(offer->Pack(), offer, "Store");
    See("FlexibleCardPackDetailsPopup/GoldButton");
    // Claims a second offer by event while the details of the first are open, which a player could
    // not do by tapping.
    Route(UIEventCode::Offer_Claim, OfferClaimData{.offer = Available("Test drive"), .currency = CurrencyType::Gold});
    WaitUntil("its cars are there", [] { return Held() == 4; });
    // The four cards have arrived, but their pack has to wait until the open popup is done with.
    EXPECT_FALSE(Shows("Room"));
    Tap("FlexibleCardPackDetailsPopup/GoldButton");
    // First come the four cards of "Test drive" and one reward, then the three cards of "Pole
    // position". The reward is no card, hence seven are held.
    EXPECT_EQ(OpenThePack(), 4 + 1 + 3);  // one after the other
    EXPECT_EQ(Held(), 7);
    AgreeWithServer();
}

TEST_F(OffersTest, TheGreetingWaitsForTheOffersAndWithoutRealMoneyCostsGold) {
    GetDevice().LetOffersCome();
    SetFeature("AllowIAPStarterOffer", false);
    Expect("TutorialSpecialOfferPopup");
    // The first request for offers fails, so the start goes on without them.
    Disturb(R"({"path": "api/user/activeoffers/*", "status": 400})");
    Give(gifts::Gold(100));
    ReachHome();
    Wait(10s);
    // The greeting must not be marked as shown before it could be. With the mark set too early,
    // the popup expected an hour later would not come.
    EXPECT_FALSE(PrefsOfPlayer::HasKey(StarterOffers::kTutorialSpecialOfferShownKey));
    Wait(1h);
    See("TutorialSpecialOfferPopup");
    TakePictureInAllShapes("starter_for_gold");
    Tap("GoldButton");
    OpenThePack();
    SeeNo("TutorialSpecialOfferPopup");
    // The offer takes exactly the 100 gold that the player was given.
    EXPECT_EQ(Gold(), 0);
    EXPECT_FALSE(Available("Starter for money"));
}

TEST_F(OffersTest, TheWeeksCollectionComesUpOnceAndLeadsIntoTheStore) {
    GetDevice().LetOffersCome();
    Expect("HomeScreenOfferPopup");
    Give(gifts::Level(160), gifts::Gold(1000));
    StartPlaying();
    See("HomeScreenOfferPopup");
    TakePictureInAllShapes("home_offer");
    Tap("More");
    See("StoreScreenPackPurchaseConfirmationPopup/Featured");
    TakePictureInAllShapes("details_featured");
    // Within the same week the collection must not come up again, even after a restart.
    Restart();
    Wait(5s);
    SeeNo("HomeScreenOfferPopup");

    Quit();
    // The week passes while the game is closed, so the next start meets a new collection that has
    // not been shown yet.
    Wait(7 * 24h);
    StartPlaying();
    Tap("HomeScreenOfferPopup/GoldButton");
    Tap("Confirm");
    OpenThePack();
    Tap("PackRebuyConfirmationPopup/Close");
    EXPECT_EQ(Place(), "HomeScreen");
    EXPECT_EQ(Held(), 5);
}

TEST_F(OffersTest, TheOlderStoreOpensEachClaimedPackOnce) {
    SetFeature("UpdatedStore", false);
    Give(gifts::Gold(500));
    ReachOffers();
    Tap("StoreButton");
    See("CardPackStoreScreen");
    TakePicture("older_store_offers");
    Tap("Pole position");
    Tap("FlexibleCardPackDetailsPopup/GoldButton");
    OpenThePack();
    EXPECT_EQ(Held(), 3);

    // Takes a copy of the list, so that the search runs on one that no refresh changes.
    OfferList offers = *Offers().AvailableOffers();
    // Finds the deal by the start of its name and takes price and quantity from its pack, so the
    // test holds whichever deal is on sale. One has to be there, as the result is used directly.
    auto deal =
        *std::ranges::find_if(offers, [](const auto& offer) { return offer->AnalyticsName.starts_with("Deal"); });
    UIOfferPopupBase::Open(deal);
    EXPECT_EQ(Figure("GenericSpecialOfferPopup/FullPrice"), deal->Pack()->GoldCost());
    TakePictureInAllShapes("special_offer");
    Tap("GenericSpecialOfferPopup/GoldButton");
    OpenThePack();
    SeeNo("GenericSpecialOfferPopup");
    EXPECT_EQ(Held(), 3 + deal->Pack()->Quantity());

    // An offer that is paid with items has no price in gold or money, and must not be taken for a
    // free one.
    UIOfferPopupBase::Open(Available("Parts swap"));
    See("GenericSpecialOfferPopup/ItemButton");
    EXPECT_FALSE(Shows("GenericSpecialOfferPopup/FreeButton"));
    Back();
    UIOfferPopupBase::Open(Available("Pit crew"));
    Tap("GenericSpecialOfferPopup/MoneyButton");
    Tap("BillingDialog/Buy");
    SeeNo("GenericSpecialOfferPopup");
    OpenThePack();
    // Three cards of "Pole position", the deal's cards and three of "Pit crew".
    EXPECT_EQ(Held(), 6 + deal->Pack()->Quantity());
    AgreeWithServer();
}

TEST_F(OffersTest, InTheOlderStoreAPaidPackComesBeforeTheDetailsOfAnother) {
    SetFeature("UpdatedStore", false);
    ReachOffers();
    Tap("StoreButton");
    ScrollTo("Pit crew");
    Tap("Pit crew");
    Tap("FlexibleCardPackDetailsPopup/MoneyButton");
    // Delays the end of the sale long enough to dismiss the message and open the details of
    // another offer. The paid pack then arrives under that popup.
    Disturb(R"({"path": "api/game/completepurchase", "late": 25})");
    Tap("BillingDialog/Buy");
    Tap("MessagePopup/OK");
    ScrollTo("Pole position");
    Tap("Pole position");
    See("FlexibleCardPackDetailsPopup/GoldButton");
    // Three cards and three rewards, all from the paid "Pit crew"; "Pole position" has only been
    // looked at.
    EXPECT_EQ(OpenThePack(), 3 + 3);  // with its rewards
}

TEST_F(OffersTest, AnOfferThatEndsUnderItsPopupLeavesNoFreeButton) {
    SetFeature("UpdatedStore", false);
    ReachOffers();
    Tap("StoreButton");
    Tap("Pole position");
    See("FlexibleCardPackDetailsPopup/GoldButton");
    // The offer ends during this hour while its popup is open. The gold button has to go, and the
    // lack of a price must not turn into a free claim.
    Wait(1h);
    SeeNo("FlexibleCardPackDetailsPopup/GoldButton");
    EXPECT_FALSE(Shows("FlexibleCardPackDetailsPopup/FreeButton"));
}

TEST_F(OffersTest, AClaimThatGetsOnlyANoticeLeavesNothingBusy) {
    ExpectError("");
    Give(gifts::Gold(500));
    // Each attempt begins by reaching the offers again, so it also proves that the one before left
    // the game usable. The doubled braces come out of the format as single ones, with the status
    // put into the last field.
    auto attempt = [this](int status) {
        ReachOffers();
        Disturb(fmt::format(R"({{"path": "api/game/claimoffer", "times": 1, "status": {}}})", status));
        std::shared_ptr<OfferData> offer = Available("Test drive");
        // Sends the purchase attempt without callbacks, so that only the notice on the screen
        // tells of the failure.
        Route(GameEventCode::Store_StoreItemPurchaseAttempt,
              std::make_shared<PurchaseRequestPackage>(std::make_shared<StoreSingleItem>(offer->Pack(), offer, ""),
                                                       CurrencyType::Gold, false, "Store", nullptr, nullptr));
    };
    attempt(442);
    Tap("MessagePopup/OK");
    attempt(400);
    Tap("NetworkRequestScreen/Touch");
    attempt(410);
    Tap("MessagePopup/OK");
    ReachOffers();
    // A refused claim must not leave the store waiting for a pack that will not come.
    EXPECT_FALSE(Game::Find<StoreContext>()->IsPackOnItsWay());
}

TEST_F(OffersTest, AClaimThatFailsOrLacksItsReceiptFreesTheFlowAndLosesNoCard) {
    Give(gifts::Gold(500));
    ReachOffers();
    // Spoils the first claim only; the one after it gets the next disturbance, and the third is
    // answered normally.
    Disturb(R"([{"path": "api/game/claimoffer", "status": 400}])");
    ExpectError("offerReceipt");
    std::shared_ptr<OfferData> offer = Available("Test drive");
    int failures = 0;
    auto attempt = [&] {
        Route(GameEventCode::Store_StoreItemPurchaseAttempt,
              std::make_shared<PurchaseRequestPackage>(std::make_shared<StoreSingleItem>(offer->Pack(), offer, ""),
                                                       CurrencyType::Gold, false, "Store", nullptr,
                                                       [&](const std::string&) { ++failures; }));
    };
    attempt();
    WaitUntil("it has failed", [&] { return failures == 1; });
    Tap("NetworkRequestScreen/Touch");
    // The server grants this claim but its answer lacks the receipt. The attempt counts as failed,
    // yet its four cards have to arrive, because the server has already given them.
    Disturb(R"({"path": "api/game/claimoffer", "with": {"offerReceipt": null}})");
    attempt();
    WaitUntil("it has failed again", [&] { return failures == 2; });
    EXPECT_EQ(Held(), 4);
    attempt();
    OpenThePack();
    // Four cards from the claim without a receipt and four from the last one; the refused claim
    // gave none.
    EXPECT_EQ(Held(), 8);
    AgreeWithServer();
}

TEST_F(OffersTest, ASaleWhoseOfferIsUnknownStillBringsItsCards) {
    ReachOffers();
    ExpectError("Couldn't find offer");
    // Leaves the offer out and puts a new id into the receipt, so the game has no offer to match
    // the sale with. The three cards still have to be added.
    Disturb(R"({"path": "api/game/completepurchase", "with": {"offer": null, "offerReceipt": {"offerId": ")" +
            GUID::Generate().ToString() + R"(", "numTimesClaimed": 1}}})");
    Route(UIEventCode::Product_Selected, "offer_pit_crew");
    Tap("BillingDialog/Buy");
    WaitUntil("the cars are there", [] { return Held() == 3; });
}

TEST_F(OffersTest, RefusedTriggersHoldNothingUpAndTheSavedCatalogueServesTheNextRun) {
    Disturb(R"({"path": "api/user/triggeroffer", "times": 0, "status": 403})");
    EnterStore();
    Wait(10s);
    // This offer needs a trigger, which the server refuses. The daily box shows that the others
    // still reach the shelves.
    EXPECT_FALSE(Available("Pole position"));
    EXPECT_TRUE(Available("Daily box"));

    std::string saved = CorvexPlayerPrefs::GetString("OffersData", "");
    // Marks the saved copy, so that its text can be told from the server's. The 12 characters are
    // the ten of the name and its two quotes. The name has to occur in the save, or the
    // replacement throws.
    saved.replace(saved.find("\"Test drive\""), 12, "\"From the save\"");
    CorvexPlayerPrefs::SetString("OffersData", saved);
    Route(GameEventCode::Network_RequestOffers);
    // The server sends no new list if it is the same, so the game has to read the saved one, and
    // the marked text turns up.
    WaitUntil("the server has left the offers out", [] { return !Offers().IsRefreshing(); });
    EXPECT_TRUE(FirstOffer(Offers().AllOffers(), "From the save", &OfferData::Description));
}

TEST_F(OffersTest, AnAnswerWithoutOffersLeavesThoseOnTheShelvesThatWereThere) {
    ReachOffers();
    // Without the saved copy, only the offers in memory can keep the shelves filled after the
    // answer that lacks its list.
    CorvexPlayerPrefs::DeleteKey("OffersData");
    ExpectError("did not receive the response key: offers");
    Disturb(R"({"path": "api/user/activeoffers/*", "with": {"offers": null}})");
    Route(GameEventCode::Network_RequestOffers);
    WaitUntil("the answer has come", [] { return !Offers().IsRefreshing(); });
    Wait(2s);
    EXPECT_TRUE(Available("Daily box"));
}

TEST(OfferData, GoesWhereTheServerHasSentItLast) {
    OfferDto record;
    OfferData offer(record);
    // One object goes through all three states. The store comes last, so the flag has to turn back
    // to false and not merely be set once.
    for (auto [screen, isAtHome] :
         {std::pair("HomeScreen", true), std::pair("", true), std::pair("StoreScreen", false)}) {
        record.showOnScreen = screen;
        offer.UpdateWithServerState(record);
        EXPECT_EQ(offer.ShowOnHomeScreen, isAtHome) << screen;
    }
}

TEST_F(OffersTest, TheServerChecksEveryClaim) {
    using CurrencyType::Free;
    using CurrencyType::InventoryItem;
    Give(gifts::Gold(100), gifts::Cash(0));
    ReachOffers();
    // Covers the refusals with 400 as well as the 404 for an unknown offer.
    ExpectError("40");
    GUID box = Available("Daily box")->Guid;
    GUID timed = Available("Pole position")->Guid;
    GUID starter = Available("Starter for money")->Guid;
    // Asks the calendar for the offers of a single moment and returns the id of the first whose
    // name starts with the given text. One has to exist then, as the result is used directly.
    auto idAt = [](const std::string& name, DateTime time) {
        RecordList<OfferDto> offers = OfferCalendar::Between(time, time);
        return GUID(*(*std::ranges::find_if(offers, [&](const auto& one) {
                         return one->analyticsName->starts_with(name);
                     }))->id);
    };
    DateTime now = Server().Now();
    EXPECT_EQ(Claim(box, Free), 400) << "locked";
    EXPECT_EQ(Claim(starter, Free), 400) << "for real money";
    EXPECT_EQ(Claim(timed, Free), 400) << "not for nothing";
    EXPECT_EQ(Claim(Available("Showroom")->Guid, CurrencyType::Gold), 400) << "too dear";
    EXPECT_EQ(Claim(Available("Parts swap")->Guid, InventoryItem), 400) << "without the items";
    EXPECT_EQ(Claim(idAt("Test drive", now + TimeSpan::FromDays(7)), CurrencyType::Gold), 400) << "next week's";
    EXPECT_EQ(Claim(idAt("Test drive", now - TimeSpan::FromDays(7)), CurrencyType::Gold), 400) << "last week's";
    EXPECT_EQ(StatusOf(TriggerOfferRequest{idAt("Daily box", now + TimeSpan::FromDays(1))}), 400) << "tomorrow's";
    EXPECT_EQ(StatusOf(TriggerOfferRequest{idAt("Week", now)}), 400) << "for a higher level";
    EXPECT_EQ(Claim(GUID::Generate(), Free), 404);

    // A second box is triggered on the next day while the first is still unopened. One more day
    // on, both of their days are over.
    Wait(24h);
    WaitUntil("the next box is triggered",
              [&] { return Offers().GetOfferReceipt(idAt("Daily box", Server().Now())) != nullptr; });
    GUID nextBox = idAt("Daily box", Server().Now());
    Wait(24h);
    EXPECT_EQ(Claim(timed, CurrencyType::Gold), 400) << "over";
    Restart();
    ReachOffers();
    EXPECT_TRUE(FirstOffer(*Offers().AvailableOffers(), box, &OfferData::Guid)) << "a triggered box waits";
    EXPECT_FALSE(Offers().FindOffer(nextBox)) << "the next one waits for its turn";
    // Only this claim frees the place for the next box, which appears after the following refresh
    // of the offers.
    EXPECT_EQ(Claim(box, Free), 200);
    EXPECT_EQ(Claim(box, Free), 400) << "opened already";
    Route(GameEventCode::Network_RequestOffers);
    WaitUntil("it is its turn", [&] { return Offers().FindOffer(nextBox) != nullptr; });
    // None of the refused claims may have cost gold.
    EXPECT_EQ(Gold(), 100);
}

TEST_F(OffersTest, OnceTheDaysOffersAreGoneTheSidePanelsShowAndTheLikeRewardIsPaidOnce) {
    Give(gifts::Gold(0));
    ReachOffers();
    Quit();
    Wait(3 * 24h);  // until the starter offer is over
    ReachOffers();
    Wait(4h);
    // No game ran on the days between, so no boxes were triggered for them and just three are
    // waiting.
    for (int box = 0; box < 3; ++box) {  // the welcome box, the first day's and today's
        Tap("FirstOffer");
        OpenThePack();
    }
    TakePicture("home_side_panels");
    Tap("Offers/Like");
    See("Offers/Videos");
    EXPECT_EQ(GetDevice().OpenedAddresses().size(), 1u);
    // Claiming the reward again is accepted, but the 20 gold below show that it is not paid twice.
    EXPECT_EQ(StatusOf(ClaimLikeRewardRequest{}), 200);
    EXPECT_EQ(Gold(), 20);
}

TEST_F(OffersTest, AWebShopPackOpensAtHomeOnceAndAgainUntilItIsAcknowledged) {
    Webshop::DeliveriesFile = DataFolder::Path() / "webshop.json";
    // The third delivery is for another player and must not open here.
    File::Write(Webshop::DeliveriesFile, R"({"deliveries": [
        {"id": "first", "packId": "05435d05-0351-5c85-a5ae-751279f72c5e"},
        {"id": "second", "packId": "4d733363-e10f-5526-b590-57724b371a59"},
        {"id": "another's", "packId": "4d733363-e10f-5526-b590-57724b371a59", "player": "somebody else"}]})");
    // The first message that the packs were opened is refused, so both come up again in the second
    // run. After that one is accepted, the third start shows nothing.
    Disturb(R"({"path": "api/playerdeck/openpurchasedpacks", "status": 400})");
    for (int run = 0; run < 2; ++run) {
        StartPlaying();
        for (auto [name, cards] : {std::pair("All fours", 5), std::pair("Barn find", 3)}) {
            See(std::string("Room/") + name);
            TakePicture(std::string("webshop_") + name);
            if (cards == 3) {  // as if a sync changed the pack while it is shown
                Game::Find<IWebshopPopupService>()->RefreshData({}, Game::Find<IPlayerDeckService>());
            }
            // Taps once more than there are cards, for instance six times for five, so that the
            // last tap leaves the pack.
            for (int tap = 0; tap <= cards; ++tap) {
                Tap("TapCatcher");
            }
        }
        See("HomeScreen");
        Quit();
    }
    ReachOffers();
    Wait(2s);
    EXPECT_EQ(Place(), "HomeScreen");
    // Both packs were shown in two runs, but their cards may count only once.
    EXPECT_EQ(Held(), 7);
    AgreeWithServer();
}

TEST_F(OffersTest, TheStarterOfferWaitsForTheSecondMatch) {
    SetOpening(Opening::Lessons);
    StartPlaying();
    See("CharacterMessagePopup");
    for (int wins : {1, 2}) {
        Give(gifts::CampaignWins(wins));
        // The game learns of the new wins only by asking for the progress, so it is told to do so
        // before the check.
        Route(GameEventCode::PlayerMatchHistory_RequestCampaignProgress);
        Wait(5s);
        EXPECT_EQ(StarterOffers().CanTriggerStarterOffer(), wins == 2);
    }
}

TEST(StarterOffers, OneIsLeftAboveAllOthers) {
    auto starter = [](bool hasCohort) {
        OfferDto record;
        record.description = OfferData::kTutorialSpecialOfferDescription;
        record.cohortId = hasCohort ? "some" : "";
        return std::make_shared<OfferData>(record);
    };
    // A starter offer with a cohort is kept if it is the only one, and gets the highest priority
    // there is.
    OfferList alone{starter(true)};
    StarterOffers::SanitiseStarterOffers(alone);
    EXPECT_EQ(alone.at(0)->Priority, std::numeric_limits<int>::max());

    OfferList many{starter(true), starter(false), starter(true)};
    // Holds the same object as the list, and has to be taken before the call changes that list. Of
    // the three, the one without a cohort must be left.
    OfferList expected{many[1]};
    StarterOffers::SanitiseStarterOffers(many);
    EXPECT_EQ(many, expected);
}

}  // namespace

}  // namespace gridlane

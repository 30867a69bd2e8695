/*
 * Plays through the tabbed store as a player would, with a game, a journey server and a clock that
 * the tests can move, stop, kill or disturb. A test usually gives the account its means, enters
 * the store, taps objects found by path, and then compares gold, held cars and the server's
 * records with figures worked out beforehand. Offers are looked up by title, but their GUIDs tell
 * apart successive offers of the same name. Trouble such as a failing endpoint, a kill or a
 * blocked disk has to be arranged before the tap that is meant to run into it.
 */
#include <string>

#include "contracts/game/game_event_code.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/store/store_deeplink_payload.h"
#include "contracts/ui/ui_event_code.h"
#include "features/store/currency/periodic_iap_manager.h"
#include "features/store/currency/ui_store_popup.h"
#include "features/store/screen/store_manager.h"
#include "features/store/store_context.h"
#include "foundation/events/event_router.h"
#include "foundation/text/local_text.h"
#include "network/formatters/record_formatter.h"
#include "network/records/store_records.h"
#include "server/players.h"
#include "server/store/weekend_gifts.h"
#include "tests/features/store/offers_test.h"
#include "tools/play/features/analytics.h"
#include "tools/play/features/deck.h"
#include "tools/play/journey_server.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

namespace {

// Serves both as a target of its own and as the start of a path to something inside the popup, so
// a title found under it cannot be mistaken for the same title on the shelf.
constexpr const char* kDetails = "StoreScreenPackPurchaseConfirmationPopup";

// Adds store shortcuts to the journey fixture. They rest on the layout of a tile: the title is a
// direct child, and its parent also holds the New mark and the Price with its buttons.
class TabbedStoreTest : public OffersJourneyTest {
protected:
    /// The tile in view with that title.
    SceneObject& TileOf(const std::string& title) { return *Find("Shelf/" + title).Parent(); }
    // The mark has to exist as a child even on tiles that aren't new, since the result of
    // FindChild is dereferenced; only its active state answers the question.
    bool IsMarkedNew(const std::string& title) { return TileOf(title).FindChild("New")->IsActiveSelf(); }
    // Scrolls first because TileOf finds only tiles in view. The button's name picks the way of
    // paying, such as FreeButton or ItemButton, and the tap goes to the price instead of opening
    // the details.
    void TapPriceOf(const std::string& title, const std::string& button) {
        ScrollTo("Shelf/" + title);
        Tap(*TileOf(title).FindChild("Price")->FindChild(button));
    }
    /// Game and server end before the payment has been reported.
    void PayAndBeCutOff(const std::string& product) {
        // Has to be in place before Buy, so that the report of this payment fails. Waiting for the
        // message before Kill makes sure that the payment has been made and only its report is
        // outstanding. Callers must start the server again themselves.
        Disturb(R"({"path": "api/game/completepurchase", "times": 0, "status": 503})");
        Route(UIEventCode::Product_Selected, product);
        Tap("BillingDialog/Buy");
        See("PAYMENT_ON_ITS_WAY");
        Kill();
        KillServer();
    }
};

TEST_F(TabbedStoreTest, ShowsEachTabAndSellsTheLowestTierOfAMultipackTwice) {
    Give(gifts::Level(160), gifts::Gold(200));
    ReachOffers();
    See("StoreButton/New");
    TakePictureInAllShapes("home");
    EnterStore();
    TakePictureInAllShapes("tab_specials");
    // Pairs each tab with something that must be on its shelf. Specials is left out because the
    // store opens on it and its picture has been taken above.
    for (auto [tab, first] :
         {std::pair("NewCars", "Dream garage"), std::pair("Collections", "All fours"), std::pair("Live", "Parts swap"),
          std::pair("Packs", "Barn find"), std::pair("Currency", "STORE_GOLD")}) {
        Tap(std::string("Tabs/") + tab + "Tab");
        See(std::string("Tabs/") + tab + "Tab/Selected");
        EXPECT_TRUE(Shows(std::string("Shelf/") + first)) << first;
        TakePictureInAllShapes(std::string("tab_") + tab);
    }

    Tap("NewCarsTab");
    Tap("Choose");
    See(std::string(kDetails) + "/World premiere");
    TakePictureInAllShapes("details_multipack");
    // Moves from World premiere, which Choose has opened, to Test drive, so the rates and both
    // purchases that follow belong to Test drive.
    DragBy("Slider/Handle", {0.25, 0});
    See(std::string(kDetails) + "/Test drive");
    Tap("RatesTab");
    See("Rates/*27.00*");
    TakePicture("details_rates");
    Tap(std::string(kDetails) + "/GoldButton");
    OpenThePack();
    // One pack costs 70 gold: 200 - 70 = 130, and the rebuy leaves 130 - 70 = 60. The two packs
    // hold four cars each, which makes the 8 held at the end.
    EXPECT_EQ(Gold(), 130);
    Tap("PackRebuyConfirmationPopup/GoldButton");
    Tap("Confirm");
    OpenThePack();
    Tap("PackRebuyConfirmationPopup/Close");
    See(std::string(kDetails) + "/x8 *");
    Tap("Previous");
    See(std::string(kDetails) + "/Showroom");
    Tap("StoreTierButton#1");
    See(std::string(kDetails) + "/World premiere");
    EXPECT_EQ(Gold(), 60);
    EXPECT_EQ(Held(), 8);
    EXPECT_EQ(LastReported("StoreTab.Viewed")["StoreTabNumber"], "2");
    EXPECT_EQ(LastReported("Pack.Viewed")["StoreTabIndex"], "2");
    AgreeWithServer();
}

TEST_F(TabbedStoreTest, SellsSlotsGoldARegularPackAndOneForItems) {
    Give(gifts::Gold(0), gifts::Cash(1500), gifts::GarageSlots(100), gifts::Item("UpgradeToken1", 5));
    EnterStore();
    Tap("CurrencyTab");
    ScrollTo("+50 *");
    Wait(1s);
    TakePicture("tab_slots");
    // With no gold in the account the tap leads to the popup that sells some, not to the
    // YesNoPopup that appears further down once there is enough.
    Tap("+10 *");
    See("StorePopup");
    Back();
    Tap("PacksTab");
    Tap("CurrencyTab");
    Tap("Products/Upper#1");
    Tap("BillingDialog/Buy");
    SeeNo("PurchaseFlowPopup");
    ScrollTo("+10 *");
    Tap("+10 *");
    Tap("YesNoPopup/Yes");
    // Gold began at 0, so 50 is what the bought product leaves after ten slots are paid. Waiting
    // for it keeps the server from being asked too early; there 100 + 10 slots make 110.
    WaitUntil("the slots are paid", [] { return Gold() == 50; });
    EXPECT_EQ(PlayerOnServer().Get<UserDto>().garageSlots, 110);

    Tap("PacksTab");
    Tap("Shelf/Barn find");
    TakePicture("details_regular");
    Tap(std::string(kDetails) + "/CashButton");
    OpenThePack();
    Tap("PackRebuyConfirmationPopup/Close");
    SeeNo(kDetails);

    Tap("LiveTab");
    // The five tokens given at the start pay for one swap. The second attempt still gets as far as
    // Confirm and then lists what is needed, so the 6 cars come from one Barn find and one Parts
    // swap.
    TapPriceOf("Parts swap", "ItemButton");
    Tap("Confirm");
    OpenThePack();
    SeeNo("PackRebuyConfirmationPopup");  // the tokens are gone
    TapPriceOf("Parts swap", "ItemButton");
    Tap("Confirm");
    See("NeededItemsPopup");
    EXPECT_EQ(Held(), 6);
    AgreeWithServer();
}

TEST_F(TabbedStoreTest, TheBoxOpensOnceAfterFourHoursATimedOfferGoesAndTomorrowIsNew) {
    EnterStore();
    Tap("Shelf/Daily box");
    TakePictureInAllShapes("locked_box");
    Tap("GenericLockedBoxPopup/Wait");
    // The waits add up: 58 minutes, 2 seconds and 2 minutes pass the first hour, at which Pole
    // position goes, and 3 more hours pass the fourth, at which the box opens.
    Wait(58min);
    EXPECT_TRUE(Available("Pole position"));
    Tap("PacksTab");
    Wait(2s);
    // Looks the tile up again at each call, so the comparison also holds if the shelf is rebuilt
    // when the offer disappears.
    auto place = [this] { return TileOf("Barn find").GetRect()->WorldCorners()[0].x; };
    float before = place();
    Wait(2min);
    EXPECT_FALSE(Available("Pole position"));
    EXPECT_NEAR(place(), before, 0.01f) << "what the player looks at stays where it is";
    Tap("SpecialsTab");
    SeeNo("Shelf/Pole position");
    Wait(3h);
    See("SpecialsTab/Free");
    TakePicture("tab_specials_later");
    // The next day's box has the same title, so only the GUID can show that it is another one.
    GUID todays = Available("Daily box")->Guid;
    Tap("Shelf/Daily box");
    OpenThePack();
    SeeNo("Shelf/Daily box");
    EXPECT_EQ(Held(), 2);

    Quit();
    Wait(24h);
    EnterStore();
    EXPECT_NE(Available("Daily box")->Guid, todays);
    EXPECT_TRUE(IsMarkedNew("Daily box"));
    EXPECT_FALSE(IsMarkedNew("Welcome box"));
    // Leaving and coming back is what takes the mark away: it lasts for the first visit that shows
    // the box, even if the box isn't opened.
    Back();
    EnterStore();
    EXPECT_FALSE(IsMarkedNew("Daily box"));

    Quit();
    Wait(24h);
    // Yesterday's box was seen but not opened, so together with today's there are two behind one
    // tile.
    EnterStore();
    See("2 to choose from");
    EXPECT_FALSE(Shows("Shelf/Daily box#2")) << "boxes that wait to be opened share a tile";
    Restart();
    EnterStore();
    TapPriceOf("Daily box", "FreeButton");  // today's is still locked, yesterday's isn't
    OpenThePack();
}

TEST_F(TabbedStoreTest, WhoStaysAtHomeIsToldWhenABoxOpens) {
    ReachOffers();
    See("StoreButton/New");
    Wait(10min);
    See("StoreButton/Free");
    // Puts the offers into the refreshing state just before the claim is checked. Nothing may wait
    // in between, or the refresh could be over and the check would prove less.
    Route(GameEventCode::Network_RequestOffers);
    EXPECT_TRUE(Offers().IsRefreshing());
    EXPECT_TRUE(Offers().CanOfferBeClaimed(*Available("Welcome box"))) << "also while the offers are asked for again";
    Tap("HomeScreen/WELCOME BOX");
    OpenThePack();
    SeeNo("StoreButton/Free");
}

TEST_F(TabbedStoreTest, NeverRunsDryOverThreeWeeksAndPreviewsAPack) {
    SetWindow({2560, 1080});  // the widest window, which shows the most tiles
    Give(gifts::Level(160));
    EnterStore();
    // Seven steps of three days make 21 days. Each step asks for at least 25 offers and goes
    // through three tabs, so a gap in the rotation shows up at the step where it occurs.
    for (int step = 0; step < 7; ++step) {
        Wait(3 * 24h);
        WaitUntil("the day's offers are there", [] { return Offers().HasSettled() && Available("Pole position"); });
        EXPECT_GE(Offers().AvailableOffers()->size(), 25u);
        for (const char* tab : {"CollectionsTab", "NewCarsTab", "SpecialsTab"}) {
            Tap(tab);
        }
    }
    TakePicture("weeks_later");
    Route(GameEventCode::Store_RequestOfferOrUpsellPopup, Available("Showroom")->Pack());
    See(std::string(kDetails) + "/Contents");
    EXPECT_FALSE(Shows(std::string(kDetails) + "/FreeButton"));
}

TEST_F(TabbedStoreTest, ARealMoneyOfferYieldsItsCarsAndItemsOnceWhateverIsKilled) {
    // Each entry holds what to arrange before paying and how long the game stays off afterwards.
    // No duration means that the game is expected to survive, and it is then merely restarted.
    const std::pair<std::function<void()>, std::optional<Duration>> mishaps[] = {
        {[this] { KillAfter(kCompletePurchaseEndPoint); }, 25h},  // cars that the player has seen would be gone by then
        {[this] { KillBefore(kCompletePurchaseEndPoint); }, 0h},
        {[] {}, std::nullopt}};
    int cars = 0;
    for (const auto& [arrange, timeAway] : mishaps) {
        EnterStore();
        Tap("LiveTab");
        Tap("Shelf/Pit crew");
        TakePicture("details_real_money");
        Tap(std::string(kDetails) + "/MoneyButton");
        // Comes after the details are open and right before Buy, so that the kill is tied to the
        // report of this very purchase.
        arrange();
        Tap("BillingDialog/Buy");
        // Only the round without a kill gets to open the pack here. In the other two the game has
        // ended, and the pack opens after the next start.
        if (IsRunning()) {
            OpenThePack();
            SeeNo(kDetails);  // that was the last one in stock
        }
        if (timeAway) {
            Wait(*timeAway);
            Start();
            Tap("BootSplashScreen/Start");
            OpenThePack();
        } else {
            Restart();
        }
        // The total grows over the rounds: 3, 6, 9. After it is reached, three more seconds are
        // given in which a second delivery would push the number too high.
        cars += 3;
        WaitUntil("the cars are there", [cars] { return Held() == cars; });
        Wait(3s);
        EXPECT_EQ(Held(), cars);
        AgreeWithServer();
    }
    EXPECT_FALSE(Available("Pit crew"));
    EXPECT_TRUE(Game::Find<IInventoryService>()->HasEnoughItems(GUID("cbd009fd-c0a3-55b7-83f3-5f932cd5eee5"), 9));
}

TEST_F(TabbedStoreTest, APaidPackOpensOnceAServerThatWasDownHasIt) {
    EnterStore();
    Tap("LiveTab");
    Tap("Shelf/Pit crew");
    Tap(std::string(kDetails) + "/MoneyButton");
    Disturb(R"({"path": "api/game/completepurchase", "times": 4, "status": 503})");
    Tap("BillingDialog/Buy");
    See("PAYMENT_ON_ITS_WAY");
    TakePicture("paid_pack_on_its_way");
    Tap("MessagePopup/OK");
    See(std::string(kDetails) + "/PACK_ON_ITS_WAY");
    TakePicture("paid_pack_waits");
    // Nothing is tapped between the waiting message and this: the pack has to come by itself once
    // a repeated report gets through.
    OpenThePack();
    EXPECT_EQ(Held(), 3);
    AgreeWithServer();
}

TEST_F(TabbedStoreTest, AnOfferThatEndsWhileItIsPaidForStillShowsItsCars) {
    EnterStore();
    Tap("LiveTab");
    Tap("Shelf/Pit crew");
    Tap(std::string(kDetails) + "/MoneyButton");
    See("BillingDialog");
    // Keeps the GUID of the offer being paid for, because after eight days the same title finds
    // its successor. The billing dialog stays open meanwhile and still sells the earlier one.
    GUID offer = Available("Pit crew")->Guid;
    Wait(8 * 24h);
    WaitUntil("the next one is on sale", [&offer] { return Available("Pit crew")->Guid != offer; });
    Tap("BillingDialog/Buy");
    OpenThePack();
    EXPECT_EQ(Held(), 3);
    AgreeWithServer();
}

TEST_F(TabbedStoreTest, SaysSoonThatItCannotOpenAndOpensOnceTheServerIsWellAgain) {
    for (const char* trouble : {R"("times": 2, "status": 400)", R"("late": 50)"}) {
        Disturb(fmt::format(R"({{"path": "api/user/activeoffers/*", {}}})", trouble));
        Restart();
        Wait(2s);
        // The short patience is what tests "soon": the message must appear within it. The longer
        // one is set back before the store is expected to recover.
        SetPatience(10s);
        Tap("StoreButton");
        See("STORE_UNREACHABLE");
        Back();
        SetPatience(1min);
        Wait(1min);
        EnterStore();
        See("Shelf/Daily box");
    }
}

TEST_F(TabbedStoreTest, LinksLeadToATabAGroupAndAPackInTheServersGerman) {
    SetLanguage("DE");
    Give(gifts::Level(160));
    ReachOffers();
    std::shared_ptr<OfferData> forItems = Available("Parts swap");
    const std::pair<StoreDeeplinkPayload, const char*> cases[] = {
        {{.PackGUID = forItems->CardPackGuid, .TabGUID = forItems->StoreLocation.TabID}, "Auf dem Podest"},
        {{.GroupingGUID = forItems->StoreLocation.GroupingID}, "Aus der Werkstatt"},
        {{.PackGUID = Available("Showroom")->CardPackGuid}, "Schaufenster"}};
    // A link with a tab or a group must select the Live tab, even if it names a pack as well; one
    // with a pack alone must open the details.
    for (const auto& [link, sight] : cases) {
        Route(GameEventCode::Store_RequestStoreScreen, link);
        See(sight);
        See(link.TabGUID.IsValid() || link.GroupingGUID.IsValid() ? "LiveTab/Selected" : kDetails);
        TakePicture(std::string("german_") + sight);
    }
    Route(GameEventCode::Store_RequestStoreScreen, StoreDeeplinkPayload{.PackGUID = forItems->CardPackGuid});
    See(std::string(kDetails) + "/" + forItems->Pack()->Name());  // in place of the details that are open
}

TEST_F(TabbedStoreTest, ALinkThatComesDuringAPaymentWaitsForThePaidPack) {
    EnterStore();
    auto follow = [](const OfferData& offer) {
        Route(GameEventCode::Store_RequestStoreScreen, StoreDeeplinkPayload{.PackGUID = offer.CardPackGuid});
    };
    follow(*Available("Pit crew"));
    Tap(std::string(kDetails) + "/MoneyButton");
    See("BillingDialog/Buy");
    // The second link arrives while the billing dialog is open. It must neither close the dialog
    // nor get lost: Test drive may show only after the paid pack has been opened.
    follow(*Available("Test drive"));
    Tap("BillingDialog/Buy");
    OpenThePack();
    EXPECT_EQ(Held(), 3);
    See(std::string(kDetails) + "/Test drive");
}

TEST_F(TabbedStoreTest, AfterTheLastPackOfAKindTheNextOneIsShown) {
    Give(gifts::Gold(2000));
    // With one claim each, buying World premiere uses it up, so the details have to move on to
    // Showroom instead of offering a rebuy.
    SellOnly({"Showroom", "Test drive", "World premiere"}, [](OfferDto& offer) { offer.maxClaims = 1; });
    EnterStore();
    Tap("Choose");
    See(std::string(kDetails) + "/World premiere");
    Tap(std::string(kDetails) + "/GoldButton");
    OpenThePack();
    See(std::string(kDetails) + "/Showroom");
}

TEST_F(TabbedStoreTest, ADoubleTapOnAPackOrOnGoldOnlyShowsWhatItCosts) {
    Give(gifts::Gold(500));
    // All three taps go to the same place, so it must lie on the tile and also on the price button
    // that comes up over it. The first two may not spend anything; the third has to pay.
    auto expectPriceAfterDoubleTap = [this](const Target& place, const char* price, int goldAfterwards) {
        const int before = Gold();
        QuickTap(place);
        Wait(0.38s);  // a slow double tap: until shortly before, the price only comes in and takes no tap anyway
        QuickTap(FingerPlace());
        Wait(2s);
        EXPECT_EQ(Gold(), before) << price;
        See(price);
        Tap(FingerPlace());  // the price lies there, and takes this tap
        WaitUntil("it is paid", [&] { return Gold() == goldAfterwards; });
    };
    ReachHome();
    Tap("TopBarScreen/Buy");
    // The product brings 6500 gold (500 + 6500 = 7000), and the pack further down costs 480 of it
    // (7000 - 480 = 6520).
    expectPriceAfterDoubleTap("@0.58,0.39", "BillingDialog/Buy", 7000);
    EnterStore();
    DragBy("@0.6,0.5", {-0.45, 0});
    expectPriceAfterDoubleTap("@0.8,0.11", "StoreScreenPackPurchaseConfirmationPopup/GoldButton", 6520);
}

TEST_F(TabbedStoreTest, AFailedPaymentForGoldIsToldWhicheverTabIsSelected) {
    EnterStore();
    Tap("PacksTab");
    // Reaches the gold products by dragging the shelf, not by tapping the Currency tab, so that
    // Packs is still selected when the payment fails.
    while (!CanTap("Products/Upper")) {
        DragBy("@0.8,0.5", {-0.3, 0});
    }
    EXPECT_TRUE(Shows("PacksTab/Selected"));
    // A directory under the name of the file's copy keeps a file from being written there, so the
    // sale can't be stored and the payment has to be reported as failed.
    std::filesystem::create_directory(Prefs::BuildPath("billing").string() + ".good");  // the disk takes no sale
    ExpectError("Prefs");
    Tap("Products/Upper");
    Tap("BillingDialog/Buy");
    See("POPUP_PURCHASE_FAILED");
}

TEST_F(TabbedStoreTest, SkipsWhatDoesNotFitTheLayoutAndKeepsAnEmptyMultipacksPlace) {
    ReachOffers();
    ExpectError("StoreError");
    std::shared_ptr<OfferData> offer = Available("Showroom");
    std::string tab = GUID::Generate().ToString();
    // The multipack carries the ID that the offer refers to and sits in a tab made up here. The
    // layout lists it twice, adds two tabs of equal priority and one whose id is no GUID; the
    // store has to come up all the same.
    Json multipack{{"id", offer->StoreLocation.MultipackID.ToString()}, {"tabId", tab}};
    Json layout{{"tabs",
                 {{{"id", tab}, {"priority", 4}},
                  {{"id", GUID::Generate().ToString()}, {"priority", 4}},
                  {{"id", GUID::Generate().ToString()}, {"priority", 7}},
                  {{"id", "nonsense"}, {"priority", 1}}}},
                {"multiPacks", {multipack, multipack}}};
    StoreManager store(StoreConfig(*ReadRecord<StoreConfigDto>(layout.dump())), nullptr);
    // The second round shows that removing the last offer empties the list but keeps the
    // multipack's place, so that the same offer can be added again. Despite the double entry it
    // makes one tile.
    for (int round = 0; round < 2; ++round) {
        EXPECT_TRUE(store.Tabs()[2].CreateSortedStoreTileList().empty());
        store.AddOffer(offer, offer->Pack(), true);
        EXPECT_EQ(store.Tabs()[2].CreateSortedStoreTileList().size(), 1u);
        EXPECT_EQ(store.GetNewContentAvailableCount(), 1);
        store.RemoveOffer(*offer);
    }
    // The argument becomes part of a file name, so one with path separators yields nothing, while
    // letters, digits, hyphen and underscore pass unchanged.
    EXPECT_FALSE(StoreContext::SyncedOffersFile("../../other"));
    EXPECT_EQ(StoreContext::SyncedOffersFile("a-1_B")->filename(), "UpdatedStoreSyncedOffers_a-1_B.dat");
}

TEST_F(TabbedStoreTest, AtWeekendsOneProductBringsAGift) {
    ReachOffers();
    EXPECT_FALSE(Game::PeriodicIapManager()->IsPeriodicIapAvailable());
    // Five days on it is Saturday. The offers are requested again because the game has to learn of
    // the gift from them.
    Clock::Advance(TimeSpan::FromDays(5).TotalSeconds());
    Route(GameEventCode::Network_RequestOffers);
    WaitUntil("there is one", [] { return Game::PeriodicIapManager()->IsPeriodicIapAvailable(); });

    std::shared_ptr<PeriodicIapData> gift = Game::PeriodicIapManager()->CurrentPeriodicIAPs().at(0);
    auto product = Game::Find<IProductsService>()->GetProductForID(gift->ProductId());
    Game::ScreenManager()->Open<UIStorePopup>(product->Type());
    See("StorePopup");
    bool isGold = product->Type() == ProductType::Gold;
    EXPECT_THAT(ReadAll(isGold ? "GoldProducts/Gift/Quantity" : "CashProducts/Gift/Quantity"),
                testing::ElementsAre(LocalText::Number(gift->IntValue)));
    TakePicture("gift_tag");

    auto balance = [isGold] {
        return Game::Find<ICurrencyService>()->GetBalance(isGold ? CurrencyType::Gold : CurrencyType::Cash);
    };
    // Worked out before the purchase, as the balance to be reached: what is there, what the
    // product holds, and the gift on top.
    int paid = balance() + product->Quantity() + gift->IntValue;
    Route(UIEventCode::Product_Selected, gift->ProductId());
    Tap("BillingDialog/Buy");
    WaitUntil("product and gift are there", [&] { return balance() == paid; });

    // Pays for the same product at the weekend, but lets the report go out three days later, when
    // the weekend is over. The gift must come nevertheless.
    PayAndBeCutOff(gift->ProductId());
    StartServer();
    Wait(3 * 24h);
    ReachHome();
    paid += product->Quantity() + gift->IntValue;
    WaitUntil("the gift counts from the time of payment", [&] { return balance() == paid; });
    AgreeWithServer();
}

TEST_F(TabbedStoreTest, ThePromisedGiftComesAlsoAfterAClockThatWasAheadIsPutRight) {
    JourneyServer::Lead = TimeSpan::FromDays(5);  // there it is Saturday already
    // Starting both balances at zero lets their sum be compared with the promise, whichever
    // currency the gift's product brings.
    Give(gifts::Gold(0), gifts::Cash(0));
    ReachOffers();
    std::shared_ptr<PeriodicIapData> gift = Game::PeriodicIapManager()->CurrentPeriodicIAPs().at(0);
    int promised = Game::Find<IProductsService>()->GetProductForID(gift->ProductId())->Quantity() + gift->IntValue;
    Route(UIEventCode::Product_Selected, gift->ProductId());
    Tap("BillingDialog/Buy");
    WaitUntil("product and gift are there", [&] {
        const ICurrencyService& balances = *Game::Find<ICurrencyService>();
        return balances.GetBalance(CurrencyType::Gold) + balances.GetBalance(CurrencyType::Cash) == promised;
    });
}

/// As when somebody sets the computer's clock while the game is off.
void SetClock(DateTime utc) {
    // The time since the start is taken off before the clock is stopped and added again by
    // Advance, so the clock ends at utc. With 100 seconds since the start and 12:00:00 wanted, it
    // stops at 11:58:20 and advances to 12:00:00.
    double sinceStart = Clock::RealTime();
    Clock::StopAt(utc - TimeSpan::FromSeconds(sinceStart));
    Clock::Advance(sinceStart);
}

// Rewrites the stored unfinished sales without their server time. Call it while the game is off,
// after a payment was cut off and before the next start reads the file.
void ForgetTimesOnServer() {
    Prefs file("billing", true, Prefs::Copies::LastGood);
    Json sales = Json::parse(file.GetString("UnfinishedSales", ""));
    // Iterates by reference, since the entries are changed in place and then written back as a
    // whole.
    for (Json& sale : sales) {
        sale.erase("paidAtOnServer");
    }
    file.SetString("UnfinishedSales", sales.dump());
}

TEST_F(TabbedStoreTest, APaymentThatWasCutOffBringsItsGiftWhateverTheClockShowedThen) {
    struct Case {
        const char* what;
        double daysUntilNextStart;  // by the clock
        double serverLead = 0;      // after a clock that was far ahead, the server's time stays ahead of it
        bool isOld = false;         // an earlier version has saved the payment, without the server's time
    };
    // Naming the type in the first entry settles it for the whole list. Entries that stop early
    // get no server lead and count as saved by the present version.
    for (auto [what, days, lead, isOld] : {Case{"the clock was half a day ahead", -0.5},
                                           {"the clock was two days ahead", -2, 7},
                                           {"the player comes back after 40 days", 40},
                                           {"the game has been updated since", 3, 0, true}}) {
        // The first pass leaves a weekend that is still running, the second waits for the next to
        // begin. Paying in its first hour matters: half a day back then lies before the weekend.
        for (bool isWeekend : {false, true}) {  // until the first hour of the next one
            while (WeekendGifts::At(Server().Now()).empty() == isWeekend) {
                Wait(1h);
            }
        }
        ReachOffers();
        std::shared_ptr<PeriodicIapData> gift = Game::PeriodicIapManager()->CurrentPeriodicIAPs().at(0);
        auto product = Game::Find<IProductsService>()->GetProductForID(gift->ProductId());
        // Finds the service anew at each call, because the game is killed and started again
        // between the first reading and the last.
        auto balance = [currency = product->Type() == ProductType::Gold ? CurrencyType::Gold : CurrencyType::Cash] {
            return Game::Find<ICurrencyService>()->GetBalance(currency);
        };
        int before = balance();
        PayAndBeCutOff(gift->ProductId());
        if (isOld) {
            ForgetTimesOnServer();
        }
        // Clock and server lead are changed while both game and server are off. In the second case
        // the clock goes back two days and the lead is seven, so the server stands five days after
        // the payment.
        SetClock(Clock::UtcNow() + TimeSpan::FromDays(days));
        JourneyServer::Lead = TimeSpan::FromDays(lead);
        StartServer();
        ReachHome();
        // Waits for any gain and only then checks the amount, so a missing gift fails with the
        // name of the case instead of running out of time. Product and gift therefore have to
        // arrive together.
        WaitUntil("it is there", [&] { return balance() > before; });
        EXPECT_EQ(balance() - before, product->Quantity() + gift->IntValue) << what;
        AgreeWithServer();
        Quit();
    }
}

}  // namespace

}  // namespace gridlane

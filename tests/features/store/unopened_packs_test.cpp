// A pack that was paid for is opened and seen once, whatever comes in between, and its cars wait for that.
#include "cards/card_record.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/player/i_products_service.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/file.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/purchase/store_item.h"
#include "foundation/events/event_router.h"
#include "foundation/sheets/design_table.h"
#include "network/requests/store_requests.h"
#include "platform/corvex_player_prefs.h"
#include "platform/data_folder.h"
#include "server/events/event_packs.h"
#include "server/store/webshop.h"
#include "tests/features/store/offers_test.h"
#include "tools/play/features/deck.h"
#include "tools/play/features/progression.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

namespace {

// The fourth value is the path of the request around which tests kill the game, and the last is
// the number of cars that Held() must gain from the pack.
constexpr Payment kGold{"Gold", "Test drive", "GoldButton", "api/game/claimoffer", 4};
constexpr Payment kMoney{"Money", "Pit crew", "MoneyButton", kCompletePurchaseEndPoint, 3};

class UnopenedPacksTest : public OffersJourneyTest {
protected:
    UnopenedPacksTest() { Give(gifts::Gold(500)); }

    void Buy(const Payment& payment) {
        ReachOffers();
        std::shared_ptr<OfferData> offer = Available(payment.offer);
        CardPackPopupPurchaseControllerFactory::OpenSale(offer->Pack(), offer, "Store");
        Tap(std::string("FlexibleCardPackDetailsPopup/") + payment.button);
        // The payment is recognised by its address, so callers have to pass kMoney itself and not
        // a copy. Gold needs no second tap.
        if (&payment == &kMoney) {
            Tap("BillingDialog/Buy");
        }
    }

    /// Unlike ReachHome, it doesn't open what waits there.
    void StartAgain() {
        Start();
        Tap("BootSplashScreen/Start");
    }

    /// Taps until the pack is gone, or the game.
    void TapThroughThePack() {
        // The pack has to be there before the loop starts. Otherwise "Room" would not be shown
        // yet, and the loop would end without a tap.
        See("TapCatcher");
        // IsRunning comes first because a tap may send the request at which a test has arranged to
        // kill the game.
        while (IsRunning() && Shows("Room")) {
            Tap("TapCatcher");
            Wait(1s);
        }
    }

    /// How many days the new car that goes first has still to be kept.
    static double DaysLeft() {
        // At least one car must be held, as the minimum of an empty list is undefined. The result
        // is a fraction of days and turns negative once the date has passed.
        const CardRecordList& held = Game::Find<IPlayerDeckService>()->HeldCards();
        return (std::ranges::min(held, {}, &CardRecord::DateTime)->DateTime() - Game::ServerTime()).TotalDays();
    }

    void ExpectNoPack() {
        // A pack that wrongly opens late gets five seconds to show up before the checks.
        Wait(5s);
        EXPECT_FALSE(Shows("Room"));
        EXPECT_EQ(Place(), "HomeScreen");
    }
};

/// In the running game, and after a restart.
class AfterAllTest : public UnopenedPacksTest, public testing::WithParamInterface<bool> {
protected:
    // With the parameter true, the time passes while the game isn't running at all. With false,
    // the same process sleeps in the background and is woken. Both ways must give the same
    // results, apart from the screen on which the player ends up.
    void LetTimePass(Duration time) {
        if (GetParam()) {
            Kill();
            Wait(time);
            StartAgain();
        } else {
            Minimise();
            Wait(time);
            Restore();
        }
    }
};

// The unopened pack first outlasts the hold time by a day, which must cost no car. After the
// opening the clock starts: at the hold time less one day all cars are still there, and two days
// later, one day past it, the gold pack's 4 are gone while the 3 paid with money stay. Gold goes
// first and leaves 0 held, so the exact counts also fit the second round.
TEST_P(AfterAllTest, APackWaitsForDaysAndItsCarsThenHaveTheirFullTime) {
    // The std::cref matters: a braced list of plain payments would hold copies, whose addresses
    // Buy doesn't recognise.
    for (const Payment& payment : {std::cref(kGold), std::cref(kMoney)}) {
        SCOPED_TRACE(payment.name);
        Buy(payment);
        See("TapCatcher");
        LetTimePass(kHoldTime + 24h);  // the offer is over, too
        TapThroughThePack();
        EXPECT_EQ(Held(), payment.cars);
        Wait(3s);  // the server learns that it is open
        AgreeWithServer();
        LetTimePass(kHoldTime - 24h);
        ExpectNoPack();
        EXPECT_EQ(Held(), payment.cars);
        LetTimePass(2 * 24h);
        int left = &payment == &kMoney ? payment.cars : 0;  // those wait until the player decides
        WaitUntil("nobody has kept them", [left] { return Held() == left; });
    }
}

TEST_P(AfterAllTest, APackThatAChangeOfScreensRemovesOpensAtHomeAndNoneIsSoldBefore) {
    Buy(kMoney);
    See("TapCatcher");
    Game::ScreenManager()->ShowScreen("OptionsScreen");  // as does an answer to an earlier tap
    See("OptionsScreen");
    Wait(2s);
    EXPECT_EQ(Place(), "OptionsScreen") << "no pack and no offer of another one";
    LetTimePass(1min);
    // The running game is still on the options screen and has to go back to the home screen, where
    // the pack opens. A restarted game gets there by itself.
    if (!GetParam()) {
        Back();
    }
    TapThroughThePack();
    ExpectNoPack();
    EXPECT_EQ(Held(), 3);
    AgreeWithServer();
}

// The empty prefix leaves just the suffix, so the cases end in /Running and /Restarted.
INSTANTIATE_TEST_SUITE_P(, AfterAllTest, testing::Bool(),
                         [](const auto& restarts) { return restarts.param ? "Restarted" : "Running"; });

// Each row kills the game just before or after one request and starts it again. A pack that was
// sold but not opened must then come up, and one that was tapped through must not, even if the
// server never got the opening request. The cars add up over the rows: 0, 4, 8, 12, 15 and 18.
TEST_F(UnopenedPacksTest, WhereverTheGameIsKilledThePackComesOnceAndIsSeen) {
    constexpr const char* kOpening = "api/playerdeck/opensoldpack";
    struct Moment {
        const Payment& payment;
        const char* path;
        // isSold tells whether the cars must be there after the restart, and isOpen whether the
        // player has already seen them before the kill.
        bool isAfter, isSold, isOpen;
    };
    int held = 0;
    // Gold counts as sold only once the claim has reached the server. Money counts in both rows,
    // because the payment was made before the game could report it.
    for (const Moment& moment : {Moment{kGold, kGold.path, false, false, false},
                                 {kGold, kGold.path, true, true, false},
                                 {kGold, kOpening, false, true, true},
                                 {kGold, kOpening, true, true, true},
                                 {kMoney, kMoney.path, false, true, false},
                                 {kMoney, kMoney.path, true, true, false}}) {
        SCOPED_TRACE(fmt::format("{} {}", moment.isAfter ? "after" : "before", moment.path));
        // The kill is arranged before the purchase, since Buy itself sets off the request.
        moment.isAfter ? KillAfter(moment.path) : KillBefore(moment.path);
        Buy(moment.payment);
        // This compares pointers, which works because the rows store kOpening itself. The opening
        // request needs the taps, so without them the game would never be killed here.
        if (moment.path == kOpening) {
            TapThroughThePack();
        }
        WaitUntil("the game is killed", [this] { return !IsRunning(); });
        StartAgain();
        if (moment.isSold && !moment.isOpen) {
            TapThroughThePack();
        }
        ExpectNoPack();
        EXPECT_EQ(Held(), held += moment.isSold ? moment.payment.cars : 0);
        AgreeWithServer();
    }
}

TEST_F(UnopenedPacksTest, APaidPackOpensAlsoIfTheGameCannotLearnOfItsOffer) {
    KillBefore(kMoney.path);
    Buy(kMoney);
    WaitUntil("the game is killed", [this] { return !IsRunning(); });
    // Both sources of the offer are taken away while the game is dead: what the device stored, and
    // the server's answer. The 3 cars must come from the payment alone.
    CorvexPlayerPrefs::DeleteKey("OffersData");
    Disturb(R"({"path": "api/user/activeoffers/*", "times": 0, "status": 400})");
    StartAgain();
    TapThroughThePack();
    EXPECT_EQ(Held(), 3);
}

TEST_F(UnopenedPacksTest, AnEventsPackOpensAlsoOnADeviceThatDoesNotKnowIt) {
    // This is a copy and not a reference, so assigning it back after the kill removes whatever the
    // running game has added to the table.
    CardPackList ofTheSheets = *DesignTable<CardPackList>();
    ReachOffers();
    auto pack = DesignTable<CardPackList>()->GetCardPackByGuid(GUID(*EventPacks().packs.front()->id));
    KillAfter("api/game/purchasepack");
    Route(GameEventCode::Store_StoreItemPurchaseAttempt,
          std::make_shared<PurchaseRequestPackage>(std::make_shared<StoreSingleItem>(pack, nullptr, "EventUpsell"),
                                                   CurrencyType::Gold, false, ""));
    WaitUntil("the game is killed", [this] { return !IsRunning(); });
    *DesignTable<CardPackList>() = ofTheSheets;
    // The two steps of StartAgain are done apart here, so that the stored packs are deleted after
    // the start but before the tap that goes on from the splash screen.
    Start();
    CorvexPlayerPrefs::DeleteKey("FlexibleCardPacks");
    Tap("BootSplashScreen/Start");
    TapThroughThePack();
    EXPECT_EQ(Held(), 4);
}

TEST_F(UnopenedPacksTest, ALateAnswerToThePaymentDoesNotOpenThePackAgain) {
    KillAfter(kMoney.path);
    Buy(kMoney);
    WaitUntil("the game is killed", [this] { return !IsRunning(); });
    Disturb(R"({"path": "api/user/activeoffers/*", "times": 7, "status": 503})");  // the sale is announced after them
    StartAgain();
    TapThroughThePack();
    // Without this wait the check could pass before the late announcement had its chance to open
    // the pack a second time.
    WaitUntil("the offers are there", [] { return Offers().HasSettled(); });
    ExpectNoPack();
}

// The payment is made, but its report is stopped. Eight days later the restarted game reports it,
// and the offer of the same name that is available then must still have all its claims.
TEST_F(UnopenedPacksTest, ASaleThatIsReportedAWeekLaterLeavesTheNewOfferAlone) {
    KillBefore(kMoney.path);
    Buy(kMoney);
    WaitUntil("the game is killed", [this] { return !IsRunning(); });
    Wait(8 * 24h);
    StartAgain();
    TapThroughThePack();
    ReachOffers();
    std::shared_ptr<OfferData> offer = Available(kMoney.offer);
    EXPECT_EQ(offer->ClaimsLeft(Offers()), offer->MaxClaims);
}

TEST_F(UnopenedPacksTest, OpeningIsCountedOnceAndTheTimeOfTheCarsBeginsOnce) {
    Buy(kGold);
    TapThroughThePack();
    // Until the server knows of the opening, the cars are dated later than the new car time
    // allows, so this condition shows that the request has arrived.
    WaitUntil("the server knows that it is open", [] { return DaysLeft() <= kNewCarTime.TotalDays(); });
    Wait(24h);
    GUID card = Game::Find<IPlayerDeckService>()->HeldCards().front()->Guid();
    bool isAnswered = false;
    Game::Find<IGenericNetworkRequestHandler>()->Send(OpenSoldPackRequest{{card}},
                                                      [&](const auto&) { isAnswered = true; });
    WaitUntil("the server has answered", [&] { return isAnswered; });
    EXPECT_LT(DaysLeft(), kNewCarTime.TotalDays() - 0.9);
    AgreeWithServer();
}

TEST_F(UnopenedPacksTest, WhatTheServerCouldNotBeToldIsReportedAtTheEnd) {
    Disturb(R"({"path": "api/playerdeck/opensoldpack", "status": 400})");
    Buy(kGold);
    TapThroughThePack();
    Wait(5s);
    // More than the new car time is left, which shows that the failed request didn't start the
    // clock.
    EXPECT_GT(DaysLeft(), kNewCarTime.TotalDays());
    Quit();
    StartAgain();
    ExpectNoPack();
    EXPECT_LE(DaysLeft(), kNewCarTime.TotalDays());
}

// The pack is opened with no server to tell, and then the game is killed. Only what the device
// remembers can keep the pack closed at the next start, and the server must still learn of the
// opening later.
TEST_F(UnopenedPacksTest, WhatWasOpenedWhileTheServerWasDeadDoesNotOpenAgain) {
    Buy(kGold);
    See("TapCatcher");
    KillServer();
    TapThroughThePack();
    Kill();
    StartServer();
    StartAgain();
    ExpectNoPack();
    EXPECT_EQ(Held(), kGold.cars);
    WaitUntil("the server knows that it is open", [] { return DaysLeft() <= kNewCarTime.TotalDays(); });
    Restart();
    ExpectNoPack();
}

TEST_F(UnopenedPacksTest, APrizeThatAChangeOfScreensRemovesOpensAtHome) {
    Give(gifts::CardsOfTier(1, 3, CardServerState::kHeld));
    ReachHome();
    // The callback must come although the player never finished the pack, or whatever waits for
    // the popup would hang.
    bool isClosed = false;
    Game::Find<ICardPackPopups>()->ShowCardPack(DesignTable<CardPackList>()->CardPacks().front(), "Prize",
                                                Game::Find<IPlayerDeckService>()->HeldCards(),
                                                [&] { isClosed = true; });
    See("TapCatcher");
    Game::ScreenManager()->ShowScreen("OptionsScreen");
    WaitUntil("the game goes on", [&] { return isClosed; });
    See("OptionsScreen");
    Back();
    TapThroughThePack();
    ExpectNoPack();
    EXPECT_EQ(Held(), 3);
    AgreeWithServer();
}

TEST_F(UnopenedPacksTest, APackWhoseCarsHaveAllBeenSoldEndsByItself) {
    Buy(kGold);
    See("TapCatcher");
    Game::ScreenManager()->ShowScreen("OptionsScreen");
    See("OptionsScreen");
    // The loop runs over a copy, because selling a car changes the held cars.
    for (const auto& car : CardRecordList(Game::Find<IPlayerDeckService>()->HeldCards())) {
        Route(UIEventCode::Card_Sell, car);
    }
    Back();
    ExpectNoPack();
}

TEST_F(UnopenedPacksTest, APackOfTheWebShopWaitsToo) {
    Webshop::DeliveriesFile = DataFolder::Path() / "webshop.json";
    // The game is killed after each of two requests of a start, so a delivery can be neither lost
    // nor opened twice between them.
    for (const char* path : {"api/game/v3/sync/*", "api/playerdeck/openpurchasedpacks"}) {
        SCOPED_TRACE(path);
        // The path also serves as the delivery's id, so the second round brings a new delivery.
        // The doubled braces are how fmt writes single ones.
        File::Write(Webshop::DeliveriesFile, fmt::format(R"({{"deliveries": [{{"id": "{}", "packId": "{}"}}]}})", path,
                                                         "4d733363-e10f-5526-b590-57724b371a59"));
        KillAfter(path);
        Start();
        WaitUntil("the game is killed", [this] { return !IsRunning(); });
        Wait(kHoldTime + 24h);
        StartAgain();
        TapThroughThePack();
        // The test doesn't fix the size of this pack, so the count is taken here and compared
        // after the second break.
        int cars = Held();
        EXPECT_GT(cars, 0);
        ExpectNoPack();
        Quit();
        Wait(kHoldTime + 24h);  // what was paid for with money isn't lost by a holiday
        StartAgain();
        ExpectNoPack();
        EXPECT_EQ(Held(), cars);
        AgreeWithServer();
        Quit();
    }
}

TEST_F(UnopenedPacksTest, BetweenAPackOfTheWebShopAndTheDailyGiftComesNoNews) {
    Webshop::DeliveriesFile = DataFolder::Path() / "webshop.json";
    File::Write(Webshop::DeliveriesFile,
                R"({"deliveries": [{"id": "one", "packId": "4d733363-e10f-5526-b590-57724b371a59"}]})");
    Give(gifts::DailyGift(), gifts::RegisteredDaysAgo(30));
    Expect("CrossPromoPopup");
    Expect("DailyRewardClaimPopup");
    StartAgain();
    TapThroughThePack();
    // This tap follows the pack directly. No step closes a news popup first, so one in between
    // would be in the way.
    Tap("DailyRewardClaimPopup/Claim");
    See("CardAwardPopup");
}

// The player sells one of the 3 new cars in the list before the pack has opened. The pack then
// shows the 2 that are left, and its 3 rewards.
TEST_F(UnopenedPacksTest, WhatThePlayerHasFoundAmongTheNewCarsDoesNotComeUpAgain) {
    ReachOffers();
    LetShopAnswer(BillingAnswer::PayLater);
    Route(UIEventCode::Product_Selected, "offer_pit_crew");
    Tap("My cars");
    WaitUntil("its cars are there", [] { return Held() == 3; });
    TakePicture("cars_of_an_unopened_pack");
    Route(UIEventCode::Card_Sell, Game::Find<IPlayerDeckService>()->HeldCards().front());
    Tap("TopBarScreen/Home");
    EXPECT_EQ(OpenThePack(), 2 + 3);  // with its rewards
}

}  // namespace

}  // namespace gridlane

/*
 * Plays through the store without tabs as a player would: packs for cash and gold, gold for real
 * money, and the opening of packs. A journey usually gives the player a balance, reaches the home
 * screen, buys through the screens or through events, and then compares the game's deck and
 * balances with the server's. In between, the server refuses, breaks its answers or dies, or the
 * game is killed, and a purchase must still be charged and delivered once. Such trouble has to be
 * arranged before the tap that sends the request.
 */
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/packs/card_pack_data.h"
#include "cards/packs/card_pack_list.h"
#include "cards/packs/pack_image_data.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/currency_type.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/player/i_products_service.h"
#include "contracts/player/product_type.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/guid.h"
#include "engine/core/param.h"
#include "features/store/currency/ui_store_popup.h"
#include "features/store/packs/flexible_pack_image_generator.h"
#include "features/store/packs/ui_card_drop_rate_row.h"
#include "features/store/purchase/store_item.h"
#include "features/store/store_context.h"
#include "foundation/events/event_router.h"
#include "foundation/sheets/design_table.h"
#include "network/requests/store_requests.h"
#include "server/player_cards.h"
#include "server/players.h"
#include "server/store/flexible_packs.h"
#include "server/store/packs.h"
#include "tests/features/store/offers_test.h"
#include "tools/play/features/analytics.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/match.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

namespace {

const GUID kBarnFind("4d733363-e10f-5526-b590-57724b371a59");

// Helpers for the journeys, which read balances and cards from the running game's services, so the
// game has to be up before they are called.
class StoreTest : public JourneyTest {
protected:
    // Switched off in the constructor, before a test starts the game, because the journeys look
    // for the screens of the older store.
    StoreTest() { SetFeature("UpdatedStore", false); }

    static size_t Held() { return Game::Find<IPlayerDeckService>()->HeldCards().size(); }
    static int Balance(CurrencyType currency) { return Game::Find<ICurrencyService>()->GetBalance(currency); }
    static std::shared_ptr<CardPackData> BarnFind() {
        return DesignTable<CardPackList>()->GetCardPackByGuid(kBarnFind);
    }

    void EnterStore(int cash, int gold) {
        Give(gifts::Cash(cash), gifts::Gold(gold));
        ReachHome();
        Tap("Store");
        See("CardPackStoreScreen");
    }

    void Choose(const std::string& pack) {
        ScrollTo(pack);
        Tap(pack);
    }

    // Opens the gold shop directly and picks the first product, worth 100 gold. It ends at the
    // billing dialog, unless LetShopAnswer has settled the answer beforehand.
    void AskForGold() {
        Game::ScreenManager()->Open<UIStorePopup>(ProductType::Gold);
        Tap("GoldProducts/ProductTile#1");
    }

    // Taps once more than steps says: TapThrough(2) taps three times. The pack must be gone after
    // that, so the number has to fit what is left to reveal.
    void TapThrough(int steps) {
        for (int tap = 0; tap <= steps; ++tap) {
            Tap("TapCatcher");
        }
        SeeNo("Room");
    }

    // Reaching the sum isn't enough: after three more seconds it must still be the same, or gold
    // that was paid out twice would go unnoticed. If the sum is there from the start, this checks
    // that it stays.
    void ExpectGold(int gold) {
        WaitUntil("the gold is there", [gold] { return Balance(CurrencyType::Gold) == gold; });
        Wait(3s);
        EXPECT_EQ(Balance(CurrencyType::Gold), gold);
        AgreeWithServer();
    }
};

TEST_F(StoreTest, BuysACashPackAndHoldsItsCars) {
    EnterStore(2000, 0);
    TakePictureInAllShapes("pack_store");
    Choose("Barn find");
    TakePicture("confirmation");
    Tap("CardPackConfirmationPopup/CashButton");
    See("Tap to tear it open");
    EXPECT_FALSE(Shows("Collect 2 cars")) << "banners wait";
    TakePicture("pack_floats");
    // Going back while the pack floats must not lose it; the tap that follows still opens it.
    Back();
    QuickTap("TapCatcher");
    TakeStrip("common_reveal", 12, 1.5s);
    TapThrough(2);

    EXPECT_EQ(Held(), 3u);
    // The pack costs 1500 of the 2000.
    EXPECT_EQ(Balance(CurrencyType::Cash), 500);
    AgreeWithServer();
    Back();
    See("HomeScreen");
}

TEST_F(StoreTest, ShortOfGoldCancelsFailsPaysLaterAndBuys) {
    EnterStore(0, 0);
    Choose("Pit lane");
    Tap("CardPackConfirmationPopup/GoldButton");
    // With no gold at all, what is missing is the full price of 60.
    EXPECT_EQ(Figure("StorePopup/Missing"), 60);
    TakePictureInAllShapes("currency_store");
    Tap("CashTab");
    TakePicture("currency_store_cash");
    Tap("GoldTab");
    Tap("GoldProducts/ProductTile#1");
    TakePicture("billing_dialog");
    Tap("BillingDialog/Cancel");
    LetShopAnswer(BillingAnswer::Fail);
    Tap("GoldProducts/ProductTile#1");
    See("POPUP_PURCHASE_FAILED");
    SeeNo("StorePopup");

    LetShopAnswer(BillingAnswer::PayLater);
    AskForGold();
    // The payment is still open after these 50 seconds and the three in ExpectGold(0). The next
    // call then waits until the approval brings the gold.
    Wait(50s);
    ExpectGold(0);
    ExpectGold(100);
    LetShopAnswer(BillingAnswer::Ask);
    AskForGold();
    Tap("BillingDialog/Buy");
    ExpectGold(200);
    // The confirmation has stayed open beneath the gold shop all along, so the pack needn't be
    // chosen again; 200 - 60 leaves 140.
    Tap("CardPackConfirmationPopup/GoldButton");
    TapThrough(5);
    ExpectGold(140);
}

TEST_F(StoreTest, PaidGoldComesExactlyOnceWhateverIsKilled) {
    // The game dies just before the request that completes the purchase, just after it, or not at
    // all.
    const std::function<void()> mishaps[] = {[this] { KillBefore(kCompletePurchaseEndPoint); },
                                             [this] { KillAfter(kCompletePurchaseEndPoint); }, [] {}};
    Give(gifts::Gold(0));
    ReachHome();
    int gold = 0;
    for (const auto& arrange : mishaps) {
        AskForGold();
        arrange();
        Tap("BillingDialog/Buy");
        // Without a mishap the gold comes first and the game is killed afterwards, which shows
        // that a restart doesn't pay again.
        if (IsRunning()) {
            ExpectGold(gold + 100);
            Kill();
        }
        // The server starts anew as well, so the gold has to come from what has been stored.
        KillServer();
        StartServer();
        Restart();
        // The sum grows only here, once for each round: 100, 200, 300.
        ExpectGold(gold += 100);
    }
}

TEST_F(StoreTest, AFailingServerHoldsNothingUpAndPaysAfterTheNextSync) {
    EnterStore(2000, 0);
    // Each of the two requests is refused once, so the pack's purchase fails for good while the
    // paid gold can still be claimed later.
    Disturb(
        R"([{"path": "api/game/purchasepack", "times": 1, "status": 400}, {"path": "api/game/completepurchase", "times": 1, "status": 400}])");
    AskForGold();
    Tap("BillingDialog/Buy");
    WaitUntil("the refusal is reported", [] { return !Reported("Purchase.ValidationFailed").empty(); });
    SeeNo("StorePopup");
    EXPECT_EQ(Balance(CurrencyType::Gold), 0);
    Choose("Barn find");
    Tap("CardPackConfirmationPopup/CashButton");
    // A refused pack has to release the store, or no further purchase could begin.
    WaitUntil("the store is free again", [] { return !Game::Find<StoreContext>()->IsPackOnItsWay(); });
    // The sync takes up the paid purchase that was refused before. The cash stays at 2000, because
    // the refused pack was never charged.
    Game::Find<INetworkSyncService>()->StartBootSync();
    ExpectGold(100);
    EXPECT_EQ(Balance(CurrencyType::Cash), 2000);
}

TEST_F(StoreTest, ARefusedSaleIsTriedAgainWhenThePlayerComesBackToTheWindow) {
    Give(gifts::Gold(0));
    ReachHome();
    AskForGold();
    // Set after the product is chosen but before Buy, which is the tap that leads to this request.
    Disturb(R"({"path": "api/game/completepurchase", "times": 1, "status": 400})");
    Tap("BillingDialog/Buy");
    WaitUntil("the refusal is reported", [] { return !Reported("Purchase.ValidationFailed").empty(); });
    // Coming back to the window is what prompts the second try here; nothing else is done to the
    // game.
    Minimise();
    Restore();
    ExpectGold(100);
}

TEST_F(StoreTest, PaidGoldComesOnceTheServerIsBackAndThePlayerIsToldMeanwhile) {
    Give(gifts::Gold(0));
    ReachHome();
    AskForGold();
    Disturb(R"({"path": "api/game/completepurchase", "times": 12, "status": 503})");
    Tap("BillingDialog/Buy");
    See("PAYMENT_ON_ITS_WAY");
    TakePictureInAllShapes("on_its_way");
    Tap("MessagePopup/OK");
    SetPatience(6min);  // so many failures use up all attempts of the first request
    ExpectGold(100);
}

TEST_F(StoreTest, TheNoticeThatAPaymentIsOnItsWayWaitsForAnotherMessage) {
    Give(gifts::Gold(0));
    ReachHome();
    AskForGold();
    // With "times" at 0 the rule doesn't run out, so the payment stays on its way for the whole
    // journey.
    Disturb(R"({"path": "api/game/completepurchase", "times": 0, "status": 503})");
    Tap("BillingDialog/Buy");
    SeeNo("StorePopup");
    Game::ScreenManager()->ShowMessage("The season has ended");
    See("The season has ended");
    // Long enough for the notice to become due while the other message is still open; it may
    // appear only after that one is closed.
    Wait(10s);
    Tap("MessagePopup/OK");
    See("PAYMENT_ON_ITS_WAY");
}

TEST_F(StoreTest, TheNoticeOfAPaymentThatIsApprovedLateWaitsForTheEndOfTheMatch) {
    Give(gifts::Gold(0), gifts::StarterCards());
    ReachHome();
    LetShopAnswer(BillingAnswer::PayLater);
    AskForGold();
    SeeNo("StorePopup");
    // The purchase is made before the match, so that its approval falls into the middle of it.
    ReachMatch(*this, 1);
    FillHand(*this);
    Tap("GoButton");
    See("QuickChallengeCardPickScreenWithOpponentHand");
    Disturb(R"({"path": "api/game/completepurchase", "times": 0, "status": 503})");
    Wait(2min);  // until it is approved
    // Leaves time for the failing requests after the approval, so that the notice is held back by
    // the match and not merely late.
    Wait(20s);
    EXPECT_FALSE(Shows("PAYMENT_ON_ITS_WAY"));
    Game::ScreenManager()->ShowScreen("HomeScreen");
    See("PAYMENT_ON_ITS_WAY");
}

TEST_F(StoreTest, WhatTheDiskDoesNotTakeIsNotSold) {
    Give(gifts::Gold(0));
    ReachHome();
    // The store's record can't be written while a directory has this name, and the sale has to
    // fail because of it.
    std::filesystem::path copy = Prefs::BuildPath("billing").string() + ".good";
    std::filesystem::create_directory(copy);  // where a file should go
    ExpectError("Prefs");
    AskForGold();
    Tap("BillingDialog/Buy");
    See("POPUP_PURCHASE_FAILED");
    SeeNo("StorePopup");
    // Works on the directory only because it is still empty. The restart then shows that the
    // failed sale doesn't come back, and the same purchase succeeds afterwards.
    std::filesystem::remove(copy);
    Restart();
    ExpectGold(0);
    AskForGold();
    Tap("BillingDialog/Buy");
    ExpectGold(100);
}

TEST_F(StoreTest, WhilePurchasesAreClosedThePlayerIsToldOnceAndPlaysOn) {
    Give(gifts::Gold(0));
    ReachHome();
    AskForGold();
    // This status closes the purchases: the player is sent back to the start screen instead of
    // getting the usual notice at once.
    Disturb(R"({"path": "api/game/completepurchase", "times": 0, "status": 442})");
    Tap("BillingDialog/Buy");
    See("SERVER_KILLSWITCH_ENDPOINT_DISABLED");
    Tap("MessagePopup/OK");
    Tap("BootSplashScreen/Start");
    See("PAYMENT_ON_ITS_WAY");
    Tap("MessagePopup/OK");
    // The payment is still unfinished, but it must not throw the player out a second time.
    Wait(30s);
    EXPECT_EQ(Place(), "HomeScreen");
    KillServer();  // the next one is open again
    StartServer();
    Minimise();
    Restore();
    ExpectGold(100);
}

TEST_F(StoreTest, AServerThatDiesBeforeItAnswersSellsThePackOnce) {
    EnterStore(4000, 0);
    size_t before = PlayerOnServer().Get<PlayerCards>().cards->size();
    // The server carries out the sale but keeps its answer, so the game can't know that it has
    // paid.
    Disturb(R"([{"path": "api/game/purchasepack", "never": true}])");
    Choose("Barn find");
    QuickTap("CardPackConfirmationPopup/CashButton");
    // Killing the server before the cards are there would test an order that never arrived.
    WaitUntil("the server has sold it", [&] { return PlayerOnServer().Get<PlayerCards>().cards->size() > before; });
    KillServer();
    StartServer();
    TapThrough(3);
    EXPECT_EQ(Held(), 3u);
    // One pack at 1500 leaves 2500 of the 4000; a repeated request that was charged again would
    // leave 1000.
    EXPECT_EQ(Balance(CurrencyType::Cash), 2500);
    AgreeWithServer();
}

TEST_F(StoreTest, ABrokenAnswerIsAskedForAgainAndThePackSoldOnce) {
    EnterStore(4000, 0);
    // Two answers arrive broken and one counts as expired, yet the repeated requests must add up
    // to a single sale.
    Disturb(R"([{"path": "api/game/purchasepack", "broken": true, "times": 2},
                {"path": "api/game/purchasepack", "expired": true}])");
    Choose("Barn find");
    Tap("CardPackConfirmationPopup/CashButton");
    TapThrough(3);
    EXPECT_EQ(Held(), 3u);
    EXPECT_EQ(Balance(CurrencyType::Cash), 2500);
    AgreeWithServer();
}

TEST_F(StoreTest, OnlyAWishedForCarGetsItsBanner) {
    ReachHome();
    CardDataList epics = DesignTable<CardList>()->GetNormalCardsForTier(6);
    // Sorted first, so that cards[0] is surely the car that is revealed first and the wish can be
    // put on it.
    CardRecordList cards = PackPurchase::InOrderOfReveal(
        {std::make_shared<CardRecord>(*epics[0]), std::make_shared<CardRecord>(*epics[1])});
    Game::Find<ICarWishlistService>()->AddCar(cards[0]->CardData().Guid(), {}, "Test", true);
    Game::Find<ICardPackPopups>()->ShowCardPack(BarnFind(), "Prize", cards, nullptr);
    See("TapCatcher");
    QuickTap("TapCatcher");
    TakeStrip("epic_reveal", 12, 3s);
    See("WishlistedCar");
    TakePicture("wished_for");
    Tap("TapCatcher");
    See("PACK_TAP_TO_GO_ON");
    // The second car wasn't wished for, so the banner of the first must be gone by now.
    EXPECT_FALSE(Shows("WishlistedCar"));
    TapThrough(0);
}

TEST_F(StoreTest, CommonCarsComeAsFastAsOneTaps) {
    ReachHome();
    CardRecordList cards;
    for (const CardData* car : DesignTable<CardList>()->GetNormalCardsForTier(1)) {
        cards.push_back(std::make_shared<CardRecord>(*car));
    }
    // Tier 1 needs at least five cars, because resize would otherwise fill up with null cards.
    cards.resize(5);
    Game::Find<ICardPackPopups>()->ShowCardPack(BarnFind(), "Prize", cards, nullptr);
    See("TapCatcher");
    double start = Clock::UnscaledTime();
    // Taps whenever a tap is possible, about every tenth of a second, so the time measured is what
    // the animations insist on.
    while (Shows("CardPackPurchasePopup")) {
        if (CanTap("TapCatcher")) {
            QuickTap("TapCatcher");
        }
        Wait(0.1s);
    }
    EXPECT_LT(Clock::UnscaledTime() - start, 6);
}

TEST_F(StoreTest, AKillInMidOpeningLosesNoCard) {
    EnterStore(2000, 0);
    Choose("Barn find");
    Tap("CardPackConfirmationPopup/CashButton");
    Tap("TapCatcher");
    // The pack has only been torn open, but its cars belong to the player since the purchase, so
    // they are there without another tap.
    Kill();
    Restart();
    EXPECT_EQ(Held(), 3u);
    AgreeWithServer();
}

TEST_F(StoreTest, SellsAFlexiblePackWithItsRewardsAndNothingForNewsOfAPrize) {
    EnterStore(2000, 400);
    // This event names a price currency, but it only reports a prize: neither cash nor cards may
    // change because of it.
    Route(UIEventCode::CardPack_Get, CardPackGetData{BarnFind(), CurrencyType::Cash, "Prize"});
    ScrollTo("Tail out");
    Wait(1s);
    TakePicture("pack_store_end");
    Tap("Tail out");
    TakePictureInAllShapes("flexible_pack");
    Tap("FlexibleCardPackDetailsPopup/GoldButton");
    for (int tap = 0; tap < 6; ++tap) {
        Tap("TapCatcher");
    }
    // After the tap that opens the pack and those for the five cars comes the reward, which makes
    // 2000 + 2500 = 4500 cash below.
    EXPECT_EQ(Figure("Reward/Amount"), 2500);
    TakePicture("reward_card");
    TapThrough(1);
    EXPECT_EQ(Held(), 5u);
    EXPECT_EQ(Balance(CurrencyType::Cash), 4500);
    ExpectGold(0);
}

TEST_F(StoreTest, OpensAPrizePackAndEndsAnEmptyOneAtOnce) {
    ReachHome();
    int closed = 0;
    auto legend = std::make_shared<CardRecord>(*DesignTable<CardList>()->GetNormalCardsForTier(7).front());
    Game::Find<ICardPackPopups>()->ShowCardPack(BarnFind(), "Prize", {legend}, [&] { ++closed; });
    See("TapCatcher");
    QuickTap("TapCatcher");
    TakeStrip("legendary_reveal", 16, 4s);
    TakePicture("legendary");
    Tap("TapCatcher");
    WaitUntil("it has closed", [&] { return closed == 1; });
    SeeNo("CardPackPurchasePopup");
    // With no cards there is nothing to tap, so the callback has to come by itself, and only once.
    Game::Find<ICardPackPopups>()->ShowCardPack(BarnFind(), "Prize", {}, [&] { ++closed; });
    WaitUntil("the empty one has closed", [&] { return closed == 2; });
}

TEST_F(StoreTest, WhoTapsAllTheTimeStillSeesEveryCard) {
    ReachHome();
    const CardDataList& cars = DesignTable<CardList>()->GetNormalCardsForTier(2);
    CardRecordList cards{std::make_shared<CardRecord>(*cars[0]), std::make_shared<CardRecord>(*cars[1])};
    bool isClosed = false;
    Game::Find<ICardPackPopups>()->ShowCardPack(BarnFind(), "Prize", cards, [&] { isClosed = true; });
    See("TapCatcher");
    std::map<std::shared_ptr<CardRecord>, double> secondsSeen;
    while (!isClosed) {
        double before = Clock::GameTime();
        // Hits the middle of the screen without checking what lies there, as an impatient player
        // does.
        QuickTap("@0.5,0.5");
        if (Shows("Opening/Slot/Card/Front")) {
            // Adds the game time that passed during this tap to the card whose front is showing.
            secondsSeen[Find("Opening/Slot/Card/Front").FindBelow<UICard>(Inactive::Include)->CardRecord()] +=
                Clock::GameTime() - before;
        }
    }
    for (const std::shared_ptr<CardRecord>& card : cards) {
        // A card that was never shown has no entry, so it counts as 0 seconds here and fails.
        EXPECT_GT(secondsSeen[card], 0.45);
    }
}

TEST_F(StoreTest, TheFlowTakesOnePurchaseAtATimeAndSurvivesASwitchOfScreens) {
    Give(gifts::Cash(3000));
    ReachHome();
    std::vector<std::string> heard;
    // Sends a purchase past the buttons, which would not allow two at once, and notes in heard how
    // each one ends.
    auto attempt = [&](bool canRebuy) {
        auto item = std::make_shared<StoreSingleItem>(BarnFind(), nullptr, "Store");
        item->CanTryRebuy = canRebuy;
        Route(GameEventCode::Store_StoreItemPurchaseAttempt,
              std::make_shared<PurchaseRequestPackage>(
                  item, CurrencyType::Cash, false, "", [&] { heard.push_back("done"); },
                  [&](const std::string& why) { heard.push_back(why); }));
    };
    attempt(false);
    // Follows at once, while the first request is still under way, and is refused as a duplicate.
    // The third comes when the pack is already on the screen and gets the other refusal.
    attempt(false);
    See("TapCatcher");
    attempt(false);
    Route(GameEventCode::Store_RequestStoreScreen);
    SeeNo("CardPackPurchasePopup");
    Wait(1s);
    // Switching screens has freed the flow although the first pack is unopened, so this purchase
    // is accepted. It may be repeated, hence the question at its end.
    attempt(true);
    TapThrough(3);
    See("PackRebuyConfirmationPopup");
    TakePicture("rebuy");
    Tap("Close");
    Game::ScreenManager()->ShowScreen("HomeScreen");
    TapThrough(3);  // the first one, which the switch of screens has removed
    // Both refusals come before the first pack is done, and each of the two sales reports its end
    // once.
    EXPECT_EQ(heard, (std::vector<std::string>{"Duplicate Request Ignored", "Another purchase is in progress", "done",
                                               "done"}));
    EXPECT_EQ(Held(), 6u);
    AgreeWithServer();
}

TEST_F(StoreTest, TheServerRefusesWhatIsNotOnSale) {
    Give(gifts::Cash(100), gifts::Gold(1000));
    ReachHome();
    auto statusOf = [this](const auto& request) {
        // 0 means that no answer has come. A sale would put the number of its cards here, which
        // can't be mistaken for the status 400.
        int status = 0;
        Game::Find<IGenericNetworkRequestHandler>()->Send(
            request, [&](const auto& answer) { status = static_cast<int>(answer->newCards->size()); },
            [&](int code, const std::string&) { status = code; }, {.quiet = true});
        WaitUntil("the server has answered", [&] { return status != 0; });
        return status;
    };
    ExpectError("400");
    // 100 cash is too little for a pack that costs 1500. There is plenty of gold for the next
    // request, but this pack isn't sold for gold.
    EXPECT_EQ(statusOf(PurchasePackRequest{kBarnFind, GetCurrencyServerName(CurrencyType::Cash)}), 400);
    EXPECT_EQ(statusOf(PurchasePackRequest{kBarnFind, GetCurrencyServerName(CurrencyType::Gold)}), 400);
    EXPECT_EQ(statusOf(PurchasePackRequest{GUID("0c4cab7b-3fc4-52fc-8c07-8dc5de454d77"), ""}), 400);
    EXPECT_EQ(statusOf(ClaimStarterPackRequest{}), 400);
}

TEST_F(StoreTest, EqualLooksShareAPictureAndOneTooManyWaitsForAFreeOne) {
    ReachHome();
    auto generator = std::make_shared<FlexiblePackImageGenerator>();
    auto take = [&](int number) {
        FlexiblePackImageData look;
        look.m_collection = "A layer of later days " + std::to_string(number);
        return generator->GetTextureForObject(Param::Of(look));
    };
    std::shared_ptr<DynamicImageHandle> first = take(0);
    std::shared_ptr<Texture> picture = first->Texture();
    // The same look gives the same handle, and this second request adds a second holder to it.
    EXPECT_EQ(take(0), first);
    // Together with the first look these make 20, and each has its own picture.
    for (int number = 1; number < 20; ++number) {
        EXPECT_TRUE(take(number)->Texture());
    }
    ExpectError("Too many flexible packs");
    // Only one of the two holders lets go, so the picture isn't free yet and a further look gets
    // none.
    generator->ReleaseTexture(*first);
    EXPECT_FALSE(take(20)->Texture()) << "the first has one holder left";
    generator->ReleaseTexture(*first);
    // Now the last holder has let go, and the new look takes over the very same texture.
    EXPECT_EQ(take(21)->Texture(), picture);
}

TEST_F(StoreTest, ManyDrawsMatchTheRatesShown) {
    constexpr int kDraws = 400;
    ReachHome();
    for (const auto& record : FlexiblePacks()) {
        auto pack = PackOnServer(GUID(*record->id));
        std::map<std::pair<size_t, int>, int> drawn;  // the number of cards, by slot and tier
        for (int draw = 0; draw < kDraws; ++draw) {
            CardDataList cars = DrawFlexiblePack(*pack);
            // Stops the test if the number is wrong, because the positions below rely on it.
            ASSERT_EQ(std::ssize(cars), pack->Quantity() * pack->Multiplier()) << *record->name;
            for (size_t slot = 0; slot < pack->CardDefinitions().size(); ++slot) {
                // Takes the first card of each slot: with a multiplier of 2, slot 1 is looked up
                // at position 2.
                ++drawn[{slot, cars[slot * static_cast<size_t>(pack->Multiplier())]->Tier()}];
            }
        }
        for (size_t slot = 0; slot < pack->CardDefinitions().size(); ++slot) {
            for (auto [tier, percentage] :
                 UICardDropRateRow::ColumnsOf(pack->CardDefinitions()[slot].m_cardGroupTierPcts)) {
                double share = percentage / 100;
                // Allows four standard deviations: a share of 25 % expects 100 of 400 draws, give
                // or take 34.6. A share of 0 or 100 % allows no deviation at all. The extra
                // brackets keep the macro from splitting its argument at the comma within the
                // braces.
                EXPECT_NEAR((drawn[{slot, tier}]), share * kDraws, 4 * std::sqrt(kDraws * share * (1 - share)))
                    << *record->name;
            }
        }
    }
}

}  // namespace

}  // namespace gridlane

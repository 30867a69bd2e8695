// What a player owns, through the whole game and its server.
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "cards/fuse_paths.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/ladders/i_ladder_mode_manager.h"
#include "contracts/ui/ui_event_data.h"
#include "match/ladders/ladder_gl.h"
#include "platform/corvex_player_prefs.h"
#include "player/currency.h"
#include "player/hands/player_hands.h"
#include "player/hands/saved_hands.h"
#include "player/player.h"
#include "server/game_server.h"
#include "tests/player/owner_test.h"

namespace gridlane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum UIEventCode;
using enum CardUpgradeType;

// Plays with a deck on both sides, the game and its server. Tests send the events of the user
// interface with Route, let game time pass with Wait, and call AgreeWithServer where both sides
// have to match. Many choices show in the game at once and go to the server later in a batch, so
// the waits between steps decide what the server knows.
class DeckTest : public OwnerTest {
protected:
    static int Cash() { return Game::Currency()->GetBalance(CurrencyType::Cash); }
    // Reads the number shown on the button, so the display is tested along with the deck.
    int MyCars() { return Figure("MyCarsButton"); }
    // Returns every held card, including any held from before. The list is a copy of shared
    // pointers, so a test can still use a card that has left the deck.
    CardRecordList Win(int count) {
        Give(gifts::CardsOfTier(2, count, CardServerState::kHeld));
        DeliverHeldCards(*this);
        return Deck().HeldCards();
    }
    void Upgrade(const std::shared_ptr<CardRecord>& card) {
        Route(Card_Upgrade, CardFuseUpgradeConfirmParams{card, Engine, "", {}, true});
        Wait(1s);
    }
    // Needs at least three kept cards that can feed this one: resize would fill a shorter list
    // with null pointers. The list is a copy, so the deck itself changes only through the event.
    void Fuse(const std::shared_ptr<CardRecord>& card) {
        CardRecordList feeders = Deck().KeptCards();
        std::erase_if(feeders, [&](const auto& feeder) { return !CanFeedFuse(*feeder, *card); });
        feeders.resize(3);
        Route(Card_FuseCards, CardFuseCardsData{card, feeders, Engine, 3});
        Wait(1s);
    }
    /// Restarts the game, and returns whether the boot sync has brought the deck.
    bool NextSyncBringsTheDeck() {
        Quit();
        // Created between the end and the new start, so that it hears nothing but the new boot.
        Ear sync({GameEventCode::Network_ReceivedPlayerDeck});
        Restart();
        return !sync.last.IsNone();
    }
};

TEST_F(DeckTest, MyCarsIsTrueAtEveryMoment) {
    ReachHome();
    EXPECT_EQ(MyCars(), 10);
    TakePicture("home_before");
    CardRecordList won = Win(3);
    // Held cards aren't in the garage yet, so the figure stays.
    EXPECT_EQ(MyCars(), 10);

    Route(Card_Keep, won[0]);
    Route(Card_Keep, won[0]);  // a second tap
    // 89 free and 11 kept make 100 slots: the second tap takes no other slot, and the first counts
    // before the server has answered.
    EXPECT_EQ(Deck().NumKeptCardSlotsAvailable(), 89);
    EXPECT_EQ(Deck().KeptCardsSortedByHandRating().size(), 11u);
    EXPECT_EQ(Deck().GetNumTierCardsKept(2), 4);
    Wait(1s);
    Route(Card_Sell, won[1]);
    Route(Card_Sell, won[1]);
    // 5000 at the start and 500 for the sale, paid once despite two taps.
    EXPECT_EQ(Cash(), 5500);
    // Starts to listen after the sale, so any change it hears comes from an answer.
    Ear cash({CurrencyEvent::BalanceChanged});
    AgreeWithServer();
    Wait(5s);
    EXPECT_THAT(cash.Take(), IsEmpty()) << "the answer to the keeping must not take the cash of the sale away";
    EXPECT_EQ(MyCars(), 11);

    // The third card got no choice. Its hold ends first in the game and then on the server, which
    // leaves the ten from the start and the one that was kept.
    Wait(kHoldTime);
    WaitUntil("the third has expired", [] { return Deck().HeldCards().empty(); });
    WaitUntil("the server has dropped it", [this] { return PlayerOnServer().Get<PlayerCards>().cards->size() == 11; });
    AgreeWithServer();

    Ear fuses({GameEventCode::PlayerCardUpgrades_CardFused, Card_FuseDelivered});
    // Three engine upgrades for 100, 150 and 200 go before the fuse, which costs another 500.
    for (int step = 0; step < 3; ++step) {
        Upgrade(won[0]);
    }
    Fuse(won[0]);
    EXPECT_TRUE(won[0]->IsFusing());
    EXPECT_EQ(Cash(), 5500 - 100 - 150 - 200 - 500);
    Wait(15min);
    // The fuse is over after 15 minutes; the extra time lets its delivery come through.
    Wait(2s);
    EXPECT_THAT(fuses.TakeNames(), ElementsAre("PlayerCardUpgrades_CardFused", "Card_FuseDelivered"));
    // The fuse raises the first figure and sets the three upgrades back to 0.
    EXPECT_EQ(won[0]->GetUpgradeData(Engine), (UpgradeData{1, 0}));
    // 11 less the three cards that fed the fuse.
    EXPECT_EQ(MyCars(), 8);
    TakePicture("home_after");

    CardRecordList hand(Deck().KeptCards().begin(), Deck().KeptCards().begin() + 5);
    PlayerHandsResourceFactory::ConstructNew()->SaveHand("Player-Generated", "Mine", hand);
    // The deck in the cache matches the server's, so the sync has no need to send it.
    EXPECT_FALSE(NextSyncBringsTheDeck());
    EXPECT_EQ(MyCars(), 8);
    AgreeWithServer();
    auto loaded = PlayerHandsResourceFactory::ConstructNew()->LoadHand("Player-Generated", "Mine", Deck());
    // Compared by GUID, as the restarted game has new records for the same cards.
    EXPECT_TRUE(std::ranges::equal(loaded.value(), hand, {}, &CardRecord::Guid, &CardRecord::Guid));
    EXPECT_FALSE(NextSyncBringsTheDeck()) << "a deck that came from the cache is stored as it was";
}

TEST_F(DeckTest, AFailedBatchIsToldAndEndsWithTheServersDeck) {
    // With ten cars this leaves one free slot, so the second keep is more than the garage can
    // take.
    Give(gifts::GarageSlots(11));
    ReachHome();
    // Announced before the batch goes out, since the refusal is logged as an error.
    ExpectError("400");
    CardRecordList won = Win(3);
    Route(Card_Keep, won[0]);
    Route(Card_Keep, won[1]);  // one too many
    Route(Card_Sell, won[2]);
    // The game shows both keeps before the server has had its say.
    EXPECT_EQ(MyCars(), 12);
    See("HOLDING_POOL_ERROR");
    TakePicture("failed_batch");
    Tap("BUTTON_OK");
    See("BootSplashScreen");
    ReachHome();
    EXPECT_EQ(MyCars(), 10);
    // The batch of keeps fails as a whole, so both cards are held again, while the sale went its
    // own way and stands.
    EXPECT_EQ(Deck().HeldCards().size(), 2u);
    AgreeWithServer();
}

TEST_F(DeckTest, TheDeckIsPutRightAlsoWhenAScreenSweepsThePopupAway) {
    ReachHome();
    ExpectError("400");
    for (auto [status, message] : {std::pair(400, "HOLDING_POOL_ERROR"),  // the deck's own message, then a general one
                                   std::pair(442, "SERVER_KILLSWITCH_ENDPOINT_DISABLED")}) {
        // Double braces stand for single ones in the format string.
        Disturb(fmt::format(R"({{"path": "api/game/keepcards", "status": {}}})", status));
        Route(Card_Keep, Win(1)[0]);
        See(message);
        // Showing another screen removes the popup. If it didn't return, nobody could confirm it
        // and the deck would stay different from the server's.
        Game::Find<IScreenManager>()->ShowScreen("OptionsScreen");
        Wait(2s);
        Tap("BUTTON_OK");  // it has come back
        See("BootSplashScreen");
        ReachHome();
        AgreeWithServer();
    }
}

TEST_F(DeckTest, ABatchThatGetsOnlyANoticeLeavesNoVeilOverIt) {
    ReachHome();
    // Remembered before the keep, to show that the slot taken in advance is given back.
    int freeSlots = Deck().NumKeptCardSlotsAvailable();
    Disturb(R"({"path": "api/game/keepcards", "status": 442})");
    Route(Card_Keep, Win(1)[0]);
    // Closing the popup sends the batch at once, so the notice comes without a pause.
    Route(HeldCardPopupClosed);
    Tap("MessagePopup/OK");
    ReachHome();
    EXPECT_EQ(Deck().HeldCards().size(), 1u);
    EXPECT_EQ(Deck().NumKeptCardSlotsAvailable(), freeSlots);
    AgreeWithServer();
}

TEST_F(DeckTest, AKillWhileABatchWaitsTakesNoKeepBack) {
    ReachHome();
    CardRecordList won = Win(3);
    Route(Card_Keep, won[0]);
    Route(Card_KeepAndLock, won[1]);
    // Too short for the batch to be sent, so the two choices can survive only if the game has
    // stored them itself.
    Wait(0.1s);
    Kill();
    // Far past the end of the hold: what counts is when the player chose, not when the server
    // hears of it.
    Wait(kHoldTime + 24h);
    Restart();
    AgreeWithServer();
    EXPECT_THAT(Deck().HeldCards(), IsEmpty());
    // The lock has to be remembered along with the keep, for the right one of the two cards.
    EXPECT_FALSE(Deck().GetKeptCard(won[0]->Guid())->IsLocked());
    EXPECT_TRUE(Deck().GetKeptCard(won[1]->Guid())->IsLocked());
}

TEST_F(DeckTest, ABatchWaitsForAPauseButNotForTheEndOfAHoldNorBehindAClosedPopup) {
    ReachHome();
    CardRecordList won = Win(4);
    Ear requests({GameEventCode::Network_RequestStarted});
    Route(Card_KeepAndLock, won[0]);
    // Each choice starts the pause anew: 4.8 s after the first but 2.8 s after the second nothing
    // has gone out, and a second later one request carries both.
    Wait(2s);
    Route(Card_KeepAndLock, won[1]);
    Wait(2.8s);
    EXPECT_THAT(requests.Take(), IsEmpty());
    Wait(1s);
    EXPECT_EQ(requests.Take().size(), 1u);
    EXPECT_TRUE(won[0]->IsLocked() && won[1]->IsLocked());

    Route(Card_Keep, won[2]);
    // There is no wait after this, so the request must have gone out at once.
    Route(HeldCardPopupClosed);
    EXPECT_EQ(requests.Take().size(), 1u);

    // 5.8 s of the hold have passed before, which leaves about 6.2 s for the last card. That is
    // too near the end to wait for a pause, so its keep goes out immediately.
    Wait(kHoldTime - 12s);
    requests.Take();  // ignores the hourly request for offers
    Route(Card_Keep, won[3]);
    EXPECT_EQ(requests.Take().size(), 1u);
    AgreeWithServer();
}

TEST_F(DeckTest, ACardKeptJustBeforeTheWindowIsMinimisedOutlastsItsHold) {
    ReachHome();
    Route(Card_Keep, Win(1)[0]);
    // Follows the keep without any wait, so the pause of the batch hasn't passed and no further
    // frame can be counted on to send it.
    Minimise();
    Wait(kHoldTime + 24h);
    Restore();
    Wait(5s);
    AgreeWithServer();
}

TEST_F(DeckTest, ACardThatIsGoneDoesNotComeBackByALateTap) {
    ReachHome();
    CardRecordList gone = Win(2);
    // The three cards go in different ways: the first is sold while held, the second expires, and
    // the third is sold out of the garage.
    gone.push_back(Deck().KeptCards()[0]);
    Route(Card_Sell, gone[0]);
    Route(Card_Sell, gone[2]);
    Wait(5s);
    Wait(kHoldTime);
    WaitUntil("the second has expired", [] { return Deck().HeldCards().empty(); });
    // The sync brings the game's deck up to date with the server once more, while the test still
    // has the old records.
    Game::Find<INetworkSyncService>()->StartBootSync();
    Wait(5s);
    for (const std::shared_ptr<CardRecord>& card : gone) {
        Route(Card_Keep, card);
        Route(Card_Hold, card);
    }
    // Ten at the start less the one that was sold; none of the late taps added anything.
    EXPECT_EQ(Deck().KeptCards().size(), 9u);
    EXPECT_THAT(Deck().HeldCards(), IsEmpty());
}

TEST_F(DeckTest, ATapAtTheVeryEndOfAHoldComesTooLate) {
    ReachHome();
    CardRecordList won = Win(3);
    // Just past the end of the hold, so keeping, keeping with a lock and selling must all be
    // refused, even if the cards are still on display.
    Wait(kHoldTime + 0.1s);
    Route(Card_Keep, won[0]);
    Route(Card_KeepAndLock, won[1]);
    Route(Card_Sell, won[2]);
    Wait(5s);
    AgreeWithServer();
    EXPECT_EQ(MyCars(), 10);
}

TEST_F(DeckTest, ACardThatWasJustKeptIsUpgradedWithTheCashOfASale) {
    // Without cash the upgrade can be paid only from the sale.
    Give(gifts::Cash(0));
    ReachHome();
    CardRecordList won = Win(2);
    Route(Card_Keep, won[0]);
    Route(Card_Sell, won[1]);
    // No wait before this, so the keep and the sale are still on their way. They have to reach the
    // server ahead of the upgrade, which needs both the card in the garage and the money.
    Upgrade(won[0]);
    AgreeWithServer();
    EXPECT_TRUE(won[0]->IsUpgraded());
    // 0 + 500 for the sale - 100 for the upgrade.
    EXPECT_EQ(Cash(), 400);
}

TEST_F(DeckTest, ACardOnItsWayToTheServerHasTakenItsSlot) {
    // Ten cars and the two won ones fill these slots exactly.
    Give(gifts::GarageSlots(12));
    ReachHome();
    CardRecordList won = Win(2);
    Disturb(R"({"path": "api/game/keepcards", "late": 2})");
    Route(Card_Keep, won[0]);
    // The pause is over and the first keep has been sent, but its answer is late, so the second
    // choice falls in between.
    Wait(3.5s);
    Route(Card_Keep, won[1]);
    // Looks again and again over 5 s, because a slot could seem free for a moment, when a batch
    // leaves or when its answer arrives.
    for (int step = 0; step < 10; ++step) {
        EXPECT_EQ(Deck().NumKeptCardSlotsAvailable(), 0);
        Wait(0.5s);
    }
    AgreeWithServer();
}

TEST_F(DeckTest, AnOverfilledGarageHasNoFreeSlotRatherThanLessThanNone) {
    // Fewer slots than the ten cars; a plain subtraction would give -5.
    Give(gifts::GarageSlots(5));
    ReachHome();
    EXPECT_EQ(Deck().TotalNumCardSlots(), 5);
    EXPECT_EQ(Deck().NumKeptCardSlotsAvailable(), 0);
    Tap("MyCarsButton");
    EXPECT_EQ(Figure("BuySlotsButton"), 0);
}

TEST_F(DeckTest, NoChoiceIsLostToASyncOrToTheEndOfTheGame) {
    ReachHome();
    CardRecordList won = Win(3);
    // The sync is asked for before the choices and answered after them, so its deck could undo
    // them if they weren't applied on top.
    Disturb(R"({"path": "api/game/v3/sync/*", "late": 5})");
    Game::Find<INetworkSyncService>()->StartBootSync();
    Wait(1s);
    Route(Card_Keep, won[0]);
    Route(Card_Sell, won[1]);
    Wait(10s);
    // Only the third card, which got no choice, is still held.
    EXPECT_EQ(Deck().HeldCards().size(), 1u);
    AgreeWithServer();

    Route(Card_Keep, won[2]);
    // Ends the game right after the keep, with no time for a pause. The keep must still count
    // after the hold has run out: 10 and 2 make 12.
    Quit();
    Wait(kHoldTime + 24h);
    Restart();
    EXPECT_EQ(MyCars(), 12);
}

TEST_F(DeckTest, WhatIsAskedAgainAfterALostAnswerIsPaidOnce) {
    ReachHome();
    CardRecordList won = Win(1);
    // The answers to both requests are lost, so the game can't know whether they were carried out
    // and has to ask again.
    Disturb(R"([{"path": "api/game/sellcards", "never": true}, {"path": "api/game/upgradecard", "never": true}])");
    ExpectError("Aborted request");
    Route(Card_Sell, won[0]);
    // A car from the start rather than the won one, which has just been sold.
    Upgrade(Deck().KeptCards().back());
    // Long enough for the lost requests to be given up and repeated.
    for (int second = 0; second < 70; ++second) {
        Wait(1s);
    }
    AgreeWithServer();
    // The sale and the upgrade each count once, although each was asked for more than once.
    EXPECT_EQ(Cash(), 5000 + 500 - 100);
}

TEST_F(DeckTest, WithoutBatchesEveryChangeWaitsForTheServer) {
    // Set before the game starts, so that the deck works without batches from its beginning.
    SetFeature("HoldingPoolBatching", false);
    ReachHome();
    CardRecordList won = Win(3);
    using enum GameEventCode;
    Ear deck({PlayerDeck_HeldCardKept, PlayerDeck_HeldCardSold, PlayerDeck_KeptCardSold, PlayerDeck_CardLocked,
              PlayerDeck_CardUnlocked, PlayerDeck_NumFreeSlotsChanged});
    Route(Card_Keep, won[0]);
    Route(Card_KeepAndLock, won[1]);
    Route(Card_Sell, won[2]);
    // Nothing has changed yet, unlike with batches, where a choice shows at once.
    EXPECT_EQ(Deck().HeldCards().size(), 3u);
    Wait(3s);
    Route(Card_Lock, won[0]);
    // This card was kept with a lock, which is taken off before it is sold.
    Route(Card_Unlock, won[1]);
    Route(Card_Sell, won[1]);
    Route(Slot_Buy, &Game::CardSlotPackList()->CardSlotPacks().at(1));
    AgreeWithServer();
    Wait(3s);
    // Each change is announced once and in the order of the taps, though each waits for its
    // answer.
    EXPECT_THAT(deck.TakeNames(),
                ElementsAre("PlayerDeck_HeldCardKept", "PlayerDeck_HeldCardKept", "PlayerDeck_HeldCardSold",
                            "PlayerDeck_CardLocked", "PlayerDeck_CardUnlocked", "PlayerDeck_KeptCardSold",
                            "PlayerDeck_NumFreeSlotsChanged"));
    EXPECT_EQ(Deck().TotalNumCardSlots(), 110);
    AgreeWithServer();
}

TEST_F(DeckTest, RacesComeBackAlsoAfterASecondSyncOrAtOnceForMoney) {
    // Ten cars from the start come first, so the given one, with no races left, is the last in the
    // deck.
    Give(gifts::CardsOfTier(1, 1), gifts::RacesLeft(0));
    ReachHome();
    // A second sync before any race has come back: it must not upset the countdown.
    Game::Find<INetworkSyncService>()->StartBootSync();
    Wait(3s);
    std::shared_ptr<CardRecord> card = Deck().KeptCards().back();
    EXPECT_TRUE(Deck().ContainsCardsThatRequireServicing());
    Wait(11min);
    Wait(1s);
    // Two races are back after 11 minutes. The service fills up to 20 at once and costs 50.
    EXPECT_EQ(card->ServiceInterval(), 2);
    Route(Card_Service, card);
    Wait(1s);
    EXPECT_EQ(card->ServiceInterval(), 20);
    EXPECT_EQ(Cash(), 4950);
}

TEST_F(DeckTest, AFuseIsSkippedForGoldOrEndsWhileTheGameIsOff) {
    // Each Upgraded applies to the card given just before it, so both cards are ready to fuse.
    Give(gifts::CardsOfTier(1, 1), gifts::Upgraded(3, 0, 0), gifts::CardsOfTier(1, 1), gifts::Upgraded(3, 0, 0));
    ReachHome();
    // Both are looked up before the first fuse, as the three cards it uses up would shift the
    // positions.
    std::shared_ptr<CardRecord> skipped = Deck().KeptCards()[10];
    std::shared_ptr<CardRecord> awaited = Deck().KeptCards()[11];
    Fuse(skipped);
    Route(EnumValue(Card_FuseSkip), skipped);
    Wait(1s);
    EXPECT_FALSE(skipped->IsFusing());
    EXPECT_EQ(Game::Currency()->GetBalance(CurrencyType::Gold), 90);

    Fuse(awaited);
    Quit();
    // The fuse ends while the game is off. It must be delivered once at the next start, and marked
    // as such.
    Wait(1h);
    Ear delivered({Card_FuseDelivered});
    Restart();
    Wait(3s);
    EXPECT_EQ(delivered.Take().size(), 1u);
    EXPECT_EQ(delivered.last.As<CardFuseDeliveredData>()->cardRecord->Guid(), awaited->Guid());
    EXPECT_EQ(delivered.last.As<CardFuseDeliveredData>()->deliveryMethod, "Offline");
    AgreeWithServer();
}

TEST_F(DeckTest, TheCacheKeepsTuningAndADamagedOneCostsAFullSync) {
    const CardDataList& cars = DesignTable<CardList>()->AllCards();
    // There must be a car that isn't of a single licence, as the result is used without a check.
    const CardData* stock =
        *std::ranges::find_if(cars, [](auto* car) { return car->Licence() != LicenceType::Single; });
    GUID tuned;
    Give([&](ServerPlayer& player, GameServer& server) {
        std::shared_ptr<CardRecordDto> card = GiveCard(player, *stock, server.Now());
        card->blueprint = stock->Guid().ToString();
        card->tuneState = 3;
        card->availableAt = "2100-01-01T00:00:00.000Z";
        tuned.Set(*card->cardRecordId);
    });
    ReachHome();
    // The deck now comes from the cache, so the tuning data below can't have come from the server.
    EXPECT_FALSE(NextSyncBringsTheDeck());
    // Stops the test if the data is missing, since the next line reads through it.
    ASSERT_TRUE(Deck().GetKeptCard(tuned)->DualLicenceCardTuneData());
    EXPECT_EQ(Deck().GetKeptCard(tuned)->DualLicenceCardTuneData()->AvailableAtTime(), DateTime::Of(2100, 1, 1, 0));

    // Changes a card on the server alone. The decks no longer match, so this time the sync has to
    // send the whole one.
    Give(gifts::Locked());
    EXPECT_TRUE(NextSyncBringsTheDeck());

    Quit();
    // Written while the game is off. The text is valid JSON, but the record lacks what the hash
    // needs, so the cache is given up and the deck fetched anew.
    Prefs("Garage", true).SetString("PlayerDeck", R"([{"cardRecordId": "abc"}])");
    ExpectError("Failed to generate hash from data");
    Restart();
    AgreeWithServer();
}

TEST_F(DeckTest, AWholeDeckSkipsWhatIsNoCardOfThePlayers) {
    ReachHome();
    // Copies a real card of the player and gives it an id of its own, so that each record differs
    // from a valid one just in what its case is about.
    auto record = [this](CardServerState state, const char* expires = nullptr) {
        auto card = std::make_shared<CardRecordDto>(*PlayerOnServer().Get<PlayerCards>().cards->front());
        card->cardRecordId = GUID::Generate().ToString();
        card->state = static_cast<int>(state);
        card->holdExpiresAt = expires ? expires : "";
        return card;
    };
    using enum CardServerState;
    RecordList<CardRecordDto> deck{record(kKept),
                                   record(kKept),
                                   record(kKept),
                                   record(kSold),
                                   nullptr,
                                   record(kHeld, "2100-01-01T10:00:00.000Z"),
                                   record(kHeld, "2100-01-01T09:00:00.000Z")};
    // Of the records from 0 on, only the first can be kept: the second loses its state, the third
    // names an unknown car, the fourth is sold, the fifth is null, and the last repeats the first.
    deck[1]->state.reset();
    deck[2]->cardId = GUID::Generate().ToString();
    deck.push_back(deck[0]);
    ExpectError("New kept card has an invalid CardData GUID");
    DateTime stamp = Deck().LastModifiedDateTime();
    Route(GameEventCode::Network_ReceivedPlayerDeck, deck);

    ASSERT_EQ(Deck().KeptCards().size(), 1u);
    // The held cards are sorted by the end of their hold, so the one for 09:00 comes first though
    // it was sent second.
    EXPECT_EQ(Deck().HeldCards().at(0)->Guid(), GUID(*deck[6]->cardRecordId));
    // A new deck moves the stamp by a single millisecond, however many records it has.
    EXPECT_EQ(Deck().LastModifiedDateTime(), stamp + TimeSpan::FromMilliseconds(1));
    EXPECT_EQ(Deck().GetNumUniqueKeptCards(), 1);
    EXPECT_EQ(Deck().KeptCards()[0]->CardData().GarageKeptInstancesCount(), 1);
    // The only kept car can't be sold, while a held one can.
    EXPECT_FALSE(Deck().CanSellCard(*Deck().KeptCards()[0]));
    EXPECT_TRUE(Deck().CanSellCard(*Deck().HeldCards()[0]));

    // Takes the kept cards away. The setup then brings in five for the match, and neither touches
    // the two held ones.
    Deck().FinaliseFirstTutorialMatch();
    EXPECT_EQ(Deck().GetNumUniqueKeptCards(), 0);
    Deck().SetupForFirstTutorialMatch();
    EXPECT_EQ(Deck().KeptCards().size(), 5u);
    EXPECT_EQ(Deck().HeldCards().size(), 2u);
}

TEST_F(DeckTest, APrizeCarIsRememberedAlsoOnceItIsSold) {
    const CardData& car = *DesignTable<CardList>()->PrizeCards().at(0);
    ReachHome();
    Give(gifts::HeldCard(car.FullDisplayNameYearInBrackets()));
    DeliverHeldCards(*this);
    // Winning the car isn't enough; it is the event below that records it.
    EXPECT_FALSE(Deck().HasHadPrizeCardWithGuid(car.Guid()));
    Route(AnalyticsEventCode::Card_Get, CardGetData{nullptr, "", &car, ""});
    EXPECT_TRUE(Deck().HasHadPrizeCardWithGuid(car.Guid()));
    Route(Card_Sell, Deck().HeldCards().at(0));
    AgreeWithServer();
    // The memory of the car must outlast both the sale and the restart.
    Restart();
    EXPECT_TRUE(Deck().HasHadPrizeCardWithGuid(car.Guid()));
}

// ---- Hands of older versions

TEST_F(DeckTest, OlderHandsMoveIntoTheStoreOnce) {
    ReachHome();
    GUID kept = Deck().KeptCards()[0]->Guid();
    Ref<PlayerHands> old = Game::Player()->PlayerHands();
    for (const char* name : {"A", "B", "C"}) {
        // The second GUID belongs to no card, so the hand has a known card in its first place and
        // an unknown one in its second.
        old->SaveUserHand(name, {kept, GUID::Generate()});
    }
    // Removes A, so B and C move up: C is now at index 1 and nothing is left at index 2.
    old->RemoveHandRecordData(old->HandRecords(PlayerHands::HAND_TYPE::USER_SAVED)[0]);
    EXPECT_EQ(CorvexPlayerPrefs::GetString("Hand1Name", ""), "C");
    EXPECT_FALSE(CorvexPlayerPrefs::HasKey("Hand2Name"));
    old->SaveUserHand("", {GUID::Generate(), kept});
    // Place 4 of the autosaved hand, which SaveHandOf then stores for the ladder as well.
    old->SetAutosaveHandRecordCardGuid(kept, 4);
    Ref<ILadderModeManager> ladders = Game::Find<ILadderModeManager>();
    WaitUntil("the ladders are known", [&] { return !ladders->Ladders().empty(); });
    GUID ladder = ladders->Ladders().front()->Id();  // the hands of other ladders are thrown away
    old->SaveHandOf({HandOwnerKind::Ladder, ladder});
    EXPECT_EQ(CorvexPlayerPrefs::GetString("LadderHand0Card4", ""), kept.ToString());
    EXPECT_EQ(CorvexPlayerPrefs::GetString("AutoSaveCard4", ""), kept.ToString());

    auto stored = [](const char* collection, const std::string& name) {
        return PlayerHandsResourceFactory::ConstructNew()->LoadHand(collection, name, Deck());
    };
    // With this version the old hands stay where they are; with 1 they move at the next start.
    CorvexPlayerPrefs::SetInt("PlayerHandsFormatVersion", -1);
    Restart();
    EXPECT_FALSE(stored("Player-Generated", "B"));

    CorvexPlayerPrefs::SetInt("PlayerHandsFormatVersion", 1);
    ExpectError("null/empty");
    Restart();
    std::shared_ptr<CardRecord> card = Deck().GetKeptCard(kept);
    // Unknown cards become gaps, and known ones stay in their places, in a hand of five.
    EXPECT_EQ(stored("Player-Generated", "B"), (CardRecordList{card, nullptr, nullptr, nullptr, nullptr}));
    EXPECT_EQ(stored("Player-Generated", ""), (CardRecordList{nullptr, card, nullptr, nullptr, nullptr}));
    EXPECT_EQ(stored("LadderMode", ladder.ToString()), (CardRecordList{nullptr, nullptr, nullptr, nullptr, card}));
    // Deleted from the new store while the old prefs still have it. The next start must not move
    // it a second time.
    PlayerHandsResourceFactory::ConstructNew()->DeleteHand("Player-Generated", "B");
    Restart();
    EXPECT_FALSE(stored("Player-Generated", "B"));

    Game::Player()->PlayerHands()->ValidateAllHandsForKeptCardChanges();
    EXPECT_FALSE(CorvexPlayerPrefs::HasKey("HandCount")) << "named hands with gaps go";
    EXPECT_TRUE(CorvexPlayerPrefs::HasKey("LadderHandCount"));
}

TEST(DeckHashTest, JoinsTheFiguresOfEachCardInTheirOrder) {
    // The added text repeats keys of the record, and the later value of a key is the one that
    // counts.
    auto text = [](const std::string& more, bool withDualLicence = false) {
        std::string hashed;
        AppendHashText(hashed,
                       *ReadRecord<CardRecordDeckHashDto>(R"({"cardDraws": 0, "cardLosses": 2, "cardRecordId": "abc",
            "cardWins": 5, "chassisMajor": 1, "chassisMinor": 0, "engineMajor": 2, "engineMinor": 3, "gearingMajor": 1,
            "gearingMinor": 0, "isRetuningDone": false, "locked": false, "racesTilService": 10, "state": 1,
            "weightMajor": 1, "weightMinor": 2, "legacyTier": -1, "tuneState": 7)" +
                                                          more + "}"),
                       withDualLicence);
        return hashed;
    };
    // The figures follow each other without separators: 0 draws, 2 losses, abc, 5 wins, 1 0
    // chassis, 2 3 engine, 1 0 gearing, false for locked, 10 races, state 1, 1 2 weight. A
    // retuning that isn't done and a tier of -1 add nothing.
    EXPECT_EQ(text(""), "02abc5102310false10112");
    // A null lock adds nothing, while a false one adds its word.
    EXPECT_EQ(text(R"(, "locked": null)"), "02abc510231010112");
    EXPECT_EQ(text(R"(, "isRetuningDone": true)"), "02abc5102310truefalse10112");
    // The fusing part is put in lower case between engine and gearing. The 7 of the tune state
    // counts only with the dual licence, and the tier of 4 comes last.
    EXPECT_EQ(text(R"(, "fusing": "Engine", "legacyTier": 4)", true), "02abc51023engine10false1011274");
    // An empty deck has a hash as well, so it can be compared like any other.
    EXPECT_EQ(ComputeDeckHash({}, false), "da39a3ee5e6b4b0d3255bfef95601890afd80709");
}

}  // namespace
}  // namespace gridlane

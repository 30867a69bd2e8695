/*
 * Checks what the analytics code makes of the game's events: the counters it keeps, the reports it
 * sends and the properties it tells about the player. Most tests start the game, route events by
 * hand instead of playing for them, and compare the reports with exact values. Time is moved with
 * Wait, and a restart stands for a new session, so ages, days and session counts can be worked out
 * from the steps. The ledger is also tried on its file alone, and the server's part by asking it
 * directly.
 */
#include "cards/card_record.h"
#include "cards/fuse_paths.h"
#include "contracts/analytics/i_ab_test_service.h"
#include "contracts/player/i_player_service.h"
#include "contracts/store/i_player_offer_service.h"
#include "engine/core/file.h"
#include "features/analytics/collector/mode_analytics.h"
#include "features/analytics/collector/purchase_ledger.h"
#include "features/analytics/collector/user_update_analytics.h"
#include "features/store/purchase/pack_get_analytic.h"
#include "features/store/purchase/store_item.h"
#include "match/events/event_gl.h"
#include "match/prizes/event_reward_data.h"
#include "match/prizes/tiered_event_prize_data.h"
#include "network/records/boot_sync_records.h"
#include "network/records/store_records.h"
#include "network/requests/analytics_requests.h"
#include "platform/analytics/parameter_forms.h"
#include "platform/corvex_player_prefs.h"
#include "tests/features/analytics/analytics_test.h"
#include "tests/server/asking_player.h"
#include "tools/play/features/deck.h"

namespace gridlane {
namespace {

using namespace testing;

class CollectorTest : public AnalyticsTest {
protected:
    static const CardRecordList& Kept() { return Game::Find<IPlayerDeckService>()->KeptCards(); }
};

TEST_F(CollectorTest, TheLedgerSumsTheLastWeekAndMonthAndIsNeverOverwritten) {
    DateTime now = Clock::UtcNow();
    TimeSpan second = TimeSpan::FromSeconds(1), week = TimeSpan::FromDays(7), month = TimeSpan::FromDays(30);
    float price = 32;
    // The price is halved before each entry, giving 16, 8, 4, 2 and 1 from the oldest to the
    // newest. As powers of two, every sum tells which purchases are in it. An age of exactly 7 or
    // 30 days still counts, one second more does not, and a purchase one second ahead of now
    // counts too.
    for (TimeSpan age : {month + second, month, week + second, week, -second}) {
        PurchaseLedger::AddPurchaseToLedger(price /= 2, now - age);
    }
    EXPECT_EQ(PurchaseLedger::SumLedgerPurchases(now).of7Days, 1 + 2);
    EXPECT_EQ(PurchaseLedger::SumLedgerPurchases(now).of30Days, 1 + 2 + 4 + 8);

    std::string text = *File::Read(PurchaseLedger::Path());
    // The broken line goes in after the first one. The sum falls from 15 to 1, the newest
    // purchase, so nothing below the broken line is counted.
    File::Write(PurchaseLedger::Path(), text.insert(text.find('\n') + 1, "torn\n"));
    EXPECT_EQ(PurchaseLedger::SumLedgerPurchases(now).of30Days, 1);

    std::filesystem::remove(PurchaseLedger::Path());
    // A directory in the file's place makes reading fail. The purchase must then be dropped with
    // an error instead of replacing what is there.
    std::filesystem::create_directory(PurchaseLedger::Path());
    ExpectError("The ledger can't be read");
    PurchaseLedger::AddPurchaseToLedger(1, now);
    EXPECT_TRUE(is_directory(PurchaseLedger::Path()));
    // Removes the directory, so that the path is free again after the test.
    std::filesystem::remove(PurchaseLedger::Path());
}

TEST_F(CollectorTest, CohortsAreForGoodAndFlagsAndThePayerAreReportedOnce) {
    // Set before the game starts, so that the configuration fetched during the start already
    // carries the value.
    Disturb(R"({"path": "remoteconfig/*", "with": {"entries": {"will_pay": "true"}}})");
    ReachHome();
    std::string cohorts = Game::Find<IABTestService>()->AnalyticsCSVCohortIDs();
    EXPECT_THAT(cohorts, MatchesRegex("Baseline[AB], (Everybody|Holdout)"));
    for (int start = 0; start < 2; ++start) {
        Route(AnalyticsEventCode::RepeatMatch);
        Wait(2s);
        Restart();
    }
    EXPECT_EQ(Game::Find<IABTestService>()->AnalyticsCSVCohortIDs(), cohorts);
    EXPECT_THAT(Reported("RepeatMatch1"), SizeIs(1));
    EXPECT_THAT(Reported("prediction_payer", "app_platform"), SizeIs(1));
    // The first start and two restarts make three sessions, yet the flag and the payer were
    // reported just once.
    EXPECT_EQ(Stats().GetInt(stats::kNumSessions, 0), 3);

    // The entry x is no cohort and is passed over. The other two are listed by date with the
    // latest first, hence B before A.
    Route(GameEventCode::Network_ReceivedCohorts, ParseJson(R"({"x": 1,
        "a": {"cohortName": "A", "cohortAssignedAt": "2024-03-01T00:00:00.000Z"},
        "b": {"cohortName": "B", "cohortAssignedAt": "2024-03-02T00:00:00.000Z"}})"));
    EXPECT_EQ(Game::Find<IABTestService>()->AnalyticsCSVCohortIDs(), "B, A");
}

TEST_F(CollectorTest, TheServerSetsNoFlagButItsTwoAndSharesPlayersOut) {
    AskingPlayer player(Server());
    // One unknown flag refuses the whole request, the known flag included. A flag can't be taken
    // back either, as the next request shows.
    EXPECT_THROW(player.Ask(SetAnalyticsFlagsRequest{{{"RepeatMatch1", true}, {"Staff", true}}}), Refusal);
    EXPECT_THROW(player.Ask(SetAnalyticsFlagsRequest{{{"RepeatMatch1", false}}}), Refusal);
    for (int twice = 0; twice < 2; ++twice) {
        // Asking twice gives the same value, and no other bit is set, so the refused requests have
        // left nothing behind.
        EXPECT_EQ(player.Ask(SetAnalyticsFlagsRequest{{{"Match2HighScore", true}}})->user->flags, 1 << 28);
    }

    std::map<std::string, int> players;
    for (int i = 0; i < 100; ++i) {
        AskingPlayer other(Server());
        other.Do([](Call& call) {
            GameSyncResponseDto answer;
            BootSyncPart::AddAll(call, answer);
        });
        for (const auto& cohort : *other->Get<UserDto>().cohorts) {
            ++players[*cohort->cohortName];
        }
    }
    // The bounds are wide, 30 to 70 and 1 to 25 of the 100 players. A cohort nobody joined reads
    // as 0 and fails.
    EXPECT_NEAR(players["BaselineA"], 50, 20);
    EXPECT_NEAR(players["Holdout"], 13, 12);
}

TEST_F(CollectorTest, ContextsDoNotNestAndCountersGoWithTheirEventOrTheSave) {
    ReachHome();
    IAnalyticsService& analytics = *Game::Find<IAnalyticsService>();
    Game::SetRequestContext(RequestAnalyticsContext::Offer, "1", "");
    analytics.StartRequestContext(RequestAnalyticsContext::BatchSell, "2", "");
    // A context started inside another is ignored, so the ID stays 2. A single end then leads back
    // to 1, the one set before.
    analytics.StartRequestContext(RequestAnalyticsContext::SellCard, "3", "");
    EXPECT_EQ(Game::RequestContextId(), "2");
    analytics.EndRequestContext();
    EXPECT_EQ(Game::RequestContextId(), "1");
    analytics.StartRequestContext(RequestAnalyticsContext::BatchSell, "2", "");
    Game::SetRequestContext(RequestAnalyticsContext::Upgrade, "4", "");
    analytics.EndRequestContext();
    EXPECT_EQ(Game::RequestContextId(), "4") << "what was asked for meanwhile has its own reason";

    GUID gone = GUID::Generate();
    GUID running = Game::Find<IEventModeManager>()->Events().at(0)->Id();
    // Only the wins of the vanished event may go. Its views stay, and so does the counter of an
    // event that is still running.
    for (const std::string& key : {stats::NumWins(gone), stats::NumViews(gone), stats::NumWins(running)}) {
        Stats().SetInt(key, 1);
    }
    Restart();
    // Gives the restarted game time to sort out the old counters.
    Wait(5s);
    EXPECT_FALSE(Stats().HasKey(stats::NumWins(gone)));
    EXPECT_TRUE(Stats().HasKey(stats::NumViews(gone)) && Stats().HasKey(stats::NumWins(running)));
    Route(GameEventCode::SaveGameDeleted);
    // Opens the stats anew by name, so the check does not lean on the object that the service
    // holds.
    EXPECT_EQ(Prefs(AnalyticsCollector::kStatsName, false).Count(), 0);
}

TEST_F(CollectorTest, TimeInTheGameAddsUpOverTheFirstThreeDays) {
    ReachHome();
    // The properties are read before quitting, so the time away and the restart affect only the
    // following call.
    auto minutesAfter = [&](Duration playing, Duration away) {
        Wait(playing);
        Route(AnalyticsEventCode::UserUpdate);
        Json told = UserProperties();
        Quit();
        Wait(away);
        Restart();
        auto minutes = [&](const char* key) { return std::stoi(told[key].get<std::string>()); };
        return std::vector{minutes("TimeInGameDay0"), minutes("TimeInGameDay1"), minutes("TimeInGameDay2")};
    };
    // A day not yet reached shows the total so far, which is why all three values are alike.
    EXPECT_THAT(minutesAfter(5min, 1h), ElementsAre(5, 5, 5));
    EXPECT_THAT(minutesAfter(3min, 24h), ElementsAre(8, 8, 8));
    // The 24 hours away have started the second day: the first stays at 8, and the others grow by
    // 10 to 18.
    EXPECT_THAT(minutesAfter(10min, 48h), ElementsAre(8, 18, 18));
    // About 73 hours after the start the three days are over, and another ten minutes change
    // nothing.
    EXPECT_THAT(minutesAfter(10min, 1h), ElementsAre(8, 18, 18));
    // One for the first start and one each after 24 and 48 hours away; an hour's absence brings
    // none.
    EXPECT_THAT(Reported("DailyUpdate"), SizeIs(3));
}

TEST_F(CollectorTest, TheDeckIsToldByItsFiveBestAndASaleByWhetherTheCardIsNew) {
    // Eleven cards in an otherwise empty garage, enough for the sum of the five best below.
    Give(gifts::Level(300), gifts::EmptyGarage(), gifts::CardsOfTier(1, 7), gifts::CardsOfTier(4, 4));
    ReachHome();
    std::vector<int> ratings;
    for (const auto& card : Kept()) {
        ratings.push_back(card->CardData().HandRating());
    }
    std::ranges::sort(ratings, std::greater());
    EXPECT_THAT(UserProperties(),
                Says({{"IdealHandPoints", std::to_string(std::reduce(ratings.begin(), ratings.begin() + 5))},
                      {"TopCardPoints", std::to_string(ratings[0])},
                      {"CarsOwnedSRare", "4"},
                      {"ClubName", ""}}));
    AnalyticsPayload empty;
    // Without cards the best hand is worth 0, and 0 less the given 30 makes -30.
    UserUpdateAnalytics::AddPlayerDeckPayload(empty, {}, 30);
    EXPECT_THAT(ToJson(empty), Says({{"IdealHandDifference", "-30"}, {"MostPlayedCard", "None"}}));

    // Lets the garage's cards grow old enough not to count as new. The held card is given only
    // afterwards.
    Wait(11min);
    Give(gifts::CardsOfTier(5, 1, CardServerState::kHeld));
    DeliverHeldCards(*this);
    CardRecordList sold{Game::Find<IPlayerDeckService>()->HeldCards().at(0)};
    for (int tier : {1, 4}) {
        sold.push_back(*std::ranges::find(Kept(), tier, &CardRecord::EconomicTier));
    }
    // Three cards are sold but two reports expected: the sale of the tier 1 card is not told.
    for (const auto& card : sold) {
        Route(UIEventCode::Card_Sell, card);
    }
    EXPECT_THAT(Reported("CardDecision"), ElementsAre(Says({{"NewCard", "True"}, {"CardTier", "5"}}),
                                                      Says({{"NewCard", "False"}, {"CardTier", "4"}})));
}

TEST_F(CollectorTest, OffersPacksAndAdvertsAreToldWithTheirPricesAndTimes) {
    ReachHome();
    // Works on a copy, so the game's own offer is untouched. Its fresh Guid has no earlier views,
    // hence NumViews 1.
    auto offer = std::make_shared<OfferData>(*Game::Find<IPlayerOfferService>()->AvailableOffers()->at(0));
    offer->Guid = GUID::Generate();
    offer->CardPackGuid = {};  // nothing to open
    offer->OfferType = OfferData::Type::Offer;
    offer->ExpiryDateTime = Game::ServerTime() + TimeSpan::FromSeconds(7507);
    Route(AnalyticsEventCode::Offer_Viewed, offer);
    Route(GameEventCode::PlayerOffers_OfferClaimed, OfferClaimedData{offer, CurrencyType::Gold, {}, {}});
    EXPECT_THAT(LastReported("Offer.Claimed"), Says({{"NumViews", "1"}, {"TimeRemaining", "7507"}}));

    auto pack =
        std::make_shared<CardPackData>(GUID::Generate(), "", "", "", "PREMIUM_1", nullptr, PackRewards{.freeSlots = 2});
    auto item = std::make_shared<StoreSingleItem>(pack, nullptr, "Store");
    Route(AnalyticsEventCode::Generic_Event, std::make_shared<PackGetAnalytic>(std::make_shared<PurchaseRequestPackage>(
                                                 item, CurrencyType::Gold, false, "")));
    Route(UIEventCode::CardPack_Get, CardPackGetData{pack, CurrencyType::Free, "Prize"});
    std::vector<std::string> story = StoryOf();
    // Only the end of the story matters. The slots are told before the pack that was bought, but
    // after the one that was free.
    EXPECT_THAT(std::vector(story.end() - 5, story.end()),
                ElementsAre("Slot.Received", "Pack.Get", "UserUpdate", "Pack.Get", "Slot.Received"));
    EXPECT_THAT(Reported("Pack.Get"),
                ElementsAre(Says({{"Total", "1"}, {"CurrencyCost", "0.00"}, {"PackRebuy", "False"}}),
                            Says({{"Total", "2"}, {"CurrencyCost", "None"}})));
    // Both packs raise Total, but just one of them counts as premium, and the other does not turn
    // up as standard.
    EXPECT_THAT(UserProperties(), Says({{"PremiumPacks", "1"}, {"StandardPacks", "0"}}));

    Route(AnalyticsEventCode::WatchedAd, WatchedAdData{1, 0, "Gold"});
    Wait(90min);
    Route(AnalyticsEventCode::WatchedAd, WatchedAdData{2, 50, "Upgrade", {{"Erle", "2", "Engine", "1"}}});
    // The first advert has no predecessor, so its hours are N/A, and an amount of 0 becomes an
    // empty text. The second comes 90 minutes later, which makes 1.50.
    EXPECT_THAT(Reported("WatchedAd"),
                ElementsAre(Says({{"AdReward", ""}, {"HoursSinceLastAd", "N/A"}, {"CarType", "N/A"}}),
                            Says({{"AdReward", "50"}, {"HoursSinceLastAd", "1.50"}, {"CarType", "Erle"}})));

    Route(AnalyticsEventCode::Currency_Given,
          AnalyticsPayload{{"CurrencyType", "FestivalPasses"}, {"Source", "Ladder"}, {"ID", "7"}});
    // For this currency the given source and ID are not passed on: Ladder becomes EventPrize, and
    // the 7 is dropped.
    EXPECT_THAT(LastReported("CurrencyReceived"), Says({{"Source", "EventPrize"}, {"ID", ""}}));
}

TEST_F(CollectorTest, AnEventsPrizeClosesItsCountersAndNumbersPrizesOfOneKind) {
    ReachHome();
    GUID event = GUID::Generate();
    Stats().SetInt(stats::NumWins(event), 2);
    Stats().SetString(stats::kCurrentEventId, event.ToString());
    // Clearing with an event still open counts as one match not won. The second round finds none
    // open; otherwise the win rate below would be 50, not 66.
    for (int twice = 0; twice < 2; ++twice) {
        Route(AnalyticsEventCode::EventMatch_ClearCurrentEvent);
    }
    auto reward = std::make_shared<EventRewardData>(OptionalRecords<CardRecordDto>(), OptionalRecords<CardRecordDto>(),
                                                    OptionalList<OptionalText>());
    reward->m_leaderboardPosition = 1;
    for (int claim = 0; claim < 3; ++claim) {
        Route(GameEventCode::Events_ClaimPrizesFinished, EventsClaimPrizesFinishedData{event, reward, "A"});
    }
    // Two wins in three matches are 66 percent, rounded down. The first claim also removes the
    // counters, so the second finds 0.
    EXPECT_THAT(Reported("Event.ClaimPrize"),
                ElementsAre(Says({{"Winrate", "66"}, {"Position", "1"}}), Says({{"Winrate", "0"}}), _));
    // Three claims in first place add 10 each to EVENT_WIN10, while the other two stop at 100.
    for (auto [achievement, percent] : {std::pair("EVENT_TOP10", 100), {"EVENT_WIN", 100}, {"EVENT_WIN10", 30}}) {
        EXPECT_EQ(CorvexPlayerPrefs::GetInt(achievement, 0), percent) << achievement;
    }

    TieredEventPrizeData prizes;
    for (int cash : {100, 200}) {
        prizes.m_defaultPrizes.push_back(std::make_shared<EventPrizeData>(PrizeType::Cash, cash, GUID::Invalid));
    }
    AnalyticsPayload payload;
    ModeAnalytics::AddEventTieredPrizes(payload, prizes, 1);
    // The second prize of the same kind gets a number in its key, or it would collide with the
    // first.
    EXPECT_THAT(ToJson(payload), Says({{"PrizeCash", "100"}, {"PrizeCash_2", "200"}}));
}

}  // namespace
}  // namespace gridlane

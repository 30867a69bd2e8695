/*
 * Checks what time does to cards: the price of skipping a fuse, races given back by servicing, and
 * which cards go on being ticked; after that, which cards may be fused or retuned. The timed tests
 * write a moment relative to kNow into a record, build a CardRecord from it and read the outcome,
 * so a negative number of seconds means that the moment is past. Where time has to pass, the test
 * moves the stopped clock, which StoppedClock hands to the card and the updater as the server's
 * time.
 */
#include "cards/card_record_offline_data.h"
#include "cards/card_record_updater.h"
#include "cards/fuse_paths.h"
#include "cards/query/card_filtering_manager.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/game/i_server_date_time_service.h"
#include "engine/core/preferences.h"
#include "foundation/dependency_injector.h"
#include "tests/cards/design_cards.h"

namespace gridlane {
namespace {

class CardTimersTest : public DesignCardsTest {
protected:
    /// A card whose engine is being fused from that stage to the next, with that many seconds left.
    static CardRecord Fusing(const CardData& car, int stage, double secondsLeft) {
        CardRecordDto record = Kept(car);
        // engineMajor counts from one and already names the stage being fused to, so a fuse from
        // stage 0 is written as 2.
        record.engineMajor = stage + 2;
        record.fusing = "engine";
        record.fuseCompletesAt = After(secondsLeft);
        return CardRecord(record);
    }
};

TEST_F(CardTimersTest, TheRestOfAFuseCostsItsShare) {
    for (int tier = 1; tier <= kNumTiers; ++tier) {
        for (int stage : {0, 1}) {
            SCOPED_TRACE(fmt::format("tier {}, stage {}", tier, stage));
            const UpgradeStage& gate = Car(tier).TierData().UpgradeStages()[stage];
            auto price = [&](double share) {
                return Fusing(Car(tier), stage, gate.m_fuseGateTime * share).GetCurrentFuseSkipCost(kNow);
            };
            EXPECT_EQ(price(1), gate.m_fuseSkipCost);
            EXPECT_EQ(price(0.75), gate.m_fuseSkipCost) << "not yet less than three quarters";
            // Half the time left costs half the price, rounded up to a multiple of ten by
            // whole-number division: 250 / 2 = 125, then 134 / 10 = 13, so 130.
            EXPECT_EQ(price(0.5), (gate.m_fuseSkipCost / 2 + 9) / 10 * 10);
            EXPECT_EQ(price(0.001), 10);
            EXPECT_EQ(price(0), 0);
            EXPECT_EQ(price(-1), 0) << "never a gift";
        }
    }
    EXPECT_EQ(Fusing(Car(1), -1, 60).GetCurrentFuseSkipCost(kNow), 0) << "a part that can't have been fused";
}

TEST_F(CardTimersTest, RacesComeBackOneByOne) {
    const CardTierData& tier = Car(2).TierData();
    struct Case {
        int missing;
        double periods;
        int back;
    };
    // A race returns only when more than a whole period has gone by since the record's time:
    // exactly 1 gives none, 1.01 gives one. What is missing caps the number, so 3.2 periods bring
    // back 3 of 5 but only 2 of 2.
    for (const Case& c :
         std::initializer_list<Case>{{2, 0.5, 0}, {2, 1, 0}, {2, 1.01, 1}, {2, 3.2, 2}, {5, 3.2, 3}, {0, 9, 0}}) {
        SCOPED_TRACE(fmt::format("{} missing, {} periods", c.missing, c.periods));
        CardRecordDto record = Kept(Car(2));
        record.racesTilService = tier.ServiceInterval() - c.missing;
        record.serviceCompletesAt = After(-tier.ServiceTime() * c.periods);
        CardRecord card(record);
        EXPECT_EQ(card.ServiceInterval(), *record.racesTilService + c.back);
        // The card's time lies one period after the record's, plus one more for each race given
        // back. With 5 missing and 3.2 periods gone that is 1 + 3 - 3.2 = 0.8 periods ahead of
        // kNow.
        EXPECT_EQ(card.ServiceCompletesAtDateTime(),
                  kNow + TimeSpan::FromSeconds(tier.ServiceTime() * (1 + c.back - c.periods)));
    }
}

class StoppedClock : public Object, public IServerDateTimeService {
public:
    DateTime GetServerDateTime() const override { return Clock::UtcNow(); }
};

TEST_F(CardTimersTest, ACardIsTickedUntilAllItsRacesAreBack) {
    const CardTierData& tier = Car(2).TierData();
    CardRecordDto record = Kept(Car(2));
    record.racesTilService = 0;
    record.serviceCompletesAt = After(0);
    CardRecord card(record);
    EXPECT_TRUE(card.RequiresService());
    EXPECT_FALSE(card.EligableForPicking());
    StoppedClock clock;
    int hours = 0;
    while (card.UpdateTick(*DesignTable<CardTierList>(), clock)) {
        Clock::StopAt(kNow + TimeSpan::FromHours(++hours));
    }
    EXPECT_EQ(card.ServiceInterval(), tier.ServiceInterval());
    // A race isn't back at the very end of its period, so the tiny addend lifts a whole number of
    // hours by one: 10800 s give 3 + 1e-9, hence 4, while 12000 s give 3.33 and also 4.
    EXPECT_EQ(hours, static_cast<int>(std::ceil(tier.ServiceInterval() * tier.ServiceTime() / 3600.0 + 1e-9)));
    EXPECT_FALSE(card.IsServiceTimeSet());
}

TEST_F(CardTimersTest, TheUpdaterKeepsOnlyCardsThatMissRaces) {
    auto clock = std::make_shared<StoppedClock>();
    LightDependencyInjector injector;
    injector.Bind<IServerDateTimeService>(clock);
    injector.Bind<CardTierList>(DesignTable<CardTierList>());
    CardRecordUpdater updater(injector);
    std::vector<std::weak_ptr<CardRecord>> cards;
    for (int missing : {0, 1, 2}) {
        CardRecordDto record = Kept(Car(1));
        *record.racesTilService -= missing;
        record.serviceCompletesAt = After(0);
        // This pointer dies at the end of the pass and the list holds weak ones, so a card that is
        // alive later is kept by the updater.
        auto card = std::make_shared<CardRecord>(record);
        updater.Add(card);
        updater.Add(card);
        cards.push_back(card);
    }
    auto kept = [&] {
        updater.Update();
        return std::ranges::count_if(cards, [](const auto& card) { return !card.expired(); });
    };
    EXPECT_EQ(kept(), 2);
    Clock::StopAt(kNow + TimeSpan::FromSeconds(Car(1).TierData().ServiceTime() + 1));
    EXPECT_EQ(kept(), 1);
    // The last card still misses a race, so it takes Remove to free it, and one call is enough
    // although it was added twice.
    updater.Remove(*cards.back().lock());
    EXPECT_EQ(kept(), 0);
}

TEST_F(CardTimersTest, FusesAreRememberedUntilTheNextStart) {
    CardRecord card = Fusing(Car(1), 0, 60);
    CardRecordOfflineData::AddCardRecordOfflineData(Fusing(Car(1), 0, 10));
    CardRecordOfflineData::AddCardRecordOfflineData(card);
    EXPECT_EQ(CardRecordOfflineData::GetCardRecordOfflineData()->size(), 2u);
    EXPECT_EQ(CardRecordOfflineData::OfflineDataLookup().at(card.Guid()).fuseCompletesAtDateTime,
              kNow + TimeSpan::FromSeconds(60));
    EXPECT_EQ(Preferences::GetText("CardRecordOfflineData").find(R"([{"guid":")"), 0u);
    // The store is reached through static calls and outlives the test, so emptying it also leaves
    // no entries behind for others to count.
    CardRecordOfflineData::SetCardRecordOfflineData({});
    EXPECT_EQ(Preferences::GetText("CardRecordOfflineData"), "[]");
}

class FuseSlot : public ICardFuseSlot {
public:
    explicit FuseSlot(CardRecordList cards) : dropped(std::move(cards)) {}
    const CardRecordList& DroppedCardRecords() const override { return dropped; }
    int NumberOfCardsDropped() const override {
        return static_cast<int>(dropped.size() - std::ranges::count(dropped, nullptr));
    }
    void SetNumberOfCardsRequired(int count) override { required = count; }
    void ClearCards() override { dropped.assign(3, nullptr); }
    void AttachCard(const std::shared_ptr<CardRecord>& card) override { dropped[0] = card; }

    CardRecordList dropped;
    int required = 0;
};

TEST_F(CardTimersTest, ALegendaryThatThePlayerHasTwiceFusesAlone) {
    auto fused = Card(Car(7));
    auto twin = Card(Car(7));
    auto single = Card(Car(7, 1));
    auto common = Card(Car(1));
    CardRecordList fuseable{common, single, twin};
    CardFilteringManager queries;
    DuplicateLegendariesFusePath path(&queries);
    // The one call that hands the path the card being fused; it comes before CanDoFuse and
    // OnCardAttachedToFuseSlot, which are given no more than the offered cards. It moves the twin
    // to the front and leaves the others in order.
    path.SelectFuseableCards(*fused, {fused, twin, single, common}, fuseable);
    EXPECT_EQ(fuseable, (CardRecordList{twin, common, single}));
    EXPECT_TRUE(path.CanDoFuse({nullptr, twin, nullptr}));
    EXPECT_FALSE(path.CanDoFuse({single, nullptr, nullptr}));
    EXPECT_FALSE(path.CanDoFuse({common, twin, nullptr}));
    FuseSlot slot({common, twin, nullptr});
    // With a twin among the cards the path empties the slot, puts the twin back alone and asks for
    // one card; without a twin it asks for three.
    path.OnCardAttachedToFuseSlot(slot);
    EXPECT_EQ(slot.dropped, (CardRecordList{twin, nullptr, nullptr}));
    EXPECT_EQ(slot.required, 1);
    FuseSlot ordinary({common, nullptr, nullptr});
    path.OnCardAttachedToFuseSlot(ordinary);
    EXPECT_EQ(ordinary.required, 3);

    StandardFusePath standard;
    EXPECT_TRUE(standard.CanDoFuse({common, single, twin}));
    EXPECT_FALSE(standard.CanDoFuse({common, single, nullptr}));
}

TEST_F(CardTimersTest, WhatCanBeFusedAndRetuned) {
    UpgradeData full{0, 3};
    EXPECT_FALSE(Card(Car(1))->CanBeRetuned());
    EXPECT_FALSE(Card(Car(1), full, full, full)->CanBeRetuned()) << "there is nothing to spread anew";
    EXPECT_TRUE(Card(Car(1), full, full, {0, 2})->CanBeRetuned());
    EXPECT_TRUE(Card(Car(1), full)->CanBeFused());
    EXPECT_FALSE(Card(Car(1), {0, 2})->CanBeFused());
    EXPECT_TRUE(Card(Car(1), {1, 0})->FuseCompleted());
    // Fuse levels 2 + 2 + 1 = 5 are the end. The chassis has filled its stage and stands before a
    // gate, yet neither a fuse nor a step is left for it.
    auto finished = Card(Car(1), {2, 3}, {2, 3}, {1, 3});
    EXPECT_TRUE(finished->IsFullyUpgraded());
    EXPECT_FALSE(finished->CanBeFused());
    EXPECT_FALSE(finished->CanBeUpgraded());
    EXPECT_EQ(finished->CurrentFuseLevelSum(), 5);
    EXPECT_FALSE(CardRecord(Car(1), true).CanBeUpgraded()) << "a stock card is only shown";
}

}  // namespace
}  // namespace gridlane

#include "cards/tables/card_tier_list.h"
#include "game/i_server_date_time_service.h"
#include "tests/cards/design_cards.h"

namespace gridlane {
namespace {

class CardTimersTest : public DesignCardsTest {
protected:
    /// A card whose engine is being fused out of that stage, with so many seconds left.
    static CardRecord Fusing(const CardData& car, int stage, double secondsLeft) {
        CardRecordDto record = Kept(car);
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
    for (const Case& c :
         std::initializer_list<Case>{{2, 0.5, 0}, {2, 1, 0}, {2, 1.01, 1}, {2, 3.2, 2}, {5, 3.2, 3}, {0, 9, 0}}) {
        SCOPED_TRACE(fmt::format("{} missing, {} periods", c.missing, c.periods));
        CardRecordDto record = Kept(Car(2));
        record.racesTilService = tier.ServiceInterval() - c.missing;
        record.serviceCompletesAt = After(-tier.ServiceTime() * c.periods);
        CardRecord card(record);
        EXPECT_EQ(card.ServiceInterval(), *record.racesTilService + c.back);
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
    EXPECT_EQ(hours, static_cast<int>(std::ceil(tier.ServiceInterval() * tier.ServiceTime() / 3600.0 + 1e-9)));
    EXPECT_FALSE(card.IsServiceTimeSet());
}

TEST_F(CardTimersTest, WhatCanBeFusedAndRetuned) {
    UpgradeData full{0, 3};
    EXPECT_FALSE(Card(Car(1))->CanBeRetuned());
    EXPECT_FALSE(Card(Car(1), full, full, full)->CanBeRetuned()) << "there is nothing to spread anew";
    EXPECT_TRUE(Card(Car(1), full, full, {0, 2})->CanBeRetuned());
    EXPECT_TRUE(Card(Car(1), full)->CanBeFused());
    EXPECT_FALSE(Card(Car(1), {0, 2})->CanBeFused());
    EXPECT_TRUE(Card(Car(1), {1, 0})->FuseCompleted());
    auto finished = Card(Car(1), {2, 3}, {2, 3}, {1, 3});
    EXPECT_TRUE(finished->IsFullyUpgraded());
    EXPECT_FALSE(finished->CanBeFused());
    EXPECT_FALSE(finished->CanBeUpgraded());
    EXPECT_EQ(finished->CurrentFuseLevelSum(), 5);
    EXPECT_FALSE(CardRecord(Car(1), true).CanBeUpgraded()) << "a stock card is only shown";
}

}  // namespace
}  // namespace gridlane

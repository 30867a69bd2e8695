/*
 * Checks how upgrade steps change a card's figures, prices and sale value, mostly across the cars
 * or tiers of the design tables. Cards are brought to a state in one go through Card or
 * ApplyUpgradesForBatchResolve, or step by step with PerformUpgrade, and then compared with their
 * car or with an earlier state. A part's place is an UpgradeData of stage and step, both counted
 * from zero: three steps fill a stage, and a fuse then leads from {0, 3} to {1, 0}, which changes
 * no figures but opens the next steps.
 */
#include "cards/tables/card_tier_list.h"
#include "tests/cards/design_cards.h"

namespace gridlane {
namespace {

using enum CardUpgradeType;

class CardUpgradesTest : public DesignCardsTest {};

TEST_F(CardUpgradesTest, EveryStepMakesEveryCarBetter) {
    HeardLog log;
    for (const CardData* car : DesignTable<CardList>()->AllCards()) {
        SCOPED_TRACE(car->FullDisplayName());
        CardDisplayStats last = Card(*car)->DisplayStats();
        EXPECT_EQ(last.m_displayTopSpeed, car->TopSpeed());
        for (int stage = 0; stage < UpgradeData::kMaxStages; ++stage) {
            auto card = Card(*car, {stage, 3}, {stage, 3});
            const CardDisplayStats& stats = card->DisplayStats();
            EXPECT_LT(stats.m_display0to60, last.m_display0to60 + 0.001f);
            EXPECT_GE(stats.m_displayTopSpeed, last.m_displayTopSpeed);
            EXPECT_LT(card->Mass(), car->Mass());
            last = stats;
        }
        if (car->TopSpeed() > 60) {
            EXPECT_LT(last.m_display0to60, car->ZeroTo60Time());
        }
        EXPECT_LT(last.m_displayTopSpeed, car->TopSpeed() * 1.6f);
        // These levels stop short of the fuse gate at 3, so the preview is of a real step. A card
        // that doesn't reach 60 mph has no time to improve, and its change must be exactly 0.
        for (int engine : {0, 1, 2}) {
            auto card = Card(*car, {0, engine});
            for (CardUpgradeType part : {Engine, Weight}) {
                float change = card->CalculatePotentialUpgradeDelta(part).zeroTo60;
                EXPECT_TRUE(card->TopSpeed() >= 60 ? change < 0 : change == 0) << change;
            }
        }
    }
    EXPECT_THAT(log.Lines(), ::testing::IsEmpty());
}

TEST_F(CardUpgradesTest, TheHigherOfTwoSpeedsTakesLonger) {
    for (const CardData* car : DesignTable<CardList>()->AllCards()) {
        for (int engine = 0; engine <= 9; ++engine) {
            auto card = Card(*car, {UpgradeData::GetStageIndex(engine), UpgradeData::GetSubStageIndex(engine)}, {1, 1});
            // Both comparisons must agree: a second point at 50 mph has to be reached before 60,
            // and one at 70 after it, whatever the engine level.
            EXPECT_EQ(card->AccelPoint2Speed() > 60, card->AccelPoint2Time() > card->ZeroTo60Time())
                << car->FullDisplayName() << " with engine " << engine;
        }
    }
    const CardData& slow = *std::ranges::min(DesignTable<CardList>()->AllCards(), {}, [](const CardData* car) {
        return std::abs(car->TopSpeed() - 56);  // doesn't reach 60 mph by itself
    });
    auto upgraded = Card(slow, {1, 3}, {1, 3});
    EXPECT_GT(upgraded->TopSpeed(), 60);
    EXPECT_LT(upgraded->ZeroTo60Time(), 30);
}

TEST_F(CardUpgradesTest, ChassisOnlyHelpsInCorners) {
    auto card = Card(Car(4), {}, {}, {2, 3});
    EXPECT_EQ(card->ZeroTo60Time(), Car(4).ZeroTo60Time());
    EXPECT_EQ(card->TopSpeed(), Car(4).TopSpeed());
    EXPECT_GT(card->Handling(), Car(4).Handling());
}

TEST_F(CardUpgradesTest, WhatNoRunCanTellStaysAsTheCarsOwn) {
    // A car that never reaches 70 mph, and one on tyres that don't exist.
    CardTestData slow{.zeroTo60Time = 20,
                      .accelPoint2Time = 30,
                      .accelPoint2Speed = 62,
                      .timeToTopSpeed = 40,
                      .topSpeed = 65,
                      .sixtyTo0Distance = 40,
                      .width = 1.6f,
                      .height = 1.5f,
                      .Cd = 0.4f,
                      .handling = 60,
                      .mass = 900};
    CardData car;
    car.SetTestData(slow);
    CardRecord card(car);
    card.ApplyUpgradesForBatchResolve({UpgradeData{0, 1}, UpgradeData(), UpgradeData(), UpgradeData()});
    EXPECT_EQ(card.AccelPoint2Speed(), car.AccelPoint2Speed());
    EXPECT_GT(card.TopSpeed(), car.TopSpeed());
    HeardLog log;
    // An unknown tyre takes back the engine step's gain as well: the top speed, raised a moment
    // ago, is the car's own again.
    card.SetTyreType("Wooden");
    EXPECT_EQ(card.TopSpeed(), car.TopSpeed());
    EXPECT_EQ(card.ZeroTo60Time(), car.ZeroTo60Time());
    EXPECT_THAT(log.Lines(), ::testing::Contains(::testing::HasSubstr("tyre: Wooden")));
}

TEST_F(CardUpgradesTest, EachStepHasItsPriceInEveryTier) {
    for (int tier = 1; tier <= kNumTiers; ++tier) {
        SCOPED_TRACE(tier);
        CardRecord card(Kept(Car(tier)));
        const CardTierData& costs = Car(tier).TierData();
        float paid = 0;
        for (int stage = 0; stage < UpgradeData::kMaxStages; ++stage) {
            for (int step = 0; step < 3; ++step) {
                // The price has to be read before PerformUpgrade, which moves the card on to the
                // price of the following step.
                EXPECT_EQ(card.GetNextUpgradeCost(Weight), costs.UpgradeStages()[stage].m_subStageCosts[step]);
                EXPECT_FALSE(card.IsNextUpgradeCardFusion(Weight));
                paid += card.GetNextUpgradeCost(Weight);
                card.PerformUpgrade(Weight);
            }
            EXPECT_EQ(card.GetUpgradeData(Weight), (UpgradeData{stage, 3}));
            if (stage == 2) {
                break;
            }
            EXPECT_TRUE(card.IsNextUpgradeCardFusion(Weight));
            EXPECT_TRUE(card.CanUpgrade(Weight));
            EXPECT_EQ(card.GetNextUpgradeCost(Weight), costs.UpgradeStages()[stage].m_fuseGateCost);
            paid += card.GetNextUpgradeCost(Weight);
            float mass = card.Mass();
            card.PerformUpgrade(Weight);
            EXPECT_EQ(card.GetUpgradeData(Weight), (UpgradeData{stage + 1, 0}));
            EXPECT_EQ(card.Mass(), mass) << "a fuse only opens the next stage";
        }
        EXPECT_FALSE(card.CanUpgrade(Weight)) << "no fuse gate ends the last stage";
        EXPECT_EQ(card.GetNextUpgradeCost(Weight), 0);
        // Three stages of three steps; the two fuses on the way are paid for but take up no slot.
        EXPECT_EQ(card.UpgradeSlotsUsed(), 9);
        // PerformUpgrade keeps the sale value current without a further call. The share is rounded
        // up once, over the whole sum: 1010 paid at a value of 0.25 would add 252.5, so 253.
        EXPECT_EQ(card.SaleValue(), Car(tier).SaleValue() + static_cast<int>(std::ceil(paid * costs.UpgradeValue())));
    }
}

TEST_F(CardUpgradesTest, APreviewTellsWhatTheNextStepBrings) {
    auto card = Card(Car(5), {1, 1}, {0, 2}, {0, 3});
    for (CardUpgradeType part : {Engine, Weight}) {
        CardUpgradeDelta delta = card->CalculatePotentialUpgradeDelta(part);
        // The step is really made, but on a copy, so that the card is unchanged when the other
        // part's turn comes.
        CardRecord upgraded(Car(5));
        upgraded.Copy(*card);
        upgraded.PerformUpgrade(part);
        EXPECT_FLOAT_EQ(delta.zeroTo60, upgraded.ZeroTo60Time() - card->ZeroTo60Time());
        EXPECT_FLOAT_EQ(delta.topSpeed, upgraded.TopSpeed() - card->TopSpeed());
        EXPECT_FLOAT_EQ(delta.handling, upgraded.Handling() - card->Handling());
        EXPECT_FLOAT_EQ(delta.mass, upgraded.Mass() - card->Mass());
        EXPECT_LT(delta.zeroTo60, 0);
    }
    EXPECT_EQ(card->CalculatePotentialUpgradeDelta(Chassis).handling, 0) << "a fuse comes next";
    // {0, 3} and {1, 0} share lookup index 3, so a gain here must come from the step after the
    // fuse, {1, 1}.
    EXPECT_GT(card->CalculatePotentialUpgradeDelta(Chassis, UpgradeData{1, 0}).handling, 0);
}

TEST_F(CardUpgradesTest, StepsAndLevelsFollowEachOther) {
    const CardTierData& tier = Car(1).TierData();
    UpgradeData upgrade;
    std::string steps;
    for (int i = 0; i < 12; ++i) {
        UpgradeData next = upgrade.GetNextUpgradeData(tier);
        // The twelfth place, 3.3, has no successor and yields itself; from the others, a step on
        // and a step back must end where they began.
        EXPECT_EQ(next == upgrade ? upgrade : next.GetPreviousUpgradeData(), upgrade);
        steps += upgrade.DisplayString() + "=" + std::to_string(upgrade.GetUpgradeLookupIndex()) + " ";
        upgrade = next;
    }
    // The index is stage * 3 + step, so 1.3 and 2 both give 3, as a fuse changes no figures. The
    // text counts stages from one.
    EXPECT_EQ(steps, "1=0 1.1=1 1.2=2 1.3=3 2=3 2.1=4 2.2=5 2.3=6 3=6 3.1=7 3.2=8 3.3=9 ");
    for (int level : {0, 1, 3, 4, 6, 9}) {
        EXPECT_EQ((UpgradeData{UpgradeData::GetStageIndex(level), UpgradeData::GetSubStageIndex(level)})
                      .GetUpgradeLookupIndex(),
                  level);
    }
    EXPECT_EQ(UpgradeData::GetStageIndex(3), 0) << "the end of a stage, not the start of the next";
}

}  // namespace
}  // namespace gridlane

// What upgrades cost, and how they change a card's figures.
#include <algorithm>
#include <cmath>
#include <numeric>

#include "cards/card_record.h"
#include "cards/card_upgrade_resolver.h"
#include "cards/tables/card_tier_list.h"
#include "cards/tables/card_upgrade_library.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {

namespace {

constexpr CardUpgradeType kParts[] = {CardUpgradeType::Engine, CardUpgradeType::Weight, CardUpgradeType::Chassis,
                                      CardUpgradeType::Gearing};

/// Scales the car's own figure by what the upgrades change in the test drive. If one of the two drives didn't reach the
/// measured speed, the figure stays as it is.
float Scaled(float figure, float upgraded, float base) {
    // Only the ratio of the two drives counts, so the test drive needn't match the car's own
    // figure. A car with 120 mph whose drives reach 110 before and 121 after gets 120 * 121 / 110
    // = 132. A base of zero makes the result infinite or not a number, which the next line
    // catches.
    float scaled = figure * upgraded / base;
    return upgraded != 0 && std::isfinite(scaled) ? scaled : figure;
}

/// As in CardData::ZeroTo60Time, a car that never gets there has the time to its top speed.
float TimeTo60(const CardUpgradeResult& drive) {
    return drive.m_0to60time != 0 ? drive.m_0to60time : drive.m_timeToTopSpeed;
}

}  // namespace

// The table holds percentages: 12.5 becomes 0.125. Without the table, the upgrade has no effect.
float CardRecord::UpgradeFraction(CardUpgradeType part, int lookupIndex) const {
    auto* library = DesignTable<CardUpgradeLibrary>();
    return library ? library->GetUpgradeIncrease(m_cardData->Tier(), part, lookupIndex) / 100 : 0;
}

// Derives the fractions and the number of used slots from m_upgrades. It has to run after each
// change of the upgrades, or the card keeps showing its old figures.
void CardRecord::ApplyUpgradesPostLoad() {
    m_upgradeSlotsUsed = 0;
    // Indexed by the number of the part, so the order must follow the values of CardUpgradeType,
    // not the order of kParts.
    float* const fractions[] = {&m_engineUpgradeFraction, &m_weightUpgradeFraction, &m_chassisUpgradeFraction,
                                &m_gearingUpgradeFraction};
    for (CardUpgradeType part : kParts) {
        if (const std::optional<UpgradeData>& upgrade = Part(part)) {
            int lookupIndex = upgrade->GetUpgradeLookupIndex();
            *fractions[static_cast<size_t>(part)] = UpgradeFraction(part, lookupIndex);
            m_upgradeSlotsUsed += lookupIndex;
        }
    }
    // The cached figures belong to the old fractions; DisplayStats calculates them anew when they
    // are next asked for.
    m_displayStats.reset();
}

// Replaces the upgrades of all parts at once. Unlike PerformUpgrade, it leaves the sale value as
// it was.
void CardRecord::ApplyUpgradesForBatchResolve(const UpgradeDatas& upgrades) {
    m_upgrades = upgrades;
    ApplyUpgradesPostLoad();
}

// Calculated on first use, because it can take two test drives. The reference points into the
// cache, so don't keep it beyond the next change of upgrades or tyres.
const CardDisplayStats& CardRecord::DisplayStats() const {
    if (!m_displayStats) {
        m_displayStats =
            CalculateUpgradedDisplayStats(m_engineUpgradeFraction, m_weightUpgradeFraction, m_gearingUpgradeFraction);
    }
    return *m_displayStats;
}

void CardRecord::SetTyreType(std::string tyreType) {
    m_tyreType = std::move(tyreType);
    // The tyres are part of the test drive, so the cached figures no longer hold.
    m_displayStats.reset();
}

CardDisplayStats CardRecord::CalculateUpgradedDisplayStats(float engine, float weight, float gearing) const {
    CardDisplayStats stats{m_cardData->ZeroTo60Time(), m_cardData->AccelPoint2Time(), m_cardData->AccelPoint2Speed(),
                           m_cardData->TopSpeed()};
    // Without upgrades the car's own figures are returned as they are, and no drive is needed.
    if (engine == 0 && weight == 0 && gearing == 0) {
        return stats;
    }
    auto drive = [this](float engineFraction, float weightFraction) {
        return CardUpgradeResolver::CalculateUpgradeResult(*m_cardData, m_tyreType, engineFraction, weightFraction,
                                                           SurfaceType::AsphaltDry)
            .value_or(CardUpgradeResult());
    };
    // The drive without upgrades uses the same tyres and surface, so that the ratio shows the
    // effect of the upgrades alone.
    CardUpgradeResult base = drive(0, 0);
    CardUpgradeResult upgraded = drive(engine, weight);
    float topSpeed = Scaled(stats.m_displayTopSpeed, upgraded.m_topSpeedMPH, base.m_topSpeedMPH);
    // A car that stays below 60 mph keeps its figure, the time to its top speed. To a higher one it would take longer,
    // and seem slower.
    float to60 =
        topSpeed < 60 ? stats.m_display0to60 : Scaled(stats.m_display0to60, TimeTo60(upgraded), TimeTo60(base));
    // While this speed is unchanged, its time is scaled as a whole. Otherwise the new time to 60
    // mph and the scaled stretch after it are added. If the car's own times are 6 s and 16 s, the
    // new time to 60 is 5 s, and the stretch takes 9 s instead of 12 s in the drives, the result
    // is 5 + 10 * 9 / 12 = 12.5 s.
    float secondSpeed = Scaled(stats.m_displayAccelPoint2, upgraded.m_accelPoint2MPH, base.m_accelPoint2MPH);
    // Once the upgrades take the car to 100 mph, its second speed is higher, too: then the stretch after 60 mph is
    // scaled.
    float toSecondSpeed =
        secondSpeed == stats.m_displayAccelPoint2
            ? Scaled(stats.m_display0toAccelPoint2, upgraded.m_0toSecondSpeedTime, base.m_0toSecondSpeedTime)
            : to60 + Scaled(stats.m_display0toAccelPoint2 - stats.m_display0to60,
                            upgraded.m_0toAccelPoint2time - upgraded.m_0to60time,
                            base.m_0toAccelPoint2time - base.m_0to60time);
    return {to60, toSecondSpeed, secondSpeed, topSpeed};
}

// Both effects are shares of the car's own handling and don't multiply each other. A negative
// weight fraction makes the car lighter and so adds handling: with handling 100, chassis 0.1,
// weight -0.2 and a grip contribution of 0.5, the result is 110 + 10 = 120.
float CardRecord::HandlingWith(float weight, float chassis) const {
    float handling = m_cardData->Handling();
    return handling * (1 + chassis) - handling * weight * m_weightGripContribution;
}

// Asks only whether the engine, weight or chassis has a sub-stage left. Slots and costs don't
// count here; CanUpgrade looks at the slots.
bool CardRecord::CanBeUpgraded() const {
    auto hasStepLeft = [this](CardUpgradeType part) {
        const std::optional<UpgradeData>& upgrade = Part(part);
        return upgrade && upgrade->m_subStageIndex < UpgradeData::kMaxNumSubStages;
    };
    using enum CardUpgradeType;
    return !IsFusing() && !IsFullyUpgraded() && (hasStepLeft(Engine) || hasStepLeft(Weight) || hasStepLeft(Chassis));
}

bool CardRecord::CanUpgrade(CardUpgradeType part, int maxSlots) const {
    return m_upgradeSlotsUsed < maxSlots && GetUpgradeData(part).CanUpgrade(m_cardData->TierData());
}

// A fuse is next only when all sub-stages that the tier lists for this stage are done and the
// stage has a fuse gate.
bool CardRecord::IsNextUpgradeCardFusion(CardUpgradeType part) const {
    UpgradeData upgrade = GetUpgradeData(part);
    const UpgradeStage& stage = upgrade.Stage(m_cardData->TierData());
    return stage.HasFuseGateSet() && upgrade.m_subStageIndex == stage.NumSubStages();
}

// The sub-stage index counts the steps already taken, so it also points at the cost of the next
// one: with costs of 100, 200 and 300 and one step taken, the next costs 200. After the third, the
// fuse is due. Zero can mean that the stage has neither a step nor a fuse left.
int CardRecord::GetNextUpgradeCost(CardUpgradeType part) const {
    UpgradeData upgrade = GetUpgradeData(part);
    const UpgradeStage& stage = upgrade.Stage(m_cardData->TierData());
    if (upgrade.m_subStageIndex < stage.NumSubStages()) {
        return stage.m_subStageCosts[static_cast<size_t>(upgrade.m_subStageIndex)];
    }
    return stage.HasFuseGateSet() ? stage.m_fuseGateCost : 0;
}

// Takes the step that GetNextUpgradeCost prices, by the same tests in the same order; keep the two
// alike. Ask for the cost first, since afterwards it is that of the following step. Nothing is
// paid here, and the fuse timer isn't started.
void CardRecord::PerformUpgrade(CardUpgradeType part) {
    UpgradeData upgrade = GetUpgradeData(part);
    const UpgradeStage& stage = upgrade.Stage(m_cardData->TierData());
    if (upgrade.m_subStageIndex < stage.NumSubStages()) {
        upgrade.NextSubStage();
    } else if (stage.HasFuseGateSet()) {
        upgrade.NextStage();
    }
    // The upgrade above is a copy, so the card changes only here. After that, everything derived
    // from the upgrades has to be renewed.
    m_upgrades.at(static_cast<size_t>(part)) = upgrade;
    ApplyUpgradesPostLoad();
    RecalculateSaleValuePostUpgrade();
}

// Shows what the next step of one part would change, without touching the card. `from` replaces
// the part's current state as the starting point, but the result is still compared with the card's
// present figures.
CardUpgradeDelta CardRecord::CalculatePotentialUpgradeDelta(CardUpgradeType part,
                                                            const std::optional<UpgradeData>& from) const {
    UpgradeData upgrade = from.value_or(GetUpgradeData(part));
    // The next step would be a fuse, for which no change is shown.
    if (upgrade.m_subStageIndex >= UpgradeData::kMaxNumSubStages) {
        return {};
    }
    auto fractionOf = [&](CardUpgradeType other, float current) {
        // The look-up index plus one stands for the next step; the other parts keep their present
        // fractions.
        return other == part ? UpgradeFraction(part, upgrade.GetUpgradeLookupIndex() + 1) : current;
    };
    float engine = fractionOf(CardUpgradeType::Engine, m_engineUpgradeFraction);
    float weight = fractionOf(CardUpgradeType::Weight, m_weightUpgradeFraction);
    float chassis = fractionOf(CardUpgradeType::Chassis, m_chassisUpgradeFraction);
    float gearing = fractionOf(CardUpgradeType::Gearing, m_gearingUpgradeFraction);
    CardDisplayStats stats = CalculateUpgradedDisplayStats(engine, weight, gearing);
    // The step that takes a car past 60 mph gives it its first time, so there is none that it could be compared with.
    bool hasTime = TopSpeed() >= 60;
    // New minus present, so a quicker time and a lower mass come out negative.
    return {.topSpeed = stats.m_displayTopSpeed - TopSpeed(),
            .zeroTo60 = hasTime ? stats.m_display0to60 - ZeroTo60Time() : 0,
            .handling = HandlingWith(weight, chassis) - Handling(),
            .mass = m_cardData->Mass() * (1 + weight) - Mass()};
}

int CardRecord::BaseSaleValue() const {
    // A corrected card keeps the base price of its legacy tier. If that tier isn't in the table,
    // the price of the car itself is used.
    const CardTierData* tier = IsCorrected() ? DesignTable<CardTierList>()->GetTierData(m_legacyTier) : nullptr;
    return tier ? tier->SaleValue() : m_cardData->SaleValue();
}

// Adds up what the steps and fuses so far cost at the prices of the economic tier, then takes the
// tier's share of it. If stage 0 costs 100 and 200 with a fuse of 50, and one step of 400 is done
// in stage 1, that makes 750; at a share of 0.5 the upgrades add 375.
int CardRecord::UpgradeSaleValue() const {
    const CardTierData* tier = DesignTable<CardTierList>()->GetTierData(EconomicTier());
    if (!tier) {
        return 0;
    }
    int64_t spent = 0;
    for (const std::optional<UpgradeData>& upgrade : m_upgrades) {
        // A part without data gets -1, so the loop that dereferences it never runs. The upper
        // limit keeps the index within the stages that the tier has.
        int lastStage = upgrade ? std::min(upgrade->m_stageIndex, tier->NumUpgradeStages() - 1) : -1;
        for (int index = 0; index <= lastStage; ++index) {
            const UpgradeStage& stage = tier->UpgradeStages()[static_cast<size_t>(index)];
            bool isDone = index < upgrade->m_stageIndex;
            // Stages already left behind count in full. In the current one only the steps taken
            // count, limited to those that the tier lists.
            int steps = isDone ? stage.NumSubStages() : std::clamp(upgrade->m_subStageIndex, 0, stage.NumSubStages());
            spent += std::accumulate(stage.m_subStageCosts.begin(), stage.m_subStageCosts.begin() + steps, 0);
            spent += isDone && stage.HasFuseGateSet() ? stage.m_fuseGateCost : 0;
        }
    }
    return static_cast<int>(std::ceil(static_cast<float>(spent) * tier->UpgradeValue()));
}

void CardRecord::RecalculateSaleValuePostUpgrade() {
    // Built from scratch instead of added to the old value, so that repeated calls give the same
    // result.
    m_saleValue = BaseSaleValue() + UpgradeSaleValue();
}

std::string CardRecord::AllStatsAnalyticDisplayString() const {
    return fmt::format("{}, {}, {}", GetUpgradeData(CardUpgradeType::Engine).AnalyticsString(),
                       GetUpgradeData(CardUpgradeType::Weight).AnalyticsString(),
                       GetUpgradeData(CardUpgradeType::Chassis).AnalyticsString());
}

}  // namespace gridlane

// The timers of a card: its fuse, its service and its retune.
#include <algorithm>
#include <cmath>

#include "cards/card_record.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/game/game.h"
#include "contracts/game/i_server_date_time_service.h"

namespace gridlane {

bool CardRecord::IsFusing() const {
    // The comparison is strict: a fuse that ends exactly now is over. CompleteFuse relies on this.
    return m_fuseCompletesAtDateTime > Game::ServerTime();
}

// One part is enough: it must have taken all sub-stages of its stage, and that stage must be below
// kMaxStages. A running fuse blocks the whole card, not just the part that is being fused.
bool CardRecord::CanBeFused() const {
    auto isAtFuse = [](const std::optional<UpgradeData>& upgrade) {
        return upgrade && upgrade->m_stageIndex < UpgradeData::kMaxStages &&
               upgrade->m_subStageIndex == UpgradeData::kMaxNumSubStages;
    };
    return !IsFusing() && !IsFullyUpgraded() && std::ranges::any_of(m_upgrades, isAtFuse);
}

int CardRecord::CurrentFuseLevelSum() const {
    int sum = 0;
    for (const std::optional<UpgradeData>& upgrade : m_upgrades) {
        // A part without upgrade data, or with a negative stage, counts as 0 and can't lower the
        // sum.
        sum += upgrade ? std::max(upgrade->m_stageIndex, 0) : 0;
    }
    return sum;
}

// Judged from the upgrades alone: a part at sub-stage 0 of a stage above 0 counts as just fused.
// The answer therefore stays true after the timer has ended, until such a part takes its next
// step.
bool CardRecord::FuseCompleted() const {
    auto isJustFused = [](const std::optional<UpgradeData>& upgrade) {
        return upgrade && upgrade->m_stageIndex > 0 && upgrade->m_subStageIndex == 0;
    };
    return !IsFullyUpgraded() && !IsFusing() && std::ranges::any_of(m_upgrades, isJustFused);
}

void CardRecord::CompleteFuse() {
    m_fuseRequested = false;
    // Moving the end to the present, rather than clearing it, makes IsFusing false at once.
    m_fuseCompletesAtDateTime = Game::ServerTime();
}

CurrencyAmount CardRecord::GetFuseSkipCostData(gridlane::DateTime now) const {
    return {CurrencyType::Gold, GetCurrentFuseSkipCost(now)};
}

// Near the end of the fuse the price falls with the time left and is rounded up to a multiple of
// the round base. With a full cost of 100, a fuse of 1000 s, 250 s left and a base of 10, that is
// 100 * 250 / 1000 / 10 = 2.5, rounded up to 3, so 30. Earlier than the threshold, the full cost
// is due.
int CardRecord::GetCurrentFuseSkipCost(gridlane::DateTime now) const {
    // The part already stands at its next stage, but the fuse belongs to the stage before.
    UpgradeData fused = GetUpgradeData(m_fuseUpgradePart);
    fused.m_stageIndex -= 1;
    const UpgradeStage& stage = fused.Stage(m_cardData->TierData());
    auto remaining = static_cast<float>((m_fuseCompletesAtDateTime - now).TotalSeconds());
    auto duration = static_cast<float>(stage.m_fuseGateTime);
    // A fuse that is over costs nothing to skip. The test also keeps a duration of zero out of the
    // division below.
    if (remaining <= 0 || duration <= 0) {
        return 0;
    }
    auto cost = static_cast<float>(stage.m_fuseSkipCost);
    if (duration * kFullSkipCostThreshold > remaining) {
        constexpr float kBase = kSkipCostRoundBase;
        // Rounding up could exceed the full cost when that isn't a multiple of the base, so the
        // full cost is the limit.
        cost = std::min(cost, std::ceil(cost * remaining / duration / kBase) * kBase);
    }
    return static_cast<int>(cost);
}

CurrencyAmount CardRecord::GetServiceCostData() const {
    // Cash goes before gold: if both costs are set, only the cash one is returned.
    if (ServiceCashCost() >= 1) {
        return {CurrencyType::Cash, ServiceCashCost()};
    }
    if (ServiceGoldCost() >= 1) {
        return {CurrencyType::Gold, ServiceGoldCost()};
    }
    return {};
}

void CardRecord::CompleteService() {
    RegenerateRaces(m_cardData->TierData(), Game::ServerTime());
}

// The stored time is when the next race is due, so one period before it is when the wait began.
// With a period of 600 s and a race due 700 s ago, 1300 s have elapsed and 1300 / 600 gives 2
// races. The due time moves on by 1200 s and then lies 500 s ahead, so the 100 s left over aren't
// lost.
void CardRecord::RegenerateRaces(const CardTierData& tier, gridlane::DateTime now) {
    TimeSpan period = TimeSpan::FromSeconds(tier.ServiceTime());
    TimeSpan elapsed = now - m_serviceCompletesAtDateTime + period;
    // A race comes back only when more than one whole period has passed.
    if (period.ticks > 0 && elapsed > period && m_serviceInterval < tier.ServiceInterval()) {
        int64_t missing = tier.ServiceInterval() - m_serviceInterval;
        // Limited to the races that are missing, however long the player was away.
        int64_t given = std::min(elapsed.ticks / period.ticks, missing);
        m_serviceInterval += static_cast<int>(given);
        m_serviceCompletesAtDateTime = m_serviceCompletesAtDateTime + TimeSpan::FromTicks(period.ticks * given);
    }
}

// Returns whether the card still has to be ticked. CardRecordUpdater drops it on false, which is
// also the answer when its tier isn't in the table.
bool CardRecord::UpdateTick(const CardTierList& tiers, const IServerDateTimeService& clock) {
    const CardTierData* tier = tiers.GetTierData(m_cardData->Tier());
    if (!tier) {
        return false;
    }
    if (!m_serviceTimeSet || m_serviceInterval >= tier->ServiceInterval()) {
        return m_serviceInterval != tier->ServiceInterval();
    }
    gridlane::DateTime now = clock.GetServerDateTime();
    // The next race isn't due yet, so there is nothing to calculate in this tick.
    if (m_serviceCompletesAtDateTime > now) {
        return true;
    }
    RegenerateRaces(*tier, now);
    m_serviceTimeSet = m_serviceInterval != tier->ServiceInterval();
    return m_serviceTimeSet;
}

bool CardRecord::CanBeRetuned() const {
    auto isAtFirstFuse = [this](CardUpgradeType part) {
        return GetUpgradeData(part) == UpgradeData{0, UpgradeData::kMaxNumSubStages};
    };
    using enum CardUpgradeType;
    // One part that differs from that state is enough, but at least one upgrade slot must be in
    // use and no retune may have been done before.
    return !m_isRetuneDone && m_upgradeSlotsUsed > 0 &&
           !(isAtFirstFuse(Engine) && isAtFirstFuse(Weight) && isAtFirstFuse(Chassis));
}

}  // namespace gridlane

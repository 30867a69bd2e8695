/*
 * Converts a tune between a card's parts, the flat list of stages and steps, and the code of a
 * preset. Stages count from 0 in the parts but from 1 in the list, so FromLevels and Levels shift
 * them by one. The sums of upgrade and fuse points decide what a change costs in tokens and
 * whether it is a retune.
 */
#include "cards/tune.h"

#include "cards/card_record.h"
#include "engine/core/format.h"

namespace gridlane {

Tune Tune::Of(const CardRecord& card) {
    Tune tune;
    std::ranges::transform(kTunableParts, tune.parts.begin(),
                           [&card](CardUpgradeType part) { return card.GetUpgradeData(part); });
    return tune;
}

std::optional<Tune> Tune::FromLevels(const std::vector<int>& levels) {
    Tune tune;
    // Three parts need six numbers. The loop relies on this when it reads pairs.
    if (levels.size() != 2 * tune.parts.size()) {
        return std::nullopt;
    }
    for (size_t i = 0; i < tune.parts.size(); ++i) {
        int stage = levels[2 * i];
        int step = levels[2 * i + 1];
        if (stage < 1 || stage > UpgradeData::kMaxStages || step < 0 || step > UpgradeData::kMaxNumSubStages) {
            return std::nullopt;
        }
        // The list 3, 3, 3, 3, 2, 3 gives the stage indexes 2, 2 and 1, each with step 3.
        tune.parts[i] = {stage - 1, step};
    }
    // Parts that are valid one by one can still use more points together than a card has.
    return tune.UpgradePoints() <= CardRecord::kMaxUpgradeSlots ? std::optional(tune) : std::nullopt;
}

std::optional<Tune> Tune::Preset(int code, int fusePoints) {
    if (std::ranges::count(kPresetTunes, code) == 0) {
        return std::nullopt;
    }
    // A part at 6 stands either before its last fuse or just behind it. With the two parts at 9
    // that makes 2 + 2 + 1 = 5 or 2 + 2 + 2 = 6 fuse points.
    UpgradeData six = fusePoints > kFusePointsOfPreset ? UpgradeData{2, 0} : UpgradeData{1, 3};
    auto part = [six](int level) { return level == 9 ? UpgradeData{2, 3} : six; };
    // 969 splits into 9, 6 and 9, so the weight is the part at 6.
    return Tune{{part(code / 100), part(code / 10 % 10), part(code % 10)}};
}

std::vector<int> Tune::Levels() const {
    std::vector<int> levels;
    for (const UpgradeData& part : parts) {
        levels.insert(levels.end(), {part.m_stageIndex + 1, part.m_subStageIndex});
    }
    return levels;
}

int Tune::UpgradePoints() const {
    return parts[0].GetUpgradeLookupIndex() + parts[1].GetUpgradeLookupIndex() + parts[2].GetUpgradeLookupIndex();
}

int Tune::FusePoints() const {
    return parts[0].m_stageIndex + parts[1].m_stageIndex + parts[2].m_stageIndex;
}

std::string Tune::ToString() const {
    return Format("{0}, {1}, {2}", parts[0].AnalyticsString(), parts[1].AnalyticsString(), parts[2].AnalyticsString());
}

std::optional<TokenCount> Tune::TokensToReach(const Tune& target) const {
    auto isNoFurther = [](const UpgradeData& from, const UpgradeData& to) {
        // The stage is compared as well, because a tune can't go back behind a fuse: from stage
        // index 2 to 1 is refused whatever the steps are.
        return from.m_stageIndex <= to.m_stageIndex && from.GetUpgradeLookupIndex() <= to.GetUpgradeLookupIndex();
    };
    if (*this == target || !std::ranges::equal(parts, target.parts, isNoFurther)) {
        return std::nullopt;
    }
    return TokenCount{target.UpgradePoints() - UpgradePoints(), target.FusePoints() - FusePoints()};
}

bool Tune::CanBeRetunedTo(const Tune& other) const {
    return *this != other && UpgradePoints() == other.UpgradePoints() && FusePoints() == other.FusePoints();
}

void Tune::ApplyTo(CardRecord& card) const {
    // Starts from the card's own upgrades, so a part that a tune doesn't hold, such as the
    // gearing, keeps its state.
    CardRecord::UpgradeDatas upgrades = card.Upgrades();
    for (size_t i = 0; i < parts.size(); ++i) {
        upgrades[static_cast<size_t>(kTunableParts[i])] = parts[i];
    }
    card.ApplyUpgradesForBatchResolve(upgrades);
}

bool TakesTokens(const CardRecord& card) {
    constexpr int kCollectionWithoutTokens = 2;
    return card.CardData().Collection() != kCollectionWithoutTokens;
}

}  // namespace gridlane

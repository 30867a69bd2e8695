/*
 * Reads the economy of the tiers, and turns a tier number into a name, an abbreviation or a
 * colour. The number of upgrade columns isn't fixed, so DefaultColumnMethod builds the stages from
 * the cells as they come, which must be in the order of the columns. Between two calls the last
 * stage in the list is the one being filled.
 */
#include "cards/tables/card_tier_list.h"

#include <array>

#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/text/parse.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(CardTierList)
static const bool s_sheet = RegisterSheet<CardTierList>("CarTiers");

namespace {

constexpr std::array<std::string_view, kNumTiers> kTierToRarityHexColor = {
    "333333FF", "60E260FF", "00B9F2FF", "FFE313FF", "ED1C24FF", "7C41EFFF", "FFA300FF"};

/// Red and violet are too dark to read on the game's panels, so names are written in a lighter shade.
std::string_view TextColourOfTier(int tier) {
    return tier == 5 ? "FF7075FF" : tier == 6 ? "B794FFFF" : CardTierData::TierToRarityHexColor(tier);
}

}  // namespace

std::string CardTierData::TierToRarityString(int tier) {
    std::string name = Localisation::Localise(fmt::format("RARITY_TIER_{}", tier));
    return tier == 1 ? name : fmt::format("<color=#{}>{}</color>", TextColourOfTier(tier), name);
}

std::string CardTierData::TierToRarityAbbreviationString(int tier) {
    return Localisation::Localise(fmt::format("RARITY_ABBREVIATION_TIER_{}", tier));
}

std::string_view CardTierData::TierToRarityHexColor(int tier) {
    // Throws for a tier outside 1 to 7. Tier 0 becomes the largest size_t, which at() refuses just
    // like the index 7 of tier 8.
    return kTierToRarityHexColor.at(static_cast<size_t>(tier - 1));
}

Color32 CardTierData::TierToRarityColor32(int tier) {
    return ColorFromHex(TierToRarityHexColor(tier)).value();
}

/// For each stage the sheet has the costs of its steps and then the three columns of its fuse. So the first cost after
/// a fuse starts the next stage.
void CardTierData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    // An empty cell adds no step, not even a free one, so tiers can differ in their number of
    // steps and stages.
    if (header.empty() || cell.empty()) {
        return;
    }
    auto readCost = [&] {
        std::optional<int> cost = Parse<int>(cell);
        if (!cost) {
            DebugUtils::LogError(this, fmt::format("{}: {} is NOT an int, assuming 0", header, cell),
                                 "DefaultColumnMethod");
        }
        return cost.value_or(0);
    };
    if (header.find("Upgrade Stage Cost") != header.npos) {
        // Only the fuse cost closes a stage. The cells 100, 200, fuse cost 500, 300 give one stage
        // with the steps 100 and 200, and a second that starts with 300. Where the fuse cost is
        // empty, the next step joins the same stage.
        if (m_upgradeStages.empty() || m_upgradeStages.back().HasFuseGateSet()) {
            m_upgradeStages.emplace_back();
        }
        m_upgradeStages.back().m_subStageCosts.push_back(readCost());
        return;
    }
    static constexpr std::pair<std::string_view, int UpgradeStage::*> kFuseColumns[] = {
        {"Upgrade Fuse Cost", &UpgradeStage::m_fuseGateCost},
        {"Upgrade Fuse Time", &UpgradeStage::m_fuseGateTime},
        {"Upgrade Fuse Skip Cost", &UpgradeStage::m_fuseSkipCost}};
    // A header only has to contain the name, so it may also carry a stage number. No name is part
    // of another, so their order doesn't matter.
    for (const auto& [name, field] : kFuseColumns) {
        if (header.find(name) == header.npos) {
            continue;
        }
        if (m_upgradeStages.empty()) {
            DebugUtils::LogError(this, fmt::format("{} occurred before any upgrade stage cost columns!", header));
        } else {
            m_upgradeStages.back().*field = readCost();
        }
        return;
    }
}

void CardTierList::SetEntries(const Sheet& sheet) {
    // Replaces the rows, so pointers that GetTierData returned before are no longer valid.
    m_tiers = ReadRows<CardTierData>(sheet);
}

const CardTierData* CardTierList::GetTierData(int tier) const {
    // The position of the row decides, not its Tier(). The sheet must therefore list the tiers
    // from 1 upwards without gaps.
    return tier >= 1 && tier <= static_cast<int>(m_tiers.size()) ? &m_tiers[static_cast<size_t>(tier - 1)] : nullptr;
}

}  // namespace gridlane

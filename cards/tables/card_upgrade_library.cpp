/*
 * Gathers the upgrade sheets of seven tiers in one library. The sheet that loads first creates the
 * library, and each sheet fills the list of its own tier. A lookup goes from the tier to its list,
 * then to the row of the level and to the column of the part.
 */
#include "cards/tables/card_upgrade_library.h"

#include <algorithm>

#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(CardUpgradeList)
DESCRIBED(CardUpgradeLibrary)

float CardUpgradeData::GetUpgrade(CardUpgradeType part) const {
    switch (part) {
        case CardUpgradeType::Engine:
            return m_enginePower;
        case CardUpgradeType::Weight:
            return m_mass;
        case CardUpgradeType::Chassis:
            return m_handling;
        case CardUpgradeType::Gearing:
            return m_gearing;
    }
    // Reached only by a value outside the four cases. It is logged and counts as no improvement.
    DebugUtils::LogError(this, "Unknown upgrade type: " + ToText(part));
    return 0;
}

void CardUpgradeList::SetEntries(const Sheet& sheet) {
    m_upgradeData = ReadRows<CardUpgradeData>(sheet);
}

const CardUpgradeData* CardUpgradeList::GetUpgradeData(int level) const {
    // Searches by the level in the row, so the rows may stand in any order.
    auto at = std::ranges::find(m_upgradeData, level, &CardUpgradeData::UpgradeLevel);
    return at == m_upgradeData.end() ? nullptr : &*at;
}

const CardUpgradeList* CardUpgradeLibrary::GetUpgradeListForTier(int tier) const {
    // Tier 0 becomes the largest size_t, so a single comparison refuses it as well as tier 8.
    auto index = static_cast<size_t>(tier - 1);
    return index < m_upgradeDataPerTier.size() ? &m_upgradeDataPerTier[index] : nullptr;
}

void CardUpgradeLibrary::SetUpgradeListForTier(int tier, const Sheet& sheet) {
    // Unlike the lookup, which returns null, at() throws for a tier outside the array.
    m_upgradeDataPerTier.at(static_cast<size_t>(tier - 1)).SetEntries(sheet);
}

float CardUpgradeLibrary::GetUpgradeIncrease(int tier, CardUpgradeType part, int level) const {
    const CardUpgradeList* list = GetUpgradeListForTier(tier);
    const CardUpgradeData* row = list ? list->GetUpgradeData(level) : nullptr;
    return row ? row->GetUpgrade(part) : 0;
}

int CardUpgradeLibrary::GetMaxUpradeLevel(int tier) const {
    // A tier below 1 is answered as tier 1, while one above 7 gives 0. The result is the number of
    // rows, which is the highest level only if the levels run from 1 without gaps or repeats.
    const CardUpgradeList* list = GetUpgradeListForTier(std::max(tier, 1));
    return list ? static_cast<int>(list->UpgradeData().size()) : 0;
}

namespace {

/// Each tier has a sheet of its own, but all of them fill one table.
template <int Tier>
bool RegisterUpgradeSheet(std::string_view name) {
    auto load = [](const Sheet& sheet) {
        // Created only when missing: a new library for each sheet would drop the tiers loaded
        // before.
        if (!DesignTable<CardUpgradeLibrary>()) {
            SetDesignTable(std::make_shared<CardUpgradeLibrary>());
        }
        DesignTable<CardUpgradeLibrary>()->SetUpgradeListForTier(Tier, sheet);
    };
    return RegisterSheet({name, {}, load, []() -> Object* { return DesignTable<CardUpgradeLibrary>(); }});
}

const bool s_sheets = RegisterUpgradeSheet<1>("CarUpgrades1") && RegisterUpgradeSheet<2>("CarUpgrades2") &&
                      RegisterUpgradeSheet<3>("CarUpgrades3") && RegisterUpgradeSheet<4>("CarUpgrades4") &&
                      RegisterUpgradeSheet<5>("CarUpgrades5") && RegisterUpgradeSheet<6>("CarUpgrades6") &&
                      RegisterUpgradeSheet<7>("CarUpgrades7");

}  // namespace

}  // namespace gridlane

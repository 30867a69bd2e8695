#include "cards/tables/card_upgrade_library.h"

#include <algorithm>

#include "foundation/log/debug_utils.h"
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
    DebugUtils::LogError(this, "Unknown upgrade type: " + ToText(part));
    return 0;
}

void CardUpgradeList::SetEntries(const Sheet& sheet) {
    m_upgradeData = ReadRows<CardUpgradeData>(sheet);
}

const CardUpgradeData* CardUpgradeList::GetUpgradeData(int level) const {
    auto at = std::ranges::find(m_upgradeData, level, &CardUpgradeData::UpgradeLevel);
    return at == m_upgradeData.end() ? nullptr : &*at;
}

const CardUpgradeList* CardUpgradeLibrary::GetUpgradeListForTier(int tier) const {
    auto index = static_cast<size_t>(tier - 1);
    return index < m_upgradeDataPerTier.size() ? &m_upgradeDataPerTier[index] : nullptr;
}

void CardUpgradeLibrary::SetUpgradeListForTier(int tier, const Sheet& sheet) {
    m_upgradeDataPerTier.at(static_cast<size_t>(tier - 1)).SetEntries(sheet);
}

float CardUpgradeLibrary::GetUpgradeIncrease(int tier, CardUpgradeType part, int level) const {
    const CardUpgradeList* list = GetUpgradeListForTier(tier);
    const CardUpgradeData* row = list ? list->GetUpgradeData(level) : nullptr;
    return row ? row->GetUpgrade(part) : 0;
}

int CardUpgradeLibrary::GetMaxUpgradeLevel(int tier) const {
    const CardUpgradeList* list = GetUpgradeListForTier(std::max(tier, 1));
    return list ? static_cast<int>(list->UpgradeData().size()) : 0;
}

}  // namespace gridlane

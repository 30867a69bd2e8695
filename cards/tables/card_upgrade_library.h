// How much each upgrade level improves a car of each tier.
#pragma once

#include <array>
#include <vector>

#include "cards/tables/card_tier_list.h"
#include "contracts/cards/car_types.h"
#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// The improvements of the four parts at one level, in percent. That of the weight is negative, because the car gets
/// lighter.
class CardUpgradeData {
    COLUMNS(CardUpgradeData, ("Upgrade Level", m_upgradeLevel), ("Engine Power", m_enginePower), ("Mass", m_mass),
            ("Handling", m_handling), ("Gearing", m_gearing))
public:
    int UpgradeLevel() const { return m_upgradeLevel; }  // from 1
    float EnginePower() const { return m_enginePower; }
    float Mass() const { return m_mass; }
    float Handling() const { return m_handling; }
    float Gearing() const { return m_gearing; }
    float GetUpgrade(CardUpgradeType part) const;

private:
    int m_upgradeLevel = 0;
    float m_enginePower = 0;
    float m_mass = 0;
    float m_handling = 0;
    float m_gearing = 0;
};

/// The levels of one tier.
class CardUpgradeList : public Object, public IGoogleWorksheet {
    DESCRIBE(CardUpgradeList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<CardUpgradeData>& UpgradeData() const { return m_upgradeData; }
    /// The first row of that level; null when there is none.
    const CardUpgradeData* GetUpgradeData(int level) const;

private:
    std::vector<CardUpgradeData> m_upgradeData;
};

/// One list for each tier; tiers start at 1.
class CardUpgradeLibrary : public Object {
    DESCRIBE(CardUpgradeLibrary, Object)
public:
    /// Null for a tier that doesn't exist.
    const CardUpgradeList* GetUpgradeListForTier(int tier) const;
    void SetUpgradeListForTier(int tier, const Sheet& sheet);
    /// The improvement in percent; 0 when the tier has no such level.
    float GetUpgradeIncrease(int tier, CardUpgradeType part, int level) const;
    int GetMaxUpradeLevel(int tier) const;

private:
    std::array<CardUpgradeList, kNumTiers> m_upgradeDataPerTier;
};

}  // namespace gridlane

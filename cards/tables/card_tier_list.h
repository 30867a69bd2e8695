// The economy of each tier: what its cards sell for, and what it costs to upgrade, fuse and service them.
#pragma once

#include <cstdint>
#include <limits>
#include <string>
#include <vector>

#include "engine/core/describe.h"
#include "engine/view/color.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

inline constexpr int kNumTiers = 7;

NAMED_ENUM(TierName, int, Common = 1, Uncommon, Rare, SuperRare, UltraRare, Epic, Legendary)

/// A stage is a number of upgrade steps, and then a fuse that leads to the next stage.
struct UpgradeStage {
    static constexpr int kNoFuseGate = std::numeric_limits<int>::min();

    std::vector<int> m_subStageCosts;
    int m_fuseGateCost = kNoFuseGate;
    int m_fuseGateTime = 0;  // seconds
    int m_fuseSkipCost = 0;  // gold, for skipping the whole time

    int NumSubStages() const { return static_cast<int>(m_subStageCosts.size()); }
    bool HasFuseGateSet() const { return m_fuseGateCost != kNoFuseGate; }
    MEMBERS(UpgradeStage, m_subStageCosts, m_fuseGateCost, m_fuseGateTime, m_fuseSkipCost)
};

/// A row of the sheet "CarTiers".
class CardTierData {
    COLUMNS(CardTierData, ("Tier", m_tier), ("Sale Value", m_saleValue), ("Service Interval", m_serviceInterval),
            ("Service Cash Cost", m_serviceCashCost), ("Service Gold Cost", m_serviceGoldCost),
            ("Service Time", m_serviceTime), (m_upgradeStages), ("Upgrade Value", m_upgradeValue),
            (DefaultColumnMethod))
public:
    int Tier() const { return m_tier; }
    int SaleValue() const { return m_saleValue; }              // cash
    int ServiceInterval() const { return m_serviceInterval; }  // races between two services
    int ServiceCashCost() const { return m_serviceCashCost; }
    int ServiceGoldCost() const { return m_serviceGoldCost; }
    int ServiceTime() const { return m_serviceTime; }  // seconds until the card regains one race
    /// The stages are the same for each part.
    const std::vector<UpgradeStage>& UpgradeStages() const { return m_upgradeStages; }
    int NumUpgradeStages() const { return static_cast<int>(m_upgradeStages.size()); }
    /// The share of the money spent on upgrades that the player gets back when selling a card.
    float UpgradeValue() const { return m_upgradeValue; }

    /// The tier's name in the player's language. From tier 2 on it is written in the tier's colour.
    static std::string TierToRarityString(int tier);
    static std::string TierToRarityAbbreviationString(int tier);
    /// The tier's colour as "60E260FF".
    static std::string_view TierToRarityHexColor(int tier);
    static Color32 TierToRarityColor32(int tier);

private:
    void DefaultColumnMethod(std::string_view header, std::string_view cell);

    int m_tier = 0;
    int m_saleValue = 0;
    int m_serviceInterval = 0;
    int m_serviceCashCost = 0;
    int m_serviceGoldCost = 0;
    int m_serviceTime = 0;
    std::vector<UpgradeStage> m_upgradeStages;
    float m_upgradeValue = 0;
};

class CardTierList : public Object, public IGoogleWorksheet {
    DESCRIBE(CardTierList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// Tiers start at 1. Null for a tier that has no row.
    const CardTierData* GetTierData(int tier) const;

private:
    std::vector<CardTierData> m_tiers;
};

}  // namespace gridlane

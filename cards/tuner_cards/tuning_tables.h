// What it takes to tune a stock car into a tuner car.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "cards/dual_licence_card_data.h"
#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

inline constexpr DualLicenceComponentType kDualLicenceComponents[] = {
    DualLicenceComponentType::Blueprint, DualLicenceComponentType::Engine, DualLicenceComponentType::Transmission,
    DualLicenceComponentType::Tyre, DualLicenceComponentType::Chassis};

/// The price of one component.
struct TuningComponentCost {
    int componentCount = 0;  // pieces of its inventory item
    int cashCost = 0;
    int waitTime = 0;      // seconds until it is complete
    int waitSkipCost = 0;  // gold for the whole time

    MEMBERS(TuningComponentCost, componentCount, cashCost, waitTime, waitSkipCost)
    /// Of the sheet's column for one of these members.
    static std::string Header(size_t component, std::string_view member);
};

/// A row of the sheet "DualLicenceRarityConfig": tuning from one tier to another.
class TunableCardRequirementData : public Object {
    DESCRIBE(TunableCardRequirementData, Object)
    COLUMNS(TunableCardRequirementData, ("Stock Card Tier", m_stockCardTier),
            ("Completed Card Tier", m_completedCardTier), (m_components),
            ("Tuning Card Fuse Required Number", m_cardCost), ("Tuning Renown", m_renownCost),
            ("Tuning Gold", m_goldCost), ("Tuning Wait Timer", m_completeTuneWaitTimer),
            ("Gold Tuning Skip Wait Timer", m_completeTuneSkipWaitGoldCost), (DefaultColumnMethod))
public:
    int StockCardTier() const { return m_stockCardTier; }
    int CompletedCardTier() const { return m_completedCardTier; }
    const TuningComponentCost& Component(DualLicenceComponentType component) const {
        return m_components.at(static_cast<size_t>(component));
    }

    /// A card rises to a higher tier only with all its upgrades.
    bool NeedsFullUpgrade() const { return m_stockCardTier < m_completedCardTier; }

    // For the last step, once all components are complete.
    int TuneCompletionCardCost() const { return m_cardCost; }
    int TuneCompletionRenownCost() const { return m_renownCost; }
    int TuneCompletionGoldCost() const { return m_goldCost; }
    int TuneCompletionWaitTime() const { return m_completeTuneWaitTimer; }  // seconds
    int TuneCompletionWaitSkipCost() const { return m_completeTuneSkipWaitGoldCost; }

private:
    void DefaultColumnMethod(std::string_view header, std::string_view cell);

    int m_stockCardTier = 0;
    int m_completedCardTier = 0;
    std::array<TuningComponentCost, 5> m_components;
    int m_cardCost = 0;
    int m_renownCost = 0;
    int m_goldCost = 0;
    int m_completeTuneWaitTimer = 0;
    int m_completeTuneSkipWaitGoldCost = 0;
};

class TunableCardRequirementsList : public Object, public IGoogleWorksheet {
    DESCRIBE(TunableCardRequirementsList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<TunableCardRequirementData>& GetList() const { return m_tunerCardRequirementData; }
    /// Null when no tuning leads from one tier to the other.
    const TunableCardRequirementData* Find(int stockTier, int completedTier) const;

private:
    std::vector<TunableCardRequirementData> m_tunerCardRequirementData;
};

/// A row of the sheet "DualLicenceCarMappings", from which the server makes its blueprints.
class TunableDualLicenceCardMapping : public Object {
    DESCRIBE(TunableDualLicenceCardMapping, Object)
    COLUMNS(TunableDualLicenceCardMapping, ("Stock Card GUID", m_stockCardGUID),
            ("Completed Card GUID", m_completedCardGUID))
public:
    const std::string& StockCardGUID() const { return m_stockCardGUID; }
    const std::string& CompletedCardGUID() const { return m_completedCardGUID; }

private:
    std::string m_stockCardGUID;
    std::string m_completedCardGUID;
};

class TunableDualLicenceCardMappings : public Object, public IGoogleWorksheet {
    DESCRIBE(TunableDualLicenceCardMappings, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<TunableDualLicenceCardMapping>& TunableCardMappings() const { return m_tunableCardMappings; }

private:
    std::vector<TunableDualLicenceCardMapping> m_tunableCardMappings;
};

}  // namespace gridlane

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
    int componentCount = 0;  // how many of its inventory items are needed
    int cashCost = 0;
    int waitTime = 0;      // seconds until it is complete
    int waitSkipCost = 0;  // gold, for skipping the whole time

    MEMBERS(TuningComponentCost, componentCount, cashCost, waitTime, waitSkipCost)
    /// The header of the sheet's column that holds this member.
    static std::string Header(size_t component, std::string_view member);
};

/// A row of the sheet "DualLicenceRarityConfig": the price of tuning a car of one tier into one of another.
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

    /// A card that rises to a higher tier must be fully upgraded first.
    bool NeedsFullUpgrade() const { return m_stockCardTier < m_completedCardTier; }

    // The price of the last step, which follows when all components are complete.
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
    /// Null when a car of `stockTier` can't be tuned into one of `completedTier`.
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

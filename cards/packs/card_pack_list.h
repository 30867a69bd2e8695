// All packs: those that the designers made, and those that the server defines while the game runs.
#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "cards/packs/card_pack_data.h"
#include "contracts/player/currency_amount.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

using CardPacks = std::vector<std::shared_ptr<CardPackData>>;

class CardPackList : public Object, public IGoogleWorksheet {
    DESCRIBE(CardPackList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<CardPackData>& DesignedCardPacks() const { return m_cardPacks; }

    const CardPacks& CardPacks() const { return m_runtimeCardPackData; }
    /// Null when there is no such pack.
    std::shared_ptr<CardPackData> GetCardPackByGuid(const GUID& guid) const;
    /// A pack that is already known is replaced. No pack is ever removed.
    void AddFlexiblePacks(const gridlane::CardPacks& packs);

private:
    std::vector<CardPackData> m_cardPacks;
    gridlane::CardPacks m_runtimeCardPackData;
    std::unordered_map<GUID, size_t> m_cardPackDict;  // places in the run-time list
};

/// A purchase of more places in the garage: a row of the sheet "CarSlotPacks".
class CardSlotPackData : public Object {
    DESCRIBE(CardSlotPackData, Object)
    COLUMNS(CardSlotPackData, ("Quantity", m_quantity), ("CashCost", m_cashCost), ("GoldCost", m_goldCost),
            ("ImageName", m_imageName))
public:
    int Quantity() const { return m_quantity; }
    int CashCost() const { return m_cashCost; }
    int GoldCost() const { return m_goldCost; }
    /// The price in cash if there is one, else that in gold.
    CurrencyAmount Price() const {
        return m_cashCost > 0 ? CurrencyAmount{CurrencyType::Cash, m_cashCost}
                              : CurrencyAmount{m_goldCost > 0 ? CurrencyType::Gold : CurrencyType::Free, m_goldCost};
    }
    const std::string& ImageName() const { return m_imageName; }

private:
    int m_quantity = 0;
    int m_cashCost = 0;
    int m_goldCost = 0;
    std::string m_imageName;
};

class CardSlotPackList : public Object, public IGoogleWorksheet {
    DESCRIBE(CardSlotPackList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<CardSlotPackData>& CardSlotPacks() const { return m_cardSlotPacks; }

private:
    std::vector<CardSlotPackData> m_cardSlotPacks;
};

}  // namespace gridlane

// All cars of the game.
#pragma once

#include <array>
#include <unordered_map>
#include <vector>

#include "cards/card_data.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/cards/card_fwd.h"
#include "foundation/sheets/guid_table.h"

namespace gridlane {

/// The table of the sheet "Cars", with its indexes. Two cars with one GUID are refused.
class CardList : public GuidTable<CardData> {
    DESCRIBE(CardList, Object)
public:
    void SetEntries(const Sheet& sheet) override;

    /// All cars in the order of the sheet.
    const CardDataList& AllCards() const { return m_allCards; }
    const CardDataList& NormalCards() const { return m_normalCards; }
    const CardDataList& PrizeCards() const { return m_prizeCards; }
    /// One stock card of each car.
    const CardRecordList& AllCardRecords() const;
    /// The normal cards of a tier from 1 to 7.
    const CardDataList& GetNormalCardsForTier(int tier) const;

    bool HasEntryForGuid(const GUID& guid) const { return GetEntryByGuid(guid) != nullptr; }

    int GetNumCardsForManufacturer(const GUID& manufacturer) const;
    /// The maker's cars by hand rating from high to low, then by name.
    CardDataList GetCardsForManufacturer(const GUID& manufacturer) const;
    /// The maker's own name. Returns an empty text and logs an error when no car is of that maker.
    std::string GetManufacturerNameForGuid(const GUID& manufacturer) const;

    /// The lowest and highest figures among all cars. They are the ends of the sliders in the filters.
    int MinCardHandRating() const { return m_minCardHandRating; }
    int MaxCardHandRating() const { return m_maxCardHandRating; }
    int MinWeight() const { return m_minWeight; }
    int MaxWeight() const { return m_maxWeight; }
    int MinYear() const { return m_minYear; }
    int MaxYear() const { return m_maxYear; }

    /// Three sums over all cars: of their looks, classes and figures. Tools compare them to tell two sets of data
    /// apart.
    std::array<int, 3> Checksum() const;

private:
    void Index(const CardData& card);
    void SetRanges();

    CardDataList m_allCards;
    CardDataList m_normalCards;
    CardDataList m_prizeCards;
    mutable CardRecordList m_allCardsAsCardRecords;  // made when it is first asked for
    std::array<CardDataList, kNumTiers> m_tierCards;
    std::unordered_map<GUID, CardDataList> m_manufacturerCards;
    int m_minCardHandRating = 10;
    int m_maxCardHandRating = 100;
    int m_minWeight = 350;
    int m_maxWeight = 7000;
    int m_minYear = 1910;
    int m_maxYear = 2022;
};

}  // namespace gridlane

// What a festival match can win: stars, a prize for the first win, and a chance of a car for each later one.
#pragma once

#include <string>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/prize_type.h"
#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/guid_table.h"

namespace gridlane {

class FestivalPrizeImportDataException : public DataImportException {
public:
    using DataImportException::DataImportException;
};

class FestivalPrizeTypeNotRecognisedException : public DataImportException {
public:
    using DataImportException::DataImportException;
};

/// A row of the sheet "FestivalPrizes".
class FestivalPrizeData {
public:
    struct PrizeEntryData {
        PrizeType m_prizeType = PrizeType::NULL_;
        GUID m_guid{};  // GUID of the car or the pack
        MEMBERS(PrizeEntryData, m_prizeType, m_guid)

        bool IsCardPackType() const {
            return m_prizeType == PrizeType::CardPack || m_prizeType == PrizeType::FlexibleCardPack;
        }
        /// Each is null for a prize of another kind.
        const CardData* Card() const;
        std::shared_ptr<CardPackData> CardPack() const;
        friend bool operator==(const PrizeEntryData&, const PrizeEntryData&) = default;
    };
    struct CardPrizeEntryData : PrizeEntryData {
        int m_chance = 0;  // percent
        MEMBERS(CardPrizeEntryData, m_prizeType, m_guid, m_chance)
        friend bool operator==(const CardPrizeEntryData&, const CardPrizeEntryData&) = default;
    };

    GUID m_guid;
    std::string m_name;
    std::vector<int> m_starPoints;  // the lead that the player needs for each star
    PrizeEntryData m_initialPrizeData;
    std::vector<CardPrizeEntryData> m_prizeEntries;

    const GUID& Guid() const { return m_guid; }
    const std::string& Name() const { return m_name; }
    int GetStarAwardForScore(int scoreDifference) const;
    /// The car that is won by a random number from 0 to 99; null when it wins none.
    const CardPrizeEntryData* ChancePrizeAt(int thrown) const;

    COLUMNS(FestivalPrizeData, (m_guid), ("Name", m_name), (m_starPoints), (m_initialPrizeData), (m_prizeEntries),
            (DefaultColumnMethod))
    void DefaultColumnMethod(std::string_view header, std::string_view cell);
    void ImportInitialPrizeType(std::string_view cell);
    void ImportInitialPrizeEntryDataGuid(std::string_view cell);
    void AddChancePrize(std::string_view type);
    CardPrizeEntryData* EntryOfColumn(std::string_view header, std::string_view word);
};

class FestivalPrizesDataList : public GuidTable<FestivalPrizeData> {
    DESCRIBE(FestivalPrizesDataList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
};

}  // namespace gridlane

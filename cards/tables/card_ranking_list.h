// How much each car is worth to a deck, as analytics score it.
#pragma once

#include <unordered_map>
#include <vector>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A row of the sheet "CarRanking".
class CardRankingData {
    COLUMNS(CardRankingData, (m_carGuid), ("BaseScore", m_baseScore), ("EngineCoefficient", m_engineCoefficient),
            ("WeightCoefficient", m_weightCoefficient), ("ChassisCoefficient", m_chassisCoefficient),
            ("CarGUID", SetGuid))
public:
    const GUID& GetGuid() const { return m_carGuid; }
    /// Stages count from 0.
    float CalculateScore(int engineStage, int weightStage, int chassisStage) const {
        return m_baseScore + m_engineCoefficient * static_cast<float>(engineStage) +
               m_weightCoefficient * static_cast<float>(weightStage) +
               m_chassisCoefficient * static_cast<float>(chassisStage);
    }

private:
    void SetGuid(std::string_view cell) { m_carGuid.Set(cell); }

    GUID m_carGuid;
    float m_baseScore = 0;
    float m_engineCoefficient = 0;
    float m_weightCoefficient = 0;
    float m_chassisCoefficient = 0;
};

class CardRankingList : public Object, public IGoogleWorksheet {
    DESCRIBE(CardRankingList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// The score of a car with these upgrade stages; -1 for a car without a row. If a car has several rows, the first
    /// counts.
    float GetScoreForCard(const GUID& car, int engineStage, int weightStage, int chassisStage) const;

private:
    std::vector<CardRankingData> m_carRankings;
    std::unordered_map<GUID, const CardRankingData*> m_dictionary;
};

}  // namespace gridlane

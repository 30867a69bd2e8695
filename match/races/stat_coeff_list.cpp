/*
 * Keeps the coefficients of each race in two lists, one for dry and one for wet weather, and
 * scales them to weights. SetEntries sorts the rows into the lists, and GetEntryByGuid searches
 * them.
 */
#include "match/races/stat_coeff_list.h"

#include <algorithm>
#include <cmath>

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(StatCoeffList)
static const bool s_sheet = RegisterSheet<StatCoeffList>("StatCoeffs");

float StatCoeffData::CalculateHighestCoeff() const {
    return std::max({std::abs(m_driveTractionCoeff), std::abs(m_0to60coeff), std::abs(m_topSpeedCoeff),
                     std::abs(m_60to0coeff), std::abs(m_handlingCoeff), std::abs(m_massCoeff)});
}

float StatCoeffData::CalculateStatWeight(float coefficient) const {
    float highest = CalculateHighestCoeff();
    // The sign is dropped: with a highest coefficient of 4, -2 weighs 0.5. The test avoids a
    // division by zero for a row without coefficients.
    return highest == 0 ? 0 : std::abs(coefficient) / highest;
}

void StatCoeffList::SetEntries(const Sheet& sheet) {
    // Filled apart from the current lists, so an exception while reading leaves the old rows in
    // place.
    StatCoeffList table;
    for (StatCoeffData& row : ReadRows<StatCoeffData>(sheet)) {
        bool isWet = row.ChallengeName().find("WET") != std::string::npos;
        (isWet ? table.m_statCoeffDataWet : table.m_statCoeffDataDry).push_back(std::move(row));
    }
    *this = std::move(table);
}

const StatCoeffData* StatCoeffList::GetEntryByGuid(const GUID& challenge, WeatherType weather) const {
    auto find = [&challenge](const std::vector<StatCoeffData>& rows) {
        auto at = std::ranges::find(rows, challenge, &StatCoeffData::ChallengeGuid);
        return at == rows.end() ? nullptr : &*at;
    };
    // Changeable weather goes straight to the dry rows, like Dry.
    const StatCoeffData* wet = weather == WeatherType::Wet ? find(m_statCoeffDataWet) : nullptr;
    return wet ? wet : find(m_statCoeffDataDry);
}

}  // namespace gridlane

// How much each figure of a car matters for the result of each race.
#pragma once

#include <string>
#include <vector>

#include "contracts/match/race_types.h"
#include "engine/core/describe.h"
#include "engine/core/guid.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A row of the sheet "StatCoeffs": the coefficients of a linear model that was fitted to many simulated races. Only
/// their relative sizes are used: the largest has the weight 1.
class StatCoeffData {
    COLUMNS(StatCoeffData, ("ChallengeName", m_challengeName), (m_challengeGuid), ("Intercept", m_intercept),
            ("DriveInt", m_driveTractionCoeff), ("ZeroTo60", m_0to60coeff), ("ZeroTo100", m_0to100coeff),
            ("TopSpeed", m_topSpeedCoeff), ("SixtyTo0Distance", m_60to0coeff), ("Handling", m_handlingCoeff),
            ("Mass", m_massCoeff), ("ChallengeGuid", SetGuid))
public:
    /// A name that contains "WET" marks a row for wet weather.
    const std::string& ChallengeName() const { return m_challengeName; }
    const GUID& ChallengeGuid() const { return m_challengeGuid; }
    void SetGuid(std::string_view cell) { m_challengeGuid.Set(cell); }
    float Intercept() const { return m_intercept; }
    float DriveTractionCoeff() const { return m_driveTractionCoeff; }
    float ZeroTo60Coeff() const { return m_0to60coeff; }
    float ZeroTo100Coeff() const { return m_0to100coeff; }
    float TopSpeedCoeff() const { return m_topSpeedCoeff; }
    float SixtyTo0Coeff() const { return m_60to0coeff; }
    float HandlingCoeff() const { return m_handlingCoeff; }
    float MassCoeff() const { return m_massCoeff; }

    /// The coefficient of the 0-100 time isn't considered, so the weight of that time may exceed 1.
    float CalculateHighestCoeff() const;
    float CalculateStatWeight(float coefficient) const;
    float DriveTractionWeight() const { return CalculateStatWeight(m_driveTractionCoeff); }
    float ZeroTo60Weight() const { return CalculateStatWeight(m_0to60coeff); }
    float ZeroTo100Weight() const { return CalculateStatWeight(m_0to100coeff); }
    float TopSpeedWeight() const { return CalculateStatWeight(m_topSpeedCoeff); }
    float SixtyTo0Weight() const { return CalculateStatWeight(m_60to0coeff); }
    float HandlingWeight() const { return CalculateStatWeight(m_handlingCoeff); }
    float MassWeight() const { return CalculateStatWeight(m_massCoeff); }

private:
    std::string m_challengeName;
    GUID m_challengeGuid;
    float m_intercept = 0;
    float m_driveTractionCoeff = 0;
    float m_0to60coeff = 0;
    float m_0to100coeff = 0;
    float m_topSpeedCoeff = 0;
    float m_60to0coeff = 0;
    float m_handlingCoeff = 0;
    float m_massCoeff = 0;
};

class StatCoeffList : public Object, public IGoogleWorksheet {
    DESCRIBE(StatCoeffList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// If there is no row for wet weather, the dry one is used. Null when there is neither.
    const StatCoeffData* GetEntryByGuid(const GUID& challenge, WeatherType weather) const;

private:
    std::vector<StatCoeffData> m_statCoeffDataDry;
    std::vector<StatCoeffData> m_statCoeffDataWet;
};

}  // namespace gridlane

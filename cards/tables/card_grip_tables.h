// How well cars hold the road: the grip of tyres on each surface, how slippery surfaces are, and how the driven wheels
// make up for it. The tables are small and searched row by row; the first row that fits counts.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "contracts/cards/car_types.h"
#include "contracts/match/race_types.h"
#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

using SurfaceCoefficients = std::array<float, kNumSurfaceTypes>;

/// A row of the sheet "Tyres": friction when braking and cornering, and rolling resistance.
class CardTyreData {
    COLUMNS(CardTyreData, ("Tyre Name", m_tyreName), ("Display Name", m_displayName),
            ("Short Display Name", m_shortDisplayName), (m_frictionCoefficients), (m_rollingResistanceCoefficients),
            (DefaultColumnMethod))
public:
    static constexpr float FrictionCoefficientCap = 3;

    /// The key by which cars name their tyres.
    const std::string& TyreName() const { return m_tyreName; }
    const std::string& DisplayName() const { return m_displayName; }
    const std::string& ShortDisplayName() const { return m_shortDisplayName; }
    float GetFrictionCoefficient(SurfaceType surface) const {
        return m_frictionCoefficients[static_cast<size_t>(surface)];
    }
    float GetRollingResistanceCoefficient(SurfaceType surface) const {
        return m_rollingResistanceCoefficients[static_cast<size_t>(surface)];
    }

    /// The figures that races on the graphics card need: friction on the first eight surfaces, then rolling resistance.
    std::array<float, 16> GetGPUData() const;

private:
    void DefaultColumnMethod(std::string_view header, std::string_view cell);

    std::string m_tyreName;
    std::string m_displayName;
    std::string m_shortDisplayName;
    SurfaceCoefficients m_frictionCoefficients{};
    SurfaceCoefficients m_rollingResistanceCoefficients{};
};

class CardTyreList : public Object, public IGoogleWorksheet {
    DESCRIBE(CardTyreList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<CardTyreData>& TyreData() const { return m_tyreData; }
    /// Null when there are no such tyres.
    const CardTyreData* GetCardTyreData(std::string_view tyreName) const;

private:
    std::vector<CardTyreData> m_tyreData;
};

/// A row of the sheet "TyreAccelerationTraction": friction while accelerating, which depends on the driven wheels too.
class CardTyreAccelerationTractionData {
    COLUMNS(CardTyreAccelerationTractionData, ("Tyre Name", m_tyreName), (m_driveType), (m_frictionCoefficients),
            ("Drive", SetDriveType), (DefaultColumnMethod))
public:
    const std::string& TyreName() const { return m_tyreName; }
    gridlane::DriveType DriveType() const { return m_driveType; }
    float GetFrictionCoefficient(SurfaceType surface) const {
        return m_frictionCoefficients[static_cast<size_t>(surface)];
    }

private:
    void SetDriveType(std::string_view cell);
    void DefaultColumnMethod(std::string_view header, std::string_view cell);

    std::string m_tyreName;
    gridlane::DriveType m_driveType = gridlane::DriveType::FWD;
    SurfaceCoefficients m_frictionCoefficients{};
};

class CardTyreAccelerationTractionDataList : public Object, public IGoogleWorksheet {
    DESCRIBE(CardTyreAccelerationTractionDataList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<CardTyreAccelerationTractionData>& TyreAccelerationTractionData() const {
        return m_tyreAccelerationTractionData;
    }
    /// Null when there is no row for these tyres with that drive.
    const CardTyreAccelerationTractionData* GetCardTyreAcceerationData(std::string_view tyreName,
                                                                       DriveType drive) const;

private:
    std::vector<CardTyreAccelerationTractionData> m_tyreAccelerationTractionData;
};

/// A row of the sheet "SurfaceTractionPenalty".
class CardSurfaceTractionData {
    COLUMNS(CardSurfaceTractionData, (m_surfaceType), ("Traction Penalty", m_tractionPenalty),
            ("Drift Multiplier", m_driftMultiplier), ("Surface", SetSurfaceType))
public:
    gridlane::SurfaceType SurfaceType() const { return m_surfaceType; }
    float TractionPenalty() const { return m_tractionPenalty; }
    float DriftMultiplier() const { return m_driftMultiplier; }

private:
    void SetSurfaceType(std::string_view cell);

    gridlane::SurfaceType m_surfaceType = gridlane::SurfaceType::AsphaltDry;
    float m_tractionPenalty = 0;
    float m_driftMultiplier = 0;
};

class CardSurfaceTractionList : public Object, public IGoogleWorksheet {
    DESCRIBE(CardSurfaceTractionList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// 0 for a surface without a row.
    float GetSurfaceTractionPenalty(SurfaceType surface) const;
    /// 1 for a surface without a row.
    float GetSurfaceDriftMulitplier(SurfaceType surface) const;

private:
    std::vector<CardSurfaceTractionData> m_surfaceTraction;
};

/// A row of the sheet "DriveTractionBonus".
class CardDriveTractionData {
    COLUMNS(CardDriveTractionData, (m_driveType), ("Traction Bonus", m_tractionBonus),
            ("Drift Multiplier", m_driftMultiplier), ("Drive", SetDriveType))
public:
    gridlane::DriveType DriveType() const { return m_driveType; }
    float TractionBonus() const { return m_tractionBonus; }
    float DriftMultiplier() const { return m_driftMultiplier; }

private:
    void SetDriveType(std::string_view cell);

    gridlane::DriveType m_driveType = gridlane::DriveType::FWD;
    float m_tractionBonus = 0;
    float m_driftMultiplier = 0;
};

class CardDriveTractionList : public Object, public IGoogleWorksheet {
    DESCRIBE(CardDriveTractionList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// 0 for a drive without a row.
    float GetDriveTractionBonus(DriveType drive) const;
    /// 1 for a drive without a row.
    float GetSurfaceDriftMulitplier(DriveType drive) const;

private:
    std::vector<CardDriveTractionData> m_driveTraction;
};

}  // namespace gridlane

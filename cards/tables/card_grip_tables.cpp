/*
 * Reads four sheets of grip figures into tables of rows and answers lookups by tyre, surface or
 * drive. SetEntries replaces a table as a whole. The lookups for tyres return pointers into their
 * table, which are invalid after its next SetEntries; the others return a single figure by value,
 * and a neutral one when no row fits. The tables share helpers for reading cells, which log a
 * drive or surface name they don't know, except that an unknown surface in a header raises an
 * exception.
 */
#include "cards/tables/card_grip_tables.h"

#include <algorithm>

#include "foundation/data_import_exception.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/text/type_converter_utils.h"

namespace gridlane {

// The registrations below are chained with &&, so each runs only if those before it returned true.
DESCRIBED(CardTyreList)
DESCRIBED(CardTyreAccelerationTractionDataList)
DESCRIBED(CardSurfaceTractionList)
DESCRIBED(CardDriveTractionList)
static const bool s_sheets = RegisterSheet<CardTyreList>("Tyres") &&
                             RegisterSheet<CardTyreAccelerationTractionDataList>("TyreAccelerationTraction") &&
                             RegisterSheet<CardSurfaceTractionList>("SurfaceTractionPenalty") &&
                             RegisterSheet<CardDriveTractionList>("DriveTractionBonus");

namespace {

/// Takes a cell of a column such as "AsphaltWet Friction" or "AsphaltWet RR" (rolling resistance), whose words may
/// stand on two lines. Raises DataImportException for an unknown surface; logs any other header that it doesn't expect.
template <class Row>
void ReadSurfaceCell(const Row* row, std::string_view header, std::string_view cell, SurfaceCoefficients& friction,
                     SurfaceCoefficients* rollingResistance) {
    auto logUnexpected = [&](std::string_view expectation) {
        DebugUtils::LogError(row, fmt::format("Unexpected Column name: '{}' Expected {}", header, expectation),
                             "DefaultColumnMethod");
    };
    // In "AsphaltWet Friction" the blank is at 10, which gives "AsphaltWet" and "Friction". Two
    // blanks in a row are refused like a third word. When there is no blank at all, the first test
    // below must decide, because blank + 1 would wrap around to 0.
    size_t blank = header.find_first_of(" \n");
    if (blank == header.npos || header.find_first_of(" \n", blank + 1) != header.npos) {
        logUnexpected("exactly two tokens");
        return;
    }
    std::optional surface = EnumFromText<SurfaceType>(header.substr(0, blank));
    if (!surface) {
        throw DataImportException(fmt::format("'{}' is no surface", header.substr(0, blank)));
    }
    std::string_view coefficient = header.substr(blank + 1);
    auto index = static_cast<size_t>(*surface);
    // The word is searched for, not compared, so other text around it is accepted. A header that
    // is only logged leaves its coefficient as it was, which is 0 in a new row.
    if (coefficient.find("Friction") != coefficient.npos) {
        friction[index] = TypeConverterUtils::StringToFloat(cell, 0);
    } else if (rollingResistance && coefficient.find("RR") != coefficient.npos) {
        (*rollingResistance)[index] = TypeConverterUtils::StringToFloat(cell, 0);
    } else {
        logUnexpected("second token to be 'Friction' or 'RR'");
    }
}

/// If the cell isn't the exact name of a value, it logs that and leaves the field as it is.
template <class Row, NamedEnum E>
void ReadExactName(const Row* row, std::string_view cell, E& field, std::string_view kind, std::string_view method) {
    if (std::optional value = EnumFromText<E>(cell)) {
        field = *value;
    } else {
        DebugUtils::LogError(row, fmt::format("Unknown {} type: {}", kind, cell), method);
    }
}

template <class Row>
void ReadDriveType(const Row* row, std::string_view cell, DriveType& field) {
    // An enumerator can't begin with a digit, so the cell "4WD" is looked up as FourWD.
    ReadExactName(row, cell == "4WD" ? "FourWD" : cell, field, "drive", "SetDriveType");
}

/// The first row whose `key` has that value; null when there is none.
template <class Row, class Key, class Value>
const Row* FindRow(const std::vector<Row>& rows, Key key, const Value& value) {
    // `key` can be a getter, which the search calls on each row. The result points into `rows` and
    // lasts only as long as that vector is unchanged.
    auto at = std::ranges::find(rows, value, key);
    return at == rows.end() ? nullptr : &*at;
}

}  // namespace

// Surface i stands at i and at i + 8: surface 3 has its friction at 3 and its rolling resistance
// at 11. The array starts uninitialised, and the two copies together fill all sixteen places. Both
// sources must have at least eight surfaces.
std::array<float, 16> CardTyreData::GetGPUData() const {
    std::array<float, 16> data;
    std::copy_n(m_frictionCoefficients.begin(), 8, data.begin());
    std::copy_n(m_rollingResistanceCoefficients.begin(), 8, data.begin() + 8);
    return data;
}

void CardTyreData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    ReadSurfaceCell(this, header, cell, m_frictionCoefficients, &m_rollingResistanceCoefficients);
}

void CardTyreList::SetEntries(const Sheet& sheet) {
    m_tyreData = ReadRows<CardTyreData>(sheet);
}

const CardTyreData* CardTyreList::GetCardTyreData(std::string_view tyreName) const {
    return FindRow(m_tyreData, &CardTyreData::TyreName, tyreName);
}

void CardTyreAccelerationTractionData::SetDriveType(std::string_view cell) {
    // After an unknown name the row keeps FWD, the field's initial value, and counts as a row for
    // that drive.
    ReadDriveType(this, cell, m_driveType);
}

void CardTyreAccelerationTractionData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    // Null means that this sheet has friction only, so an "RR" column is logged as unexpected.
    ReadSurfaceCell(this, header, cell, m_frictionCoefficients, nullptr);
}

void CardTyreAccelerationTractionDataList::SetEntries(const Sheet& sheet) {
    m_tyreAccelerationTractionData = ReadRows<CardTyreAccelerationTractionData>(sheet);
}

const CardTyreAccelerationTractionData* CardTyreAccelerationTractionDataList::GetCardTyreAcceerationData(
    std::string_view tyreName, DriveType drive) const {
    for (const CardTyreAccelerationTractionData& row : m_tyreAccelerationTractionData) {
        // Both keys must fit, which FindRow with its single key can't test. The drive comes first
        // because comparing it is cheaper than comparing names.
        if (row.DriveType() == drive && row.TyreName() == tyreName) {
            return &row;
        }
    }
    return nullptr;
}

void CardSurfaceTractionData::SetSurfaceType(std::string_view cell) {
    // After an unknown name the row keeps AsphaltDry, the field's initial value, and counts as a
    // row for that surface.
    ReadExactName(this, cell, m_surfaceType, "surface", "SetSurfaceType");
}

void CardSurfaceTractionList::SetEntries(const Sheet& sheet) {
    m_surfaceTraction = ReadRows<CardSurfaceTractionData>(sheet);
}

float CardSurfaceTractionList::GetSurfaceTractionPenalty(SurfaceType surface) const {
    const auto* row = FindRow(m_surfaceTraction, &CardSurfaceTractionData::SurfaceType, surface);
    return row ? row->TractionPenalty() : 0;
}

float CardSurfaceTractionList::GetSurfaceDriftMulitplier(SurfaceType surface) const {
    const auto* row = FindRow(m_surfaceTraction, &CardSurfaceTractionData::SurfaceType, surface);
    // A factor of 1 changes nothing, but it stands only for a missing row. A row whose multiplier
    // was never set returns the field's initial 0.
    return row ? row->DriftMultiplier() : 1;
}

void CardDriveTractionData::SetDriveType(std::string_view cell) {
    ReadDriveType(this, cell, m_driveType);
}

void CardDriveTractionList::SetEntries(const Sheet& sheet) {
    m_driveTraction = ReadRows<CardDriveTractionData>(sheet);
}

float CardDriveTractionList::GetDriveTractionBonus(DriveType drive) const {
    const auto* row = FindRow(m_driveTraction, &CardDriveTractionData::DriveType, drive);
    return row ? row->TractionBonus() : 0;
}

// In spite of its name this depends on the drive alone. A caller that wants the surface's
// multiplier must ask CardSurfaceTractionList.
float CardDriveTractionList::GetSurfaceDriftMulitplier(DriveType drive) const {
    const auto* row = FindRow(m_driveTraction, &CardDriveTractionData::DriveType, drive);
    return row ? row->DriftMultiplier() : 1;
}

}  // namespace gridlane

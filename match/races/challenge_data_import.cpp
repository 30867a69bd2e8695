// Reads a race from its row in the sheet "Challenges".
#include <algorithm>

#include "engine/assets/object_template.h"
#include "foundation/data_import_exception.h"
#include "foundation/text/type_converter_utils.h"
#include "match/races/challenge_data.h"
#include "platform/assets/resource_manager.h"

namespace gridlane {

namespace {

// Turns an unknown name into an exception that quotes the cell and the enum, so a misspelt name
// can't pass as a default value.
template <NamedEnum E>
E ReadName(std::string_view cell) {
    if (std::optional value = EnumFromText<E>(cell)) {
        return *value;
    }
    throw DataImportException(fmt::format("'{}' is no {}", cell, TypeOf<E>().Name()));
}

}  // namespace

void ChallengeData::SetWinCondition(std::string_view cell) {
    m_winCondition = ReadName<WinCondition>(cell);
}

void ChallengeData::SetForcedHints(std::string_view cell) {
    // The cell replaces the old list, so reading a row again doesn't pile up hints.
    m_hintsToForce.clear();
    while (!cell.empty()) {
        // Without a semicolon, find returns npos and the minimum makes the end of the cell the end
        // of the name. "Handling;TopSpeed" gives end 8 and drops 9 characters, then gives end 8
        // again and drops the remaining 8. A semicolon at the very end is harmless, but two in a
        // row pass an empty name to ReadName.
        size_t end = std::min(cell.find(';'), cell.size());
        m_hintsToForce.push_back(ReadName<HintType>(cell.substr(0, end)));
        cell.remove_prefix(std::min(end + 1, cell.size()));
    }
}

/// This column must come after those of the surfaces.
void ChallengeData::SetTrackLocation(std::string_view cell) {
    m_splineFilename = cell;
    m_spline = SplineUtils::LoadFromFile(m_splineFilename);
    // A track of length 0 is refused just like a missing file.
    if (!m_spline || m_spline->Length() == 0) {
        throw DataImportException(
            fmt::format("Failed to import the spline {0} for challenge {1} - {2}. Could not find {0}. Make sure it "
                        "exists in the project",
                        cell, m_displayName, m_challengeGuid.ToString()));
    }
    // NumSurfaces counts only the surfaces read so far, hence the order of the columns. A track
    // point with surface index 2 needs at least three surfaces.
    auto isMissing = [this](int surface) { return surface < 0 || surface >= NumSurfaces(); };
    if (std::ranges::any_of(m_spline->SplinePoints(), isMissing, &SplinePoint::m_surfaceIndex)) {
        throw DataImportException(fmt::format(
            "Not enough surfaces set on the sheet to match the surfaces set in the spline for challenge {} - {}",
            m_displayName, m_challengeGuid.ToString()));
    }
}

void ChallengeData::SetTrackTemplateFilename(std::string_view cell) {
    m_trackTemplateFilename = cell;
    // The template is loaded only to see that it exists; the race keeps just the filename.
    if (!ResourceManager::LoadResource<ObjectTemplate>(m_trackTemplateFilename, false)) {
        throw DataImportException(
            fmt::format("Failed to import the track template {0} for challenge {1} - {2}. Could not find {0}. Make "
                        "sure it exists in the project",
                        cell, m_displayName, m_challengeGuid.ToString()));
    }
}

// Grows the list when needed, so the columns of a section can come in any order. Skipped sections
// stay Ignore with target 0, and a negative index means section 0. The reference holds only until
// the list grows again.
ChallengeData::Section& ChallengeData::SectionAt(int index) {
    auto at = static_cast<size_t>(std::max(index, 0));
    m_challengeSections.resize(std::max(m_challengeSections.size(), at + 1));
    return m_challengeSections[at];
}

/// Reads columns such as "SurfaceType 0", "SpeedHandler 0" and "Target 0". An empty cell means that there is none.
void ChallengeData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    // Comes before the test for empty cells, so an empty GUID is parsed and checked too.
    if (header == "Challenge GUID") {
        m_challengeGuid.Set(cell);
        if (!m_challengeGuid.IsValid()) {
            throw DataImportException(
                fmt::format("Failed to parse {} to guid for Challenge GUID, please verify the "
                            "format is 00000000-0000-0000-0000-000000000000",
                            cell));
        }
        return;
    }
    // "SurfaceType 2" splits into the word "SurfaceType" and the index 2. Without a blank the word
    // is the whole header, and the minimum below keeps substr from starting past the end, which
    // would throw.
    size_t blank = std::min(header.find(' '), header.size());
    std::string_view word = header.substr(0, blank);
    int index = TypeConverterUtils::StringToInt(header.substr(std::min(blank + 1, header.size())), 0);
    // Leaving before SectionAt and SetSurface keeps unused columns from adding entries: four
    // surface columns with only the first two filled give two surfaces.
    if (cell.empty()) {
        return;
    }
    // This test must come before the one for "Target", or a word with both in it would be read as
    // a number. Headers that match none of the three are ignored.
    if (word.find("SpeedHandler") != word.npos) {
        SectionAt(index).m_targetSpeedHandler = ReadName<TargetSpeedHandler>(cell);
    } else if (word.find("Target") != word.npos) {
        SectionAt(index).m_targetSpeedMPH = TypeConverterUtils::StringToFloat(cell, 0);
    } else if (word.find("SurfaceType") != word.npos) {
        // ReadName isn't used here, so that the message can name the race.
        std::optional surface = EnumFromText<SurfaceType>(cell);
        if (!surface) {
            throw DataImportException(
                fmt::format("Failed to import the surface {} for challenge {} - {}, make sure such surface type exists",
                            cell, m_displayName, m_challengeGuid.ToString()));
        }
        SetSurface(index, *surface);
    }
}

}  // namespace gridlane

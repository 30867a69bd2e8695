/*
 * Turns a race's sheet values into what its users ask for: converted speeds, translated texts,
 * weather, tyre coefficients and a flat array for the graphics card. What it says about the ground
 * comes from m_surfaces, which SetSurface fills; weather and mixed surfaces are worked out anew on
 * each call, so they follow any change. Tyre coefficients are looked up in the tyre table by tyre
 * and surface. The track arrives separately: a load call fills m_spline and then sets
 * m_isSplineLoaded.
 */
#include "match/races/challenge_data.h"

#include <algorithm>

#include "cards/performance_curve.h"
#include "cards/tables/card_grip_tables.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/letter_case.h"
#include "foundation/text/string_utils.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(ChallengeData)

std::string ChallengeData::DisplayName() const {
    // Without a key the result is empty and no text is looked up.
    return m_displayName.empty() ? "" : Localisation::Localise(m_displayName);
}

float ChallengeData::StartingSpeed() const {
    // The member keeps the sheet's miles per hour; 60 there comes out as about 26.8 m/s.
    return m_startingSpeedMPH * kMilesPerHour;
}

const ChallengeData::Section* ChallengeData::GetSection(int index) const {
    // A negative index turns into a huge unsigned number, so the one comparison below catches both
    // ends of the range.
    auto at = static_cast<size_t>(index);
    return at < m_challengeSections.size() ? &m_challengeSections[at] : nullptr;
}

SurfaceType ChallengeData::GetSurface(int index) const {
    auto at = static_cast<size_t>(index);
    if (at >= m_surfaces.size()) {
        DebugUtils::LogError(this, "Surface index out of range");
        return SurfaceType::AsphaltDry;
    }
    return m_surfaces[at];
}

void ChallengeData::SetSurface(int index, SurfaceType surface) {
    if (index < 0) {
        DebugUtils::LogError(this, "Negative index passed to SetSurface");
        return;
    }
    auto at = static_cast<size_t>(index);
    // The list only ever grows here: index 3 on a list of one surface makes it four long. The new
    // places in between get the enumerator with value 0, so AsphaltDry must keep that value.
    m_surfaces.resize(std::max(m_surfaces.size(), at + 1));
    m_surfaces[at] = surface;
}

WeatherType ChallengeData::GetWeatherType() const {
    auto isWet = [](SurfaceType surface) {
        using enum SurfaceType;
        return surface == AsphaltWet || surface == DirtWet || surface == GrassWet;
    };
    // With no surfaces at all the race counts as Dry. GetStatCoeffs picks its coefficients by this
    // result, so making one surface wet also changes the hints.
    return std::ranges::any_of(m_surfaces, isWet) ? WeatherType::Wet : WeatherType::Dry;
}

bool ChallengeData::HasMixedSurfaces() const {
    // Comparing neighbours is enough, since a list with two different values must change
    // somewhere. An empty list or a single surface isn't mixed.
    return std::ranges::adjacent_find(m_surfaces, std::ranges::not_equal_to()) != m_surfaces.end();
}

bool ChallengeData::IsAsphaltChallenge() const {
    return std::ranges::all_of(m_surfaces, [](SurfaceType surface) {
        return surface == SurfaceType::AsphaltDry || surface == SurfaceType::AsphaltWet;
    });
}

SurfaceType ChallengeData::GetWetVariant(SurfaceType surface) {
    switch (surface) {
        case SurfaceType::AsphaltDry:
            return SurfaceType::AsphaltWet;
        case SurfaceType::DirtDry:
            return SurfaceType::DirtWet;
        case SurfaceType::GrassDry:
            return SurfaceType::GrassWet;
        // Surfaces that are wet already or have no wet form stay as they are, so a second call
        // changes nothing more.
        default:
            return surface;
    }
}

std::string ChallengeData::SurfaceTypeToString(SurfaceType surface, bool specifyWeather) {
    struct Names {
        std::string_view ground;
        std::string_view weather;  // the end of the key, if the surface can be dry or wet
    };
    // The order must match the values of SurfaceType, because the surface is used as the index. A
    // new enumerator without a row here would get an empty ground and the bare key "SURFACETYPE_".
    static constexpr std::array<Names, kNumSurfaceTypes> kNames{{{"ASPHALT", "_DRY"},
                                                                 {"ASPHALT", "_WET"},
                                                                 {"DIRT", "_DRY"},
                                                                 {"DIRT", "_WET"},
                                                                 {"GRAVEL", ""},
                                                                 {"SAND", ""},
                                                                 {"SNOW", ""},
                                                                 {"ICE", ""},
                                                                 {"GRASS", "_DRY"},
                                                                 {"GRASS", "_WET"},
                                                                 {"WATER", ""}}};
    auto index = static_cast<size_t>(surface);
    if (index >= kNames.size()) {
        return "UNKNOWN SURFACE TYPE";
    }
    const Names& names = kNames[index];
    // Index 1 gives the key SURFACETYPE_ASPHALT_WET with the weather and SURFACETYPE_ASPHALT
    // without it; index 4 gives SURFACETYPE_GRAVEL either way.
    return Localisation::Localise(fmt::format("SURFACETYPE_{}{}", names.ground, specifyWeather ? names.weather : ""));
}

std::string ChallengeData::GetSurfaceString() const {
    constexpr bool kSpecifyWeather = false;
    // A race without surfaces isn't mixed, so it goes through GetSurface(0), which logs an error
    // and names dry asphalt.
    return HasMixedSurfaces() ? ToUpper(Localisation::Localise("SURFACE_MIXED"))
                              : SurfaceTypeToString(GetSurface(0), kSpecifyWeather);
}

std::string ChallengeData::WeatherTypeToString(WeatherType weather) {
    switch (weather) {
        case WeatherType::Dry:
            return Localisation::Localise("WEATHERTYPE_DRY");
        case WeatherType::Wet:
            return Localisation::Localise("WEATHERTYPE_WET");
        case WeatherType::Changeable:
            return Localisation::Localise("WEATHERTYPE_CHANGEABLE");
    }
    return "UNKNOWN WEATHER TYPE";
}

namespace {

// Null stands both for a missing tyre table and for an unknown tyre, so the callers log the same
// message for the two cases.
const CardTyreData* FindTyre(std::string_view tyreType) {
    auto* tyres = DesignTable<CardTyreList>();
    return tyres ? tyres->GetCardTyreData(tyreType) : nullptr;
}

}  // namespace

float ChallengeData::GetFrictionCoefficient(std::string_view tyreType, SurfaceType surface) {
    const CardTyreData* tyre = FindTyre(tyreType);
    if (!tyre) {
        DebugUtils::LogErrorFromStatic(fmt::format("Couldn't find tyre data for car tyre: {}", tyreType));
        return 1;
    }
    return tyre->GetFrictionCoefficient(surface);
}

float ChallengeData::GetRollingResistanceCoefficient(std::string_view tyreType, SurfaceType surface) {
    const CardTyreData* tyre = FindTyre(tyreType);
    if (!tyre) {
        Log::Error(fmt::format("Couldn't find tyre data for car tyre: {}", tyreType));
        return 1;
    }
    return tyre->GetRollingResistanceCoefficient(surface);
}

void ChallengeData::LoadTrackSplineNow() {
    // A track that is there already is kept, even if m_splineFilename has changed since it was
    // loaded.
    if (!m_spline) {
        m_spline = SplineUtils::LoadFromFile(m_splineFilename);
    }
    m_isSplineLoaded = true;
}

void ChallengeData::LoadTrackSplineAsync(const std::shared_ptr<ChallengeData>& challenge) {
    // The flag falls before the request and rises only after the new track is stored, so it never
    // announces the old track as the new one. Until then m_spline still holds whatever it held
    // before.
    challenge->m_isSplineLoaded = false;
    SplineUtils::LoadFromFileAsync(challenge->m_splineFilename, [challenge](const TrackSpline& spline) {
        challenge->m_spline = spline;
        challenge->m_isSplineLoaded = true;
    });
}

void ChallengeData::MakeADodgyCopy(const ChallengeData& source) {
    m_name = source.m_name;
    // The copy takes over the GUID too, so GetStatCoeffs finds the other race's coefficients for
    // it, as long as the weather is the same.
    m_challengeGuid = source.m_challengeGuid;
    m_winCondition = source.m_winCondition;
    m_startingSpeedMPH = source.m_startingSpeedMPH;
    m_trackLocation = source.m_trackLocation;
    m_description = source.m_description;
    m_splineFilename = source.m_splineFilename;
    m_playbackSpeedMultiplier = source.m_playbackSpeedMultiplier;
    m_includeInBatch = source.m_includeInBatch;
    m_doesTrackLoop = source.m_doesTrackLoop;
    m_isDragRace = source.m_isDragRace;
    m_trackTemplateFilename = source.m_trackTemplateFilename;
    m_imageFilename = source.m_imageFilename;
    m_challengeSections = source.m_challengeSections;
    m_spline = source.m_spline;
    // Surfaces are written one by one because assigning the whole list would drop the extra ones:
    // two surfaces copied onto three leave the third in place.
    for (int i = 0; i < source.NumSurfaces(); ++i) {
        SetSurface(i, source.GetSurface(i));
    }
}

// Slots 0 to 2 hold the win condition, the starting speed and the number of surfaces, 3 to 6 the
// surfaces, 7 to 9 the drag flag, the score multiplier and the number of sections, 10 to 17 the
// sections in pairs, and 18 the track's length. Unused slots stay 0. Moving a slot means changing
// the shader as well.
std::array<float, 19> ChallengeData::GetGPUData() const {
    constexpr size_t kListed = 4;  // the shader takes this many surfaces and sections
    // The speed stays in miles per hour here, unlike in StartingSpeed. The number of surfaces is
    // the full one, even when fewer are listed.
    std::array<float, 19> data{static_cast<float>(m_winCondition), m_startingSpeedMPH,
                               static_cast<float>(NumSurfaces())};
    for (size_t i = 0; i < std::min(kListed, m_surfaces.size()); ++i) {
        data[3 + i] = static_cast<float>(m_surfaces[i]);
    }
    data[7] = m_isDragRace ? 1 : 0;
    data[8] = m_scoreMultiplier;
    data[9] = static_cast<float>(m_challengeSections.size());
    for (size_t i = 0; i < std::min(kListed, m_challengeSections.size()); ++i) {
        // Each section takes two slots, target kind first: section 0 fills 10 and 11, section 3
        // fills 16 and 17, just before the track's length.
        data[10 + 2 * i] = static_cast<float>(m_challengeSections[i].m_targetSpeedHandler);
        data[11 + 2 * i] = m_challengeSections[i].m_targetSpeedMPH;
    }
    data[18] = m_spline ? static_cast<float>(m_spline->Length()) : 0;
    return data;
}

}  // namespace gridlane

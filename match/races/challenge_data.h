// One race: its track and surfaces, and how it is won.
#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "contracts/match/race_types.h"
#include "contracts/race_view/track_model_variant.h"
#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "match/tracks/challenge_data_spline.h"

namespace gridlane {

class StatCoeffData;

/// What a car must do to complete the current section of a race.
NAMED_ENUM(TargetSpeedHandler, int, Ignore, GoFasterThan, GoSlowerThan, Maintain, GetToTopSpeed, DoNumLaps,
           ChallengeFinished)

/// A row of the sheet "Challenges". Speeds are in miles per hour. Rows can also be copied and changed; share the
/// ownership of such a copy to keep it.
class ChallengeData : public Object {
    DESCRIBE(ChallengeData, Object)
    COLUMNS(ChallengeData, (m_challengeGuid), ("Challenge Name", m_name), ("Challenge Display Name", m_displayName),
            (m_winCondition), ("Starting Speed", m_startingSpeedMPH), (m_surfaces), ("Speed Bumps", m_hasSpeedBumps),
            ("Track Loops", m_doesTrackLoop), ("Drag Race", m_isDragRace), (m_challengeSections),
            ("Track Location", m_trackLocation), ("Description", m_description), (m_splineFilename),
            (m_trackTemplateFilename), ("Image Filename", m_imageFilename),
            ("Playback Speed Multiplier", m_playbackSpeedMultiplier), ("Include In Batch Resolver", m_includeInBatch),
            ("Include In Card Ranking", m_includeInCardRanking), ("Wet Ranking", m_wetRanking),
            ("Offroad Ranking", m_offroadRanking), ("Score Multiplier", m_scoreMultiplier),
            ("Advice", m_adviceLocalisationKey), ("BrakingCoefficient", m_brakingCoefficient),
            ("HandlingCoefficient", m_handlingCoefficient), ("MassCoefficient", m_massCoefficient),
            ("0-60Coefficient", m_zeroToSixtyCoefficient), ("60-120Coefficient", m_sixtyToOneTwentyCoefficient),
            ("GroundClearanceCoefficient", m_groundClearanceCoefficient),
            ("WetFavouredTyresCoefficient", m_wetTyresCoefficient),
            ("OffRoadFavouredTyresCoefficient", m_offRoadTyresCoefficient),
            ("WetFavouredDriveTypeCoefficient", m_wetDriveCoefficient),
            ("OffRoadFavouredDriveTypeCoefficient", m_offRoadDriveCoefficient),
            ("TractionControlCoefficient", m_tractionControlCoefficient), ("ABSCoefficient", m_absCoefficient),
            (m_hintsToForce),

            ("Win Condition", SetWinCondition), ("Forced Hints", SetForcedHints),
            ("Spline Data Filename", SetTrackLocation), ("Prefab Filename", SetTrackTemplateFilename),
            (DefaultColumnMethod))
public:
    static constexpr size_t kMaxNumImportantHints = 3;
    static constexpr float kStatHintImportanceThreshold = 0.35f;
    static constexpr float kGripHintImportanceThreshold = 0.267f;

    /// A section of the race with its own target: a speed, or for DoNumLaps a number of laps.
    struct Section {
        TargetSpeedHandler m_targetSpeedHandler = TargetSpeedHandler::Ignore;
        float m_targetSpeedMPH = 0;
        MEMBERS(Section, m_targetSpeedHandler, m_targetSpeedMPH)
    };

    /// How much one figure of a car matters in this race.
    struct StatHint {
        gridlane::HintType m_hintType = gridlane::HintType::Unknown;
        float m_hintValue = 0;
        friend bool operator==(const StatHint&, const StatHint&) = default;
    };

    std::string m_name;
    std::string m_displayName;  // key of a text
    GUID m_challengeGuid;
    WinCondition m_winCondition = WinCondition::FirstToFinish;
    float m_startingSpeedMPH = 0;
    std::vector<SurfaceType> m_surfaces;  // the track says which of them lies where
    bool m_hasSpeedBumps = false;
    bool m_doesTrackLoop = false;  // such a race doesn't end at the end of the track, but goes round it again
    bool m_isDragRace = false;     // corners don't slow the cars
    std::vector<Section> m_challengeSections;
    std::string m_trackLocation;
    std::string m_description;
    std::string m_splineFilename;
    TrackSpline m_spline;  // the track; it must be loaded before a simulation
    bool m_isSplineLoaded = false;
    std::string m_trackTemplateFilename;
    std::string m_imageFilename;
    float m_playbackSpeedMultiplier = 1;
    bool m_includeInBatch = false;
    bool m_includeInCardRanking = false;
    bool m_wetRanking = false;
    bool m_offroadRanking = false;
    float m_scoreMultiplier = 1;
    std::string m_adviceLocalisationKey;
    std::vector<HintType> m_hintsToForce;
    TrackModelVariant m_variant = TrackModelVariant::Temperate;

    // How much each figure of a car counts when the result is explained to the player.
    float m_brakingCoefficient = 0;
    float m_handlingCoefficient = 0;
    float m_massCoefficient = 0;
    float m_zeroToSixtyCoefficient = 0;
    float m_sixtyToOneTwentyCoefficient = 0;
    float m_groundClearanceCoefficient = 0;
    float m_wetTyresCoefficient = 0;
    float m_offRoadTyresCoefficient = 0;
    float m_wetDriveCoefficient = 0;
    float m_offRoadDriveCoefficient = 0;
    float m_tractionControlCoefficient = 0;
    float m_absCoefficient = 0;

    const GUID& Guid() const { return m_challengeGuid; }
    const std::string& Name() const { return m_name; }
    /// The name in the player's language.
    std::string DisplayName() const;
    float StartingSpeed() const;  // m/s
    /// Null for an index beyond the last section.
    const Section* GetSection(int index) const;

    // Surfaces and weather.
    int NumSurfaces() const { return static_cast<int>(m_surfaces.size()); }
    /// For an index beyond the last surface it returns dry asphalt and logs an error.
    SurfaceType GetSurface(int index) const;
    /// Adds surfaces if there are too few; those in between become dry asphalt.
    void SetSurface(int index, SurfaceType surface);
    /// Wet if any surface is wet, otherwise dry. A single race is never Changeable.
    WeatherType GetWeatherType() const;
    bool HasMixedSurfaces() const;
    bool IsAsphaltChallenge() const;
    /// The surface that this one becomes after rain.
    static SurfaceType GetWetVariant(SurfaceType surface);
    static std::string SurfaceTypeToString(SurfaceType surface, bool specifyWeather);
    static std::string WeatherTypeToString(WeatherType weather);
    std::string GetSurfaceString() const;

    /// Returns 1 and logs an error when the tyres don't exist.
    static float GetFrictionCoefficient(std::string_view tyreType, SurfaceType surface);
    static float GetRollingResistanceCoefficient(std::string_view tyreType, SurfaceType surface);
    float GetFrictionCoefficient(std::string_view tyreType, int surfaceIndex) const {
        return GetFrictionCoefficient(tyreType, GetSurface(surfaceIndex));
    }
    float GetRollingResistanceCoefficient(std::string_view tyreType, int surfaceIndex) const {
        return GetRollingResistanceCoefficient(tyreType, GetSurface(surfaceIndex));
    }

    // Which figures of a car help to win this race (challenge_data_hints.cpp).
    /// The coefficients for the race's weather; null when there are none for this race.
    const StatCoeffData* GetStatCoeffs() const;
    float DriveTractionHint() const;
    float Zeroto60Hint() const;
    float Zeroto100Hint() const;
    float TopSpeedHint() const;
    float SixtyTo0Hint() const;
    float HandlingHint() const;
    float MassHint() const;
    /// The most important figures come first, then those that the designers always want to be shown.
    std::vector<StatHint> GetStatHints() const;

    // The track. It must be loaded before a simulation.
    void LoadTrackSplineNow();
    /// Keeps the race alive until its track is loaded.
    static void LoadTrackSplineAsync(const std::shared_ptr<ChallengeData>& challenge);

    /// Makes this race drive like the other one. What only players see mostly stays its own, such as the score and the
    /// flags for rankings, and so do surfaces beyond the number of those that the other race has.
    void MakeADodgyCopy(const ChallengeData& source);

    /// The figures that races on the graphics card need, in the order in which their shader reads them.
    std::array<float, 19> GetGPUData() const;

private:
    void SetWinCondition(std::string_view cell);
    void SetForcedHints(std::string_view cell);
    void SetTrackLocation(std::string_view cell);
    void SetTrackTemplateFilename(std::string_view cell);
    void DefaultColumnMethod(std::string_view header, std::string_view cell);
    Section& SectionAt(int index);
    std::vector<StatHint> ComputeStatHints(const StatCoeffData& coefficients) const;
    template <class Weight>
    float HintOf(Weight weight) const;
};

}  // namespace gridlane

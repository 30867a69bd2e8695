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

    const GUID& Guid() const { return m_challengeGuid; }
    const std::string& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }
    const std::string& DisplayNameID() const { return m_displayName; }
    /// The name in the player's language.
    std::string DisplayName() const;
    WinCondition OverallWinCondition() const { return m_winCondition; }
    float StartingSpeedMPH() const { return m_startingSpeedMPH; }
    float StartingSpeed() const;  // m/s
    bool HasSpeedBumps() const { return m_hasSpeedBumps; }
    /// Such a race doesn't end at the end of the track, but goes round it again.
    bool DoesTrackLoop() const { return m_doesTrackLoop; }
    /// In a drag race corners don't slow the cars.
    bool IsDragRace() const { return m_isDragRace; }
    const std::string& TrackLocation() const { return m_trackLocation; }
    const std::string& Description() const { return m_description; }
    const std::string& TrackTemplateFilename() const { return m_trackTemplateFilename; }
    const std::string& ImageFilename() const { return m_imageFilename; }
    float PlaybackSpeedMultiplier() const { return m_playbackSpeedMultiplier; }
    bool IncludeInBatch() const { return m_includeInBatch; }
    bool IncludeInCardRanking() const { return m_includeInCardRanking; }
    bool IncludeInWetRanking() const { return m_wetRanking; }
    bool IncludeInOffroadRanking() const { return m_offroadRanking; }
    float ScoreMultiplier() const { return m_scoreMultiplier; }
    const std::string& AdviceLocalisationKey() const { return m_adviceLocalisationKey; }
    TrackModelVariant Variant() const { return m_variant; }
    void SetVariant(TrackModelVariant variant) { m_variant = variant; }

    const std::vector<Section>& Sections() const { return m_challengeSections; }
    int NumSections() const { return static_cast<int>(m_challengeSections.size()); }
    /// Null for an index beyond the last section.
    const Section* GetSection(int index) const;

    // How much each figure of a car counts when the result is explained to the player.
    float BrakingCoefficient() const { return m_brakingCoefficient; }
    float HandlingCoefficient() const { return m_handlingCoefficient; }
    float MassCoefficient() const { return m_massCoefficient; }
    float ZeroToSixtyCoefficient() const { return m_zeroToSixtyCoefficient; }
    float SixtyToOneTwentyCoefficient() const { return m_sixtyToOneTwentyCoefficient; }
    float GroundClearanceCoefficient() const { return m_groundClearanceCoefficient; }
    float WetTyresCoefficient() const { return m_wetTyresCoefficient; }
    float OffRoadTyresCoefficient() const { return m_offRoadTyresCoefficient; }
    float WetDriveCoefficient() const { return m_wetDriveCoefficient; }
    float OffRoadDriveCoefficient() const { return m_offRoadDriveCoefficient; }
    float TractionControlCoefficient() const { return m_tractionControlCoefficient; }
    float ABSCoefficient() const { return m_absCoefficient; }

    // Surfaces and weather.
    const std::vector<SurfaceType>& Surfaces() const { return m_surfaces; }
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
    const std::string& SplineFilename() const { return m_splineFilename; }
    const TrackSpline& Spline() const { return m_spline; }
    void SetSplineData(TrackSpline spline) { m_spline = std::move(spline); }
    bool IsSplineLoaded() const { return m_isSplineLoaded; }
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

    std::string m_name;
    std::string m_displayName;
    GUID m_challengeGuid;
    WinCondition m_winCondition = WinCondition::FirstToFinish;
    float m_startingSpeedMPH = 0;
    std::vector<SurfaceType> m_surfaces;
    bool m_hasSpeedBumps = false;
    bool m_doesTrackLoop = false;
    bool m_isDragRace = false;
    std::vector<Section> m_challengeSections;
    std::string m_trackLocation;
    std::string m_description;
    std::string m_splineFilename;
    TrackSpline m_spline;
    std::string m_trackTemplateFilename;
    std::string m_imageFilename;
    float m_playbackSpeedMultiplier = 1;
    bool m_includeInBatch = false;
    bool m_includeInCardRanking = false;
    bool m_wetRanking = false;
    bool m_offroadRanking = false;
    float m_scoreMultiplier = 1;
    std::string m_adviceLocalisationKey;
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
    std::vector<HintType> m_hintsToForce;
    bool m_isSplineLoaded = false;
    TrackModelVariant m_variant = TrackModelVariant::Temperate;

    // The hints that were worked out last, and the weather for which they hold.
    mutable std::optional<std::vector<StatHint>> m_statHints;
    mutable WeatherType m_statHintsWeatherType = WeatherType::Dry;
};

}  // namespace gridlane

/*
 * Explains after a challenge why the winning car was better. The constructor does all the work: it
 * compares the two cars, collects hints in m_adviceHints and writes them as text. The steps must
 * keep their order, since later ones check which hints are already there, and the fallback acts
 * only if there are none. A drag race lost for lack of road discards the collected hints and shows
 * just that reason.
 */
#include "match/races/challenge_advice_generator.h"

#include <algorithm>

#include "cards/card_record.h"
#include "match/races/challenge_data.h"
#include "match/races/ramp_angles.h"
#include "match/races/shown_figures.h"
#include "platform/languages/localisation.h"

namespace gridlane {

namespace {

// In metres per second: 30 times 0.44704.
constexpr float k30MilesPerHour = 13.4112f;

/// The texts in the order of AdviceHint.
constexpr std::string_view kKeys[] = {
    "ADVICE_ZEROTO30",    "ADVICE_ZEROTO60",         "ADVICE_ZEROTO100",    "ADVICE_DRIVE_TRACTION",
    "ADVICE_TOP_SPEED",   "ADVICE_HANDLING",         "ADVICE_MASS",         "ADVICE_TYRES",
    "ADVICE_ABS",         "ADVICE_TRACTION_CONTROL", "ADVICE_HILL_ABILITY", "ADVICE_RIDE_HEIGHT",
    "ADVICE_BETTER_SPEC", "ADVICE_RANOUTOFROAD"};

// A single point is enough to set either flag. Without a spline both stay false, so the hints
// about hills and ramps are left out.
struct TrackFeatures {
    explicit TrackFeatures(const TrackSpline& spline) {
        if (!spline) {
            return;
        }
        for (const SplinePoint& point : spline->SplinePoints()) {
            // A sine of -0.15 is a slope of about 8.6 degrees; only the negative direction counts.
            isSteep |= point.m_slopeSinTheta < -0.15f;
            hasRamps |= point.m_rampAngle < -k_LowBreakoverMax || point.m_rampAngle > k_LowRampAngleMax;
        }
    }
    bool isSteep = false;
    bool hasRamps = false;
};

}  // namespace

/// Finds the figures in which the winner is better, whether that is the player or the opponent.
struct LegacyChallengeAdviceGenerator::Comparison {
    const ChallengeData& challenge;
    const CardRecord& player;
    const CardRecord& opponent;
    bool playerWon;
    SurfaceType surface;  // the most difficult surface of the race
    // Members are initialised in the order of declaration, so player, opponent and playerWon must
    // stay above these two.
    const CardRecord& winner = playerWon ? player : opponent;
    const CardRecord& loser = playerWon ? opponent : player;

    template <class Figure>
    bool IsHigher(Figure figure) const {
        // The comparison is strict, so equal figures give no hint. std::invoke accepts both
        // methods of CardRecord and functions that take a card.
        return std::invoke(figure, winner) > std::invoke(figure, loser);
    }
    template <class Figure>
    bool IsLower(Figure figure) const {
        return std::invoke(figure, winner) < std::invoke(figure, loser);
    }
    auto Fingerprint(DrivingState state) const {
        // The lambda keeps a pointer to this Comparison and may be used only while it exists.
        return [this, state](const CardRecord& card) { return card.GetPerformanceFingerprintModifier(state, surface); };
    }
};

LegacyChallengeAdviceGenerator::LegacyChallengeAdviceGenerator(const ChallengeData& challenge,
                                                               const CardRecord& playerCard,
                                                               const CardRecord& opponentCard, bool playerWon,
                                                               bool isDNF) {
    const auto& surfaces = challenge.m_surfaces;
    // Picks the highest enumerator, so the order of SurfaceType decides which surface counts. A
    // race without surfaces is treated as dry asphalt.
    Comparison cars{challenge, playerCard, opponentCard, playerWon,
                    surfaces.empty() ? SurfaceType::AsphaltDry : *std::ranges::max_element(surfaces)};
    TrackFeatures track(challenge.m_spline);
    AddStatHints(cars);
    // On dry asphalt neither the surface hints nor the hill hint are considered, even if the track
    // is steep.
    if (cars.surface != SurfaceType::AsphaltDry) {
        AddSurfaceHints(cars);
        AddWhen(track.isSteep && cars.IsHigher(&CardRecord::HillAbility), AdviceHint::HillAbility);
    }
    AddWhen(track.hasRamps && cars.IsHigher(&CardRecord::RideHeight), AdviceHint::RideHeight);
    if (isDNF && RanOutOfRoad(challenge, playerCard)) {
        // Replaces all the hints found so far, and the text gets no introduction about the winning
        // car's advantage.
        m_adviceHints = {AdviceHint::RanOutOfRoad};
        WriteAdvice(false);
        return;
    }
    // Must come after all other hints, because it does nothing once the list has an entry.
    AddFallback(cars);
    WriteAdvice(true);
}

void LegacyChallengeAdviceGenerator::AddWhen(bool applies, AdviceHint hint) {
    if (applies) {
        m_adviceHints.push_back(hint);
    }
}

bool LegacyChallengeAdviceGenerator::Has(AdviceHint hint) const {
    return std::ranges::find(m_adviceHints, hint) != m_adviceHints.end();
}

void LegacyChallengeAdviceGenerator::AddStatHints(const Comparison& cars) {
    // Hints are added in the order of the challenge's own list, which is also their order in the
    // text. Hint types without a case add nothing.
    for (const ChallengeData::StatHint& hint : cars.challenge.GetStatHints()) {
        switch (hint.m_hintType) {
            case HintType::DriveTraction:
                AddWhen(cars.IsHigher(&CardRecord::DriveTractionType), AdviceHint::DriveTraction);
                break;
            case HintType::Zeroto60:
                // For times and mass, less is better, hence IsLower.
                AddWhen(cars.IsLower(ShownFigures::ZeroTo60Time), AdviceHint::ZeroTo60);
                break;
            case HintType::TopSpeed:
                AddWhen(cars.IsHigher(ShownFigures::TopSpeed), AdviceHint::TopSpeed);
                break;
            case HintType::Handling:
                AddWhen(cars.IsHigher(ShownFigures::Handling), AdviceHint::Handling);
                break;
            case HintType::Mass:
                AddWhen(cars.IsLower(&CardRecord::Mass), AdviceHint::Mass);
                break;
            default:
                break;
        }
    }
}

void LegacyChallengeAdviceGenerator::AddSurfaceHints(const Comparison& cars) {
    // Traction control is named only if the winner has both the higher acceleration modifier on
    // this surface and the higher traction control figure.
    AddWhen(cars.IsHigher(cars.Fingerprint(DrivingState::Accelerating)) && cars.IsHigher(&CardRecord::TractionControl),
            AdviceHint::TractionControl);
    auto friction = [&cars](const CardRecord& card) {
        return ChallengeData::GetFrictionCoefficient(card.TyreType(), cars.surface);
    };
    AddWhen(cars.IsHigher(friction), AdviceHint::Tyres);
    // Grip in braking and cornering is considered only for races that have a spline and aren't
    // drag races.
    if (cars.challenge.m_isDragRace || !cars.challenge.m_spline) {
        return;
    }
    auto isPlayersBetter = [&cars](DrivingState state) {
        auto fingerprint = cars.Fingerprint(state);
        return fingerprint(cars.player) > fingerprint(cars.opponent);
    };
    if (isPlayersBetter(DrivingState::Braking) || (cars.playerWon && isPlayersBetter(DrivingState::Cornering))) {
        AddGripHint(cars);
    }
}

/// Adds the first of these hints in which the winner is better.
void LegacyChallengeAdviceGenerator::AddGripHint(const Comparison& cars) {
    if (cars.IsHigher(&CardRecord::ABS)) {
        m_adviceHints.push_back(AdviceHint::ABS);
    } else if (cars.IsHigher(&CardRecord::TractionControl)) {
        // Has prevents a second copy of the same text. The branch is still taken then, so the
        // weaker reasons below aren't tried.
        AddWhen(!Has(AdviceHint::TractionControl), AdviceHint::TractionControl);
    } else if (cars.IsHigher(&CardRecord::DriveTractionType)) {
        AddWhen(!Has(AdviceHint::DriveTraction), AdviceHint::DriveTraction);
    } else {
        AddWhen(!Has(AdviceHint::TractionControl), AdviceHint::HiddenPerformanceFingerprint);
    }
}

// Makes sure that there is something to say. If the winner reaches 30 mph sooner, that is the only
// hint. Otherwise ZeroTo100 is added without a comparison, followed by Mass if the winner is
// lighter.
void LegacyChallengeAdviceGenerator::AddFallback(const Comparison& cars) {
    if (!m_adviceHints.empty()) {
        return;
    }
    AddWhen(cars.IsLower([](const CardRecord& card) {
        return card.CardData().Curve().GetModelCurveTimeFromSpeed(k30MilesPerHour);
    }),
            AdviceHint::ZeroTo30);
    if (m_adviceHints.empty()) {
        m_adviceHints.push_back(AdviceHint::ZeroTo100);
        AddWhen(cars.IsLower(&CardRecord::Mass), AdviceHint::Mass);
    }
}

/// Whether a drag strip was too short for the player's car, which could have reached the speed that was asked for.
bool LegacyChallengeAdviceGenerator::RanOutOfRoad(const ChallengeData& challenge, const CardRecord& playerCard) const {
    // If several sections ask for a minimum speed, the last one decides.
    const ChallengeData::Section* last = nullptr;
    for (const ChallengeData::Section& section : challenge.m_challengeSections) {
        if (section.m_targetSpeedHandler == TargetSpeedHandler::GoFasterThan) {
            last = &section;
        }
    }
    // A car whose top speed is below the target wasn't stopped by the length of the road, so it
    // gets the usual hints.
    return last && challenge.m_isDragRace && playerCard.TopSpeed() >= last->m_targetSpeedMPH;
}

void LegacyChallengeAdviceGenerator::WriteAdvice(bool hasIntro) {
    if (hasIntro) {
        m_adviceString = Localisation::Localise("ADVICE_WINNING_CAR_ADVANTAGE") + "\n\n";
    }
    // Empty for the first hint, so line breaks stand only between hints.
    std::string_view separator;
    for (AdviceHint hint : m_adviceHints) {
        m_adviceString += separator;
        // The hint's number is the index into kKeys, so a new AdviceHint needs its key at the same
        // position.
        m_adviceString += Localisation::Localise(kKeys[static_cast<size_t>(hint)]);
        separator = "\n";
    }
}

}  // namespace gridlane

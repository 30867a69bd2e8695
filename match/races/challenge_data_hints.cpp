// Which figures of a car the player should look at for a race.
#include <algorithm>

#include "foundation/sheets/design_table.h"
#include "foundation/text/compare.h"
#include "match/races/challenge_data.h"
#include "match/races/stat_coeff_list.h"

namespace gridlane {

namespace {

// Forced hints skip the thresholds, so this number decides only how strong they look beside the
// computed ones, not whether they appear.
constexpr float kForcedHintWeight = 0.45f;

bool AsksForGrip(SurfaceType surface) {
    using enum SurfaceType;
    return surface == Sand || surface == Snow || surface == Ice || surface == GrassDry || surface == GrassWet ||
           surface == Water;
}

}  // namespace

// The same race can have different coefficients for dry and wet, so the lookup needs both the GUID
// and the weather. A missing table gives null as well.
const StatCoeffData* ChallengeData::GetStatCoeffs() const {
    auto* coefficients = DesignTable<StatCoeffList>();
    return coefficients ? coefficients->GetEntryByGuid(m_challengeGuid, GetWeatherType()) : nullptr;
}

// Takes a pointer to one of the weight methods of StatCoeffData, so that the seven public hints
// share one null check. A race without coefficients gives 0, which can't be told from a real
// weight of 0.
template <class Weight>
float ChallengeData::HintOf(Weight weight) const {
    const StatCoeffData* coefficients = GetStatCoeffs();
    return coefficients ? (coefficients->*weight)() : 0;
}

float ChallengeData::DriveTractionHint() const {
    return HintOf(&StatCoeffData::DriveTractionWeight);
}
float ChallengeData::Zeroto60Hint() const {
    return HintOf(&StatCoeffData::ZeroTo60Weight);
}
float ChallengeData::Zeroto100Hint() const {
    return HintOf(&StatCoeffData::ZeroTo100Weight);
}
float ChallengeData::TopSpeedHint() const {
    return HintOf(&StatCoeffData::TopSpeedWeight);
}
float ChallengeData::SixtyTo0Hint() const {
    return HintOf(&StatCoeffData::SixtyTo0Weight);
}
float ChallengeData::HandlingHint() const {
    return HintOf(&StatCoeffData::HandlingWeight);
}
float ChallengeData::MassHint() const {
    return HintOf(&StatCoeffData::MassWeight);
}

std::vector<ChallengeData::StatHint> ChallengeData::GetStatHints() const {
    const StatCoeffData* coefficients = GetStatCoeffs();
    std::vector<StatHint> hints = coefficients ? ComputeStatHints(*coefficients) : std::vector<StatHint>();
    // These come after the computed hints in the order of the sheet. They aren't counted against
    // kMaxNumImportantHints, so three computed and two forced hints make five.
    for (HintType forced : m_hintsToForce) {
        hints.push_back({forced, kForcedHintWeight});
    }
    return hints;
}

std::vector<ChallengeData::StatHint> ChallengeData::ComputeStatHints(const StatCoeffData& coefficients) const {
    // A car's mass is never a hint of its own.
    std::array candidates{StatHint{HintType::DriveTraction, coefficients.DriveTractionWeight()},
                          StatHint{HintType::Zeroto60, coefficients.ZeroTo60Weight()},
                          StatHint{HintType::TopSpeed, coefficients.TopSpeedWeight()},
                          StatHint{HintType::Handling, coefficients.HandlingWeight()}};
    // Equal weights keep the order of the array above, so the drive traction wins a tie with any
    // other figure.
    std::ranges::stable_sort(candidates, std::ranges::greater(), &StatHint::m_hintValue);

    std::vector<StatHint> hints;
    auto has = [&hints](HintType type) { return std::ranges::find(hints, type, &StatHint::m_hintType) != hints.end(); };
    // A hint that fails must not end the loop, because handling has a lower threshold. Weights of
    // 0.5 for traction, 0.36 for top speed and 0.3 for both 0-60 and handling give traction, top
    // speed and handling.
    for (const StatHint& hint : candidates) {
        bool isGrip = hint.m_hintType == HintType::Handling;
        if (hints.size() < kMaxNumImportantHints &&
            hint.m_hintValue >= (isGrip ? kGripHintImportanceThreshold : kStatHintImportanceThreshold)) {
            hints.push_back(hint);
        }
    }
    // Only the first surface counts here, and only when no figure reached its threshold.
    if (hints.empty() && !m_surfaces.empty() && AsksForGrip(m_surfaces.front())) {
        hints.push_back({HintType::DriveTraction, 1});
    }
    bool isForSpeed = std::ranges::any_of(m_challengeSections, [](const Section& section) {
        return section.m_targetSpeedHandler == TargetSpeedHandler::GetToTopSpeed ||
               section.m_targetSpeedHandler == TargetSpeedHandler::GoFasterThan;
    });
    // Runs after the step above, so a hint added there counts towards the one allowed. The list
    // isn't sorted again: 0-60 with weight 1 can stand behind a figure with 0.4.
    if (isForSpeed && hints.size() <= 1 && !has(HintType::Zeroto60)) {
        hints.push_back({HintType::Zeroto60, 1});
    }
    // This looks at the sheet's name, not at the display name, so renaming a race can change its
    // hints. The limit isn't checked, and traction can become a fourth hint.
    bool isOnMud = ContainsIgnoreCase(m_name, "mx track") || ContainsIgnoreCase(m_name, "hill - mud");
    if (isOnMud && !has(HintType::DriveTraction)) {
        hints.push_back({HintType::DriveTraction, 0.1f});
    }
    return hints;
}

}  // namespace gridlane

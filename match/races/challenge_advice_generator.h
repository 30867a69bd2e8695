// Tells the player after a race why the winner was faster.
#pragma once

#include <string>
#include <vector>

#include "engine/core/enum_type.h"

namespace gridlane {

class CardRecord;
class ChallengeData;

/// It finds the reasons by comparing the two cars and looking at the track. With FeatureSetManager::PhysicsV2 the
/// player reads the race's own advice instead, a fixed text from the sheet (ChallengeData::m_adviceLocalisationKey).
class LegacyChallengeAdviceGenerator {
public:
    NAMED_ENUM_IN_CLASS(AdviceHint, int, None = -1, ZeroTo30, ZeroTo60, ZeroTo100, DriveTraction, TopSpeed, Handling,
                        Mass, Tyres, ABS, TractionControl, HillAbility, RideHeight, HiddenPerformanceFingerprint,
                        RanOutOfRoad)

    LegacyChallengeAdviceGenerator(const ChallengeData& challenge, const CardRecord& playerCard,
                                   const CardRecord& opponentCard, bool playerWon, bool isDNF);

    /// The text in the player's language, with one line for each reason.
    const std::string& AdviceString() const { return m_adviceString; }
    const std::vector<AdviceHint>& AdviceHints() const { return m_adviceHints; }

private:
    struct Comparison;
    void AddStatHints(const Comparison& cars);
    void AddSurfaceHints(const Comparison& cars);
    void AddGripHint(const Comparison& cars);
    void AddFallback(const Comparison& cars);
    bool RanOutOfRoad(const ChallengeData& challenge, const CardRecord& playerCard) const;
    void WriteAdvice(bool hasIntro);

    void AddWhen(bool applies, AdviceHint hint);
    bool Has(AdviceHint hint) const;

    std::vector<AdviceHint> m_adviceHints;
    std::string m_adviceString;
};

}  // namespace gridlane

// Tells the player after a race why the winner was faster.
#pragma once

#include <string>
#include <vector>

#include "engine/core/enum_type.h"

namespace gridlane {

class CardRecord;
class ChallengeData;

/// Works it out from the two cars and the track. With FeatureSetManager::PhysicsV2 the screens show the race's own
/// advice in its place.
class LegacyChallengeAdviceGenerator {
public:
    NAMED_ENUM_IN_CLASS(AdviceHint, int, None = -1, ZeroTo30, ZeroTo60, ZeroTo100, DriveTraction, TopSpeed, Handling,
                        Mass, Tyres, ABS, TractionControl, HillAbility, RideHeight, HiddenPerformanceFingerprint,
                        RanOutOfRoad)

    LegacyChallengeAdviceGenerator(const ChallengeData& challenge, const CardRecord& playerCard,
                                   const CardRecord& opponentCard, bool playerWon, bool isDNF);

    /// In the player's language, a line for each reason.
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

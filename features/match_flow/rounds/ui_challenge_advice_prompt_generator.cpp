/*
 * Builds the advice text for a race and keeps it in m_adviceString. Without PhysicsV2 the legacy
 * generator writes it from the cards and the outcome; with it, the text depends on the challenge
 * alone, and the other arguments go unused.
 */
#include "features/match_flow/rounds/ui_challenge_advice_prompt_generator.h"

#include "foundation/text/compare.h"
#include "match/races/challenge_advice_generator.h"
#include "match/races/challenge_data.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"

namespace gridlane {

void UIChallengeAdvicePromptGenerator::GenerateAdvicePrompt(const ChallengeData& challenge,
                                                            const CardRecord& playerCard,
                                                            const CardRecord& opponentCard, bool playerWon,
                                                            bool isDNF) {
    // A challenge without an advice key adds nothing below, so the previous race's text would
    // otherwise remain.
    m_adviceString.clear();
    if (!FeatureSetManager::PhysicsV2()) {
        m_adviceString =
            LegacyChallengeAdviceGenerator(challenge, playerCard, opponentCard, playerWon, isDNF).AdviceString();
    } else if (!challenge.m_adviceLocalisationKey.empty()) {
        std::string surface =
            challenge.HasMixedSurfaces() ? Localisation::Localise("SURFACE_MIXED") : challenge.GetSurfaceString();
        std::string heading = challenge.DisplayName();
        if (!ContainsIgnoreCase(heading, surface)) {  // "Quarter mile on dirt" says it already
            // A challenge called "Half mile" on a surface called "Dirt" gets the heading "Half
            // mile, Dirt".
            heading += ", " + surface;
        }
        m_adviceString = heading + " \n\n " + Localisation::Localise(challenge.m_adviceLocalisationKey);
    }
}

}  // namespace gridlane

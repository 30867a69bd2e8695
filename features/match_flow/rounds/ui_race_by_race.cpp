#include "features/match_flow/rounds/ui_race_by_race.h"

#include <fmt/ranges.h>

#include "contracts/match/i_match_engine.h"
#include "foundation/text/local_text.h"
#include "match/engine/match_resolver.h"
#include "match/races/challenge_data.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIRaceOutcome)
DESCRIBED(UIRaceByRace)

namespace {

/// The figures of a card that decide the race, by the names that they have on the card.
std::string WhatCounts(const ChallengeData& race) {
    static const std::map<HintType, const char*> kNames = {
        {HintType::TopSpeed, "CARD_FACE_TOP_SPEED"}, {HintType::Zeroto60, "CARD_ZERO_TO_SIXTY_TIME"},
        {HintType::Handling, "CARD_FACE_HANDLING"},  {HintType::DriveTraction, "CARD_FACE_DRIVE"},
        {HintType::Tyres, "CARD_FACE_TYRES"},        {HintType::RideHeight, "HINT_RIDE_HEIGHT"},
    };
    std::vector<std::string> names;
    for (const ChallengeData::StatHint& hint : race.GetStatHints()) {
        if (auto name = kNames.find(hint.m_hintType); name != kNames.end()) {
            names.push_back(Localisation::Localise(name->second));
        }
    }
    return fmt::to_string(fmt::join(names, ", "));
}

/// The player's lead from one race. A match that is scored by wins keeps no margins, so there it is 1, 0 or -1.
int LeadFrom(const MatchResolver& score, size_t race) {
    if (score.Type() == MatchType::HighestScore) {
        return score.ChallengeScoreDeltas().at(race);
    }
    char result = score.ChallengeResults().at(race);
    return result == '1' ? 1 : result == '0' ? -1 : 0;
}

}  // namespace

void UIRaceOutcome::Show(const ChallengeData& race, int lead) {
    m_name->SetText(race.DisplayName());
    m_lead->SetText(lead > 0 ? LocalText::Format("+{0}", lead) : lead < 0 ? LocalText::Format("−{0}", -lead) : "0");
    m_lead->SetColor(lead > 0 ? m_wonColour : lead < 0 ? m_lostColour : m_drawnColour);
}

void UIRaceByRace::Show(const IMatchEngine& match) {
    const MatchResolver& score = *match.CurrentMatchResolver();
    const size_t driven = score.ChallengeResults().size();
    const ChallengeData* costliest = nullptr;
    int leastLead = 0;
    for (size_t race = 0; race < m_races.size(); ++race) {
        m_races[race]->Owner().SetActive(race < driven);
        if (race < driven) {
            const ChallengeData& challenge = *match.AllChallenges().at(race);
            int lead = LeadFrom(score, race);
            m_races[race]->Show(challenge, lead);
            if (lead < leastLead) {
                leastLead = lead;
                costliest = &challenge;
            }
        }
    }
    m_racesRoot->SetActive(driven > 1);
    bool hasAdvice = costliest && score.Winner() != ChallengeWinner::Car1;
    m_adviceRoot->SetActive(hasAdvice);
    if (hasAdvice) {
        m_advice->SetText(Localisation::LocaliseFormat(driven > 1 ? "MATCH_EXIT_COSTLY_RACE" : "MATCH_EXIT_ONLY_RACE",
                                                       costliest->DisplayName(), WhatCounts(*costliest)));
    }
}

}  // namespace gridlane

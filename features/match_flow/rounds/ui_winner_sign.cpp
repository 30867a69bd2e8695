#include "features/match_flow/rounds/ui_winner_sign.h"

#include "contracts/audio/audio_event_code.h"
#include "engine/view/look.h"
#include "foundation/events/event_router.h"
#include "match/races/challenge_data.h"
#include "match/results/challenge_result.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIWinnerSign)

static bool IsByANose(const ChallengeResult& race) {
    constexpr float kNose = 0.15f;  // seconds
    float gap = std::abs(race.m_car1Stats.m_timeTaken - race.m_car2Stats.m_timeTaken);
    bool isByTime = race.ChallengeData()->m_winCondition == WinCondition::FirstToFinish;
    return isByTime && gap < kNose && !race.m_car1Stats.m_DNF && !race.m_car2Stats.m_DNF;
}

void UIWinnerSign::Show(const ChallengeResult& race, const std::string& opponent) {
    bool isPlayer = race.m_winner == ChallengeWinner::Car1;
    m_plate->SetColor(isPlayer ? Look::kLink : Look::kAccent);
    m_text->SetText(isPlayer ? Localisation::Localise("HUD_YOU_WIN")
                             : Localisation::LocaliseFormat("HUD_OPPONENT_WINS", opponent));
    m_byANose->SetActive(IsByANose(race));
    Owner().SetActive(true);
    Route(AudioEventCode::Play_OneShotSound, isPlayer ? "FinishWon" : "FinishLost");
    Route(AudioEventCode::Play_OneShotSound, isPlayer ? "CheerForPlayer" : "CheerForOpponent");
}

}  // namespace gridlane

/*
 * Announces a race's result by plate colour, text and sound, and then the gap between the two
 * cars. Show does the announcement, taking car 1 as the player. ShowGap only rewrites the gap
 * label from the race time it is given, so it can be called again and again while the other car is
 * still on its way.
 */
#include "features/match_flow/rounds/ui_winner_sign.h"

#include "contracts/audio/audio_event_code.h"
#include "contracts/audio/audio_event_params.h"
#include "engine/core/format.h"
#include "engine/view/look.h"
#include "features/match_flow/rounds/race_clock.h"
#include "foundation/events/event_router.h"
#include "foundation/text/local_text.h"
#include "match/races/challenge_data.h"
#include "match/results/challenge_result.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIWinnerSign)

/// Seconds wouldn't tell: in the time in which a slow car drives a nose's length, a fast one drives its whole length.
static bool IsByANose(const ChallengeStats& player, const ChallengeStats& opponent) {
    constexpr float kNose = 2;  // metres
    // Turns the time gap into metres at the slower car's final speed. A gap of 0.05 seconds at 30
    // and 40 metres a second is 1.5 metres, a nose; at 60 and 70 it is 3 metres, which is not.
    return std::abs(player.m_timeTaken - opponent.m_timeTaken) * std::min(player.m_finalSpeed, opponent.m_finalSpeed) <
           kNose;
}

void UIWinnerSign::Show(const ChallengeResult& race, const std::string& opponent) {
    // Any winner other than Car1 is shown as the opponent's win.
    bool isPlayer = race.m_winner == ChallengeWinner::Car1;
    m_plate->SetColor(isPlayer ? Look::kLink : Look::kAccent);
    m_text->SetText(isPlayer ? Localisation::Localise("HUD_YOU_WIN")
                             : Localisation::LocaliseFormat("HUD_OPPONENT_WINS", opponent));
    Owner().SetActive(true);
    Route(AudioEventCode::Play_OneShotSound, isPlayer ? "FinishWon" : "FinishLost");
    constexpr int kCheers = 3;
    constexpr float kForTheOther = 0.55f;  // they would rather cheer the player
    // Runs 1, 2, 3, 1 and so on, so the same cheer isn't heard twice in a row.
    m_cheer = m_cheer % kCheers + 1;
    Route(AudioEventCode::Play_OneShotSound,
          AudioEventParams{Format("Cheer{0}", m_cheer), isPlayer ? 1 : kForTheOther});
}

void UIWinnerSign::ShowGap(const ChallengeResult& race, float raceSeconds) {
    const ChallengeStats& player = race.m_car1Stats;
    const ChallengeStats& opponent = race.m_car2Stats;
    bool isByTime = race.ChallengeData()->m_winCondition == WinCondition::FirstToFinish;
    // A gap in seconds means something only when the first to finish wins and both cars have
    // finishing times.
    m_gap->Owner().SetActive(isByTime && !player.m_DNF && !opponent.m_DNF);
    float gap = RaceGap(raceSeconds, std::min(player.m_timeTaken, opponent.m_timeTaken));
    // The test uses the recorded times of both cars and not raceSeconds, so its answer doesn't
    // change as the clock runs on.
    m_gap->SetText(IsByANose(player, opponent)
                       ? Localisation::Localise("HUD_BY_A_NOSE")
                       : Localisation::LocaliseFormat("HUD_WON_BY", LocalText::Format("{0:0.00}", gap)));
}

}  // namespace gridlane

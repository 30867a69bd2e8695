/*
 * Reports a finished race to the analytics. SendAnalytics gathers what the result itself doesn't
 * know, such as the name of the match and the number of cars owned, in a handler on the stack and
 * routes the event with it. The handler's SetPayload is the way back: it accepts the one event
 * code and lets AddTo write the keys and values, which come partly from the handler and partly
 * from the result it refers to.
 */
#include "match/results/challenge_complete_analytics.h"

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "engine/core/format.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "match/campaign/match_list.h"
#include "match/engine/match_resolver.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "match/races/challenge_data.h"
#include "match/results/challenge_result.h"

namespace gridlane {

namespace {

// Attempts are kept only for matches that are rows of the match table. For another kind of match,
// or one without a saved state, the count is 0.
int AttemptsAt(const ISinglePlayerMatchData& match) {
    const auto* row = dynamic_cast<const MatchData*>(&match);
    std::shared_ptr<PlayerMatchState> state =
        row ? Game::Find<ISinglePlayerMatchHistoryService>()->GetMatchState(*row) : nullptr;
    return state ? state->m_attempts : 0;
}

}  // namespace

void ChallengeResult::SendAnalytics(const ISinglePlayerMatchData* match, const MatchResolver& matchResolver,
                                    int roundNumber) const {
    // Holds a reference to this result and lives on the stack, so nothing may keep it after Route
    // has returned.
    ChallengeCompleteAnalyticsEventDataHandler report(*this);
    report.singlePlayerMatchData = match;
    report.roundNumber = roundNumber;
    report.racesWon = matchResolver.ChallengesWon();
    report.carsOwnedCount = static_cast<int>(Game::Find<IPlayerDeckService>()->KeptCards().size());
    // The sources are tried in a fixed order: a given match wins over a selected event, and that
    // over a selected ladder. If there is none, the name stays empty and AddTo reports "None".
    // Retries are counted only for a given match, and a tag is set only for an event or a ladder.
    if (match) {
        report.matchName = match->Name();
        report.retriesCount = AttemptsAt(*match);
    } else if (std::shared_ptr<EventGL> event = Game::Find<IMatchEngine>()->SelectedEvent()) {
        report.matchName = event->m_eventData.AnalyticsName();
        report.tag = event->m_eventData.m_tag;
    } else if (std::shared_ptr<LadderGL> ladder = Game::Find<IMatchEngine>()->SelectedLadder()) {
        report.matchName = ladder->GetCategoryAndLadderAnalyticNameString();
        report.tag = ladder->m_ladderData.m_tag;
    }
    Route(AnalyticsEventCode::Challenge_Complete, &report);
}

bool ChallengeCompleteAnalyticsEventDataHandler::SetPayload(AnalyticsCollector&, AnalyticsEventCode code,
                                                            AnalyticsPayload& payload) {
    // A false return leaves the payload untouched.
    if (code != AnalyticsEventCode::Challenge_Complete) {
        DebugUtils::LogErrorFromThread(this,
                                       Format("Completed returning false. It could be the event isn't recognised. "
                                              "Expected AnalyticsEventCode.Challenge_Complete but got {0}",
                                              code));
        return false;
    }
    AddTo(payload);
    return true;
}

void ChallengeCompleteAnalyticsEventDataHandler::AddTo(AnalyticsPayload& payload) const {
    const ChallengeResult& race = challengeResult;
    // Both cards are dereferenced without a test, so a result made by the default constructor
    // can't be reported.
    const CardRecord& playerCard = *race.PlayerCardRecord();
    const CardRecord& opponentCard = *race.OpponentCardRecord();
    auto add = [&payload](const char* key, const FormatValue& value) { payload.Add(key, value.ToText()); };

    // Car1 is the player's car. Any value other than the two wins is reported as a draw.
    add("RoundWon", race.m_winner == ChallengeWinner::Car1   ? "True"
                    : race.m_winner == ChallengeWinner::Car2 ? "False"
                                                             : "Draw");
    add("CarUsed", playerCard.CardData().Name());
    add("CarUsed_GUID", playerCard.CardData().Guid());
    add("OpponentCar", opponentCard.CardData().Name());
    add("ChallengeID", race.ChallengeData() ? race.ChallengeData()->m_displayName : "Unknown");
    add("ChallengeFF", race.m_didFastForward);
    // Seen from the player, so it is negative after a loss. As DetermineMatchWinner gives points
    // only to the winner, a loss by 250 points is reported as -250.
    add("PointsDiff", race.Car1Score() - race.Car2Score());
    add("RacesWon", racesWon);
    add("RoundNumber", roundNumber);
    add("CarsOwned", carsOwnedCount);
    AddCardUpgradePayload("Player.", playerCard, payload);
    AddCardUpgradePayload("Opponent.", opponentCard, payload);
    add("playerScore", race.Car1Score());
    add("opponentScore", race.Car2Score());
    add("MinFPS", TimeString(race.m_minFrameRate));
    add("MaxFPS", TimeString(race.m_maxFrameRate));
    add("MeanFPS", TimeString(race.m_meanFrameRate));
    // Here the key depends on the match as well as the value. Without a match, as for events and
    // ladders, the key is "Event".
    add(singlePlayerMatchData && singlePlayerMatchData->IsFestivalMatch() ? "Festival Event" : "Event",
        matchName.empty() ? "None" : matchName);
    add("Retries", retriesCount);
    add("Tag", TagText(tag));
}

void AddCardUpgradePayload(const std::string& prefix, const CardRecord& card, AnalyticsPayload& payload) {
    // The position in the list is also the value of CardUpgradeType, so the order of the upgrades
    // decides the names of the keys. A part without an upgrade adds no key.
    for (size_t part = 0; part < card.Upgrades().size(); ++part) {
        if (const std::optional<UpgradeData>& upgrade = card.Upgrades()[part]) {
            payload.Add(prefix + ToText(static_cast<CardUpgradeType>(part)),
                        std::to_string(upgrade->GetUpgradeLookupIndex()));
        }
    }
}

}  // namespace gridlane

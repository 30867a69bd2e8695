/*
 * Helpers between the match and its surroundings: they store the server's figures, choose the RQ
 * to show as a target and name the road surface of a set of races. Both overloads of
 * ReceiveNetworkResolveRoundData fill the same array in the current match, one from typed records
 * and one from JSON. The surface functions differ only in how they find the challenge set.
 */
#include "match/engine/match_utils.h"

#include "contracts/game/game.h"
#include "contracts/player/i_player_level_service.h"
#include "engine/core/json.h"
#include "match/engine/match.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "match/races/challenge_data.h"
#include "match/races/challenge_set_list.h"
#include "network/records/match_records.h"
#include "platform/languages/localisation.h"

namespace gridlane {

void MatchUtils::ReceiveNetworkResolveRoundData(const OptionalRecords<RoundDatumDto>& roundData) {
    auto figures = [](Ref<PlayerResultDto> car) { return ServerChallengeResult::ResultData(*car); };
    Match::ServerResults& results = Game::Match()->ServerChallengeResults();
    // Round i belongs to race i. Surplus rounds are dropped, and slots without a round keep what
    // they held, so figures of an earlier match have to be cleared beforehand with ResetMatch.
    for (size_t i = 0; i < std::min(roundData->size(), results.size()); ++i) {
        Ref<RoundDatumDto> round = (*roundData)[i];
        results[i] = ServerChallengeResult{figures(round->playerData), figures(round->opponentData)};
    }
}

void MatchUtils::ReceiveNetworkResolveRoundData(const Json& roundData) {
    using Figures = ServerChallengeResult::ResultData;
    Match::ServerResults& results = Game::Match()->ServerChallengeResults();
    for (size_t i = 0; i < std::min(roundData.size(), results.size()); ++i) {
        const Json& round = roundData.at(i);
        results[i] = ServerChallengeResult{Figures(round.at("playerData")), Figures(round.at("opponentData"))};
    }
}

// The first source that applies wins: a ladder with a current RQ comparator, then an event, then
// the single player match. The player's level caps them all: at level 50 a limit of 80 gives 50,
// and a limit of 30 gives 30. A match with a HandRQ below 1 sets no limit, so the level itself is
// returned.
int MatchUtils::GetVisualTargetRQ(const IMatchEngine& matchEngine, const IPlayerLevelService& playerLevel) {
    int level = playerLevel.Level();
    if (std::shared_ptr<LadderGL> ladder = matchEngine.SelectedLadder(); ladder && ladder->GetCurrentRQComparitor()) {
        return std::min(level, ladder->GetCurrentRQTargetNumber());
    }
    if (std::shared_ptr<EventGL> event = matchEngine.SelectedEvent()) {
        return std::min(level, event->m_eventData.m_maxHandRQ);
    }
    Ref<const ISinglePlayerMatchData> match = matchEngine.SelectedMatch();
    return match && match->HandRQ() >= 1 ? std::min(level, match->HandRQ()) : level;
}

std::string MatchUtils::DetermineSurfaceLabelForChallengeSetData(const ChallengeSetData* challengeSet) {
    if (!challengeSet) {
        return "*UNKNOWN*";
    }
    bool anyOnRoad = false;
    bool anyOffRoad = false;
    for (const std::shared_ptr<ChallengeData>& challenge : challengeSet->Challenges()) {
        if (challenge) {
            (challenge->IsAsphaltChallenge() ? anyOnRoad : anyOffRoad) = true;
        }
    }
    // Off-road is tested first, so a set in which every slot is empty is labelled as on-road.
    // Mixed needs at least one race of each kind.
    return Localisation::Localise(!anyOffRoad ? "SURFACE_ONROAD" : anyOnRoad ? "SURFACE_MIXED" : "SURFACE_OFFROAD");
}

std::string MatchUtils::DetermineSurfaceLabelForChallengeSetDataGUID(const GUID& challengeSet) {
    return DetermineSurfaceLabelForChallengeSetData(Game::ChallengeSetList()->GetEntryByGuid(challengeSet));
}

std::string MatchUtils::DetermineSurfaceLabelForMatch(const ISinglePlayerMatchData& match) {
    return DetermineSurfaceLabelForChallengeSetData(match.GetChallengeSetData());
}

}  // namespace gridlane

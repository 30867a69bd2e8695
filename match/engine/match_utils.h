// What every mode does with the server's answer to a match, and a rating and a label for its screens.
#pragma once

#include <string>

#include "contracts/match/match_fwd.h"
#include "engine/core/guid.h"
#include "engine/core/json_fwd.h"
#include "network/records/record.h"

namespace gridlane {

class IMatchEngine;
class IPlayerLevelService;
class ISinglePlayerMatchData;
struct RoundDatumDto;

struct MatchUtils {
    /// Gives the server's figures to the game's match. Call it after ResetMatch and before the first race. Throws at
    /// the first race without figures; the races before it keep theirs.
    static void ReceiveNetworkResolveRoundData(const OptionalRecords<RoundDatumDto>& roundData);
    static void ReceiveNetworkResolveRoundData(const Json& roundData);

    /// The rating that the hand should come close to: the player's level, or the match's limit if that is lower.
    static int GetVisualTargetRQ(const IMatchEngine& matchEngine, const IPlayerLevelService& playerLevel);

    /// On-road, off-road or mixed, in the player's language.
    static std::string DetermineSurfaceLabelForChallengeSetData(const ChallengeSetData* challengeSet);
    static std::string DetermineSurfaceLabelForChallengeSetDataGUID(const GUID& challengeSet);
    static std::string DetermineSurfaceLabelForMatch(const ISinglePlayerMatchData& match);
};

}  // namespace gridlane

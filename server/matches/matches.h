// How the server plays a match, in whichever mode. A mode's endpoints say what is played and add their own progress:
//
//   PlayedMatch played = ResolveMatch(call, TermsOf(match), request.cardRecordIds);
//   answer.resultData = played.resultData;
//   answer.playerCards = played.playerCards;
//
// Each function refuses what the player may not do, and the request then changes nothing.
#pragma once

#include <limits>
#include <optional>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/race_types.h"
#include "match/engine/match_bonus.h"
#include "network/records/match_records.h"

namespace gridlane {

struct Call;
class ISinglePlayerMatchData;

/// In each mode a player has at most one open match.
NAMED_ENUM(MatchMode, int, Campaign, Festival, Ladder, Event, ClubEvent)

/// The terms that a mode sets for one match.
struct MatchTerms {
    MatchMode mode = MatchMode::Campaign;
    GUID matchId{};  // for events and ladders, the id of the event or the ladder
    std::vector<std::shared_ptr<ChallengeData>> races{};
    CardRecordList opponentCards{};  // one for each race

    // The lowest and the highest rating that the hand may have. Besides, it may never be higher than the player's level
    // allows.
    int minHandRating = 0;
    int maxHandRating = std::numeric_limits<int>::max();
    std::shared_ptr<MatchEligibilityGroup> requirements{};
    bool noDuplicates = false;  // whether all cars must be different

    float scoreMultiplier = 1;
    MatchBonus bonus{};
    /// The id of the player's prize board. It says how many points each star takes, and gets a pick for each star.
    /// Without a board, `starPoints` say what the stars take.
    std::string prizeBoard{};
    std::vector<int> starPoints{};

    /// Takes races, opponent, requirements, limit and multiplier from a match of the sheets.
    static MatchTerms Of(MatchMode mode, const ISinglePlayerMatchData& match);
};

struct PlayedMatch {
    MatchMode mode = MatchMode::Campaign;
    GUID matchId{};
    CardRecordList hand{};  // in the order of the races, with the cards as they were before the match
    std::vector<std::shared_ptr<ChallengeResult>> races{};
    ChallengeWinner winner = ChallengeWinner::None;
    int lead = 0;  // the player's score less the opponent's
    int stars = 0;

    // What the endpoint puts into its answer.
    std::shared_ptr<MatchResultDto> resultData{};
    RecordList<CardRecordDto> playerCards{};
    std::shared_ptr<PrizeBoardDto> prizeBoard{};

    bool IsWon() const { return winner == ChallengeWinner::Car1; }
};

/// Checks the hand and opens the match; the cards lose no races yet. If another match is still open in this mode, it is
/// quit first, and its id is returned as by QuitMatch.
std::optional<GUID> StartMatch(Call& call, const MatchTerms& terms, const std::vector<GUID>& cards);

/// Closes the open match: checks its cards, now in the order in which they race, once more, and races them. Every card
/// loses one of its races and counts the result. If the player wins, the prize board gets its picks.
PlayedMatch ResolveMatch(Call& call, const MatchTerms& terms, const std::vector<GUID>& cardsByRace);

/// Starts and resolves a match in one request, for ladders and festivals.
PlayedMatch PlayMatch(Call& call, const MatchTerms& terms, const std::vector<GUID>& cardsByRace);

/// Closes the open match and returns its id, so that the mode can count it as lost. Does nothing if no match is open.
std::optional<GUID> QuitMatch(Call& call, MatchMode mode);

/// Called once for every match that is resolved, as a part of its request: const MatchListener s_goals(&CountGoals);
class MatchListener {
public:
    using Handler = void (*)(Call&, const PlayedMatch&);
    explicit MatchListener(Handler handler);
};

}  // namespace gridlane

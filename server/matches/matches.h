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

/// A player has at most one open match in each.
NAMED_ENUM(MatchMode, int, Campaign, Festival, Ladder, Event, ClubEvent)

/// What a mode says of one match.
struct MatchTerms {
    MatchMode mode = MatchMode::Campaign;
    GUID matchId{};  // or that of the event or the ladder
    std::vector<std::shared_ptr<ChallengeData>> races{};
    CardRecordList opponentCards{};  // one for each race

    // What the hand may be rated besides: never more than the player's level.
    int minHandRating = 0;
    int maxHandRating = std::numeric_limits<int>::max();
    std::shared_ptr<MatchEligibilityGroup> requirements{};
    bool noDuplicates = false;  // no car twice

    float scoreMultiplier = 1;
    MatchBonus bonus{};
    /// The player's board that says what stars take and gets a pick for each. Without one, `starPoints` say it.
    std::string prizeBoard{};
    std::vector<int> starPoints{};

    /// Races, opponent, requirements, limit and multiplier as a sheet has them.
    static MatchTerms Of(MatchMode mode, const ISinglePlayerMatchData& match);
};

struct PlayedMatch {
    MatchMode mode = MatchMode::Campaign;
    GUID matchId{};
    CardRecordList hand{};  // in the order of the races, as they were before them
    std::vector<std::shared_ptr<ChallengeResult>> races{};
    ChallengeWinner winner = ChallengeWinner::None;
    int lead = 0;  // the player's score less the opponent's
    int stars = 0;

    // For the answer.
    std::shared_ptr<MatchResultDto> resultData{};
    RecordList<CardRecordDto> playerCards{};
    std::shared_ptr<PrizeBoardDto> prizeBoard{};

    bool IsWon() const { return winner == ChallengeWinner::Car1; }
};

/// Checks the hand and keeps the match open; that costs the cards nothing yet. A match that was open in this mode is
/// quit by it: see QuitMatch for what comes back.
std::optional<GUID> StartMatch(Call& call, const MatchTerms& terms, const std::vector<GUID>& cards);

/// Closes the open match: its cards, now in the order in which they race, are checked again and raced. Each loses a
/// race and counts its result, and a win sets the picks on the board.
PlayedMatch ResolveMatch(Call& call, const MatchTerms& terms, const std::vector<GUID>& cardsByRace);

/// Starts and resolves a match in one request, for ladders and festivals.
PlayedMatch PlayMatch(Call& call, const MatchTerms& terms, const std::vector<GUID>& cardsByRace);

/// Closes the open match and returns it, for a mode that counts it as lost. None open is no error.
std::optional<GUID> QuitMatch(Call& call, MatchMode mode);

/// Hears once of every match that is resolved, within its request: const MatchListener s_goals(&CountGoals);
class MatchListener {
public:
    using Handler = void (*)(Call&, const PlayedMatch&);
    explicit MatchListener(Handler handler);
};

}  // namespace gridlane

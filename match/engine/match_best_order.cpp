// Finds the order in which a designer's cards score best over the selected races.
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "match/engine/best_play_order.h"
#include "match/engine/match.h"
#include "match/races/challenge_data.h"

namespace gridlane {

namespace {

constexpr std::string_view kReferenceCar = "0023ce9f-f176-4b5b-b2dd-caa6332d0c91";
// The limit counts frames, not seconds, so the real waiting time depends on the frame rate.
constexpr int kMostFramesForASpline = 500;

// Waits until the race's spline is loaded, looking once per frame. The parameter is a shared_ptr
// by value, so the race stays alive while the routine is suspended. After the last allowed frame
// it logs and ends normally; the caller has to test m_spline to learn whether there is a track.
Routine LoadSpline(std::shared_ptr<ChallengeData> challenge) {
    ChallengeData::LoadTrackSplineAsync(challenge);
    for (int frame = 0; !challenge->m_isSplineLoaded; ++frame) {
        if (frame == kMostFramesForASpline) {
            DebugUtils::LogErrorFromStatic("The async load of the spline data may have failed!");
            break;
        }
        AWAIT(NextFrame);
    }
}

}  // namespace

// Tries every permutation of the card indices, so the work grows with the factorial of numCards: 5
// cards give 120 orders. Rows of `scores` are races and columns are cards. With the rows {5, 3}
// and {4, 1}, order {0, 1} totals 5 + 1 = 6 and {1, 0} totals 3 + 4 = 7, so the second wins. Races
// beyond the number of cards are ignored.
BestPlayOrder BestPlayOrder::Of(const Table<int>& scores, size_t numCards) {
    BestPlayOrder best{{}, std::numeric_limits<int>::min()};
    std::vector<int> cards(numCards);
    for (const std::vector<int>& order : GetPermutations(ToIndexArray(cards))) {
        int total = 0;
        for (size_t race = 0; race < std::min(scores.size(), numCards); ++race) {
            total += scores[race][static_cast<size_t>(order[race])];
        }
        // Totals can be negative, which is why the search starts from the lowest int. On a tie the
        // order found first stays.
        if (total > best.total) {
            best = {order, total};
        }
    }
    return best;
}

void Match::FindBestPlayOrder(const CardRecordList& cards, BestPlayOrderFound found) {
    StopRoutine(m_findBestPlayerOrder);
    m_findBestPlayerOrder = StartRoutine(SearchBestPlayOrder(cards, std::move(found)));
}

Routine Match::SearchBestPlayOrder(CardRecordList cards, BestPlayOrderFound found) {
    Ref<const CardData> referenceCar = DesignTable<CardList>()->GetEntryByGuid(GUID(kReferenceCar));
    auto reference = std::make_shared<CardRecord>(*referenceCar);
    Table<int> scores;
    // Walks a copy of the list, because the selection may change while the routine waits between
    // frames.
    for (std::shared_ptr<ChallengeData> original : std::vector(m_challenges)) {
        // Even an empty slot gets its row, which keeps the row index equal to the race index.
        std::vector<int>& row = scores.emplace_back(cards.size());  // a race that can't be driven counts 0
        auto challenge = std::make_shared<ChallengeData>();
        if (original) {
            challenge->MakeADodgyCopy(*original);
            AWAIT(LoadSpline(challenge));
        }
        for (size_t card = 0; challenge->m_spline && card < cards.size(); ++card) {
            if (cards[card]) {
                std::shared_ptr<ChallengeResult> result =
                    Resolver().ResolveChallenge(challenge, cards[card], reference, nullptr);
                // The margin is negative when the card loses: 250 against 300 counts as -50.
                row[card] = result->Car1Score() - result->Car2Score();
            }
            AWAIT(NextFrame);
        }
    }
    m_playerHand.ResetHasBeenPlayed();
    m_opponentHand.ResetHasBeenPlayed();
    auto [order, total] = BestPlayOrder::Of(scores, cards.size());
    found(order, total);
}

}  // namespace gridlane

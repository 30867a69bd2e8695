/*
 * Plays each match of the campaign with a fixed hand and writes the best possible scores into a
 * table. For each match, the opponent's card for every race is settled first, and every car of the
 * player is then simulated against it. This gives a grid of leads, from which the best order is
 * chosen without further simulation. The steps share the game's current match, so a match has to
 * be selected before its challenges and its multiplier are read.
 */
#include "tools/test_screens/autoplay_helper.h"

#include <chrono>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "engine/core/log.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/campaign/opponent_list.h"
#include "match/engine/ai_card_picker.h"
#include "match/engine/best_play_order.h"
#include "match/engine/match.h"
#include "match/races/challenge_data.h"

namespace gridlane {

namespace {

// The scores of two runs can be compared only if these cars stay the same.
constexpr std::string_view kReferenceHand[] = {
    "ada5edda-e125-428c-8ea3-165c50dd056f", "6cb72d64-e471-458a-a38d-eed3fd78a23d",
    "9778a5ca-165b-47c5-89af-eeeb9e5ea58f", "1a0c9030-1e3c-4d3b-936b-cc0d67ada1cd",
    "470dae28-c346-4775-82b0-11ba121081d1"};

CardRecordList MakeReferenceHand() {
    CardRecordList hand;
    for (std::string_view id : kReferenceHand) {
        Ref<const CardData> car = Game::CardList()->GetEntryByGuid(GUID(id));
        hand.push_back(std::make_shared<CardRecord>(*car));
    }
    return hand;
}

int PlayCampaignMatch(const Ref<const MatchData>& match, const CardRecordList& hand) {
    // Must come first: AllChallenges is read from the match engine afterwards, and GetMatchScore
    // takes the multiplier from the selected match.
    Game::Match()->SetSelectedMatch(match);
    const OpponentData& opponent = *match->GetOpponentData();
    std::vector<int> order;
    return AutoplayHelper::GetMatchScore(Game::Match()->AllChallenges(), hand, opponent.HandCardRecords(),
                                         opponent.m_useAIPicker, order);
}

// One figure of 0 or more is enough: five times -1 and one 0 give true, six times -1 give false.
bool HasAHint(const ChallengeData& race) {
    return std::max({race.DriveTractionHint(), race.Zeroto60Hint(), race.TopSpeedHint(), race.SixtyTo0Hint(),
                     race.HandlingHint(), race.MassHint()}) >= 0;
}

}  // namespace

std::string AutoplayHelper::GetCampaignScores() {
    auto start = std::chrono::steady_clock::now();
    std::string table = "Index, Location, Match, Score";
    const LocationData* lastVisited = Game::Match()->SelectedLocation();  // the way back may lead there
    try {
        CardRecordList hand = MakeReferenceHand();
        int index = 0;
        for (const LocationData& location : Game::AllLocationsList()->Locations()) {
            int number = 0;
            for (const MatchData* match : location.Matches()) {
                int score = PlayCampaignMatch(match, hand);
                // The index runs on through the whole campaign, while the match number starts
                // again at 1 in each location.
                table += fmt::format("\n{}, {}, {}, {}", ++index, location.Name(), ++number, score);
            }
        }
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
    // Stands after the catch, so that the selected location is also put back when a match has
    // failed.
    Game::Match()->SetSelectedLocation(lastVisited);
    auto taken = std::chrono::duration_cast<std::chrono::minutes>(std::chrono::steady_clock::now() - start);
    Log::Info(fmt::format("Campaign autoplay took: {} mins", taken.count()));
    Log::Info(table);
    return table;
}

/// A car's result in a race doesn't depend on the order of the others, so each car is simulated only once on each race.
int AutoplayHelper::GetMatchScore(const std::vector<std::shared_ptr<ChallengeData>>& challenges,
                                  const CardRecordList& playerCars, const CardRecordList& opponentCars,
                                  bool useAIPicker, std::vector<int>& bestHandOutput) {
    Match& match = *Game::Match();
    ChallengeResolver& resolver = match.CurrentChallengeResolver();
    resolver.SetMatchScoreMultiplier(match.SelectedMatch() ? match.SelectedMatch()->ScoreMultiplier() : 1);
    Picked picked{};
    Table<int> leads(challenges.size());
    for (size_t race = 0; race < challenges.size(); ++race) {
        ChallengeData& challenge = *Ref<ChallengeData>(challenges[race]);
        challenge.LoadTrackSplineNow();
        // The AI's choice depends on the races before, since `picked` remembers its used cards.
        // Without the AI, card 0 drives race 0 and so on, so the opponent needs a card for each
        // race.
        auto opponent = useAIPicker ? PickCard(opponentCars, challenge, picked) : opponentCars.at(race);
        if (!opponent) {
            throw std::runtime_error("The opponent has no card for " + challenge.Name());
        }
        for (const std::shared_ptr<CardRecord>& car : playerCars) {
            auto result = resolver.ResolveChallenge(challenges[race], car, opponent, nullptr);
            // Positive if the player's car is ahead. Five cars and five races take 25 simulations;
            // playing out all 120 orders would take 600.
            leads[race].push_back(result->Car1Score() - result->Car2Score());
        }
    }
    match.PlayerHand()->ResetHasBeenPlayed();
    match.OpponentHand()->ResetHasBeenPlayed();
    // With leads of 10 and 4 in the first race, and 8 and -5 in the second, the second car should
    // start: 4 + 8 = 12 beats 10 - 5 = 5.
    BestPlayOrder best = BestPlayOrder::Of(leads, playerCars.size());
    bestHandOutput = std::move(best.order);
    return best.total;
}

std::shared_ptr<CardRecord> AutoplayHelper::PickCard(const CardRecordList& cards, const ChallengeData& challenge,
                                                     Picked& hasBeenPicked) {
    Hand choice;
    for (size_t slot = 0; slot < std::min(cards.size(), hasBeenPicked.size()); ++slot) {
        // Without a hint, only the first free card is offered, which leaves the picker no choice.
        // If slot 0 is used, that is the card in slot 1.
        if (!hasBeenPicked[slot] && (HasAHint(challenge) || choice.NumCardsSet() == 0)) {
            // A card keeps its slot from `cards`, so that its index in the hand also fits
            // hasBeenPicked below.
            choice.SetCard(static_cast<int>(slot), cards[slot]);
        }
    }
    std::shared_ptr<CardRecord> card = AICardPicker::PickCard(choice, challenge);
    if (card) {
        hasBeenPicked.at(choice.GetCardIndex(card)) = true;
    }
    return card;
}

}  // namespace gridlane

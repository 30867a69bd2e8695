// A new player who goes through the campaign by the server's own rules, without a game and without buying anything.
#pragma once

#include <random>

#include "contracts/match/prize_type.h"
#include "contracts/player/currency_amount.h"
#include "match/engine/random_hand_generator.h"
#include "server/game_server.h"
#include "tools/balancing/hand_chooser.h"

namespace gridlane {

class CardPackData;
class MatchData;
struct CardRecordDto;

/// The player plays the first match that isn't won yet, and picks prizes blindly. After a defeat they upgrade that
/// hand, as far as cash allows and without fuses. After another defeat, or if stars are missing, they repeat an earlier
/// match that still has something to give. They give up when there is none, or after too many repetitions.
///
/// The clock must stand still: the player lets the time pass. In the evening they take what a day brings beside the
/// campaign, open packs, and upgrade the cards for the next match.
class SimulatedPlayer {
public:
    enum class FirstCards { TenAtRandom, Starters };
    /// A thinking player brings the hand that they think best. Others have the game fill it, and set its cards against
    /// the races as they come; only after a defeat they look for a better order.
    /// After a dozen defeats they think for once.
    enum class Style { Thinks, FillsHand };

    /// What the player could hope for when they came to a match, against a hand that the opponent has or might have.
    struct Prospect {
        GUID opponent;
        int best = 0;    // the lead of the best hand
        int filled = 0;  // one that "Fill my hand" reaches every third time if the cards are then set in a good order
    };

    /// One match of the campaign, up to its first win.
    struct Hurdle {
        const MatchData* match = nullptr;
        std::vector<Prospect> prospects{};
        int attempts = 0;
        int day = 0;
        int replays = 0;  // how many earlier matches were repeated since the last win
        int level = 0;    // the level after the win and its prizes
        int handRating = 0;
        int ratingNeeded = 0;
        int stars = 0;
        bool losesInWorstOrder = false;
    };

    SimulatedPlayer(GameServer& server, HandChooser& chooser, FirstCards firstCards, Style style, int number);

    /// How much a player misjudges their cards after that many defeats in a match.
    static HandChooser::Misjudgement MisjudgementAfter(int defeats, std::mt19937& chance);

    struct PricedPack {
        const CardPackData* pack = nullptr;
        int price = 0;
    };
    /// What players buy: the most expensive pack of the store that the budget allows. Null if there is none.
    static PricedPack DearestPack(CurrencyAmount budget);

    /// Plays the matches in the campaign's order, as far as the player gets.
    std::vector<Hurdle> PlayCampaign(size_t locations);
    /// The player's level after each match, including lost and repeated ones.
    const std::vector<int>& Levels() const { return m_levels; }
    const CardRecordList& FirstGarage() const { return m_firstGarage; }
    /// The match at which they have given up; null if there is none.
    const MatchData* StuckAt() const { return m_stuckAt; }

private:
    CardDataList DrawTenCars();
    std::optional<Hurdle> Overcome(const MatchData& match);
    CardRecordList PickHand(const MatchData& match, int defeats);
    CardRecordList FillHand(const MatchData& match);
    std::vector<Prospect> ProspectsIn(const MatchData& match);
    enum class Gain { Prizes, Stars };
    bool ReplayFor(Gain gain);
    struct Result {
        int lead;
        int stars;  // 0 if the match is lost
    };
    Result Play(const MatchData& match, const CardRecordList& hand);
    void TakePicks(const MatchData& match);
    void Keep(CardRecordDto& won);

    void SpendEvening(const MatchData& next);
    void Take(PrizeType type, const std::string& value);
    void TakeWhatADayBrings();
    void OpenPack(CurrencyAmount budget);
    /// Returns false if there was nothing to upgrade, or no cash for it.
    bool Upgrade(const CardRecordList& hand);

    int Level() const;
    int StarsIn(const MatchData& match) const;
    int Stars() const;
    CardRecordList Garage() const;

    HandChooser& m_chooser;
    RandomHandGenerator m_handFiller;
    WebRequest m_noRequest;
    Call m_call;
    std::mt19937 m_chance;
    Style m_style;
    int m_day = 1;
    int m_matchesOfTheDay = 0;
    CardRecordList m_firstGarage;
    std::vector<const MatchData*> m_won;
    const MatchData* m_stuckAt = nullptr;
    std::vector<int> m_levels;
    int m_replays = 0;
};

}  // namespace gridlane

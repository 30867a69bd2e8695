// A new player who goes through the campaign by the server's own rules, without a game and without buying anything.
#pragma once

#include <random>

#include "match/engine/random_hand_generator.h"
#include "server/game_server.h"
#include "tools/balancing/hand_chooser.h"

namespace gridlane {

class LocationData;
class MatchData;
struct CardRecordDto;

/// The player plays the first match that isn't won yet, with the hand that they think best, and picks prizes blindly.
/// After a defeat they upgrade that hand, as far as cash allows and without fuses. After another defeat, or if stars
/// are missing, they repeat an earlier match that still has something to give. They give up when there is none, or
/// after too many repetitions.
class SimulatedPlayer {
public:
    enum class FirstCards { TenAtRandom, Starters };

    /// One match of the campaign, up to its first win.
    struct Hurdle {
        const MatchData* match = nullptr;
        std::optional<int> firstLead{};  // the lead of the best hand that they had when they came to it
        int attempts = 0;
        int replays = 0;  // how many earlier matches were repeated since the last win
        int level = 0;    // the level after the win and its prizes
        int handRating = 0;
        int ratingNeeded = 0;
        int stars = 0;
        bool losesInWorstOrder = false;
    };

    SimulatedPlayer(GameServer& server, HandChooser& chooser, FirstCards firstCards, int number);

    /// How much a player misjudges their cards after that many defeats in a match.
    static HandChooser::Misjudgement MisjudgementAfter(int defeats, std::mt19937& chance);

    /// Plays a location's matches as a beginner does, who has the game fill the hand and sets its cards against the
    /// races as they come. Returns the lead of each attempt, match by match, until one is lost too often. Throws if the
    /// game finds no hand.
    std::vector<std::vector<int>> PlayAsBeginner(const LocationData& location);
    /// Plays the matches in the campaign's order, as far as the player gets. `betweenMatches` lets time pass.
    std::vector<Hurdle> PlayCampaign(size_t locations, const std::function<void()>& betweenMatches);
    /// The player's level after each match, including lost and repeated ones.
    const std::vector<int>& Levels() const { return m_levels; }
    const CardRecordList& FirstGarage() const { return m_firstGarage; }

private:
    CardDataList DrawTenCars();
    std::optional<Hurdle> Overcome(const MatchData& match);
    enum class Gain { Prizes, Stars };
    bool ReplayFor(Gain gain);
    struct Result {
        int lead;
        int stars;  // 0 if the match is lost
    };
    Result Play(const MatchData& match, const CardRecordList& hand);
    void TakePicks(const MatchData& match);
    void Keep(CardRecordDto& won);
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
    std::function<void()> m_betweenMatches = [] {};
    CardRecordList m_firstGarage;
    std::vector<const MatchData*> m_won;
    std::vector<int> m_levels;
    int m_replays = 0;
};

}  // namespace gridlane

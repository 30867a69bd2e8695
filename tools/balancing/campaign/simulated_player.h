// A new player who goes through the campaign by the server's own rules, without a game and without buying anything.
#pragma once

#include <random>

#include "server/game_server.h"
#include "tools/balancing/hand_chooser.h"

namespace gridlane {

class LocationData;
class MatchData;

/// They play the first match that they haven't won, with the hand that they think best, and take their picks blindly.
/// After a defeat they upgrade that hand, as far as cash goes without a fuse; after another, and whenever stars are
/// lacking, they go back to a match that still has something to give. They give up when none has, or when that has
/// gone on for too long.
class SimulatedPlayer {
public:
    enum class FirstCards { TenAtRandom, Starters };

    /// One match of the campaign, up to its first win.
    struct Hurdle {
        const MatchData* match = nullptr;
        std::optional<int> firstLead{};  // of the best hand that they had when they came to it
        int attempts = 0;
        int replays = 0;  // of earlier matches, since the win before
        int level = 0;    // after the win and its prizes
        int handRating = 0;
        int ratingNeeded = 0;
        int stars = 0;
        bool losesInWorstOrder = false;
    };

    SimulatedPlayer(GameServer& server, HandChooser& chooser, FirstCards firstCards, int number);

    /// What such a player gets wrong after so many defeats in a match.
    static HandChooser::Misjudgement MisjudgementAfter(int defeats, std::mt19937& chance);

    /// In the campaign's order, as far as they get. `betweenMatches` lets time pass.
    std::vector<Hurdle> PlayCampaign(size_t locations, const std::function<void()>& betweenMatches);
    /// After each match that they have played, lost and repeated ones too.
    const std::vector<int>& Levels() const { return m_levels; }
    const CardRecordList& FirstGarage() const { return m_firstGarage; }

private:
    CardDataList DrawTenCars();
    std::optional<Hurdle> Overcome(const MatchData& match);
    enum class Gain { Prizes, Stars };
    bool ReplayFor(Gain gain);
    /// Gives the stars; 0 unless it is won.
    int Play(const MatchData& match, const CardRecordList& hand);
    void TakePicks(const MatchData& match);
    void Keep(CardRecordDto& won);
    /// False when there was nothing to do or no cash for it.
    bool Upgrade(const CardRecordList& hand);

    int Level() const;
    int StarsIn(const MatchData& match) const;
    int Stars() const;
    CardRecordList Garage() const;

    HandChooser& m_chooser;
    WebRequest m_noRequest;
    Call m_call;
    std::mt19937 m_chance;
    std::function<void()> m_betweenMatches;
    CardRecordList m_firstGarage;
    std::vector<const MatchData*> m_won;
    std::vector<int> m_levels;
    int m_replays = 0;
};

}  // namespace gridlane

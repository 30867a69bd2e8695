// Records a career: what the player had at the end of each day, and how much time and memory it took.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "server/matches/matches.h"
#include "tools/play/career/ledger.h"
#include "tools/play/journey.h"

namespace gridlane {

/// The server reports every match to it, and the device every frame. Only one can exist at a time.
class Diary {
public:
    struct Day {
        int number = 0;  // counted from 1
        int level = 0;
        int hurdles = 0;  // how many matches of the campaign are won
        int stars = 0;
        int cash = 0;
        int gold = 0;
        int passes = 0;
        int cards = 0;
        std::map<MatchMode, int> matches{};  // the matches of this day, by mode
        std::map<MatchMode, int> defeats{};
        int kills = 0;
        double megabytes = 0;     // memory that game and server have allocated
        int objects = 0;          // the number of objects in the scene
        double longestFrame = 0;  // milliseconds of CPU
    };

    explicit Diary(Journey& journey);
    ~Diary();

    void NoteMatch(const PlayedMatch& match, int level);
    void NoteKill() { ++m_today.kills; }
    void OpenDay();
    /// Call it while the player is on the home screen.
    const Day& CloseDay();

    const std::vector<Day>& Days() const { return m_days; }
    /// The number of matches in all modes.
    int Matches() const { return m_matches; }
    int MatchesIn(MatchMode mode) const;
    /// How many matches of the campaign, including lost and repeated ones, it took to reach that level.
    int CampaignMatchesToReach(int level) const;

    static std::string Heading();
    static std::string Line(const Day& day);
    /// The totals, the longest frames and the server's slowest answers.
    std::string Summary() const;

private:
    /// CPU times in milliseconds.
    struct Times {
        double longest = 0;
        double sum = 0;
        int count = 0;
        int over = 0;        // how many took longer than a sixtieth of a second
        std::string when{};  // when the longest one was

        /// Returns whether this is the longest time so far.
        bool Add(double time);
    };
    using TimesByName = std::map<std::string, Times>;

    void NoteFrame(double milliseconds);
    static std::string Slowest(const TimesByName& all, size_t count);

    Journey& m_journey;
    Ledger m_ledger;
    Day m_today{.number = 1};
    std::vector<Day> m_days;
    int m_matches = 0;
    std::vector<int> m_levels;  // the player's level before each match of the campaign
    TimesByName m_frames;       // for each screen
    TimesByName m_answers;      // for each path of the server
};

}  // namespace gridlane

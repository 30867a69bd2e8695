// The account of a career: what the player had at the end of each day, and what it cost the machine.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "server/matches/matches.h"
#include "tools/play/journey.h"

namespace gridlane {

/// It hears of every match from the server, and of every frame from the device. There is one at a time.
class Diary {
public:
    struct Day {
        int number = 0;  // from 1
        int level = 0;
        int hurdles = 0;  // the matches of the campaign that are won
        int stars = 0;
        int cash = 0;
        int gold = 0;
        int passes = 0;
        int cards = 0;
        std::map<MatchMode, int> matches{};  // on this day
        int defeats = 0;
        int kills = 0;
        double megabytes = 0;     // that game and server have taken from the heap
        int objects = 0;          // of the scene
        double longestFrame = 0;  // milliseconds of CPU
    };

    explicit Diary(Journey& journey);
    ~Diary();

    void NoteMatch(const PlayedMatch& match, int level);
    void NoteKill() { ++m_today.kills; }
    /// At home.
    const Day& CloseDay();

    const std::vector<Day>& Days() const { return m_days; }
    /// In all modes.
    int Matches() const { return m_matches; }
    int MatchesIn(MatchMode mode) const;
    /// The matches of the campaign, lost and repeated ones too, after which the player had that level.
    int CampaignMatchesToReach(int level) const;

    static std::string Heading();
    static std::string Line(const Day& day);
    /// The sums, the longest frames and the server's slowest answers.
    std::string Summary() const;

private:
    /// In milliseconds of CPU.
    struct Times {
        double longest = 0;
        double sum = 0;
        int count = 0;
        int over = 0;        // of those that take longer than a sixtieth of a second
        std::string when{};  // of the longest

        /// Whether it is the longest.
        bool Add(double time);
    };
    using TimesByName = std::map<std::string, Times>;

    void NoteFrame(double milliseconds);
    static std::string Slowest(const TimesByName& all, size_t count);

    Journey& m_journey;
    Day m_today{.number = 1};
    std::vector<Day> m_days;
    int m_matches = 0;
    std::vector<int> m_levels;  // before each match of the campaign
    TimesByName m_frames;       // by place
    TimesByName m_answers;      // by path
};

}  // namespace gridlane

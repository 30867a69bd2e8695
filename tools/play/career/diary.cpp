/*
 * Collects figures while a career runs and turns them into tables. Matches arrive through a static
 * listener, frames and server answers through two callbacks on the device, and all of them are
 * added to the current day or to running totals. CloseDay() completes the day with what it reads
 * from the game, stores it and begins the next. The constructor connects these sources and the
 * destructor cuts them off, so nothing reports to a diary that is gone.
 */
#include "tools/play/career/diary.h"

#include <sys/resource.h>

#include <ranges>

#include "contracts/game/game.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "engine/program/thread_time.h"
#include "engine/scene/scene.h"
#include "server/features.h"
#include "tools/play/career/tactician.h"
#include "tools/play/memory.h"

namespace gridlane {

namespace {

constexpr size_t kLongestStepTold = 40;
constexpr double kFrameMilliseconds = Device::kFrame * 1000;

// The diary that the listener below reports to. The listener exists as long as the program, so
// this is null whenever no career is being played, and matches are then ignored.
Diary* s_diary = nullptr;

const MatchListener s_matches([](Call& call, const PlayedMatch& match) {
    if (s_diary) {
        s_diary->NoteMatch(match, *call.player->Get<UserDto>().raceQuota);
    }
});

/// The path without the ids in it.
std::string EndpointOf(const std::string& path) {
    // The last part is dropped if it has a digit and is at least 30 characters long with its
    // slash. An id of 36 characters goes, so all requests that differ in it share one entry; a
    // short ending such as "/day7" stays.
    size_t digit = path.find_first_of("0123456789", path.rfind('/'));
    return digit == std::string::npos || path.size() - path.rfind('/') < 30 ? path : path.substr(0, path.rfind('/'));
}

double MostMegabytesOfProcess() {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    // The highest value since the process began, so it doesn't fall when memory is freed. Linux
    // gives it in kilobytes.
    return static_cast<double>(usage.ru_maxrss) / 1e3;
}

}  // namespace

bool Diary::Times::Add(double time) {
    sum += time;
    ++count;
    over += time > kFrameMilliseconds ? 1 : 0;
    // The exchange stores the new maximum and hands back the old one, so the comparison is with
    // the record before this time. A time equal to the record doesn't count as a new one.
    return time > std::exchange(longest, std::max(longest, time));
}

Diary::Diary(Journey& journey) : m_journey(journey) {
    s_diary = this;
    m_journey.GetDevice().onFrame = [this](double milliseconds) { NoteFrame(milliseconds); };
    m_journey.GetDevice().onAnswer = [this](double milliseconds, const std::string& path) {
        // The first answer from a path creates its entry, and the reference lets the day be
        // written into that same entry.
        if (Times& times = m_answers[EndpointOf(path)]; times.Add(milliseconds)) {
            times.when = fmt::format("day {}", m_today.number);
        }
    };
}

Diary::~Diary() {
    s_diary = nullptr;
    m_journey.GetDevice().onFrame = nullptr;
    m_journey.GetDevice().onAnswer = nullptr;
}

void Diary::NoteMatch(const PlayedMatch& match, int level) {
    ++m_matches;
    ++m_today.matches[match.mode];
    // A win adds 0, which still creates the entry. Line() depends on that: it reads the defeats of
    // every played mode with at(), which throws if the key is missing.
    m_today.defeats[match.mode] += match.IsWon() ? 0 : 1;
    m_ledger.NoteMatch(match);
    if (match.mode == MatchMode::Campaign) {
        m_levels.push_back(level);
    }
}

/// Frames during a start of the game don't count as the day's longest, because there is nothing on the screen yet that
/// could stall.
void Diary::NoteFrame(double milliseconds) {
    const Lookout& lookout = m_journey.GetLookout();
    bool isStarting = !Game::AllScreensLoaded();
    // Time is filed under the place last seen, and everything before the screens are loaded goes
    // under one name of its own.
    if (Times& times = m_frames[isStarting ? "(the start)" : lookout.LastSight().Place()]; times.Add(milliseconds)) {
        times.when = fmt::format("day {}, {}", m_today.number,
                                 lookout.Steps().empty() ? "" : lookout.Steps().back().substr(0, kLongestStepTold));
    }
    if (milliseconds > kFrameMilliseconds) {
        Log::Info(fmt::format("Career: a frame took {:.1f} ms", milliseconds));
    }
    m_today.longestFrame = std::max(m_today.longestFrame, isStarting ? 0 : milliseconds);
}

void Diary::OpenDay() {
    m_ledger.NoteGoals(m_journey.PlayerOnServer(), Game::ServerTime());
}

const Diary::Day& Diary::CloseDay() {
    m_ledger.NoteGoals(m_journey.PlayerOnServer(), Game::ServerTime());
    m_ledger.CloseDay();
    // The remembered requests and steps go before memory is measured below. Otherwise they would
    // count as growth, which Career::Judge() fails a journey for.
    m_journey.GetDevice().ForgetRequests();
    m_journey.GetLookout().ForgetSteps();
    const auto& campaign = *Game::Find<ISinglePlayerMatchHistoryService>();
    m_today.level = Tactician::Level();
    m_today.hurdles = campaign.GetTotalNumLocationMatchesWon();
    m_today.stars = campaign.GetTotalNumLocationStarsWon();
    m_today.cash = Tactician::Balance(CurrencyType::Cash);
    m_today.gold = Tactician::Balance(CurrencyType::Gold);
    m_today.passes = Tactician::Balance(CurrencyType::FestivalPasses);
    m_today.cards = static_cast<int>(Tactician::Garage().size());
    m_today.megabytes = MegabytesInUse();
    m_today.objects = static_cast<int>(Scene::FindAll<Transform>(Inactive::Include).size());
    // The finished day moves into the list and an empty one with the next number takes its place:
    // after day 1 is stored, m_today is day 2 with all counts at zero. The returned reference
    // holds until the next day is added.
    return m_days.emplace_back(std::exchange(m_today, {.number = m_today.number + 1}));
}

int Diary::MatchesIn(MatchMode mode) const {
    int matches = 0;
    for (const Day& day : m_days) {
        matches += day.matches.contains(mode) ? day.matches.at(mode) : 0;
    }
    return matches;
}

int Diary::CampaignMatchesToReach(int level) const {
    return static_cast<int>(std::ranges::lower_bound(m_levels, level) - m_levels.begin());
}

// ---- As a text

std::string Diary::Heading() {
    return "            campaign                           matches and defeats in              longest\n"
           "day level  won stars    cash  gold passes cards   camp  fest  ladd  even  club kills   MB objects frame\n";
}

std::string Diary::Line(const Day& day) {
    std::string matches;
    // The columns follow the order of the entries in MatchMode, so a new or moved mode also needs
    // a change in Heading().
    for (const EnumType::Entry& mode : TypeOf<MatchMode>().Entries()) {
        auto count = day.matches.find(static_cast<MatchMode>(mode.value));
        int defeats = count == day.matches.end() ? 0 : day.defeats.at(count->first);
        // Five matches with two defeats read "5-2", five wins read "5", and a mode that wasn't
        // played reads "0".
        matches += fmt::format("{:>6}", count == day.matches.end() ? "0"
                                        : defeats == 0             ? std::to_string(count->second)
                                                                   : fmt::format("{}-{}", count->second, defeats));
    }
    return fmt::format("{:3} {:5} {:4} {:5} {:7} {:5} {:6} {:5} {}{:6} {:4.0f} {:7} {:5.1f}\n", day.number, day.level,
                       day.hurdles, day.stars, day.cash, day.gold, day.passes, day.cards, matches, day.kills,
                       day.megabytes, day.objects, day.longestFrame);
}

std::string Diary::Slowest(const TimesByName& all, size_t count) {
    // A map is bound to the order of its keys, so the entries are copied to sort them by their
    // longest time.
    std::vector<std::pair<std::string, Times>> sorted(all.begin(), all.end());
    std::ranges::sort(sorted, std::greater(), [](const auto& one) { return one.second.longest; });
    std::string lines = "  longest   mean    count  over 1/60 s\n";
    for (const auto& [name, times] : sorted | std::views::take(count)) {
        // The count can't be 0 here, because each entry is created together with its first time.
        lines += fmt::format("  {:7.1f} {:6.2f} {:8} {:5}  {} ({})\n", times.longest, times.sum / times.count,
                             times.count, times.over, name, times.when);
    }
    return lines;
}

std::string Diary::Summary() const {
    // CPU time is turned from milliseconds into seconds. The tables are cut to the 15 places and 5
    // paths with the longest single times.
    return fmt::format(
        "{}{} days, {} matches. Level 120 came after {} matches of the campaign, level 150 after {}.\n"
        "{:.0f} s of CPU; the process has had at most {:.0f} MB.\n"
        "Frames, in ms of CPU without drawing, by where the player was:\n{}The server's answers:\n{}",
        m_ledger.ToText(), m_days.size(), m_matches, CampaignMatchesToReach(120), CampaignMatchesToReach(150),
        ThreadMilliseconds() / 1000, MostMegabytesOfProcess(), Slowest(m_frames, 15), Slowest(m_answers, 5));
}

}  // namespace gridlane

// Says which ladder, event, season, day or week is on at any time. All of it is computed from the clock: nobody has to
// enter dates, nothing is stored, and a server that was off for a year knows at once what is on.
//
//   const Calendar seasons = Calendar::Every("Club seasons", TimeSpan::FromDays(7));
//   CalendarRun season = seasons.At(call.server.Now());
//
//   const Calendar events("Events", entriesOfTheSheet, TimeSpan::FromHours(10));
//   for (const CalendarRun& run : events.Between(now, now + TimeSpan::FromDays(1))) { ... rows[run.entry] ... }
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

/// One time that something is on.
struct CalendarRun {
    GUID id{};           // differs from run to run, and is the same on every server
    size_t entry = 0;    // what is on: its place among the calendar's entries
    int64_t number = 0;  // the next run of the same lane has the next number
    DateTime start{};
    DateTime end{};  // its first moment that is no longer part of it

    bool IsOnAt(DateTime time) const { return start <= time && time < end; }
    /// The seed for everything that is drawn at random once for the whole run.
    uint64_t Seed() const { return std::hash<GUID>()(id); }
    /// An id for one of the things that belong to this run, such as "goal 3".
    GUID IdOf(std::string_view part) const;
};

/// A calendar has lanes side by side. In each lane its entries take turns, back to back and round and round: with
/// three lanes, three things are on at any time. The first entry of every lane began on Monday, 1 January 2024.
class Calendar {
public:
    struct Entry {
        std::string name{};  // part of its runs' ids
        std::string lane{};
        TimeSpan length{};
    };

    /// The first run of every lane began at `timeOfDay`, UTC. Throws if an entry has no length.
    Calendar(std::string name, const std::vector<Entry>& entries, TimeSpan timeOfDay = {});
    /// A calendar with a single lane of equally long runs: days, weeks from Monday on, seasons.
    static Calendar Every(std::string name, TimeSpan length, TimeSpan timeOfDay = {});

    /// The run that is on in the first lane.
    CalendarRun At(DateTime time) const;
    /// All runs that are on at any moment from `first` to `last`, both included; sorted by lane, and in each lane by
    /// their start.
    std::vector<CalendarRun> Between(DateTime first, DateTime last) const;
    /// The next run of the same lane.
    CalendarRun After(const CalendarRun& run) const;
    /// Finds past, present and future runs. None for an id that isn't of this calendar.
    std::optional<CalendarRun> Find(const GUID& id) const;

private:
    struct Turn {
        size_t entry;
        std::string name;
        TimeSpan start;  // counted from the start of the lane's round
        TimeSpan length;
    };
    struct Lane {
        std::string name;
        std::vector<Turn> turns{};
        TimeSpan round{};
    };

    CalendarRun RunOf(const Lane& lane, int64_t number) const;
    CalendarRun RunAt(const Lane& lane, DateTime time) const;
    GUID IdOf(const Lane& lane, int64_t number) const;

    std::string m_name;
    DateTime m_origin;
    std::vector<Lane> m_lanes;
};

/// The same id for the same words, on every machine.
GUID IdFromName(std::string_view name);

}  // namespace gridlane

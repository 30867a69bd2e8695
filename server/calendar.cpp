/*
 * Works out repeating timetables by arithmetic, with no stored list of dates. Entries of one lane
 * follow one another as turns, and their round repeats before and after the origin, while lanes
 * run side by side. A run's number counts turns from the origin: RunAt gets it from a time, and
 * RunOf turns it into dates. IdOf also puts it into the id, where Find reads it again.
 */
#include "server/calendar.h"

#include <openssl/sha.h>

#include <algorithm>

namespace gridlane {

namespace {

/// The progress of players is stored under the ids of runs, so neither this date nor the form of an id may ever change.
constexpr DateTime kFirstMonday = DateTime::FromUnixSeconds(1'704'067'200);
/// An id ends with the number of its run, so that the run can be found without a search.
constexpr size_t kNumberAt = GUID::N - sizeof(int32_t);
const TimeSpan kFarthest = TimeSpan::FromDays(1000 * 365);

// Rounds down below zero too, where `/` rounds towards zero: -1 by 3 gives -1, not 0. The divisor
// must be positive.
int64_t DivideDown(int64_t value, int64_t divisor) {
    return value / divisor - (value % divisor < 0);
}

size_t Remainder(int64_t value, size_t divisor) {
    return value - DivideDown(value, divisor) * static_cast<int64_t>(divisor);
}

}  // namespace

GUID IdFromName(std::string_view name) {
    std::array<uint8_t, SHA256_DIGEST_LENGTH> digest;
    SHA256(reinterpret_cast<const uint8_t*>(name.data()), name.size(), digest.data());
    return GUID(std::span(digest).first<GUID::N>());
}

GUID CalendarRun::IdOf(std::string_view part) const {
    return IdFromName(id.ToString().append(part));
}

Calendar::Calendar(std::string name, const std::vector<Entry>& entries, TimeSpan timeOfDay)
    : m_name(std::move(name)), m_origin(kFirstMonday + timeOfDay) {
    for (size_t index = 0; index < entries.size(); ++index) {
        const Entry& entry = entries[index];
        if (entry.length <= TimeSpan()) {
            throw std::invalid_argument(m_name + ": '" + entry.name + "' needs a length");
        }
        auto known = std::ranges::find(m_lanes, entry.lane, &Lane::name);
        Lane& lane = known != m_lanes.end() ? *known : m_lanes.emplace_back(Lane{entry.lane});
        // A turn starts where the round so far ends: lengths of 2 and 3 days give starts at 0 and
        // 2 and a round of 5. Another number of turns in a lane renumbers its runs and so changes
        // their ids.
        lane.turns.push_back({index, entry.name, lane.round, entry.length});
        lane.round = lane.round + entry.length;
    }
}

Calendar Calendar::Every(std::string name, TimeSpan length, TimeSpan timeOfDay) {
    return Calendar(std::move(name), {{.length = length}}, timeOfDay);
}

CalendarRun Calendar::At(DateTime time) const {
    // Looks only at the first lane, and throws if the calendar has no entries.
    return RunAt(m_lanes.at(0), time);
}

// A run holds its start but not its end, so one that ends exactly at `last` is followed by one
// more.
std::vector<CalendarRun> Calendar::Between(DateTime first, DateTime last) const {
    std::vector<CalendarRun> runs;
    for (const Lane& lane : m_lanes) {
        runs.push_back(RunAt(lane, first));
        while (runs.back().end <= last) {
            runs.push_back(RunOf(lane, runs.back().number + 1));
        }
    }
    return runs;
}

CalendarRun Calendar::After(const CalendarRun& run) const {
    for (const Lane& lane : m_lanes) {
        if (std::ranges::count(lane.turns, run.entry, &Turn::entry) > 0) {
            return RunOf(lane, run.number + 1);
        }
    }
    throw std::invalid_argument(m_name + " has no such run");
}

std::optional<CalendarRun> Calendar::Find(const GUID& id) const {
    int32_t number = 0;
    std::memcpy(&number, id.ToByteArray().data() + kNumberAt, sizeof number);
    for (const Lane& lane : m_lanes) {
        // Anybody can make up an id, even of a run so far away that its dates would overflow.
        int64_t rounds = std::abs(number / std::ssize(lane.turns));
        // With a round of a week, kFarthest allows 52142 rounds either way. The number alone
        // proves nothing, so the whole id is made again and compared.
        if (rounds <= kFarthest.ticks / lane.round.ticks && IdOf(lane, number) == id) {
            return RunOf(lane, number);
        }
    }
    return std::nullopt;
}

CalendarRun Calendar::RunOf(const Lane& lane, int64_t number) const {
    // With 3 turns, number 7 is turn 1 of round 2, and number -1 is turn 2 of the round before the
    // origin.
    const Turn& turn = lane.turns[Remainder(number, lane.turns.size())];
    DateTime start = m_origin + TimeSpan{DivideDown(number, lane.turns.size()) * lane.round.ticks} + turn.start;
    return {IdOf(lane, number), turn.entry, number, start, start + turn.length};
}

CalendarRun Calendar::RunAt(const Lane& lane, DateTime time) const {
    int64_t rounds = DivideDown((time - m_origin).ticks, lane.round.ticks);
    TimeSpan intoRound = time - m_origin - TimeSpan{rounds * lane.round.ticks};
    // The running turn is the one before the first that starts later. With starts at 0 and 2 days
    // and a round of 5, day 8 is 3 days into round 1: turn 1, number 3.
    int64_t turn = std::ranges::upper_bound(lane.turns, intoRound, {}, &Turn::start) - lane.turns.begin() - 1;
    return RunOf(lane, rounds * std::ssize(lane.turns) + turn);
}

GUID Calendar::IdOf(const Lane& lane, int64_t number) const {
    const Turn& turn = lane.turns[Remainder(number, lane.turns.size())];
    // The hash covers the whole number. Its last four bytes are then overwritten with the number
    // for Find.
    auto bytes = IdFromName(m_name + '/' + lane.name + '/' + turn.name + '/' + std::to_string(number)).ToByteArray();
    auto shortNumber = static_cast<int32_t>(number);
    std::memcpy(bytes.data() + kNumberAt, &shortNumber, sizeof shortNumber);
    return GUID(bytes);
}

}  // namespace gridlane

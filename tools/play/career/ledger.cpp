/*
 * Keeps the books of a career by comparing the player's balances after each answer of the server
 * with those before, and putting the difference down to an account that the path of the request
 * decides. The answers arrive through a hook that passes them to the living ledger, while matches
 * and goals are noted by direct calls. All of it goes into the last entry of the list of days,
 * which is the day still open, until the day is closed and a new entry begins. The report turns
 * the closed days into one table per currency.
 */
#include "tools/play/career/ledger.h"

#include <algorithm>
#include <set>

#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "network/records/root_responses.h"
#include "server/features.h"
#include "server/progression/achievement_track.h"

namespace gridlane {

namespace {

// Null while no ledger exists. The hook below stays registered for the whole run, so it has to
// check this before each report.
Ledger* s_ledger = nullptr;

// Registered only to hear of the answers: it brings no news, and its second function leaves the
// response as it is.
const SideData s_answers(
    [](Call& call) -> SideData::News {
        if (s_ledger) {
            s_ledger->NoteAnswer(call.request.path, *call.player);
        }
        return {};
    },
    [](Call&, const SideData::News&, RootGridlaneNetworkResponseDto&) {});

/// The accounts, each with a part of the paths that belong to it. The first that fits counts.
constexpr std::pair<std::string_view, const char*> kAccounts[] = {{"game/claimprize", "boards"},
                                                                  {"claimeventprize", "events"},
                                                                  {"club", "clubs"},
                                                                  {"faction", "clubs"},
                                                                  {"ladder", "challenges"},
                                                                  {"festival", "festivals"},
                                                                  {"achievements", "goals"},
                                                                  {"battlepass", "milestones"},
                                                                  {"dailygift", "gifts"},
                                                                  {"rewardedad", "adverts"},
                                                                  {"user/ads", "adverts"},
                                                                  {"sellcard", "sales"},
                                                                  {"upgradecard", "upgrades"},
                                                                  {"fusecard", "fuses"},
                                                                  {"offer", "packs"},
                                                                  {"purchasepack", "packs"},
                                                                  {"slots", "slots"},
                                                                  {"", "other"}};

}  // namespace

Ledger::Ledger() {
    s_ledger = this;
}

Ledger::~Ledger() {
    s_ledger = nullptr;
}

void Ledger::NoteAnswer(const std::string& path, ServerPlayer& player) {
    const auto& profile = player.Get<UserDto>();
    // A balance that is missing from the profile counts as zero.
    Balances now{{"cash", profile.softCurrency1.value_or(0)},
                 {"gold", profile.hardCurrency1.value_or(0)},
                 {"passes", profile.hardCurrency2.value_or(0)}};
    // Rows are tried from the top, so a path with both "club" and "ladder" in it belongs to the
    // clubs. The result is used without a check, so some row has to fit each path.
    const char* account = std::ranges::find_if(kAccounts, [&](const auto& one) {
                              return path.find(one.first) != std::string::npos;
                          })->second;
    // The first answer only tells what the player begins with.
    for (const auto& [currency, before] : std::exchange(m_balances, now)) {
        // If cash goes from 500 to 380 on a path with "upgradecard", the upgrades get -120.
        // Without a change no entry is made, and the table relies on that to leave out unused
        // accounts.
        if (int change = now[currency] - before) {
            m_days.back().accounts[account][currency] += change;
        }
    }
}

void Ledger::NoteMatch(const PlayedMatch& match) {
    const LocationData* location = DesignTable<LocationList>()->GetEntryByMatch(match.matchId);
    // Only the last match of a location is its boss. Other matches, and those that belong to no
    // location, aren't counted.
    if (match.mode != MatchMode::Campaign || !location || location->m_matchGuids.back() != match.matchId) {
        return;
    }
    // Cuts off nine characters by length alone, so "LOCATION_HARBOUR" becomes "HARBOUR".
    std::string name = location->m_name.substr(std::string_view("LOCATION_").size());
    auto boss = std::ranges::find(m_bosses, name, &Boss::location);
    if (boss == m_bosses.end()) {
        // The iterator is taken from the insertion, because the old one is no longer valid after
        // it.
        boss = m_bosses.insert(boss, {name});
    }
    // This has to come before the win is noted, so that the winning attempt counts as well. Two
    // defeats and two wins give 3 attempts.
    boss->attempts += !boss->isBeaten;
    boss->isBeaten |= match.IsWon();
}

void Ledger::NoteGoals(ServerPlayer& player, DateTime now) {
    std::vector<AchievementTrack> tracks = AchievementTrack::Running(player, now);
    bool isFirstWeek = tracks.front().Id() == "FirstWeek";
    // At least one track has to be running, and after the first week one of them has to be
    // "Daily", since neither is checked.
    const AchievementTrack& track =
        isFirstWeek ? tracks.front() : *std::ranges::find(tracks, "Daily", &AchievementTrack::Id);
    std::set<std::string> today;
    for (const AchievementGoalRow* goal : track.Goals()) {
        // The track of the first week holds goals for several days. Their days count from one, as
        // does the size of the list: after two closed days it is 3, and the goals of day 3 are
        // taken.
        if (!isFirstWeek || goal->day == std::ssize(m_days)) {
            today.insert(goal->id);
        }
    }
    // Progress can also hold goals of other days, so it is filtered by the set above. Two finished
    // goals out of three are noted as "2/3".
    auto done = std::ranges::count_if(*track.Progress()->goalProgress, [&](const auto& goal) {
        return today.contains(*goal->id) && goal->isComplete == true;
    });
    m_days.back().goals.push_back(fmt::format("{}/{}", done, today.size()));
}

std::string Ledger::Table(const std::string& currency) const {
    std::vector<const char*> used;
    for (const auto& [path, account] : kAccounts) {
        // The open day is looked at too, so an account that was first used today gets a column
        // even if all lines show 0 in it.
        bool isUsed = std::ranges::any_of(m_days, [&](const Day& day) {
            return day.accounts.contains(account) && day.accounts.at(account).contains(currency);
        });
        if (isUsed && std::ranges::count(used, account) == 0) {
            used.push_back(account);
        }
    }
    // Six characters for the first column and eleven for each account. Text goes to the left by
    // default and numbers to the right, so the headings need the sign to stand above their
    // figures.
    std::string table = fmt::format("{:6}", currency);
    for (const char* account : used) {
        table += fmt::format("{:>11}", account);
    }
    for (size_t number = 1; number < m_days.size(); ++number) {
        table += fmt::format("\n{:6}", number);
        for (const char* account : used) {
            auto balances = m_days[number - 1].accounts.find(account);
            // An account can have entries in another currency only, so the currency is checked as
            // well.
            bool isThere = balances != m_days[number - 1].accounts.end() && balances->second.contains(currency);
            table += fmt::format("{:11}", isThere ? balances->second.at(currency) : 0);
        }
    }
    return table + "\n";
}

std::string Ledger::ToText() const {
    std::string text = "Attempts at each boss:";
    for (const Boss& boss : m_bosses) {
        text += fmt::format(" {} {}", boss.location, boss.attempts);
    }
    text += "\nGoals of the day that were done in the morning and in the evening:";
    for (const Day& day : m_days) {
        // A day with both notes reads like "1/3-3/3". The open day is included here.
        text += fmt::format(" {}", fmt::join(day.goals, "-"));
    }
    return text + "\n" + Table("cash") + Table("gold") + Table("passes");
}

}  // namespace gridlane

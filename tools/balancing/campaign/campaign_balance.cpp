/*
 * Plays the campaign with simulated players and condenses their careers into tables for balancing.
 * Simulate gathers a list of hurdles and a list of levels for each player, then Summarise turns
 * the careers into one row per location. Table prints these rows and adds the findings of
 * WinAtOnce, LongFights and MatchesToReach, while Prospects reports separately on the opponents. A
 * career is read by position, so its hurdles must follow the order of the locations and their
 * matches.
 */
#include "tools/balancing/campaign/campaign_balance.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

#include "engine/program/clock.h"
#include "engine/program/random.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"

namespace gridlane {

namespace {

using Hurdle = SimulatedPlayer::Hurdle;

constexpr int kManyAttempts = 6;

std::string NameOf(const MatchData& match) {
    return match.m_name + " of " + DesignTable<LocationList>()->GetEntryByMatch(match.Guid())->m_name;
}

/// The value below which one in so many lies.
int AtShare(std::vector<int> values, size_t oneIn) {
    std::ranges::sort(values);
    // With 12 values and oneIn 6 this is the third lowest, which has two before it. The list must
    // not be empty, and oneIn must be at least 2.
    return values[values.size() / oneIn];
}

CampaignBalance::Location Summarise(const LocationData& location, size_t firstMatch,
                                    const std::vector<std::vector<Hurdle>>& careers) {
    auto matches = static_cast<size_t>(location.NumMatches());
    std::vector<Hurdle> regulars;
    std::vector<Hurdle> bosses;
    for (const std::vector<Hurdle>& career : careers) {
        // Players who did not finish the location are left out entirely, so regular matches and
        // bosses are averaged over the same people. With firstMatch 10 and 5 matches, hurdles 10
        // to 13 are regular and 14 is the boss.
        if (career.size() >= firstMatch + matches) {
            std::ranges::copy(std::span(career).subspan(firstMatch, matches - 1), std::back_inserter(regulars));
            bosses.push_back(career[firstMatch + matches - 1]);
        }
    }
    auto mean = [](const std::vector<Hurdle>& hurdles, auto figure) {
        float sum = 0;
        for (const Hurdle& hurdle : hurdles) {
            sum += static_cast<float>(hurdle.*figure);
        }
        // If nobody got this far, the mean is 0 instead of a division by zero.
        return sum / static_cast<float>(std::max<size_t>(hurdles.size(), 1));
    };
    auto total = [&](auto figure) {
        // What one finisher collects in the whole location: a mean of 0.5 replays in 4 regular
        // matches and 2 at the boss make 4.
        return mean(regulars, figure) * static_cast<float>(matches - 1) + mean(bosses, figure);
    };
    return {.location = &location,
            .finishers = static_cast<int>(bosses.size()),
            .level = mean(bosses, &Hurdle::level),
            .handRating = mean(regulars, &Hurdle::handRating),
            .ratingNeeded = mean(regulars, &Hurdle::ratingNeeded),
            .bossRatingNeeded = mean(bosses, &Hurdle::ratingNeeded),
            .attempts = mean(regulars, &Hurdle::attempts),
            .bossAttempts = mean(bosses, &Hurdle::attempts),
            .replays = total(&Hurdle::replays),
            .stars = total(&Hurdle::stars),
            .shareLostInWorstOrder = total(&Hurdle::losesInWorstOrder) / static_cast<float>(matches)};
}

bool CanWinAll(const LocationData& location, const CardRecordList& cards, HandChooser& chooser) {
    return std::ranges::all_of(location.Matches(), [&](const MatchData* match) {
        // The hand must be strictly ahead; a lead of 0 does not count as a win.
        return chooser.Choose(*match, cards, std::numeric_limits<int>::max()).lead > 0;
    });
}

}  // namespace

CampaignBalance CampaignBalance::Simulate(int players, size_t locations, SimulatedPlayer::Style style) {
    const std::vector<LocationData>& all = DesignTable<LocationList>()->Locations();
    // The clock stands still for the whole simulation, so the time it takes to compute has no
    // effect on what the server sees. It must run freely again afterwards.
    Clock::StopAt(Clock::UtcNow());
    GameServer server({.now = &Clock::UtcNow});
    HandChooser chooser;
    CampaignBalance balance;
    for (int number = 0; number < players; ++number) {
        using enum SimulatedPlayer::FirstCards;
        // Seeded by the player's number, so the random draws of one player do not depend on how
        // many the players before used up.
        Random::Seed(number);
        SimulatedPlayer player(server, chooser, number % 2 == 0 ? TenAtRandom : Starters, style, number);
        balance.careers.push_back(player.PlayCampaign(locations));
        balance.levels.push_back(player.Levels());
        if (player.StuckAt()) {
            ++balance.stuckAt[NameOf(*player.StuckAt())];
        }
        // Adds 1 if the garage the player began with can beat all matches of the second location,
        // which must exist, or at() throws.
        balance.passSecondLocationWithFirstCards += CanWinAll(all.at(1), player.FirstGarage(), chooser);
    }
    Clock::RunFreely();
    for (size_t firstMatch = 0; const LocationData& location : all | std::views::take(locations)) {
        balance.locations.push_back(Summarise(location, firstMatch, balance.careers));
        // Moves on by the matches of this location, so that the next one finds its own part of
        // each career.
        firstMatch += location.m_matchGuids.size();
    }
    return balance;
}

int CampaignBalance::WinAtOnce(size_t matches) const {
    return static_cast<int>(std::ranges::count_if(careers, [matches](const std::vector<Hurdle>& career) {
        // The length is checked first, because a shorter career would otherwise pass on the few
        // matches it has.
        return career.size() >= matches &&
               std::ranges::all_of(career | std::views::take(matches),
                                   [](const Hurdle& won) { return won.attempts == 1 && won.replays == 0; });
    }));
}

int CampaignBalance::MatchesToReach(int level, size_t percent) const {
    std::vector<int> matches;
    for (const std::vector<int>& rising : levels) {
        // The levels must not fall, as this is a binary search. Levels 100, 110 and 125 reach 120
        // with the third match. Someone who never gets there counts as one match more than the
        // list holds.
        matches.push_back(static_cast<int>(std::ranges::lower_bound(rising, level) - rising.begin()) + 1);
    }
    std::ranges::sort(matches);
    // Rounds up to a whole player: of 20 players, 95 percent gives index 18, the 19th, and 100
    // percent the last. The percentage must be at least 1, since the subtraction is unsigned.
    return matches.at((matches.size() * percent - 1) / 100);
}

std::string CampaignBalance::Prospects() const {
    std::map<GUID, std::pair<std::vector<int>, std::vector<int>>> leads;  // with the best hand, and with a filled one
    for (const Hurdle& hurdle : careers | std::views::join) {
        for (const SimulatedPlayer::Prospect& prospect : hurdle.prospects) {
            leads[prospect.opponent].first.push_back(prospect.best);
            leads[prospect.opponent].second.push_back(prospect.filled);
        }
    }
    std::string lines;
    for (const auto& [opponent, players] : leads) {
        const auto& [best, filled] = players;
        // After the opponent come the median lead with the best hand, then the leads below which a
        // sixth of the values lie, with the best hand and with a filled one.
        lines +=
            fmt::format("{} {} {} {}\n", opponent.ToString(), AtShare(best, 2), AtShare(best, 6), AtShare(filled, 6));
    }
    return lines;
}

std::string CampaignBalance::Table() const {
    std::string table =
        "                          level   hand   rating needed     attempts   replays  stars  worst order\n"
        "location       finishers  at end  rating  match   boss   match  boss                     loses\n";
    for (const Location& row : locations) {
        // The size of the literal includes its closing null, so 9 characters are cut from the
        // name: the word and the one after it. A shorter name would make substr throw.
        table +=
            fmt::format("{:2} {:14} {:6} {:7.0f} {:7.0f} {:6.0f} {:6.0f} {:7.2f} {:5.2f} {:8.1f} {:7.1f} {:8.0f} %\n",
                        row.location->m_unlockOrder, row.location->m_name.substr(std::size("LOCATION")), row.finishers,
                        row.level, row.handRating, row.ratingNeeded, row.bossRatingNeeded, row.attempts,
                        row.bossAttempts, row.replays, row.stars, row.shareLostInWorstOrder * 100);
    }
    table += fmt::format(
        "Of {} players {} win the first three matches at once, and {} could pass the second location with their first "
        "cards.\n",
        careers.size(), WinAtOnce(3), passSecondLocationWithFirstCards);
    table += LongFights();
    for (int level : {120, 150}) {
        table += fmt::format("Level {} takes half of them {} matches, 95 in 100 at most {}, the slowest {}.\n", level,
                             MatchesToReach(level, 50), MatchesToReach(level, 95), MatchesToReach(level, 100));
    }
    return table;
}

std::string CampaignBalance::LongFights() const {
    std::map<std::string, int> fights;
    for (const std::vector<Hurdle>& career : careers) {
        for (const Hurdle& won : career) {
            // Adds 1 or 0, so matches without a long fight get an entry too, which the loop below
            // leaves out.
            fights[NameOf(*won.match)] += won.attempts > kManyAttempts;
        }
    }
    std::string lines;
    for (const auto& [match, players] : fights) {
        lines +=
            players > 0 ? fmt::format("{} needed more than {} attempts at {}.\n", players, kManyAttempts, match) : "";
    }
    for (const auto& [match, players] : stuckAt) {
        lines += fmt::format("{} gave up at {}.\n", players, match);
    }
    return lines;
}

}  // namespace gridlane

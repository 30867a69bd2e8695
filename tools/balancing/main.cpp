// Races for balancing cars and tracks, and simulated players who go through the campaign and the festivals.
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <functional>

#include "engine/assets/assets.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/parse.h"
#include "match/campaign/location_list.h"
#include "tools/balancing/campaign/campaign_balance.h"
#include "tools/balancing/every_car.h"
#include "tools/balancing/upgrade_batch.h"
#include "tools/balancing/winning_hand.h"
#include "tools/usage.h"

namespace gridlane {
namespace {

// Run prints this when JobOf finds no job for the arguments, so each form that JobOf accepts needs
// its lines here.
constexpr const char* kUsage =
    "Usage: gridlane-balancing FOLDER\n"
    "           every car on every race; writes results.csv, cars.csv, dry.csv, wet.csv and offroad.csv there\n"
    "       gridlane-balancing upgrades FOLDER [wet]\n"
    "           all upgrades of one car on one race, whose identifiers are the two lines of FOLDER/input.txt\n"
    "       gridlane-balancing subset FOLDER LEVELS RACE,RACE... CAR,CAR...\n"
    "           upgrades up to that level, for each car on each race\n"
    "       gridlane-balancing campaign [PLAYERS [LOCATIONS | prospects]]\n"
    "           200 new players, or so many, go through the campaign or its first locations; prints how they fare in\n"
    "           each location, or what leads they can hope for against each hand of an opponent\n"
    "       gridlane-balancing fillers [PLAYERS [LOCATIONS]]\n"
    "           the same with players who let the game fill their hands\n"
    "       gridlane-balancing festivals\n"
    "           by how much the best hand of upgraded cars wins in each match of the festivals\n";

/// On a terminal, the progress is updated on the same line; elsewhere every tenth gets a new line.
void ShowProgress(size_t done, size_t all) {
    // Both statics outlive the call: the terminal is asked about once, and `shown` holds the last
    // percentage printed, so the counting suits one run of races per process.
    static const bool isTerminal = ::isatty(STDERR_FILENO) != 0;
    static size_t shown = 0;
    // Rounds down, so 100 appears only when the last race is done. `all` is the divisor and must
    // be above 0.
    size_t percent = done * 100 / all;
    // The second condition is for a last step that is too small. With 15 races and no terminal,
    // race 14 prints 93 %; race 15 is only 7 points further, but is printed because it is the
    // last.
    if (percent >= shown + (isTerminal ? 1 : 10) || (done == all && percent != shown)) {
        std::fprintf(stderr, isTerminal ? "\r%3zu %% of %zu races" : "%3zu %% of %zu races\n", percent, all);
        shown = percent;
    }
}

std::vector<GUID> ReadGuids(std::string_view list) {
    std::vector<GUID> guids;
    while (!list.empty()) {
        // Without a comma, find returns npos, which min turns into the length of the rest. For
        // "a,b" the first round takes "a" and drops two characters, and the second takes "b" and
        // drops one.
        size_t end = std::min(list.find(','), list.size());
        guids.emplace_back(list.substr(0, end));
        // remove_prefix must not go beyond the end, hence the min. A comma at the very end adds no
        // entry, but two commas in a row give an empty one.
        list.remove_prefix(std::min(end + 1, list.size()));
    }
    return guids;
}

/// `extent` is a number of locations, "prospects" or empty.
bool PrintCampaignBalance(int players, std::string_view extent, SimulatedPlayer::Style style) {
    auto all = static_cast<int32_t>(DesignTable<LocationList>()->Locations().size());
    // Text that isn't a number, such as "prospects" or an empty string, means all locations.
    // Numbers are brought into range: with 12 locations, 0 becomes 1 and 99 becomes 12.
    auto locations = static_cast<size_t>(std::clamp(Parse<int32_t>(extent).value_or(all), 1, all));
    CampaignBalance balance = CampaignBalance::Simulate(std::max(players, 1), locations, style);
    // fputs returns a negative number if it fails, and Run turns the false into exit status 1.
    return std::fputs((extent == "prospects" ? balance.Prospects() : balance.Table()).c_str(), stdout) >= 0;
}

bool PrintFestivalLeads() {
    constexpr int kUpgrades = 2;  // of each part: then the hand is as good as those of players who come that far
    // Stays outside the loop, so that runs remembered from one match serve the next ones.
    HandChooser chooser;
    std::string lines;
    for (const FestivalMatchData& match : *DesignTable<FestivalMatchDataList>()) {
        lines += fmt::format("{}\n", WinningHand(match, chooser, kUpgrades).lead);
    }
    return std::fputs(lines.c_str(), stdout) >= 0;
}

bool PrintResultsOfAll(std::string_view folder) {
    bool isGood = RaceEverything(folder, &ShowProgress);
    if (isGood) {
        // The line break comes first because ShowProgress leaves the cursor on its own line on a
        // terminal.
        fmt::print(stderr, "\n{}/results.csv\n", folder);
    }
    return isGood;
}

/// What the arguments ask for: a function that returns whether all went well. Empty if they don't make sense.
std::function<bool()> JobOf(const std::vector<std::string_view>& arguments) {
    // There must be at least one argument, as this is read without a check.
    std::string_view job = arguments[0];
    size_t count = arguments.size();
    if (job == "upgrades") {
        bool isWet = count == 3 && arguments[2] == "wet";
        if (count == 2 || isWet) {
            // The lambda copies the vector of views. Their characters belong to the arguments of
            // main, which last as long as the process.
            return [=] { return RunResolverBatch(arguments[1], isWet); };
        }
    } else if (job == "subset") {
        std::optional<int32_t> levels = count == 5 ? Parse<int32_t>(arguments[2]) : std::nullopt;
        // Level 0 is accepted; a negative or unreadable number leads to the usage text.
        if (levels && *levels >= 0) {
            return [=] {
                return ResolverBatchSubset{*levels, ReadGuids(arguments[3]), ReadGuids(arguments[4])}.Run(arguments[1]);
            };
        }
    } else if (job == "campaign" || job == "fillers") {
        auto style = job == "fillers" ? SimulatedPlayer::Style::FillsHand : SimulatedPlayer::Style::Thinks;
        // A missing number means 200 players, but an unreadable one gives no job. Zero and
        // negative numbers pass, and PrintCampaignBalance raises them to 1.
        std::optional<int32_t> players = count == 1 ? 200 : Parse<int32_t>(arguments[1]);
        if (players && count <= 3) {
            return [=] { return PrintCampaignBalance(*players, count == 3 ? arguments[2] : "", style); };
        }
    } else if (count == 1 && !job.starts_with('-')) {
        // Any other single word is taken for a folder, except one with a leading hyphen, so
        // "--help" doesn't start all the races. The explicit std::function gives both branches a
        // common type.
        return job == "festivals" ? std::function(&PrintFestivalLeads) : [=] { return PrintResultsOfAll(job); };
    }
    return nullptr;
}

/// Returns the exit status.
int Run(const std::vector<std::string_view>& arguments) {
    std::function<bool()> job = JobOf(arguments);
    if (!job) {
        std::fputs(kUsage, stderr);
        return 2;
    }
    // The jobs read the design tables, so the sheets are loaded before the call, but only once the
    // arguments have turned out to make sense.
    LoadDesignSheets(Assets::Root() / "sheets");
    return job() ? 0 : 1;
}

}  // namespace
}  // namespace gridlane

int main(int count, char** arguments) {
    gridlane::MindUsage(count, arguments, 1, 5, gridlane::kUsage);
    try {
        // Skips the program's name. An exception from loading or from the job ends in status 1,
        // like a job that returns false.
        return gridlane::Run({arguments + 1, arguments + count});
    } catch (const std::exception& error) {
        std::fprintf(stderr, "gridlane-balancing: %s\n", error.what());
        return 1;
    }
}

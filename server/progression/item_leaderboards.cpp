// Weekly boards that rank players by how many of an item they hold. All the player's rivals are invented. Nothing is
// stored: what a rival holds is computed from the board and the time.
#include <algorithm>
#include <cmath>
#include <random>

#include "network/requests/progression_requests.h"
#include "platform/time/time_utils.h"
#include "server/calendar.h"
#include "server/computer_players.h"
#include "server/game_server.h"
#include "server/inventory.h"
#include "server/player_language.h"
#include "server/progression/progression_sheets.h"

namespace gridlane {

namespace {

constexpr int kRivals = 500;
constexpr int kRowsOfAPage = 51;
constexpr int kPlayer = -1;  // stands for the player among the numbers of the rivals
constexpr int kNoRank = -1;

struct Standing {
    int rival;
    int count;
};

Calendar Boards() {
    std::vector<Calendar::Entry> entries;
    for (const ItemLeaderboardRow& row : RowsOf<ItemLeaderboardRow>()) {
        entries.push_back({row.analyticsName, row.type, TimeSpan::FromDays(7)});
    }
    return {"Item leaderboards", entries};
}

const ItemLeaderboardRow& RowOf(const CalendarRun& board) {
    return RowsOf<ItemLeaderboardRow>()[board.entry];
}

std::shared_ptr<ItemLeaderboardDto> Describe(ServerPlayer& player, const CalendarRun& board) {
    const ItemLeaderboardRow& row = RowOf(board);
    auto record = std::make_shared<ItemLeaderboardDto>();
    record->id = board.id.ToString();
    record->name = InLanguageOf(player, row.english, row.german);
    record->analyticsName = row.analyticsName;
    record->startDate = TimeUtils::BuildJavaScriptTimeString(board.start);
    record->endDate = TimeUtils::BuildJavaScriptTimeString(board.end);
    record->itemId = row.item.ToString();
    record->leaderboardType = row.type;
    return record;
}

/// A few rivals hold many items, and many hold a few. Each has some from the start; some collect the rest early in the
/// week, others late.
std::vector<Standing> RivalsAt(const CalendarRun& board, DateTime now) {
    double week = std::min((now - board.start).TotalSeconds() / (board.end - board.start).TotalSeconds(), 1.0);
    std::mt19937_64 chance(board.Seed());
    std::vector<Standing> rivals;
    for (int rival = 0; rival < kRivals; ++rival) {
        double atTheEnd = RowOf(board).bestRival * std::pow(1 + rival / 20.0, -1.6);
        double pace = 0.6 + static_cast<double>(chance() % 1000) / 1000;
        rivals.push_back({rival, static_cast<int>(std::ceil(atTheEnd * (0.2 + 0.8 * std::pow(week, pace))))});
    }
    return rivals;
}

/// Everybody on the board, the best first. The player is ahead of rivals with as many items.
std::vector<Standing> Ranking(ServerPlayer& player, const CalendarRun& board, DateTime now) {
    std::vector<Standing> ranking = RivalsAt(board, now);
    if (int count = ItemCount(player, RowOf(board).item); count > 0) {
        ranking.insert(ranking.begin(), {kPlayer, count});
    }
    std::ranges::stable_sort(ranking, std::greater(), &Standing::count);
    return ranking;
}

/// Gives the rival a name and a picture. There are more rivals than drivers, so most drivers appear with namesakes, who
/// are spread over the whole board.
void IntroduceRival(ItemLeaderboardEntryDto& entry, int rival, const std::vector<int>& drivers) {
    constexpr const char* kNamesakes[] = {"", " Jr", " II"};
    size_t place = static_cast<size_t>(rival) % drivers.size();
    size_t namesake = (place + static_cast<size_t>(rival) / drivers.size()) % std::size(kNamesakes);
    const ComputerPlayer& driver = ComputerPlayers::At(drivers[place]);
    entry.corvexId = "";
    entry.socialId = driver.picture;
    entry.socialName = driver.name + kNamesakes[namesake];
}

void ListBoards(Call& call, const ItemLeaderboardsRequest&, ItemLeaderboardSyncResponseDto& answer) {
    Calendar boards = Boards();
    RecordList<ItemLeaderboardDto>& listed = answer.leaderboards.emplace();
    for (const CalendarRun& running : boards.Between(call.server.Now(), call.server.Now())) {
        listed.push_back(Describe(*call.player, running));
        listed.push_back(Describe(*call.player, boards.After(running)));
    }
}
const Endpoint s_listBoards(&ListBoards);

/// The rank at which the requested page begins. For a player without a rank, the page around them is the board's end.
int FirstRankOfPage(int asked, int playerRank, int ranks) {
    if (asked != ItemLeaderboardPageRequest::kAroundPlayer) {
        return std::clamp(asked, 1, ranks + 1);
    }
    return std::max((playerRank == kNoRank ? ranks : playerRank) - kRowsOfAPage / 2, 1);
}

void GetPage(Call& call, const ItemLeaderboardPageRequest& request, ItemLeaderboardUpdateResponseDto& answer) {
    std::optional<CalendarRun> board = Boards().Find(GUID(request.leaderboardId));
    if (!board) {
        throw Refusal(404, "There is no such leaderboard");
    }
    answer.leaderboard = Describe(*call.player, *board);
    answer.currentPosition = kNoRank;
    RecordList<ItemLeaderboardEntryDto>& entries = answer.entries.emplace();
    if (call.server.Now() < board->start) {
        return;
    }
    std::vector<Standing> ranking = Ranking(*call.player, *board, call.server.Now());
    int ranks = static_cast<int>(ranking.size());
    if (auto own = std::ranges::find(ranking, kPlayer, &Standing::rival); own != ranking.end()) {
        answer.currentPosition = static_cast<int>(own - ranking.begin()) + 1;
    }
    std::vector<int> drivers = ComputerPlayers::Draw(ComputerPlayers::Count(), board->Seed());
    int first = FirstRankOfPage(request.firstRank, answer.currentPosition, ranks);
    for (int rank = first; rank < first + kRowsOfAPage && rank <= ranks; ++rank) {
        const Standing& standing = ranking[static_cast<size_t>(rank - 1)];
        ItemLeaderboardEntryDto& entry = *entries.emplace_back(std::make_shared<ItemLeaderboardEntryDto>());
        entry.rank = rank;
        entry.score = standing.count;
        if (standing.rival == kPlayer) {
            entry.corvexId = call.player->Id();
        } else {
            IntroduceRival(entry, standing.rival, drivers);
        }
    }
}
const Endpoint s_getPage(&GetPage);

}  // namespace

}  // namespace gridlane

/*
 * Prepares a player's daily gift and season pass on the server. Each function only returns a gift
 * that holds its arguments; the work is done when the gift is applied, with the server's time at
 * that moment.
 */
#include "tools/play/features/progression.h"

#include <set>

#include "server/game_server.h"
#include "server/progression/daily_gift.h"
#include "server/progression/progression_sheets.h"
#include "server/progression/season_pass.h"
#include "tools/play/script.h"

namespace gridlane::gifts {

namespace {

const ScriptStep s_dailyGift("give daily gift", "", "the first one waits, as for a real player",
                             [](const Arguments&) { return DailyGift(0); });
const ScriptStep s_points("give milestone points", "COUNT", "the whole of this season's",
                          [](const Arguments& given) { return MilestonePoints(given.Count(0)); });

}  // namespace

Gift NoDailyGift() {
    return [](ServerPlayer& player, GameServer& server) {
        // About ten years ahead, so the gift doesn't come due during a journey.
        PrepareDailyGift(player, 0, server.Now() + TimeSpan::FromDays(3650));
    };
}

Gift DailyGift(int giftsClaimed) {
    return
        [=](ServerPlayer& player, GameServer& server) { PrepareDailyGift(player, giftsClaimed, server.Now().Date()); };
}

Gift MilestonePoints(int points) {
    return [=](ServerPlayer& player, GameServer& server) {
        SeasonPass(player, server.Now()).State()->currentPoints = points;
    };
}

Gift MilestoneGoal(ObjectiveType type, int progress) {
    return [=](ServerPlayer& player, GameServer& server) {
        const std::vector<MilestoneGoalRow>& rows = RowsOf<MilestoneGoalRow>();
        std::set<std::string> groups;  // down to its row
        size_t row = 0;
        // Each group is noted before the type is compared, so the group of the row found is
        // counted too. With rows of groups a, a, b and the type in row 2, two groups are known,
        // and the goal at index 1 is swapped for row 2. This needs the groups in the order of the
        // goals, and the easiest row of a type first. An unknown type throws at the end of the
        // rows.
        while (groups.insert(rows.at(row).group), rows[row].type != type) {
            ++row;
        }
        SeasonPass pass(player, server.Now());
        pass.SwapGoal(groups.size() - 1, row);
        pass.SetProgress(groups.size() - 1, progress);
    };
}

}  // namespace gridlane::gifts

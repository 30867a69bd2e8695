/*
 * Marks whole festival areas as won on the server, and compares the total of stars there with the
 * one in the game. The server's progress is loaded into the same class that the game uses, so both
 * totals are counted by the same code.
 */
#include "tools/play/features/festivals.h"

#include "contracts/game/game.h"
#include "features/festivals/festival_mode_manager.h"
#include "match/festivals/festivals_data_list.h"
#include "server/matches/festivals.h"
#include "tools/play/comparison.h"
#include "tools/play/script.h"

namespace gridlane {

namespace {

/// The player's festivals as the game knows them. Before its first sync it knows none.
std::shared_ptr<FestivalMainPlayerData> InGame() {
    return Game::Find<FestivalModeManager>()->MainPlayerData();
}

const Comparison s_stars(
    "festival stars", [] { return InGame() ? std::to_string(InGame()->TotalStars()) : ""; },
    [](ServerPlayer& player) {
        FestivalMainPlayerData progress;
        progress.DeserializeFromServer(FestivalProgressOf(player));
        // Without the game's data this side is empty as well, so the two agree before the first
        // sync whatever the server has stored.
        return InGame() ? std::to_string(progress.TotalStars()) : "";
    });

const ScriptStep s_areas("give festival areas", "COUNT", "so many are won",
                         [](const Arguments& given) { return gifts::FestivalAreasWon(given.Count(0)); });

}  // namespace

Gift gifts::FestivalAreasWon(int count) {
    return [count](ServerPlayer& player, GameServer&) {
        // The order counts from 1, and the sheet must have an area for each number up to the
        // count. A count of 0 changes nothing.
        for (int order = 1; order <= count; ++order) {
            const FestivalAreaData& area = *DesignTable<FestivalAreaDataList>()->GetEntryByUnlockOrder(order);
            std::shared_ptr<LocationProgressDto> progress = ChangeFestivalArea(player, area);
            // Matches count from 0, so this is the last one: in an area of 5 matches it is 4, and
            // the loop fills 0 to 4.
            progress->matchUnlocked = area.NumMatches() - 1;
            for (int match = 0; match < area.NumMatches(); ++match) {
                progress->SetMatch(match, {.stars = FestivalMatchPlayerData::kMaxStars, .attempts = 1, .wins = 1});
            }
        }
    };
}

}  // namespace gridlane

/*
 * Makes gifts that write achievements straight into the server's record of a player. Each function
 * only returns a closure; nothing changes until that is called with a player and a server, whose
 * clock is used where a track has to be found.
 */
#include "tools/play/features/achievements.h"

#include "server/game_server.h"
#include "server/progression/achievement_track.h"
#include "tools/play/script.h"

namespace gridlane::gifts {

static const ScriptStep s_fresh("give fresh achievements", "", "nothing is done yet, so their banners come",
                                [](const Arguments&) { return FreshAchievements(); });

Gift NoAchievementBanners() {
    return [](ServerPlayer& player, GameServer& server) {
        AchievementTrack week = AchievementTrack::WithId("FirstWeek", player, server.Now());
        int level = player.Get<UserDto>().raceQuota.value_or(0);
        for (const AchievementGoalRow* goal : week.Goals()) {
            // The game counts the level too, so here it must be the true one.
            int progress = goal->type == ObjectiveType::ReachRaceQuota ? std::min(level, goal->target) : goal->target;
            // With a target of 5, a level of 3 gives a progress of 3 and isn't done; a level of 7
            // is cut to 5 and is done.
            bool isDone = progress == goal->target;
            week.SetProgress({goal->id, progress, isDone, isDone});
        }
    };
}

Gift FreshAchievements() {
    return [](ServerPlayer& player, GameServer&) { player.Change<PlayerAchievements>() = {}; };
}

Gift AchievementProgress(std::string goalId, int progress) {
    return [=](ServerPlayer& player, GameServer& server) {
        for (AchievementTrack& track : AchievementTrack::Running(player, server.Now())) {
            if (auto goal = std::ranges::find(track.Goals(), goalId, &AchievementGoalRow::id);
                goal != track.Goals().end()) {
                // Only the first running track with this goal is changed. The progress isn't cut
                // to the target here, and reaching the target exactly counts as done.
                return track.SetProgress({goalId, progress, progress >= (*goal)->target});
            }
        }
        throw std::invalid_argument("No track that runs has the goal " + goalId);
    };
}

Gift AchievementPoints(std::string track, int points) {
    return [=](ServerPlayer& player, GameServer& server) {
        AchievementTrack::WithId(track, player, server.Now()).SetPoints(points);
    };
}

}  // namespace gridlane::gifts

// Answers the requests about achievements, and adds their progress to all other answers.
#include "network/records/boot_sync_records.h"
#include "network/requests/achievements_requests.h"
#include "server/game_server.h"
#include "server/matches/prizes.h"
#include "server/progression/achievement_track.h"

namespace gridlane {

namespace {

/// Returns the ids of the tracks that have changed.
SideData::News CountProgress(Call& call) {
    // Counting is needed when a new day begins, when the race quota differs from the stored one,
    // or when the request has brought deeds. In other cases no track is even built.
    ServerPlayer& player = *call.player;
    std::string today = call.server.Now().ToText("yyyy-MM-dd");
    std::optional<int32_t> raceQuota = player.Get<UserDto>().raceQuota;
    // The year comes first and each part has a fixed width, so comparing the texts compares the
    // days. This must be worked out before lastDayPlayed is overwritten below, or no day would
    // ever count as new.
    bool isNewDay = player.Get<PlayerAchievements>().lastDayPlayed.value_or("") < today;
    if (isNewDay || raceQuota != player.Get<PlayerAchievements>().raceQuota) {
        player.Change<PlayerAchievements>().lastDayPlayed = today;
        player.Change<PlayerAchievements>().raceQuota = raceQuota;
    } else if (player.Deeds().empty()) {
        return {};
    }
    SideData::News changed;
    for (AchievementTrack& track : AchievementTrack::Running(player, call.server.Now())) {
        if (track.Count(isNewDay)) {
            changed.push_back(track.Id());
        }
    }
    return changed;
}

/// The tracks replace what the answer already says of them.
void TellProgress(Call& call, const SideData::News& news, RootGridlaneNetworkResponseDto& answer) {
    // Only ids come over from CountProgress, so the tracks are built anew here and show the
    // progress that is stored by now.
    for (const AchievementTrack& track : AchievementTrack::Running(*call.player, call.server.Now())) {
        if (std::ranges::count(news, track.Id()) > 0) {
            RecordList<AchievementsPlayerDatumDto>& told = answer.achievementsPlayerData.Edit();
            // AddTracks or Grant may already have put this track into the answer. Removing that
            // record first leaves one per track.
            std::erase_if(told, [&](const auto& one) { return *one->achievementTrackId == track.Id(); });
            told.push_back(track.Progress());
        }
    }
}
const SideData s_progress(&CountProgress, &TellProgress);

template <class Answer>
void AddTracks(Call& call, Answer& answer) {
    // Both lists are started afresh and filled in the same loop, so the same position in each
    // belongs to the same track.
    RecordList<AchievementsTrackDto>& tracks = answer.achievementTracks.emplace();
    RecordList<AchievementsPlayerDatumDto>& progress = answer.achievementsPlayerData.emplace();
    for (const AchievementTrack& track : AchievementTrack::Running(*call.player, call.server.Now())) {
        tracks.push_back(track.Describe());
        progress.push_back(track.Progress());
    }
}
const BootSyncPart s_tracks(&AddTracks<GameSyncResponseDto>);

void Sync(Call& call, const AchievementsSyncRequest&, AchievementsSyncResponseDto& answer) {
    AddTracks(call, answer);
}
const Endpoint s_sync(&Sync);

void Grant(Call& call, const EventPrizes& prizes, const AchievementTrack& track,
           AchievementsClaimRewardResponseDto& answer) {
    RecordList<CardRecordDto>& ofPacks = answer.cardPackCards.emplace();
    RecordList<CardRecordDto>& single = answer.individualCards.emplace();
    for (const std::shared_ptr<EventPrizeData>& prize : prizes) {
        // One prize can yield several cards. The type of the prize, not of the card, decides which
        // list they go to.
        std::ranges::copy(GrantPrize(call, *prize), std::back_inserter(prize->IsCardPackType() ? ofPacks : single));
    }
    answer.achievementsPlayerData.emplace().push_back(track.Progress());
}

void ClaimGoal(Call& call, const ClaimGoalRewardsRequest& request, AchievementsClaimRewardResponseDto& answer) {
    AchievementTrack track = AchievementTrack::WithId(request.trackId, *call.player, call.server.Now());
    // A refused claim throws before the body of Grant runs, so nothing is handed out. Grant holds
    // the track by reference and therefore reports the progress as it is after the claim.
    Grant(call, track.ClaimGoal(request.goalId), track, answer);
}
const Endpoint s_claimGoal(&ClaimGoal);

void ClaimLevel(Call& call, const ClaimTrackRewardRequest& request, AchievementsClaimRewardResponseDto& answer) {
    AchievementTrack track = AchievementTrack::WithId(request.trackId, *call.player, call.server.Now());
    // The index from the request is used as the level itself, without an offset.
    Grant(call, track.ClaimLevel(request.rewardIndex), track, answer);
}
const Endpoint s_claimLevel(&ClaimLevel);

}  // namespace

}  // namespace gridlane

// Tells the game how far the player has come, and unlocks the next location for their stars.
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "network/requests/campaign_progress_requests.h"
#include "server/features.h"
#include "server/matches/campaign_progress.h"

namespace gridlane {

namespace {

const LocationData& Location(const GUID& id) {
    const LocationData* location = DesignTable<LocationList>()->GetEntryByGuid(id);
    if (!location) {
        throw Refusal(400, "There is no such location");
    }
    return *location;
}

// Adds up all slots of each unlocked location, including those beyond its real number of matches.
// These add nothing, because NewLocationProgress fills every slot with an empty result.
int StarsOf(ServerPlayer& player) {
    int stars = 0;
    for (const std::shared_ptr<LocationProgressDto>& progress : *CampaignOf(player).locations) {
        for (int match = 0; match < LocationProgressDto::kMaxMatches; ++match) {
            stars += progress->GetMatch(match).stars;
        }
    }
    return stars;
}

// Unlocking comes first because it lays out the prize boards that the second line collects. The
// other way round, a newly unlocked location would be answered without its boards.
void Open(ServerPlayer& player, const LocationData& location, CampaignUnlockLocationResponseDto& answer) {
    answer.campaignProgress = UnlockLocation(player, location);
    answer.prizeBoards = PrizeBoardsOf(player, location);
}

void GetProgress(Call& call, const CampaignProgressRequest&, CampaignProgressResponseDto& answer) {
    answer.campaignProgress = CampaignOf(*call.player).locations;
}
const Endpoint s_progress(&GetProgress);

/// Does nothing if the location is unlocked already.
void Unlock(Call& call, const UnlockLocationRequest& request, CampaignUnlockLocationResponseDto& answer) {
    const LocationData& location = Location(request.locationId);
    // The checks are only for a location that is still locked; for an open one, the answer repeats
    // its present state. The stars are compared as a total and not spent.
    if (!ProgressIn(*call.player, location)) {
        const LocationData* before = DesignTable<LocationList>()->GetEntryByUnlockOrder(location.m_unlockOrder - 1);
        // A location with nothing before it in the unlock order has no predecessor to check, so
        // only the stars count.
        if (before && !ProgressIn(*call.player, *before)) {
            throw Refusal(400, "The location before that one is still locked");
        }
        if (!location.IsUnlockedByStars(StarsOf(*call.player))) {
            throw Refusal(400, "That location takes more stars");
        }
    }
    Open(*call.player, location, answer);
}
const Endpoint s_unlock(&Unlock);

void DebugUnlock(Call& call, const DebugUnlockLocationRequest& request, CampaignUnlockLocationResponseDto& answer) {
    Open(*call.player, Location(request.locationId), answer);
}
const Endpoint s_debugUnlock(&DebugUnlock);

/// Unlocks all matches, as if each had been won with one star.
void DebugUnlockAllMatches(Call& call, const DebugUnlockAllMatchesRequest& request,
                           CampaignUnlockLocationResponseDto& answer) {
    const LocationData& location = Location(request.locationId);
    // Marks the campaign as changed, because the edits below go straight through the shared
    // progress. Open doesn't do this for a location that was unlocked before.
    call.player->Change<PlayerCampaign>();
    Open(*call.player, location, answer);
    LocationProgressDto& progress = *answer.campaignProgress;
    // This is the index of the last open match, not a number of matches: with five matches it
    // becomes 4.
    progress.matchUnlocked = location.NumMatches() - 1;
    for (int index = 0; index < location.NumMatches(); ++index) {
        // Matches that already have stars keep their results. The others get one star, one win and
        // one attempt more than before.
        if (LocationProgressDto::MatchProgress match = progress.GetMatch(index); match.stars == 0) {
            progress.SetMatch(index, {.stars = 1, .attempts = match.attempts + 1, .wins = 1});
        }
    }
}
const Endpoint s_debugUnlockAllMatches(&DebugUnlockAllMatches);

void DebugLock(Call& call, const DebugLockLocationRequest& request, CampaignUnlockLocationResponseDto&) {
    std::shared_ptr<LocationProgressDto> progress = ProgressIn(*call.player, Location(request.locationId));
    // Finds the entry by its pointer, which works because ProgressIn returns the very object that
    // the list holds. If the location is locked, the pointer is null and matches no entry. The
    // first location doesn't stay locked: the next call of CampaignOf unlocks it again with fresh
    // progress.
    std::erase(call.player->Change<PlayerCampaign>().locations.Edit(), progress);
}
const Endpoint s_debugLock(&DebugLock);

}  // namespace

}  // namespace gridlane

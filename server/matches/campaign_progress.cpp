/*
 * Keeps one progress record for each location that a player has unlocked, and creates it together
 * with the location's prize boards. Reading goes through CampaignOf, which first makes sure that
 * the first location is there, so even a request that only reads can change a new player. The
 * records are handed out as shared pointers into the player's campaign. Whoever edits one has to
 * call Change on PlayerCampaign as well.
 */
#include "server/matches/campaign_progress.h"

#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "network/formatters/member_formats.h"
#include "network/records/boot_sync_records.h"
#include "network/requests/match_requests.h"
#include "server/features.h"
#include "server/matches/matches.h"
#include "server/matches/prize_boards.h"

namespace gridlane {

FORMATTERS(PlayerCampaign)

namespace {

std::shared_ptr<LocationProgressDto> Find(const PlayerCampaign& campaign, const LocationData& location) {
    auto found = std::ranges::find_if(*campaign.locations, [id = location.Guid().ToString()](const auto& progress) {
        return *progress->locationId == id;
    });
    return found == campaign.locations->end() ? nullptr : *found;
}

RecordList<PrizeBoardDto> PrizeBoardsOf(ServerPlayer& player) {
    RecordList<PrizeBoardDto> boards;
    for (const LocationData& location : DesignTable<LocationList>()->Locations()) {
        // Locked locations are left out, as their boards are laid out only when they are unlocked.
        if (ProgressIn(player, location)) {
            std::ranges::copy(PrizeBoardsOf(player, location), std::back_inserter(boards));
        }
    }
    return boards;
}

void GetPrizeBoards(Call& call, const CampaignPrizeBoardsRequest&, UnlockedLocationProgressResponseDto& answer) {
    answer.prizeBoards = PrizeBoardsOf(*call.player);
}
const Endpoint s_prizeBoards(&GetPrizeBoards);

/// Home, objectives, offers and the garage speak of matches, too, and a player may come to them before the campaign.
void AddCampaign(Call& call, GameSyncResponseDto& answer) {
    answer.campaignProgress = CampaignOf(*call.player).locations;
    answer.prizeBoards = PrizeBoardsOf(*call.player);
}
const BootSyncPart s_campaign(&AddCampaign);

}  // namespace

const PlayerCampaign& CampaignOf(ServerPlayer& player) {
    // Costs little after the first time, because UnlockLocation returns at once when it finds the
    // location.
    UnlockLocation(player, DesignTable<LocationList>()->Locations().at(0));
    return player.Get<PlayerCampaign>();
}

std::shared_ptr<LocationProgressDto> ProgressIn(ServerPlayer& player, const LocationData& location) {
    return Find(CampaignOf(player), location);
}

std::shared_ptr<LocationProgressDto> UnlockLocation(ServerPlayer& player, const LocationData& location) {
    // Reads the record directly and not through CampaignOf or ProgressIn. Both lead back to this
    // method, which would then call itself without end.
    if (std::shared_ptr<LocationProgressDto> known = Find(player.Get<PlayerCampaign>(), location)) {
        return known;
    }
    std::shared_ptr<LocationProgressDto> progress = NewLocationProgress(player, location.Guid());
    player.Change<PlayerCampaign>().locations.Edit().push_back(progress);
    for (const MatchData* match : location.Matches()) {
        // A match that is missing from the sheets or has no prize data gets no board.
        // PrizeBoardsOf passes over it later in the same way.
        if (const MatchPrizeData* design = match ? match->GetMatchPrizeData() : nullptr) {
            LayOutPrizeBoard(player, match->Guid().ToString(), location.Guid(), *design);
        }
    }
    return progress;
}

RecordList<PrizeBoardDto> PrizeBoardsOf(ServerPlayer& player, const LocationData& location) {
    RecordList<PrizeBoardDto> boards;
    for (const GUID& match : location.m_matchGuids) {
        if (std::shared_ptr<PrizeBoardDto> board = FindPrizeBoard(player, match.ToString())) {
            boards.push_back(board);
        }
    }
    return boards;
}

std::shared_ptr<LocationProgressDto> NewLocationProgress(const ServerPlayer& player, const GUID& location) {
    auto progress = std::make_shared<LocationProgressDto>();
    progress->userId = player.Id();
    progress->locationId = location.ToString();
    progress->matchUnlocked = 0;
    // Fills every slot, however few matches the location has, so that code such as StarsOf can
    // read them all without knowing the real number.
    for (int match = 0; match < LocationProgressDto::kMaxMatches; ++match) {
        progress->SetMatch(match, {});
    }
    return progress;
}

int CountMatch(LocationProgressDto& progress, int matchIndex, int numMatches, const PlayedMatch& played) {
    LocationProgressDto::MatchProgress match = progress.GetMatch(matchIndex);
    match.attempts += 1;
    if (played.IsWon()) {
        match.wins += 1;
        match.stars = std::max(match.stars, played.stars);
        // A win opens the next match but never goes past the last one or closes any. With five
        // matches, winning index 1 opens 2, winning 4 leaves it at 4, and winning 0 again when 3
        // is open keeps 3.
        progress.matchUnlocked = std::max(progress.matchUnlocked.value(), std::min(matchIndex + 1, numMatches - 1));
    }
    progress.SetMatch(matchIndex, match);
    // A loss also returns the earlier wins, so the caller must check separately whether this match
    // was won.
    return match.wins;
}

}  // namespace gridlane

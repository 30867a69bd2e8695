/*
 * Checks that the player may play a campaign match, has the shared match code start or resolve it,
 * and counts the result in the location's progress. Starting and resolving both go through
 * FindMatch, so a match is checked again when its result comes in. What FindMatch returns shares
 * the progress object with the player's campaign, and CountMatch writes directly into it. The
 * campaign must therefore be marked as changed, or the result might not be saved.
 */
#include "server/matches/campaign_matches.h"

#include "foundation/sheets/design_table.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "player/progress/campaign_and_location_utils.h"
#include "server/features.h"
#include "server/matches/campaign_progress.h"
#include "server/matches/matches.h"
#include "server/matches/prizes.h"
#include "server/onboarding/lessons.h"
#include "server/onboarding/stories.h"

namespace gridlane {

namespace {

/// A match that the player has unlocked.
struct CampaignMatch {
    const LocationData& location;
    int index;
    std::shared_ptr<LocationProgressDto> progress;
    MatchTerms terms;
};

// An unlocked location isn't enough: the campaign's first location sets the level for the whole
// campaign, and a lesson can hold back a single match. A player without a stored level counts as
// 0.
void RefuseIfClosed(ServerPlayer& player, const LocationData& location, int index) {
    CampaignList list;
    auto campaign = std::ranges::find_if(
        list.Campaigns(), [&](const CampaignData& any) { return any.FindLocationIndex(&location) >= 0; });
    if (!campaign->Locations().front()->IsUnlockedByRQ(player.Get<UserDto>().raceQuota.value_or(0))) {
        throw Refusal(400, "That campaign takes a higher level");
    }
    if (!IsCampaignMatchOpen(player, CampaignAndLocationUtils::GetMatchLocationIndex(*campaign, location) + index)) {
        throw Refusal(400, "That match waits for a lesson");
    }
}

CampaignMatch FindMatch(Call& call, const GUID& id) {
    const MatchData* match = DesignTable<MatchList>()->GetEntryByGuid(id);
    const LocationData* location = DesignTable<LocationList>()->GetEntryByMatch(id);
    if (!match || !location) {
        throw Refusal(400, "There is no such match");
    }
    CampaignMatch found{*location, location->IndexOfMatch(id), ProgressIn(*call.player, *location),
                        MatchTerms::Of(MatchMode::Campaign, *match)};
    // matchUnlocked is the highest open index, so with a value of 2 the matches 0, 1 and 2 can be
    // played.
    if (!found.progress || found.index > found.progress->matchUnlocked) {
        throw Refusal(400, "That match is still locked");
    }
    RefuseIfClosed(*call.player, *location, found.index);
    // UnlockLocation lays out the prize board under the match's id, so the terms must name it by
    // the same text.
    found.terms.prizeBoard = id.ToString();
    return found;
}

/// Quitting costs nothing, not even an attempt.
void Quit(Call& call, const QuitCampaignMatchRequest&, QuitMatchResponseDto&) {
    QuitMatch(call, MatchMode::Campaign);
}

const Endpoint s_start(&StartCampaignMatch);
const Endpoint s_resolve(&ResolveCampaignMatch);
const Endpoint s_quit(&Quit);

}  // namespace

void StartCampaignMatch(Call& call, const StartCampaignMatchRequest& request, RootNetworkResponseDto&) {
    CampaignMatch match = FindMatch(call, request.campaignMatchId);
    // Comes before the story, so that a start that is refused with an exception doesn't move the
    // story on.
    StartMatch(call, match.terms, request.cardRecordIds);
    if (match.index > 0) {  // the report that this story is over may have been lost
        AdvanceStory(*call.player, TutorialStory::SecondMatch, TutorialStoryState::Completed);
    }
}

void ResolveCampaignMatch(Call& call, const ResolveCampaignMatchRequest& request,
                          ResolveCampaignMatchResponseDto& answer) {
    auto [location, index, progress, terms] = FindMatch(call, request.campaignMatchId);
    PlayedMatch played = ResolveMatch(call, terms, request.cardRecordIds);
    call.player->Change<PlayerCampaign>();  // marks the progress as changed, which is a part of it
    // Needs the outcome from ResolveMatch, so it can't move up. The answer's progress is the same
    // object and thus already includes this match.
    int wins = CountMatch(*progress, index, location.NumMatches(), played);

    answer.resultData = played.resultData;
    answer.playerCards = played.playerCards;
    answer.prizeBoard = played.prizeBoard;
    answer.campaignProgress = progress;
    // The number of wins alone doesn't show a first win: after one win and then a loss, CountMatch
    // still returns 1. Only together with IsWon does it mean that this match brought it. The boss
    // is the location's last match, index 4 of five.
    if (played.IsWon() && wins == 1 && index == location.NumMatches() - 1 && location.m_bossCarGuid.IsValid()) {
        answer.bossCardPrize = GrantPrize(call, {PrizeType::Card, 1, location.m_bossCarGuid}).at(0);
    }
}

}  // namespace gridlane

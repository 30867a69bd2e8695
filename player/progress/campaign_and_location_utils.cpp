/*
 * Answers questions about a campaign from its list of locations and the player's history, without
 * any state of its own. Match ids number the matches of all locations in one row, starting at 0.
 * GetMatchLocationIndex gives the id of a location's first match, and the conversions between ids
 * and matches build on it. Reordering locations or changing their number of matches therefore
 * shifts the ids.
 */
#include "player/progress/campaign_and_location_utils.h"

#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/player/i_player_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"

namespace gridlane {

bool CampaignAndLocationUtils::HasUnlockedLocationByStars(const ISinglePlayerMatchHistoryService& history,
                                                          const LocationData& location) {
    return location.IsUnlockedByStars(history.GetTotalNumLocationStarsWon());
}

bool CampaignAndLocationUtils::HasUnlockedLocationByRQ(const IPlayerService& player, const LocationData& location) {
    return location.IsUnlockedByRQ(player.PlayerRQ());
}

const LocationData* CampaignAndLocationUtils::GetFirstUnlockedLocation(const CampaignData& campaign,
                                                                       const LocationData* current,
                                                                       const IFtueManager& lessons) {
    // Walks back from the current location to the nearest one that isn't locked. Index 0 is left
    // out because the first location is the answer in any case, even if it is locked.
    for (int index = campaign.FindLocationIndex(current); index > 0; --index) {
        if (const LocationData* location = campaign.Locations()[static_cast<size_t>(index)];
            !lessons.IsCampaignLocationLocked(*location)) {
            return location;
        }
    }
    return campaign.Locations().at(0);
}

int CampaignAndLocationUtils::GetTotalNumLocationStarsWonPercentage(const ISinglePlayerMatchHistoryService& history,
                                                                    const CampaignData& campaign) {
    int stars = 0;
    int matches = 0;
    for (const LocationData* location : campaign.Locations()) {
        std::shared_ptr<PlayerLocationState> state = history.GetLocationState(*location);
        // A location without a stored state adds no stars, but its matches still count towards the
        // total.
        stars += state ? state->Stars() : 0;
        matches += location->NumMatches();
    }
    return StarsAsPercentage(stars, matches);
}

int CampaignAndLocationUtils::StarsAsPercentage(int stars, int matches) {
    auto all = static_cast<float>(matches * PlayerMatchState::kNumStarsPerMatch);
    // The cast cuts off the fraction: 2 of 3 stars give 66. Without matches the division by zero
    // is avoided and the result is 0.
    return matches > 0 ? static_cast<int>(static_cast<float>(stars) / all * 100) : 0;
}

const LocationData* CampaignAndLocationUtils::GetLocationByMatchIdFromCampaign(const CampaignData& campaign,
                                                                               int matchId) {
    // Here matchId counts from 1. With locations of 5 and 4 matches, 5 drops to 0 at the first
    // location, 6 drops to 1 and then to -3 at the second, and 10 is still 1 at the end, which
    // gives null.
    for (const LocationData* location : campaign.Locations()) {
        matchId -= location->NumMatches();
        if (matchId <= 0) {
            return location;
        }
    }
    return nullptr;
}

const MatchData* CampaignAndLocationUtils::GetMatchByMatchIdFromCamapign(const CampaignData& campaign, int matchId) {
    // The id counts from 0, hence the + 1. Negative ids are sorted out first, as the search would
    // return the first location for them. With 5 and 4 matches, id 5 finds the second location and
    // its match 5 - 5 = 0.
    const LocationData* location = matchId < 0 ? nullptr : GetLocationByMatchIdFromCampaign(campaign, matchId + 1);
    return location ? location->Matches().at(static_cast<size_t>(matchId - GetMatchLocationIndex(campaign, *location)))
                    : nullptr;
}

// The reverse of GetMatchByMatchIdFromCamapign: the first match of the second location, after one
// with 5 matches, gets 5 + 0 = 5. The result is -1 if no location has the match.
int CampaignAndLocationUtils::GetMatchIdFromCampaignData(const CampaignData& campaign, const MatchData& match) {
    for (const LocationData* location : campaign.Locations()) {
        if (int index = location->IndexOfMatch(match.Guid()); index >= 0) {
            return GetMatchLocationIndex(campaign, *location) + index;
        }
    }
    return -1;
}

int CampaignAndLocationUtils::GetMatchLocationIndex(const CampaignData& campaign, const LocationData& location) {
    int before = 0;
    for (const LocationData* earlier : campaign.Locations()) {
        // Compares addresses, so the location must be the campaign's own object. An equal copy
        // would end in -1.
        if (earlier == &location) {
            return before;
        }
        before += earlier->NumMatches();
    }
    return -1;
}

}  // namespace gridlane

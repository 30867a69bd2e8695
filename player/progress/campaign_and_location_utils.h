// What a location asks of the player, and the numbers of matches through a whole campaign.
#pragma once

#include "contracts/match/match_fwd.h"

namespace gridlane {

class CampaignData;
class IFtueManager;
class IPlayerService;
class ISinglePlayerMatchHistoryService;

class CampaignAndLocationUtils {
public:
    static bool HasUnlockedLocationByStars(const ISinglePlayerMatchHistoryService& history,
                                           const LocationData& location);
    static bool HasUnlockedLocationByRQ(const IPlayerService& player, const LocationData& location);
    /// This location, or the nearest before it, that no lesson locks; the first one at the latest.
    static const LocationData* GetFirstUnlockedLocation(const CampaignData& campaign, const LocationData* current,
                                                        const IFtueManager& lessons);

    static int GetTotalNumLocationStarsWonPercentage(const ISinglePlayerMatchHistoryService& history,
                                                     const CampaignData& campaign);
    /// The share of all stars that this many matches have, in percent, rounded down.
    static int StarsAsPercentage(int stars, int matches);

    /// The only one that counts matches from 1. Null beyond the last.
    static const LocationData* GetLocationByMatchIdFromCampaign(const CampaignData& campaign, int matchId);
    /// Null when there is none.
    static const MatchData* GetMatchByMatchIdFromCamapign(const CampaignData& campaign, int matchId);
    /// Both -1 for one of another campaign. A location's number is that of its first match.
    static int GetMatchIdFromCampaignData(const CampaignData& campaign, const MatchData& match);
    static int GetMatchLocationIndex(const CampaignData& campaign, const LocationData& location);
};

}  // namespace gridlane

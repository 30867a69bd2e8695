// What a location demands of the player, and how the matches of a whole campaign are numbered.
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
    /// The current location. If a lesson locks it, the nearest one before it that isn't locked, or else the first
    /// location.
    static const LocationData* GetFirstUnlockedLocation(const CampaignData& campaign, const LocationData* current,
                                                        const IFtueManager& lessons);

    static int GetTotalNumLocationStarsWonPercentage(const ISinglePlayerMatchHistoryService& history,
                                                     const CampaignData& campaign);
    /// The percentage of all stars of that many matches, rounded down.
    static int StarsAsPercentage(int stars, int matches);

    /// This is the only function that counts matches from 1. Null beyond the last match.
    static const LocationData* GetLocationByMatchIdFromCampaign(const CampaignData& campaign, int matchId);
    /// Null when there is no such match.
    static const MatchData* GetMatchByMatchIdFromCamapign(const CampaignData& campaign, int matchId);
    /// Both return -1 for a match or location of another campaign. The number of a location is that of its first match.
    static int GetMatchIdFromCampaignData(const CampaignData& campaign, const MatchData& match);
    static int GetMatchLocationIndex(const CampaignData& campaign, const LocationData& location);
};

}  // namespace gridlane

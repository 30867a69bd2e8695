// The matches of the campaign: a win opens the next, and the first win against a location's boss brings the boss's car.
#pragma once

#include "network/requests/match_requests.h"

namespace gridlane {

struct Call;

// These refuse a match that is still locked.
void StartCampaignMatch(Call& call, const StartCampaignMatchRequest& request, RootNetworkResponseDto& answer);
void ResolveCampaignMatch(Call& call, const ResolveCampaignMatchRequest& request,
                          ResolveCampaignMatchResponseDto& answer);

}  // namespace gridlane

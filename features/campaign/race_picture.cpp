/*
 * Builds the image names for a race: the track's file name with the ending for its scenery, and
 * the bare file name as the fallback. One way in takes a set and the place of the race in it. The
 * other first picks a match from the location last played in the default campaign, then uses the
 * first race of its set.
 */
#include "features/campaign/race_picture.h"

#include "contracts/game/game.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/races/challenge_list.h"
#include "match/races/challenge_set_list.h"

namespace gridlane {

RacePicture RacePicture::Of(const ChallengeSetData* races, size_t race) {
    // A set of three races accepts 0 to 2; the check must come before the list is indexed.
    if (!races || races->ChallengeGuids().size() <= race) {
        return {};
    }
    auto shown = DesignTable<ChallengeList>()->GetEntryByGuid(races->ChallengeGuids()[race]);
    if (!shown) {
        return {};
    }
    const std::vector<TrackModelVariant>& sceneries = races->ChallengeVariants();
    // The list of sceneries may be shorter than that of the races: with three races and one
    // scenery, races 1 and 2 get Temperate.
    TrackModelVariant scenery = race < sceneries.size() ? sceneries[race] : TrackModelVariant::Temperate;
    return {shown->m_imageFilename + ToText(ChallengeUtils::GetVariantTypeForImageLookup(scenery, *shown)),
            shown->m_imageFilename};
}

RacePicture RacePicture::OfNextMatch() {
    const auto& history = *Game::Find<ISinglePlayerMatchHistoryService>();
    const CampaignData& campaign = Game::CampaignList()->DefaultCampaign();
    const std::vector<const MatchData*>& matches = history.GetLastPlayedLocation(campaign)->Matches();
    auto next = std::ranges::find_if(matches, [&history](const MatchData* match) {
        std::shared_ptr<PlayerMatchState> state = history.GetMatchState(*match);
        // A match without a state counts as not won, just like one that was played and lost.
        return !state || !state->Won();
    });
    // When every match is won, the first one is shown again. This relies on the location having at
    // least one match.
    return Of((next == matches.end() ? matches.front() : *next)->GetChallengeSetData());
}

}  // namespace gridlane

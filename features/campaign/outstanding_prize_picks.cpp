/*
 * Finds a match whose prize board still has picks to take and words the reminder for it. The
 * search follows the location's own order and stops at the first hit, so picks in later matches
 * aren't mentioned until the earlier ones are gone. Without a location or without open picks there
 * is no result.
 */
#include "features/campaign/outstanding_prize_picks.h"

#include "contracts/player/i_player_prize_service.h"
#include "engine/core/format.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/prizes/match_prize_record.h"
#include "platform/languages/localisation.h"

namespace gridlane {

std::optional<OutstandingPrizePicks> OutstandingPrizePicks::In(const LocationData* location,
                                                               const IPlayerPrizeService& prizes) {
    if (!location) {
        return std::nullopt;
    }
    for (const MatchData* match : location->Matches()) {
        // A missing match or a match without a board counts as zero picks and is passed over.
        std::shared_ptr<MatchPrizeRecord> board = match ? prizes.GetCampaignMatchPrizeRecord(match->Guid()) : nullptr;
        if (int picks = board ? board->GetNumOutstandingPrizePicks() : 0; picks > 0) {
            std::string name = MatchNameIn(*location, *match);
            return OutstandingPrizePicks{
                match, board,
                picks == 1 ? Localisation::LocaliseFormat("POPUP_OUTSTANDING_ONE_PRIZE_PICK", name)
                           : Localisation::LocaliseFormat("POPUP_OUTSTANDING_MULTIPLE_PRIZE_PICKS", picks, name)};
        }
    }
    return std::nullopt;
}

std::string MatchNameIn(const LocationData& location, const MatchData& match) {
    // The index starts at 0, so index 2 in France gives "France 3".
    return Format("{0} {1}", location.Name(), location.IndexOfMatch(match.Guid()) + 1);
}

}  // namespace gridlane

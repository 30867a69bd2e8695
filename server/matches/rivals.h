// Players who challenge each other, in timed events and in the battles of the clubs: what they see of each other, and
// what a match between them is worth.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "network/records/card_records.h"

namespace gridlane {

struct Call;

/// A win gives the challenger its lead. A loss costs them a few points, as far as they have any, and gives as many to
/// who has held out.
struct MatchPoints {
    static constexpr int kOfALoss = 25;
    static constexpr int kGivenUp = -1;  // as a lead

    static MatchPoints For(int lead, int challengersScore) {
        return lead < 0 ? MatchPoints{-std::min(kOfALoss, challengersScore), kOfALoss} : MatchPoints{lead, 0};
    }

    int challenger = 0;
    int opponent = 0;
};

namespace rivals {

/// A hand as others get to see it, and back.
RecordList<StrippedCardRecordDto> Stripped(const CardRecordList& hand);
CardRecordList HandOf(const RecordList<StrippedCardRecordDto>& cards);
/// The social account from which others fetch the asking player's picture; empty without one.
std::string PictureIdOf(Call& call);

}  // namespace rivals

}  // namespace gridlane

// Players who challenge each other, in timed events and in the battles of the clubs: what they see of each other, and
// what a match between them is worth.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "network/records/card_records.h"

namespace gridlane {

struct Call;

/// A challenger who wins gets the lead as points. One who loses gives up kOfALoss points, or all if they have fewer.
/// The opponent then gets kOfALoss points in any case.
struct MatchPoints {
    static constexpr int kOfALoss = 25;
    static constexpr int kGivenUp = -1;  // the `lead` of a match that was given up

    static MatchPoints For(int lead, int challengersScore) {
        return lead < 0 ? MatchPoints{-std::min(kOfALoss, challengersScore), kOfALoss} : MatchPoints{lead, 0};
    }

    int challenger = 0;
    int opponent = 0;
};

namespace rivals {

/// Converts a hand to the records that other players get, and back.
RecordList<StrippedCardRecordDto> Stripped(const CardRecordList& hand);
CardRecordList HandOf(const RecordList<StrippedCardRecordDto>& cards);
/// The id of the calling player's social account, from which others fetch their picture; empty without one.
std::string PictureIdOf(Call& call);

}  // namespace rivals

}  // namespace gridlane

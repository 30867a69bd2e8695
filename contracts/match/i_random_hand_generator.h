// A hand for players who don't want to pick one.
#pragma once

#include <string>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "foundation/injectable.h"

namespace gridlane {

class IRandomHandGenerator : public IInjectable {
public:
    struct RandomHand {
        CardRecordList hand{};  // five cards, null beyond the number of races; empty with an error
        std::string error{};    // the key of a text; empty when the hand can play
    };
    virtual RandomHand GetRandomHand(const std::shared_ptr<MatchEligibilityGroup>& eligibilityGroup,
                                     int challengeRQLimit, const std::string& matchName) = 0;
};

}  // namespace gridlane

// The stories of the older opening, which a player of the driving school doesn't see.
#pragma once

#include <algorithm>
#include <initializer_list>

#include "contracts/onboarding/tutorial_story.h"

namespace gridlane {

inline bool IsReplacedByLessons(TutorialStory story) {
    using enum TutorialStory;
    auto replaced = {FirstHand,        FirstMatch,
                     HoldingPool,      FirstFuseCard,
                     FirstServiceCard, FirstTimeRaceQuotaExceeded,
                     NoSlotsAvailable, FirstLocation,
                     FirstUpgradeCard, ClaimedSecondMatchPack,
                     SecondMatch};
    return std::ranges::find(replaced, story) != replaced.end();
}

}  // namespace gridlane

// The phone trembles a little under the player's finger.
#pragma once

#include "engine/core/enum_type.h"
#include "engine/core/signal.h"

namespace gridlane {

NAMED_ENUM(HapticImpact, int, Light, Heavy)

/// A desktop can't; who stands in for the phone hears of it.
class HapticFeedback {
public:
    static inline Signal<HapticImpact> Felt;
    static void Impact(HapticImpact impact) { Felt.Raise(impact); }
};

}  // namespace gridlane

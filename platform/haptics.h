// The short buzz with which a phone answers a touch.
#pragma once

#include <functional>

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(HapticFeedback, int, SelectionChange, LightImpact, MediumImpact, HeavyImpact, Success)

class Haptics {
public:
    static void Play(HapticFeedback feedback) {
        if (Device) {
            Device(feedback);
        }
    }

    /// The device that buzzes. A desktop has none.
    static inline std::function<void(HapticFeedback)> Device;
};

}  // namespace gridlane

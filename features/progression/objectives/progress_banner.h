// Which steps towards a goal are worth a banner.
#pragma once

#include <algorithm>
#include <array>

namespace gridlane {

/// True when the progress has just reached or passed a quarter, a half or three quarters of the target, or is exactly
/// at the target.
inline bool CanSendBanner(int oldProgress, int newProgress, int target) {
    auto isCrossed = [=](float share) {
        float mark = share * static_cast<float>(target);
        return static_cast<float>(oldProgress) < mark && static_cast<float>(newProgress) >= mark;
    };
    return oldProgress != -1 && oldProgress < newProgress &&
           (newProgress == target || std::ranges::any_of(std::array{0.25f, 0.5f, 0.75f}, isCrossed));
}

}  // namespace gridlane
